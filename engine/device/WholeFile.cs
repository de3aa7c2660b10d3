namespace Engine;

/// <summary>A way to replace a file as a whole or not at all, so that a crash or a full disk can't damage it.</summary>
public static class WholeFile
{
    /// <summary>The extension of a new file until it replaces the old one.</summary>
    public const string UnfinishedExtension = ".new";

    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        var newFile = path + UnfinishedExtension;
        try
        {
            using (var file = new FileStream(newFile, FileMode.Create, FileAccess.Write))
            {
                file.Write(bytes);
                // Write the content to the disk before the file gets its final name. Otherwise a crash could leave an
                // incomplete file under that name.
                file.Flush(flushToDisk: true);
            }
            File.Move(newFile, path, overwrite: true);
        }
        catch
        {
            // Delete the incomplete file, which would take up the last space on a full disk.
            File.Delete(newFile);
            throw;
        }
    }
}
