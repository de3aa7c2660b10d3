using System.Text.Json;

namespace Ordovan.Core.Helpers;

/// <summary>The offer of a newer version of the program, which a JSON file on the web describes.</summary>
static class NewVersion
{
    /// <param name="page">The address of this file. If it is empty, nothing happens.</param>
    /// <param name="onAnswer">Called with a short text about the result, for the log.</param>
    public static void Offer(string page, Action<string> onAnswer)
    {
        if (page.Length > 0)
            WebStreamLoader.Instance.ReadStream(page, (url, status, content, store) =>
                onAnswer(OnNewVersionHander(url, status, content, store))
            );
    }

    /// <summary>
    /// Asks the player to install the new version, if there is one. Returns a short text about the result, for the log.
    /// </summary>
    /// <param name="strUrl">Not in use, and neither is <paramref name="varStore"/>.</param>
    static string OnNewVersionHander(string strUrl, WebLoadStatus eLoadStatus, string strContent, VarStore? varStore)
    {
        if (eLoadStatus != WebLoadStatus.WLS_SUCCESS)
            return Failed("Remote Version.json download failed .");
        if (strContent.Length == 0)
            return Failed("Remote Version.json is empty .");
        try
        {
            using var document = JsonDocument.Parse(strContent);
            var offer = document.RootElement;
            var forced = Tolerant.Bool(offer.GetProperty("isforce").ToString());
            var program = offer.GetProperty("apppath").ToString();
            if (!AidedService.CheckAppVersion(Config.LocalVersion ?? "", offer.GetProperty("appversion").ToString()))
                return "nothing newer";
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("Force_Update_Desc"),
                forced ? MessageBoxType.OK : MessageBoxType.OK_CANCEL,
                _ => Open(program),
                alwaysShow: forced,
                titleContent: "UINewVersion"
            );
            return "offered";
        }
        catch (Exception fault) when (fault is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return Failed("Remote Version.json parse error .");
        }
    }

    /// <summary>Opens the page of the new version. The Steam edition quits instead.</summary>
    static void Open(string program)
    {
        if (LaunchInfo.bSteam)
            API.Quit();
        else
            Host.OpenLink(program);
    }

    /// <summary>Logs why the version couldn't be read, and returns this text.</summary>
    static string Failed(string why)
    {
        LogHelper.LogWarning(why);
        return why;
    }
}
