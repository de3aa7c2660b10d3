/*
 * Deletes one file, returning false for a blank path or a missing file.
 */
namespace Ordovan.Lanuch.Utils;

// Members that nothing calls yet.
public static partial class QFileUtils
{
    public static bool DeleteFile(string? path)
    {
        if (string.IsNullOrWhiteSpace(path) || !File.Exists(path))
            return false;
        File.Delete(path);
        return true;
    }
}
