using System.Security.Cryptography;
using System.Text;

namespace Ordovan.Lanuch.Utils;

public static partial class LaunchUtils
{
    /// <summary>Deletes a file. Returns false if it doesn't exist or can't be deleted.</summary>
    public static bool DeleteAsset(string path)
    {
        if (!File.Exists(path))
            return false;
        try
        {
            File.Delete(path);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError(fault);
            return false;
        }
    }

    /// <summary>
    /// Prepares the path for a new file: deletes an existing file, or creates the folder if it is missing.
    /// </summary>
    public static void CreateDirectory(string path)
    {
        if (File.Exists(path))
            DeleteAsset(path);
        else if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
    }

    // These hashes only identify files and texts. Don't use them for security.

    public static string GetMd5(byte[] bytes) => Convert.ToHexString(MD5.HashData(bytes));

    public static string GetStringMd5(string text) => GetMd5(Encoding.UTF8.GetBytes(text));

    // ---------- not in use

    public static void WriteFile(string path, string text) => WriteFile(path, new UTF8Encoding(false).GetBytes(text));

    public static void WriteFile(string path, byte[] bytes) => File.WriteAllBytes(path, bytes);

    public static byte[] GetMd5Bytes(byte[] bytes) => MD5.HashData(bytes);

    public static string GetMd5(Stream stream)
    {
        try
        {
            return Convert.ToHexString(MD5.HashData(stream));
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException or NotSupportedException)
        {
            return "";
        }
    }

    public static string GetMd5(string path)
    {
        using var file = File.OpenRead(path);
        return GetMd5(file);
    }

    public static string GetMd5Exists(string path) => File.Exists(path) ? GetMd5(path) : "";
}

public static class QFileUtils
{
    /// <summary>Deletes a folder.</summary>
    /// <param name="onlyDir">True deletes the folder with all its content, false deletes it only if it is
    /// empty.</param>
    public static bool DeleteDir(string? path, bool onlyDir)
    {
        if (string.IsNullOrWhiteSpace(path))
            throw new ArgumentException("目录dir=" + path + "不存在");
        if (!Directory.Exists(path) || !onlyDir && Directory.EnumerateFileSystemEntries(path).Any())
            return false;
        Directory.Delete(path, onlyDir);
        return true;
    }

    // ---------- not in use

    public static bool DeleteFile(string? path)
    {
        if (string.IsNullOrWhiteSpace(path) || !File.Exists(path))
            return false;
        File.Delete(path);
        return true;
    }
}
