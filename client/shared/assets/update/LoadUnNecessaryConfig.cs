namespace Ordovan.Lanuch.Utils;

/// <summary>
/// The download of a text that the start can't do without, despite the name. It alternates between two addresses. When
/// all tries have failed, the player chooses between retrying and quitting, so the callback is only ever called with a
/// text.
/// </summary>
public partial class LoadUnNecessaryConfig(WebStreamLoader loader, string errorText, int repeatCount)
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

    /// <summary>Downloads a text from the first address, or after a failure from the second one.</summary>
    public virtual void Load(string path, string ip_path, OnWebReqCallBack onCallBack)
    {
        m_path = path;
        m_ip_path = ip_path;
        m_OnCallBack = onCallBack;
        OnLoadConfigFile();
    }

    /// <summary>Tries the download again, from the second address.</summary>
    public void RetryBtnClick() => Download(m_ip_path);

    void OnLoadConfigFile()
    {
        var address = m_changepath ? m_ip_path : m_path;
        m_changepath = !m_changepath;
        Download(address);
    }

    void Download(string address) => loader.ReadStream(address, OnConfigLoadCallback);

    void OnConfigLoadCallback(string url, WebLoadStatus status, string content, VarStore? varStore)
    {
        if (status == WebLoadStatus.WLS_SUCCESS)
            m_OnCallBack?.Invoke(url, status, content, null);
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
}
