let giveUp = () => {}

/** The system's file dialog; for pictures phones offer the camera, too. Empty when the user gives up. */
export const chooseFiles = (accept: 'image/*' | 'video/*', multiple = false): Promise<File[]> =>
  new Promise((resolve) => {
    // Older engines don't say that a dialog was cancelled: the next one does.
    giveUp()
    giveUp = () => resolve([])
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple })
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = giveUp
    input.click()
  })
