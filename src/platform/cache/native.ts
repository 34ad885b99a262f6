import { Directory, type FileInfo, Filesystem } from '@capacitor/filesystem'

const directory = Directory.Cache

const entries = async (path: string): Promise<FileInfo[]> => (await Filesystem.readdir({ directory, path })).files

const sizeOf = async (path: string): Promise<number> => {
  const sizes = (await entries(path)).map(({ type, name, size }) =>
    type === 'directory' ? sizeOf(`${path}/${name}`) : size,
  )
  return (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0)
}

export const measureCache = (): Promise<number> => sizeOf('')

export const clearCache = async (): Promise<void> => {
  const deletions = (await entries('')).map(({ type, name: path }) =>
    type === 'directory'
      ? Filesystem.rmdir({ directory, path, recursive: true })
      : Filesystem.deleteFile({ directory, path }),
  )
  // Deleting a file that is in use may fail. The next `measureCache` shows what is left.
  await Promise.allSettled(deletions)
}
