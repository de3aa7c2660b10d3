using System.Text.Json;
using ClientNet;
using Ordovan.Launch;
using Ordovan.Launch.Helpers;
using Ordovan.Launch.Utils;
using Outside.Sdk;
using Outside.Verification;

/// <summary>
/// A stand-in for a partner who keeps the players' accounts. The client's platform kit gets a ticket from the partner,
/// and the server asks the partner whose ticket it is.
/// </summary>
sealed class Hall : IPartner
{
    readonly Dictionary<string, PartnerAccount> tickets = [];

    public const string Secret = "TICKET";
    public string Phone { get; set; } = "";

    /// <summary>The server's log.</summary>
    public List<string> Log { get; } = [];

    public string Ticket(PartnerAccount account)
    {
        var ticket = $"{Secret}{tickets.Count}";
        tickets.Add(ticket, account);
        return ticket;
    }

    /// <summary>
    /// Returns the owner of a ticket, which is valid only once. The kits send the ticket with other text around it.
    /// </summary>
    public Task<PartnerAccount?> Owner(string ticket, string claimed)
    {
        tickets.Remove(tickets.Keys.FirstOrDefault(ticket.Contains) ?? "", out var owner);
        return Task.FromResult(owner);
    }

    public Task<bool> HasPhone(PartnerAccount account) => Task.FromResult(Phone.Length > 0);

    public async Task<bool> MayDelete(PartnerAccount account, string login, string token) =>
        await Owner(token, "") == account;

    /// <summary>Sends an answer of the kit to the game. Like a real kit's, it comes in a later frame.</summary>
    public static void Say(string method, object data) =>
        GameLoop.Post(() =>
            SceneObject
                .Find("MessageName")!
                .Get<MessageListenner>()!
                .OnMessage(JsonSerializer.Serialize(new { method, data }))
        );
}

/// <summary>Base class of journeys in the phone editions, where a partner keeps the players' accounts.</summary>
public abstract class PartnerJourney : ServerJourney
{
    protected const string Enter = "LoginPanel/UI/ChildLoginPanel/Enter";
    protected const string Box = "MessagePanel/hideNode/Bg";

    private protected Hall Hall { get; }

    private protected PartnerJourney(Hall hall, params string[] options)
        : base(
            new LocalServer(
                new()
                {
                    Places = Game.RunningGame.CreatePlaces(),
                    FixedTime = Noon,
                    Partner = hall,
                    Log = hall.Log.Add,
                }
            ),
            options
        ) => Hall = hall;

    protected void PressEnter()
    {
        Player.Until(Enter);
        // Wait until another press of the button counts.
        Player.Wait(5.1);
        Player.Tap(Enter);
    }

    protected void Found(string name)
    {
        Newcomer.WaitForForm(Player);
        Newcomer.Settle(Player, name);
        Player.Until("MainPanel/LeftTopPart/Role");
    }

    protected void See(string text, string picture)
    {
        Player.Until(() => SceneView.Tree().Contains(text, StringComparison.Ordinal), $"\"{text}\" does not show");
        Picture(picture);
    }

    /// <summary>Also checks that no log contains a ticket or a phone number.</summary>
    public override void Dispose()
    {
        string[] lines =
        [
            .. LogHelper.NormalLogList,
            .. LogHelper.WarningLogList,
            .. LogHelper.ErrorLogList,
            .. Hall.Log,
        ];
        base.Dispose();
        Assert.Contains(lines, static line => line.Contains("login: Partner Anna"));
        Assert.DoesNotContain(lines, line =>
            line.Contains(Hall.Secret) || line.Contains("01701") || line.Contains("01702")
        );
    }
}

/// <summary>A store that has accounts and windows of its own.</summary>
public sealed class StoreAccountJourney : PartnerJourney
{
    /// <summary>The store's kit, with the account that is logged in there.</summary>
    sealed class Kit(IPlatformKit desktop, Hall hall) : IPlatformKit
    {
        public PartnerAccount? Player { get; set; }
        public string Shared { get; private set; } = "";

        public object? Call(string className, string method, IReadOnlyList<object?> arguments)
        {
            switch (method)
            {
                case "getChannelUnikit":
                    return "UNIKIT";
                case "login" or "switchAccount":
                    if (Player is { } player)
                        Hall.Say("onLoginSuccess", $"{player.Name},,{hall.Ticket(player)}_gmid$$$1");
                    else
                        Hall.Say("onLoginFail", ",,");
                    return null;
                case "logout":
                    Hall.Say("onLogoutSuccess", "");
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
        AndroidJavaBridge.Kit = kit = new(AndroidJavaBridge.Kit, Hall);
    }

    [Fact]
    public void A_player_with_a_partners_account_can_play_reconnect_and_switch_it()
    {
        PressEnter();
        See("The account could not be checked.", "partner-refused");
        Player.Do("key enter");
        kit.Player = new("Anna", 7);
        PressEnter();
        Newcomer.WaitForForm(Player);
        // The ticket has been used, so the reconnect needs a new one.
        Player.Cut();
        Found("Anna");
        Player.Cut();
        Assert.Equal(("Anna", "Anna", 7), (API.Role.Name, API.Role.Account, API.Role.AccountID));
        Assert.Single(Server.Loop.Ask(() => Server.Sessions.Keys.ToList()));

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
            if (kit.Shared == "")
                Player.Tap("btnFacebook");
            Player.Until(() => File.Exists(kit.Shared), "The picture was not shared");
            Player.CloseAllWindows();
        }

        // The player logs out in the store's own window.
        Hall.Say("onLogoutSuccess", "");
        Player.Until(() => In(SceneType.LoginScene), "The player was not logged out");
        Player.Until("LoginPanel/UI/Btns/Account");
        Picture("partner-login");
        kit.Player = new("Bert", 8);
        Player.Tap("LoginPanel/UI/Btns/Account");
        Found("Bert");
        API.Scene.GoBackLogin();
        kit.Player = new("Anna", 7);
        PressEnter();
        Player.Until(() => In(SceneType.MainScene) && API.Role.Name == "Anna", "Anna did not get back into the game");
    }
}

/// <summary>The desktop's store, whose own program starts the game and logs the player in.</summary>
public sealed class HostAccountJourney : PartnerJourney
{
    readonly PartnerAccount anna = new("Anna", 7);
    bool knowsHer;

    public HostAccountJourney()
        : base(new(), "--edition", "UWP") =>
        InterOp.InitForVxd = answer =>
            (id, _) =>
                (InterOpCommand)id == InterOpCommand.LoginCallBack
                    ? answer(id, knowsHer ? $"2,{anna.Name},,{Hall.Ticket(anna)}" : "1,BindPhonePanel014")
                    : null;

    [Fact]
    public void A_player_whom_the_store_logs_in_can_play_and_reconnect()
    {
        PressEnter();
        See("This is not available here.", "partner-host");
        knowsHer = true;
        PressEnter();
        Found("Anna");
        Player.Cut();
        Assert.Equal(("Anna", 7), (API.Role.Account, API.Role.AccountID));
    }
}

/// <summary>
/// Base class of journeys in the phone editions whose platform kit knows phone numbers, deletes accounts and records
/// the screen.
/// </summary>
public abstract class PhoneJourney : PartnerJourney
{
    const string Code = "123456";

    private protected sealed class Kit(Hall hall) : IPlatformKit
    {
        public bool Films { get; set; }
        public PartnerAccount Player { get; set; } = new("Anna", 7);
        public List<string> Asked { get; } = [];

        public object? Call(string className, string method, IReadOnlyList<object?> arguments)
        {
            var name = Player.Name;
            var number = $"{Player.Number}";
            Asked.Add($"{method} {string.Join(' ', arguments)}".TrimEnd());
            switch (method)
            {
                case "UnikitGetChannelUnikitValueAtPlist":
                    return "UNIKIT";
                case "UnikitGetChannelNameAtPlist":
                    return Config.UnnamedChannel;
                case "UnikitRequestToLogin":
                    Hall.Say(
                        "OnLoginFinishedResult",
                        new
                        {
                            result = "2",
                            uin = name,
                            sessionid = hall.Ticket(Player),
                            loginStr = "apple",
                        }
                    );
                    return null;
                case "VxdIsSupportReplay":
                    return true;
                case "VxdStartRecording":
                    Hall.Say("OnStartRecordingCallback", new { result = Films, errormsg = "The camera is off." });
                    return null;
                case "VxdStopRecording":
                    Hall.Say("OnStopRecordingCallback", new { result = true, errormsg = "" });
                    return null;
                case "UnikitGetBindMobileOrEmailStatus":
                    Hall.Say("OnGetBindMobileOrEmail", new { mobile = hall.Phone, email = "" });
                    return null;
                case "RepeatPhoneNumberFbiSendAndValidateBindingMobileWith" when Equals(arguments[0], "0170"):
                    return -1;
                case "RepeatPhoneNumberFbiSendAndValidateBindingMobileWith":
                    return Bound((string)arguments[0]!, (string)arguments[1]!);
                case "RepeatPhoneNumberBindingSendWith":
                    return 1;
                case "RepeatPhoneNumberBindingValideWith":
                    return Bound(hall.Phone, (string)arguments[1]!);
                case "BindMobileChangeSendOldWithCallBack":
                    return Reply("OnGetOldMobileVerifyCodeResult", worked: true);
                case "BindMobileChangeCheckCodeWithCallBack":
                    return Reply("OnCheckOldMobileNumberResult", Equals(arguments[1], Code));
                case "BindMobileChangeSendNewWithCallBack":
                    return Reply("OnGetNewMobileVerifyCodeResult", worked: true);
                case "BindMobileChangeWithCallBack":
                    return Reply(
                        "OnBindNewMobileChangeResult",
                        Equals(arguments[0], number) && Bound((string)arguments[1]!, (string)arguments[2]!) == 1
                    );
                case "AuthEmailRole":
                    return Reply("OnAuthemailRole", Equals(arguments[0], number));
                case "MatchingRole":
                    return Reply("OnMatchingRoleResult", Equals(arguments[0], "ID1"));
                case "SignAppleLoginComplete":
                    Hall.Say("OnSignAppleLoginComplete", new { appleToken = hall.Ticket(Player), loginStr = "apple" });
                    return null;
                case "DestructionRole":
                    return Reply("OnDestructionRoleResult", worked: true);
                case "DestructionRoleAccount":
                    return Reply("OnDestructionRoleAccount", Equals(arguments[6], Code));
                default:
                    return null;
            }
        }

        int Bound(string number, string code)
        {
            if (code == Code)
                hall.Phone = number;
            return code is "" or Code ? 1 : 7;
        }

        static object? Reply(string method, bool worked)
        {
            Hall.Say(method, new { msgcode = worked ? 1 : 0, message = worked ? "" : "That is wrong." });
            return null;
        }
    }

    private protected Kit Phone { get; }

    private protected PhoneJourney(string edition)
        : base(new(), "--edition", edition, "--size", "960x540") => PhoneKit.Native = Phone = new(Hall);

    protected void Begin()
    {
        Player.Until(Enter);
        if (!LaunchInfo.bInternet)
            Player.Tap("LoginPanel/UI/Privacy/Agree");
        Picture($"partner-login-{LaunchInfo.Edition.Abroad}");
        PressEnter();
        Found("Anna");
    }

    protected void Type(string field, string text)
    {
        Player.Tap(field);
        Player.Do("key ctrl+a");
        Player.Type(text);
    }

    /// <summary>Deletes the account, from the settings to the last step, which leads back to the login.</summary>
    protected void DeleteAccount(Action proveWhoAsks)
    {
        const string window = "DeactivateAccountPanel/Window/";
        API.UIService.Open<SystemSettingPanelService>();
        Player.Tap("SystemSettingPanel/TabGroup/TabAccount");
        Picture($"deletion-{LaunchInfo.Edition.Abroad}-0");
        Player.Tap("Account/btnShow");
        Player.Tap(window + "Step1/Next");
        See("Please agree first.", $"deletion-{LaunchInfo.Edition.Abroad}-1");
        Player.Tap(window + "Step1/Agree");
        Player.Tap(window + "Step1/Next");
        See("I agree to the terms", $"deletion-{LaunchInfo.Edition.Abroad}-2");
        Player.Tap(window + "Step2/Agree");
        Player.Tap(window + "Step2/Next");
        See($"Account {Phone.Player.Name}", $"deletion-{LaunchInfo.Edition.Abroad}-3");
        Player.Tap(window + "Step3/Next");
        Player.Wait(0.3);
        proveWhoAsks();
        Player.Until(window + "Step5/Next");
        Picture($"deletion-{LaunchInfo.Edition.Abroad}-5");
        Player.Tap(window + "Step5/Next");
        See("Your account is deleted. Farewell!", $"deletion-{LaunchInfo.Edition.Abroad}-6");
        Player.Tap(window + "Step6/Next");
        Player.Until(() => In(SceneType.LoginScene), "The player is still in the game without an account");
    }
}

public sealed class PhoneAbroadJourney() : PhoneJourney("IOS")
{
    [Fact]
    public void The_player_films_his_game_and_ends_his_account()
    {
        const string row = "SystemSettingPanel/GameSetting/ScrollView/Viewport/Content/VideoRecord/Button";
        Begin();
        API.UIService.Open<BattleReportPanelService>();
        Player.Tap("btnFacebook");
        Player.Until(
            () =>
                Phone.Asked.Exists(static call =>
                    call.StartsWith("ShareBigImageWithFacebook", StringComparison.Ordinal)
                ),
            "The picture was not shared"
        );
        Player.CloseAllWindows();
        API.UIService.Open<SystemSettingPanelService>();
        Player.Until("SystemSettingPanel");
        Player.Do("wheel SystemSettingPanel/GameSetting/ScrollView -40");
        Player.Tap(row);
        Player.CloseAllWindows();
        Player.Tap("RecordPanel/RecStartButton");
        See("The camera is off.", "record-refused");
        Player.Do("key enter");
        Player.Wait(0.4);
        Phone.Films = true;
        Player.Tap("RecordPanel/RecStartButton");
        See("00:00:02", "record");
        Player.Tap("RecordPanel/RecStopButton");
        Player.Until(() => Phone.Asked.Contains("VxdDisplayRecordingContent"), "The recording does not show");
        API.CommonUI.StopRecord();

        DeleteAccount(() =>
        {
            const string step = "DeactivateAccountPanel/Window/Step4/Email/";
            Player.Tap(step + "Get");
            See("A code was sent.", "deletion-True-4");
            Type(step + "Code", "123456");
            Player.Tap(step + "Next");
        });
        Assert.Contains($"DestructionRoleAccount 7 {Config.gameId} {Config.serverId} 1 Anna 1 123456", Phone.Asked);
    }
}

public sealed class PhoneAtHomeJourney() : PhoneJourney("IOS-home")
{
    const string Root = "BindPhonePanel/Root/";

    void Open()
    {
        Player.Tap("LayoutGroup/BindPhoneButton");
        Player.Until("BindPhonePanel");
    }

    void Rewarded(string picture)
    {
        Player.Until("RewardPanel");
        Picture(picture);
        Player.Until(
            () => API.Role.BindPhoneStatus && SceneView.Find("LayoutGroup/BindPhoneButton") is null,
            "The game still asks for the phone number"
        );
        Player.UntilGone("RewardPanel");
    }

    [Fact]
    public void A_phone_number_is_confirmed_for_a_reward_and_the_account_deleted()
    {
        Begin();
        Open();
        foreach (var number in new string[] { "0170", "0170111" })
        {
            Type(Root + "FirstBind/CInputPhoneNumField", number);
            Player.Tap(Root + "FirstBind/CGetValidateNumButton");
        }
        Assert.Contains(Phone.Asked, static call => call.EndsWith(" 0170111", StringComparison.Ordinal));
        Type(Root + "FirstBind/CInputValidateNumField", "1");
        Player.Tap(Root + "FirstBind/CValidateButton");
        See("The code is wrong.", "phone-first");
        Type(Root + "FirstBind/CInputValidateNumField", "123456");
        Player.Tap(Root + "FirstBind/CValidateButton");
        Rewarded("phone-reward");

        // The partner already knows this player's number. The player first changes it to another one.
        API.Scene.GoBackLogin();
        Phone.Player = new("Bert", 8);
        PressEnter();
        Found("Bert");
        Open();
        Player.Tap(Root + "NextBind/CChangePhoneNumButton");
        Player.Until(Box + "/content");
        Player.Do("key enter");
        Player.Tap(Root + "ChangeBind/Step1/CGetValidateNumButton");
        Type(Root + "ChangeBind/Step1/CInputValidateNumField", "1");
        Player.Tap(Root + "ChangeBind/Step1/CValidateButton");
        See("That is wrong.", "phone-old");
        Type(Root + "ChangeBind/Step1/CInputValidateNumField", "123456");
        Player.Tap(Root + "ChangeBind/Step1/CValidateButton");
        Player.Until(Root + "ChangeBind/Step2");
        Type(Root + "ChangeBind/Step2/CInputPhoneNumField", "0170222");
        Player.Tap(Root + "ChangeBind/Step2/CGetValidateNumButton");
        Player.Wait(1.5);
        Picture("phone-new");
        Type(Root + "ChangeBind/Step2/CInputValidateNumField", "123456");
        Player.Tap(Root + "ChangeBind/Step2/CValidateButton");
        See("Your new number is linked.", "phone-changed");
        Assert.Equal("0170222", Hall.Phone);
        Open();
        Player.Tap(Root + "NextBind/CGetValidateNumButton");
        Player.Wait(1.5);
        Picture("phone-next");
        Type(Root + "NextBind/CInputValidateNumField", "123456");
        Player.Tap(Root + "NextBind/CValidateButton");
        Rewarded("phone-again");

        DeleteAccount(() =>
        {
            const string step = "DeactivateAccountPanel/Window/Step4/Identity/";
            Type(step + "Name", "Bert Amsel");
            Type(step + "Number", "ID1");
            Picture("deletion-False-4");
            Player.Tap(step + "Next");
        });
        Assert.Contains($"DestructionRole ID1 Bert Amsel Bert {Config.gameId} {Config.serverId} 1 Bert 1", Phone.Asked);
    }
}

/// <summary>
/// Tests a login with a verification library on both sides, which proves that the client is genuine and encrypts what
/// the player types.
/// </summary>
public sealed class VerificationJourney : ServerJourney
{
    const int Version = 900;

    static byte[] Turned(int key, ReadOnlySpan<byte> bytes) => [.. bytes.ToArray().Select(one => (byte)(one ^ key))];

    sealed class ServerEnd : IVerification
    {
        public List<string> Seen { get; } = [];
        public int Version => VerificationJourney.Version;

        public (byte[], int, int, int, byte[], byte[]) Begin() => (new byte[32], 77, 1, 2, new byte[16], [1, 2, 3]);

        public (string, string)? Read(int key, byte[] block, byte[] account, byte[] password)
        {
            Seen.Add(System.Text.Encoding.UTF8.GetString(account));
            return block[0] == key ? (Text(account), Text(password)) : null;

            string Text(byte[] hidden) => System.Text.Encoding.UTF8.GetString(Turned(key, hidden));
        }
    }

    sealed class ClientEnd : IClientVerify
    {
        int key;

        public int QyVerify_GetVersion() => Version;

        public void QyVerify_SetClientCond(byte[] condition) { }

        public void QyVerify_SetClientCode(byte[] code) { }

        public void QyVerify_GetLoginVerify(
            int port,
            string server,
            string device,
            int address,
            int dynamicKey,
            byte[] block
        ) => block[0] = (byte)(key = dynamicKey);

        public void QyVerify_GetRetEncodeVerify(
            string server,
            int dynamicKey,
            int port,
            byte[] info,
            string device,
            int address,
            byte[] block
        ) { }

        public void QyVerify_GetChooseRoleVerify(
            byte[] info,
            string server,
            int port,
            string device,
            int dynamicKey,
            byte[] roleName,
            int address,
            byte[] block
        ) { }

        public void QyVerify_GetSelectVerify(
            int dynamicKey,
            int function,
            string server,
            int port,
            string device,
            int objectSerial,
            int customSerial,
            int objectIdent,
            byte[] block
        ) { }

        public void QyVerify_GetCustomVerify(
            string server,
            int dynamicKey,
            int port,
            int customSerial,
            int argumentCount,
            string device,
            ReadOnlySpan<byte> arguments,
            byte[] block
        ) { }

        public bool QyVerify_EncodeAccount(string account, out byte[] encoded) => Hide(account, out encoded);

        public bool QyVerify_EncodePassword(string password, out byte[] encoded) => Hide(password, out encoded);

        public void QyVerify_Release() { }

        bool Hide(string text, out byte[] hidden)
        {
            hidden = Turned(key, System.Text.Encoding.UTF8.GetBytes(text));
            return true;
        }
    }

    static readonly ServerEnd end = new();

    public VerificationJourney()
        : base(new LocalServer(new() { FixedTime = Noon, Verification = end })) { }

    [Fact]
    public void Only_a_client_with_the_library_gets_in_and_its_password_travels_hidden()
    {
        qyVerify.Library = new ClientEnd();
        TypeAccount("anna", "secret");
        Player.Do("key enter");
        Player.Do("key enter");
        Player.Until(() => In(SceneType.CreatScene), "The client with the library did not get in");
        Assert.DoesNotContain("anna", Assert.Single(end.Seen));
        Assert.Equal("anna", Server.Accounts.Check("anna", "secret").Result);

        using var without = new TestClient(Server);
        without.Login("anna", "secret");
        Assert.Equal(
            (int)LoginError.OldVersion,
            BitConverter.ToInt32(without.Until(Common.GlobalServerMsg.SERVER_ERROR_CODE), 1)
        );
    }
}
