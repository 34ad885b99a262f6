let cancelPrevious = () => {}

/**
 * Opens the system's file dialog. For pictures, phones also offer the camera. Resolves with an empty
 * list if the user cancels.
 */
export const chooseFiles = (accept: 'image/*' | 'video/*', multiple = false): Promise<File[]> =>
  new Promise((resolve) => {
    // Older browsers don't report that a dialog was cancelled. Its promise resolves when the next dialog opens.
    cancelPrevious()
    cancelPrevious = () => resolve([])
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple })
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = cancelPrevious
    input.click()
  })
