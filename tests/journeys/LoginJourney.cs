/*
 * Drives the client's login window against a server whose connections and realm state the tests
 * can upset. A login counts as successful once the scene for a new role opens, while a failed one
 * must show an exact text in the message box. ReadMessage leaves that box open, so the caller
 * closes it with Enter, and lets PressSeconds pass before the login button is pressed again.
 */
using Ordovan.Core.Net;

/// <summary>The way into the game, and what can go wrong on it.</summary>
public sealed class LoginJourney : ServerJourney
{
    const string Enter = "LoginPanel/UI/ChildLoginPanel/Enter";
    const string Box = "MessagePanel/hideNode/Bg";

    /// <summary>The time that must pass between two presses of the button, or the second one is ignored.</summary>
    const double PressSeconds = 3.1;

    static string Text(string path) => SceneView.Find(path)?.Get<CText>()?.text ?? "";

    /// <summary>Waits for a message, and checks its text.</summary>
    void ReadMessage(string text, string picture)
    {
        Player.Until(Box + "/content");
        Picture(picture);
        Assert.Equal(text, Text(Box + "/content"));
    }

    [Fact]
    public void A_new_player_types_an_account_and_is_asked_for_a_role()
    {
        Player.Until(Form);
        Picture("login-new");
        TypeAccount("anna", "secret");
        Player.Do("key enter");
        Picture("login");
        Player.Do("key enter");
        Player.Until(() => In(SceneType.CreatScene), "The page for a new role did not open");
    }

    /// <summary>Opens the windows directly, because this platform has no buttons for them.</summary>
    [Fact]
    public void Terms_phone_numbers_and_deletion_have_their_windows()
    {
        Player.Until(Form);
        Player.Do("key escape");
        foreach (
            var (window, text, start) in new[]
            {
                ("UserContractPanel", "Window/Scroll/Content/Text", "<size=22><b>User agreement"),
                ("BindPhonePanel", "FirstBind/CGetValidateNumButton/Text", "Get code"),
                ("DeactivateAccountPanel", "Step1/Scroll/Content/Text", "Closing the account"),
            }
        )
        {
            API.UIService.Open(window);
            Player.Until(window);
            Picture("login-" + window);
            Assert.StartsWith(start, Text(text));
            Player.Do("key escape");
            // The paths of the texts don't name their window, so this window must be gone before
            // the next text is looked up.
            Player.Until(() => SceneView.Find(window) is null, "The window did not close with Escape");
        }
    }

    [Fact]
    public void A_wrong_password_is_reported_and_can_be_typed_again()
    {
        // This puts secret on record as anna's password, and the wait makes sure of that before
        // the client sends mystery.
        Server.Accounts.Check("anna", "secret").Wait();
        LogIn("anna", "mystery");
        ReadMessage("Account and password do not match.", "login-wrong-password");
        Player.Do("key enter");
        // The password is selected: typing replaces it.
        Player.Until(() => TextInput.CaretArea != null, "No input field has the focus");
        Player.Type("secret");
        Player.Do("key enter");
        // Without this pause, the next Enter could come too soon after an earlier press and be
        // ignored, and the test would fail despite the right password.
        Player.Wait(PressSeconds);
        Player.Do("key enter");
        Player.Until(() => In(SceneType.CreatScene), "The right password was not accepted");
    }

    [Fact]
    public void A_server_that_takes_its_time_at_every_step_lets_players_in()
    {
        TypeAccount("anna", "secret");
        Player.Do("key enter");
        Player.Tap(Enter);
        const int secondsOfStep = 6;
        const int maxSteps = 15;
        // Time passes in leaps of 6 seconds, at most 15 of them, so the login gets 90 seconds of
        // game time. The loop ends early on success, and the check below tells that apart from
        // running out of steps.
        for (var step = 0; step < maxSteps && !In(SceneType.CreatScene); step++)
            GameLoop.Step(secondsOfStep);
        Assert.True(In(SceneType.CreatScene), "The client gave up on the slow server");
    }

    [Fact]
    public void Each_connection_fault_is_explained_and_the_next_try_works()
    {
        TypeAccount("anna", "secret");
        Player.Do("key enter");
        // Single fails unless the list has exactly one realm. The object is kept because Repair
        // changes its state, and the last login puts it back into the emptied list.
        var realm = ServerStateManager.GetInstance().serverList.Values.Single();
        (string Text, string Picture, Action Begin, Action End)[] faults =
        [
            (
                "The realm is under repair. Please come back later.",
                "login-repair",
                () => Repair(ServerState.weihu),
                () => Repair(ServerState.Youliang)
            ),
            (
                "The server cannot be reached. Please try again later.",
                "login-no-gateway",
                () => Server.Gateway.Faults.Refuse = true,
                Server.Gateway.Faults.Clear
            ),
            (
                "The connection to the server was lost.",
                "login-cut",
                () => Server.Game.Faults.CutAfterMessages(2),
                Server.Game.Faults.Clear
            ),
            (
                "The game server does not answer.",
                "login-silence",
                () => Server.Game.Faults.Silence = true,
                Server.Game.Faults.Clear
            ),
        ];
        foreach (var (text, picture, begin, end) in faults)
        {
            begin();
            Player.Tap(Enter);
            ReadMessage(text, picture);
            // The fault ends before the message is closed, so that it can't spill into the next
            // round or the last login.
            end();
            Player.Do("key enter");
            Player.Wait(PressSeconds);
        }
        // The realm was chosen from a saved list, which still has its old port. The new list has another realm with the
        // same id.
        var realms = ServerStateManager.GetInstance().serverList;
        realms.Clear();
        realms["Elsewhere"] = new()
        {
            ID = realm.ID,
            Name = "Elsewhere",
            IP = realm.IP,
            Port = 1,
        };
        realms[realm.Name] = realm;
        // The saved port now equals that of Elsewhere, which also shares the id and the address.
        // Only the name still leads to the right realm.
        LoginDataManager.Instance.SvrPort = 1;
        Player.Tap(Enter);
        Player.Until(() => In(SceneType.CreatScene), "The last login failed");

        void Repair(ServerState state)
        {
            realm.State = state;
            // The state was changed only in the client's own list, so the open login panel must be
            // told to show it.
            Helper.GUI.GetPanel<LoginPanel>()!.UpdateServerState();
        }
    }
}
