namespace Ordovan.GameLogic.Service;

/// <summary>The service of the window that invites the player to follow the game's community.</summary>
public sealed class FacebookSharePanelService : WindowService<FacebookSharePanel>
{
    /// <summary>
    /// The address of the community's page. It is empty if there is none, and then the invitation isn't shown.
    /// </summary>
    public static string Link =>
        API.Text.GetGameConfigString(LaunchInfo.bUWP ? "UWPDiscordUrl" : "DiscordUrl") is var page
        && page.StartsWith("https://", StringComparison.Ordinal)
            ? page
            : "";

    protected override void OnStart(VarStore? varStore)
    {
        Follow(RolePropertyManager.FACEBOOKREWARDSTATE, Refresh);
        Request(Refresh);
        Receive<FollowerGift>(SC_LOGIN_REWARD.SC_LOGIN_FB_REWARD_GET, static gift =>
        {
            if (gift.IsGiven)
                API.CommonUI.ShowAwardPanel([API.Text.GetGameConfigString("FacebookShareID")]);
        });
    }

    protected override void OnPanel(FacebookSharePanel panel)
    {
        panel.On(FacebookSharePanel.OnFollowEvent, static () =>
        {
            if (Link.Length > 0)
                Helper.Sdk.Aided.OpenBrowser(Link);
            Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_ACTIVE);
        });
        panel.On(FacebookSharePanel.OnGetEvent, static () => Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_GET));
    }

    void Refresh() => Shown?.FreshBtnState(API.Role.FollowerGift);
}
