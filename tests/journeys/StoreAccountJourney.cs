/*
 * Plays through a store that has its own logins, from a refused account to a switch between two
 * players. The nested Kit replaces the bridge's kit, answers the login, logout and sharing calls,
 * and hands the others to the desktop kit. Its answers reach the game in a later frame, and the
 * ticket in them is what the server asks the partner about. The stages build on each other, so
 * their order matters.
 */
using Outside.Sdk;

/// <summary>A store that has accounts and windows of its own.</summary>
public sealed class StoreAccountJourney : PartnerJourney
{
    /// <summary>The store's kit, with the account that is logged in there.</summary>
    sealed class Kit(IPlatformKit desktop, StandInPartner partner) : IPlatformKit
    {
        /// <summary>
        /// While this is null, a login fails. It is read at the moment of the call, so a test must
        /// set it before the login starts.
        /// </summary>
        public PartnerAccount? Player { get; set; }
        public string Shared { get; private set; } = "";

        public object? Call(string className, string method, IReadOnlyList<object?> arguments)
        {
            switch (method)
            {
                case "getChannelUnikit":
                    return "UNIKIT";
                case "login" or "switchAccount":
                    // The answer has three parts separated by commas, here with an empty middle.
                    // Anna's first is "Anna,,TICKET0_gmid$$$1", in which the partner finds the
                    // ticket by searching the text.
                    if (Player is { } player)
                        StandInPartner.Answer("onLoginSuccess", $"{player.Name},,{partner.Ticket(player)}_gmid$$$1");
                    else
                        StandInPartner.Answer("onLoginFail", ",,");
                    return null;
                case "logout":
                    StandInPartner.Answer("onLogoutSuccess", "");
                    return null;
                case "shareFacebookLocalImage":
                    Shared = (string)arguments[0]!;
                    return null;
                default:
                    return desktop.Call(className, method, arguments);
            }
        }
    }

    readonly Kit kit;

    public StoreAccountJourney()
        : base(new())
    {
        // The right side is evaluated first, so the new kit wraps the one that was in place
        // before.
        AndroidJavaBridge.Kit = kit = new(AndroidJavaBridge.Kit, Partner);
    }

    [Fact]
    public void A_player_with_a_partners_account_can_play_reconnect_and_switch_it()
    {
        PressEnter();
        WaitForText("The account could not be checked.", "partner-refused");
        Player.Do("key enter");
        kit.Player = new("Anna", 7);
        PressEnter();
        Newcomer.WaitForForm(Player);
        // The ticket has been used, so the reconnect needs a new one.
        Player.Cut();
        CreateRole("Anna");
        Player.Cut();
        Assert.Equal(("Anna", "Anna", 7), (API.Role.Name, API.Role.Account, API.Role.AccountID));
        // Two cuts and reconnects must leave one session, not one for each connection.
        Assert.Single(Server.Loop.Ask(() => Server.Sessions.Keys.ToList()));

        ShareWindows();
        SwitchAccount();
    }

    void ShareWindows()
    {
        string[] shared =
        [
            "BattleReportPanel",
            "ArenaBattleReportPanel",
            "NewHeroCardInfoPanel",
            "HeroCardInfoPanel",
            "FormationPanel",
        ];
        foreach (var window in EveryWindow.OnTheMap.Where(window => shared.Contains(window.Name)))
        {
            window.Open();
            Player.Until("btnFacebook");
            Picture("share-" + window.Name);
            // Shared keeps its path after the first picture, so only the first window's button is
            // tapped. The later windows are checked for showing the button.
            if (kit.Shared == "")
                Player.Tap("btnFacebook");
            Player.Until(() => File.Exists(kit.Shared), "The picture was not shared");
            Player.CloseAllWindows();
        }
    }

    void SwitchAccount()
    {
        // The player logs out in the store's own window, and logs in with another account.
        StandInPartner.Answer("onLogoutSuccess", "");
        Player.Until(() => In(SceneType.LoginScene), "The player was not logged out");
        Player.Until("LoginPanel/UI/Btns/Account");
        Picture("partner-login");
        kit.Player = new("Bert", 8);
        Player.Tap("LoginPanel/UI/Btns/Account");
        CreateRole("Bert");
        API.Scene.GoBackLogin();
        kit.Player = new("Anna", 7);
        PressEnter();
        // Anna's role already exists, so no role is created here. The name is compared because
        // Bert was in the main scene too.
        Player.Until(() => In(SceneType.MainScene) && API.Role.Name == "Anna", "Anna did not get back into the game");
    }
}
