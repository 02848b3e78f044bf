import type { PersonReference } from '@/components/forms/pick'
import { kx } from '@/core/api/kx'
import { quiet } from '@/core/http/loading'

/*
 * The older snapshots: posts with photos that others like and comment on. Nobody has to put anything right.
 */

type Author = PersonReference & { AvatarUrl?: string }

/** A post in the feed. */
export interface PostRow {
  SnapshotId: string
  Title: string
  /** The address of its first photo. */
  Img: string
  CreatePerson: Author
  LikeCount: number
  Liked: boolean
}

export interface Post extends Pick<PostRow, 'SnapshotId' | 'Title' | 'LikeCount' | 'Liked'> {
  Content: string
  Imgs: { FileUrl: string }[]
  Publisher: Author & { Job?: string; Phone?: string }
  PublishDate: string
  CommentsCount: number
  CanEdit: boolean
}

export interface PostComment {
  SnapshotCommentId: string
  CreatePerson: PersonReference
  Comment: string
}

/** Shows at once, and is taken back where the server did not hear of it. A like stays for good. */
export async function like(post: Pick<PostRow, 'SnapshotId' | 'LikeCount' | 'Liked'>) {
  if (post.Liked) return
  post.Liked = true
  post.LikeCount++
  try {
    await kx.Snapshot.LikeSnapshot({ SnapshotId: post.SnapshotId }, quiet)
  } catch (error) {
    post.Liked = false
    post.LikeCount--
    throw error
  }
}
