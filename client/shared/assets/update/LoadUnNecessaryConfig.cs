using System.Security.Cryptography;
using System.Text;

namespace Ordovan.Lanuch.Utils;

/// <summary>
/// The download of a text that the start can't do without, alternating between two addresses. When all tries have
/// failed, the player chooses between retrying and quitting, so the callback is only ever called with a text.
/// </summary>
public class LoadUnNecessaryConfig(WebStreamLoader loader, string errorText, int repeatCount)
{
    int m_errorCount;

    /// <summary>
    /// Whether the next automatic try uses the second address. When the player clicks "retry", the second address is
    /// always used.
    /// </summary>
    bool m_changepath;

    OnWebReqCallBack? m_OnCallBack;

    /// <summary>The address from which the text is downloaded first.</summary>
    public string m_path { get; private set; } = "";

    /// <summary>The address for the next try after a failed download. It can be the same as the first one.</summary>
    public string m_ip_path { get; private set; } = "";

    /// <summary>The folder of the cache file; empty if the text has no cache file.</summary>
    public string m_localPath { get; private set; } = "";

    /// <summary>The name of the cache file; empty if the text has no cache file.</summary>
    public string m_localFile { get; private set; } = "";

    /// <summary>The MD5 digest that the text should have; empty if the text has no cache file.</summary>
    public string m_localMd5 { get; private set; } = "";

    string m_localFilePath => m_localPath + m_localFile;

    /// <summary>Downloads a text from the first address, or after a failure from the second one.</summary>
    public virtual void Load(string path, string ip_path, OnWebReqCallBack onCallBack)
    {
        m_path = path;
        m_ip_path = ip_path;
        m_OnCallBack = onCallBack;
        OnLoadConfigFile();
    }

    /// <summary>
    /// Loads a text with a cache file. Downloads it only when the cached text doesn't have the expected MD5 digest.
    /// </summary>
    public virtual void Load(string path, string localPath, string localFile, string md5, OnWebReqCallBack onCallBack)
    {
        m_path = path;
        m_ip_path = path;
        m_OnCallBack = onCallBack;
        m_localPath = localPath;
        m_localFile = localFile;
        m_localMd5 = md5;
        if (CompareMd5(md5, m_localFilePath, out var text))
            onCallBack(path, WebLoadStatus.WLS_SUCCESS, text, null);
        else
            OnLoadConfigFile();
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

    /// <summary>Tries the download again, from the second address.</summary>
    public void RetryBtnClick() => Ask(m_ip_path);

    void OnLoadConfigFile()
    {
        var address = m_changepath ? m_ip_path : m_path;
        m_changepath = !m_changepath;
        Ask(address);
    }

    void Ask(string address) => loader.ReadStream(address, OnConfigLoadCallback);

    void OnConfigLoadCallback(string url, WebLoadStatus status, string content, VarStore? varStore)
    {
        if (status == WebLoadStatus.WLS_SUCCESS)
        {
            OnSaveConfigFile(content);
            m_OnCallBack?.Invoke(url, status, content, null);
        }
        else if (m_errorCount++ < repeatCount)
            OnLoadConfigFile();
        else
        {
            m_errorCount = 0;
            GuideUI.Instance.ShowMBox(
                GuideUI.RetryExitBox,
                Config.GetNetErrorPromp(content, errorText),
                RetryBtnClick,
                API.Quit
            );
        }
    }

    /// <summary>
    /// Saves a downloaded text in the cache file, if there is one and the text has the expected MD5 digest. The bytes
    /// of the file are in reverse order.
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
