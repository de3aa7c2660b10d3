using System.Security.Cryptography;
using System.Text;

namespace Ordovan.Lanuch.Utils;

// Members that nothing calls yet: texts with a cache file, in which the bytes are in reverse order.
public partial class LoadUnNecessaryConfig
{
    /// <summary>The folder of the cache file.</summary>
    public string m_localPath { get; private set; } = "";

    /// <summary>The name of the cache file.</summary>
    public string m_localFile { get; private set; } = "";

    /// <summary>The MD5 digest that the text should have.</summary>
    public string m_localMd5 { get; private set; } = "";

    string m_localFilePath => m_localPath + m_localFile;

    /// <summary>
    /// Loads a text with a cache file. Downloads it only when the cached text doesn't have the expected MD5 digest.
    /// </summary>
    public virtual void Load(string path, string localPath, string localFile, string md5, OnWebReqCallBack onCallBack)
    {
        m_localPath = localPath;
        m_localFile = localFile;
        m_localMd5 = md5;
        if (CompareMd5(md5, m_localFilePath, out var cachedText))
            onCallBack(path, WebLoadStatus.WLS_SUCCESS, cachedText, null);
        else
            Load(path, path, (url, status, text, store) =>
            {
                OnSaveConfigFile(text);
                onCallBack(url, status, text, store);
            });
    }

    /// <summary>Reads the cached text and returns whether it has the expected MD5 digest.</summary>
    public bool CompareMd5(string remoteMd5, string path, out string text)
    {
        text = "";
        try
        {
            if (!File.Exists(path))
                return false;
            var bytes = File.ReadAllBytes(path);
            Array.Reverse(bytes);
            text = Encoding.UTF8.GetString(bytes);
            return remoteMd5 == GetStringMd5(text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Returns the MD5 digest of a text in lower-case hexadecimal digits.</summary>
    public string GetStringMd5(string strValue) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(strValue)));

    /// <summary>
    /// Saves a downloaded text in the cache file, if a folder is set for it and the text has the expected MD5 digest.
    /// </summary>
    void OnSaveConfigFile(string text)
    {
        if (m_localPath.Length == 0)
            return;
        var md5 = GetStringMd5(text);
        if (md5 != m_localMd5)
        {
            LogHelper.LogWarning("LoadUnNecessaryConfig::OnSaveConfigFile Error ", m_path, " ", md5);
            return;
        }
        try
        {
            Directory.CreateDirectory(m_localPath);
            var bytes = Encoding.UTF8.GetBytes(text);
            Array.Reverse(bytes);
            WholeFile.Write(m_localFilePath, bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError("LoadUnNecessaryConfig::OnSaveConfigFile ", m_path, " ", e.Message);
        }
    }
}
