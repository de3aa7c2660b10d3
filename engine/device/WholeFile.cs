namespace Engine;

/// <summary>Replaces a file as a whole or not at all.</summary>
public static class WholeFile
{
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        var fresh = path + ".new";
        try
        {
            using (var file = new FileStream(fresh, FileMode.Create, FileAccess.Write))
            {
                file.Write(bytes);
                // Without this the name may reach the disk before the bytes do.
                file.Flush(flushToDisk: true);
            }
            File.Move(fresh, path, overwrite: true);
        }
        catch
        {
            // On a full disk half a file would take the last room.
            File.Delete(fresh);
            throw;
        }
    }
}
