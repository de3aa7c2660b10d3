/*
 * Runs the window that sends a player to the community page and lets them claim a reward: clicks
 * only send an order to the server, whose answer opens the award panel, while the buttons follow
 * the role's reward state.
 */
namespace Ordovan.GameLogic.Service;

public sealed class FacebookSharePanelService : WindowService<FacebookSharePanel>
{
    /// <summary>
    /// Claim and Followed are orders to the server; its answer repeats the order at position 2 and
    /// has Given at position 5.
    /// </summary>
    const int Claim = 6, Followed = 7, Given = 1;

    /// <summary>Where the players meet; empty when there is no such place, and then nobody is asked to come.</summary>
    public static string Link => API.Text.GetGameConfigString(LaunchInfo.bUWP ? "UWPDiscordUrl" : "DiscordUrl") is var page
        && page.StartsWith("https://", StringComparison.Ordinal) ? page : "";

    protected override void OnStart(VarStore? varStore)
    {
        Follow(RolePropertyManager.FACEBOOKREWARDSTATE, Refresh);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, static args =>
        {
            // An answer with fewer than six values has no position 5, so the count is checked
            // before reading it.
            if (args.GetInt(2) == Followed && args.GetCount() > 5 && args.GetInt(5) == Given)
                API.CommonUI.ShowAwardPanel([API.Text.GetGameConfigString("FacebookShareID")]);
        });
    }

    protected override void OnPanel(FacebookSharePanel panel)
    {
        panel.AddEventListener(FacebookSharePanel.OnFollowEvent, static _ =>
        {
            if (Link.Length > 0) Helper.Sdk.Aided.OpenBrowser(Link);
            // The order goes out even if Link is empty and no page was opened.
            Send(Followed);
        });
        panel.AddEventListener(FacebookSharePanel.OnGetEvent, static _ => Send(Claim));
    }

    protected override void OnShown(FacebookSharePanel panel) => Refresh();

    /// <summary>
    /// Does nothing while no panel is shown; OnShown catches up on a state that changed meanwhile.
    /// </summary>
    void Refresh() => Shown?.FreshBtnState(API.Role.FaceBookState);

    static void Send(int order) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD, VarStores.Of(order));
}
