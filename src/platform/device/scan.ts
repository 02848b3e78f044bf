import { createOverlay } from './overlay'

export const scanner = createOverlay<true, string>()

/** Reads a QR code with the camera: its text, or nothing when the user goes back. */
export const scanQr = () => scanner.open(true)
