namespace Ordovan.GameLogic.Service;

/// <summary>The window for the phone number. Argument: the number that the platform knows, or nothing.</summary>
public sealed class BindPhonePanelService : WindowService<BindPhonePanel>
{
    /// <summary>Asks the game server for the reward, after the platform has confirmed the number.</summary>
    public static void ClaimReward() => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_PHONE_BIND, 1);

    /// <summary>Closes the window and tells the player what has happened.</summary>
    /// <param name="textKey">The text key of the message.</param>
    /// <param name="newNumber">A number that was just linked, which the window shows when it opens again.</param>
    public static void Finish(string textKey, string? newNumber = null)
    {
        if (newNumber is not null && API.UIService.Running<MainPanelService>() is { } hud)
            hud.Mobile = newNumber;
        API.UIService.Close<BindPhonePanelService>();
        CodeWait.ShowTip(API.Text.GetUIString(textKey));
    }
}
