namespace Ordovan.GameLogic.Manager;

public sealed class SystemSettingManager
{
    public int BoatType => 0;
    public bool MusicState => true;
    public float MusicVolume => 0.5f;
    public bool SoundState => true;
    public float SoundVolume => 0.5f;
    public void Init() { }
    public bool GetViewDistance() => false;

    /// <summary>The states of the servers and the notices may have changed since the player logged in.</summary>
    public void BackToLogin()
    {
        ServerStateManager.GetInstance().RequestServerState(() => { });
        ConfigUpdater.LoadNoticeFile(notice =>
        {
            Config.SetServerNotice(notice);
            API.UIService?.Get<BillboardPanelService>()?.FreshPanel();
        });
        API.Scene.GoBackLogin();
    }
}
