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

    // MD5 isn't secure. Only use these methods to identify files and texts, and where a partner requires them.

    public static string GetMd5(byte[] bytes) => Convert.ToHexString(MD5.HashData(bytes));

    public static string GetStringMd5(string text) => GetMd5(Encoding.UTF8.GetBytes(text));
}
