/*
 * Holds two more on/off settings, kept in memory and saved on change through SavedSwitch.
 */
namespace Ordovan.GameLogic.Manager;

// Members that nothing calls yet.
public sealed partial class SystemSettingManager
{
    /// <summary>
    /// LoadPlayerPrefs finds these fields by reflection, so they must stay non-public instance
    /// fields to be loaded.
    /// </summary>
    readonly SavedSwitch noticeMessage = new("receive_notice_message", defaultValue: true);
    readonly SavedSwitch recSwitch = new("click_client_rec_switch", defaultValue: false);

    public bool NoticeMessage
    {
        get => noticeMessage;
        set => noticeMessage.Set(value);
    }

    public bool RecSwitch
    {
        get => recSwitch;
        set => recSwitch.Set(value);
    }

    /// <summary>Returns the player to the login.</summary>
    public void BackToLogin() => LoginSceneService.Return();

    public void Destroy() { }
}
