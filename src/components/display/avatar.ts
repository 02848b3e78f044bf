/** What stands for a person without a picture: the given name of a full name. */
export const avatarText = (name?: string | null) => (name && name.length > 2 ? name.slice(1, 3) : name)
