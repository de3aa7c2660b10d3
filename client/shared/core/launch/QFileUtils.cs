namespace Ordovan.Lanuch.Utils;

/// <summary>Functions that delete files and folders.</summary>
public static partial class QFileUtils
{
    /// <summary>Deletes a folder.</summary>
    /// <param name="onlyDir">True deletes the folder with all its content, false deletes it only if it is
    /// empty.</param>
    public static bool DeleteDir(string? path, bool onlyDir)
    {
        if (string.IsNullOrWhiteSpace(path))
            throw new ArgumentException("目录dir=" + path + "不存在"); // "The folder … doesn't exist"
        if (!Directory.Exists(path) || !onlyDir && Directory.EnumerateFileSystemEntries(path).Any())
            return false;
        Directory.Delete(path, onlyDir);
        return true;
    }
}
