using System.Text.Json;

namespace Ordovan.Core.Helpers;

/// <summary>A newer program, as the page of its installation offers it.</summary>
public partial class AidedService
{
    /// <summary>Asks the player to install a newer program, if there is one. The handler hears what came of it.</summary>
    public void CheckNewVersionUpdate(string updateUrl, Action<string>? handler)
    {
        if (LaunchInfo.bGM || string.IsNullOrEmpty(updateUrl)) return;
        WebStreamLoader.Any.ReadStream(updateUrl, (_, status, content, _) =>
        {
            var offered = status == WebLoadStatus.WLS_SUCCESS && OnNewVersionHander(content);
            handler?.Invoke(offered ? "offered" : "nothing newer");
        });
    }

    static bool OnNewVersionHander(string content)
    {
        try
        {
            using var document = JsonDocument.Parse(content);
            var offer = document.RootElement;
            var (forced, page) = (Tolerant.Bool(offer.GetProperty("isforce").ToString()), offer.GetProperty("apppath").ToString());
            if (!CheckAppVersion(Config.LocalVersion ?? "", offer.GetProperty("appversion").ToString())) return false;
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("Force_Update_Desc"), forced ? MessageBoxType.OK : MessageBoxType.OK_CANCEL,
                _ => Host.OpenLink(page), alwaysShow: forced);
            return true;
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            LogHelper.LogWarning("The offer of a newer program can't be read: ", e.Message);
            return false;
        }
    }
}
