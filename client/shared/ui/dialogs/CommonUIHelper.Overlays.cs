namespace Ordovan.GameLogic.UI;

// Functions that show what lies over the windows or the map without stopping the player: announcements, new mail,
// countdowns, the button that opens the log, and the screen recorder.
public sealed partial class CommonUIHelper
{
    const string UpdateTileNameKey = "UpdateTileNameHandler";
    const float TileNameSeconds = 0.3f;

    /// <summary>Shows an announcement, unless the current scene doesn't show any.</summary>
    public void PlayBroadCast(string strcontext, SystemBroadCastInfo? broadCastInfo)
    {
        if (broadCastInfo is null || !SystemBroadCastPanelService.CanShowHere)
            return;
        if (EnsureRunning(SystemBroadCast))
            SystemBroadCast.PlayBroadCast(
                new(strcontext, (int)broadCastInfo.Priority, broadCastInfo.Count, broadCastInfo.Timer)
            );
    }

    /// <summary>Stops the current announcement, because the player is leaving the scene.</summary>
    public void OnSceneLoading() => SystemBroadCast?.OnSceneLoading();

    /// <summary>Announces new mail, unless the mailbox is open or the server has switched off the mail.</summary>
    public void ShowGotMail(int count)
    {
        if (count < 1 || GotMail is null || API.UIService.StateRunning<MailPanelService>() || !EnsureRunning(GotMail))
            return;
        if (!MailPanelService.IsOpen)
            return;
        GotMail.ShowGotMailPanel(count);
        API.Sound.PlayUIAudio("NewMail");
    }

    /// <summary>
    /// Updates the countdowns below a place on the world map, or removes them if nothing is going on there.
    /// </summary>
    /// <param name="coord">The packed position of the tile.</param>
    public void ShowCountdowns(uint coord)
    {
        EnsureRunning(WorldSceneUI);
        WorldSceneUI?.ShowCountdowns(coord);
    }

    /// <summary>Removes all countdowns from the world map.</summary>
    public void ClearCountdowns() => WorldSceneUI?.ClearCountdowns();

    /// <summary>
    /// Updates all countdowns on the world map. Changes within a short time are collected into one update.
    /// </summary>
    public void UpdateCountdowns() => Helper.Timer.CreateNormalTimer(UpdateTileNameKey, TileNameSeconds, _ =>
        {
            EnsureRunning(WorldSceneUI);
            WorldSceneUI?.UpdateCountdowns();
        });

    /// <summary>Shows the button that opens the log, for testing.</summary>
    public void ShowLogTip()
    {
        if (EnsureRunning(LogTip))
            LogTip.ShowPanel();
    }

    /// <summary>Hides the button that opens the log.</summary>
    public void HideLogTip()
    {
        if (LogTip?.Status == ServiceBaseManager.Running)
            LogTip.Stop();
    }

    /// <summary>Whether the panel for recording the screen is open.</summary>
    public bool RecordState => Record?.Status == ServiceBaseManager.Running;

    /// <summary>Opens the panel for recording the screen, but doesn't start a recording.</summary>
    public void StartRecord()
    {
        if (Record?.Status == ServiceBaseManager.Stoped)
            Record.Start(null);
    }

    /// <summary>Closes the panel for recording the screen.</summary>
    public void StopRecord() => Record?.Stop();
}
