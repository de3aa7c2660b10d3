/*
 * Checks both directions of the traffic between the game and its platform. Most tests swap in a
 * kit that records calls as text, then compare that list or feed answers back through the scene
 * object that receives platform messages. Others use the desktop kit, which answers in a later
 * frame, or call small parsing functions directly. The constructor creates the game for all of
 * them, so a recording kit has to be set afterwards.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Launch.Helpers;
using Outside.Sdk;
using Xunit;

namespace ClientTests.Platform;

/// <summary>Tests of calls to the platform kit, and of its answers.</summary>
public sealed class PlatformTests : GameTest
{
    readonly List<string> calls = [];

    /// <summary>A kit that records the method and arguments of each call.</summary>
    sealed class Kit(List<string> calls) : IPlatformKit
    {
        public object? Call(string className, string method, IReadOnlyList<object?> arguments)
        {
            // Throws before the call is recorded, so a faulty kit can be tested without a trace in
            // the list.
            if (method == "isRoot")
                throw new InvalidOperationException("broken kit");
            calls.Add($"{method}({string.Join(',', arguments)})");
            return null;
        }
    }

    static SdkHelper Sdk => Helper.Sdk;

    /// <summary>
    /// The receiver that the game registers for messages of its host. It is null until the game has
    /// called InitForVxd.
    /// </summary>
    InterOp.MessageOpData? host;

    public PlatformTests()
    {
        // Must be set before the game is created and stepped, or the receiver would be missed.
        InterOp.InitForVxd = receiver =>
        {
            host = receiver;
            return null;
        };
        Helper.Create();
        Steps(1);
    }

    /// <summary>
    /// Runs after the constructor, so calls made while the game starts are not in the list.
    /// </summary>
    void Watch() => AndroidJavaBridge.Kit = new Kit(calls);

    /// <summary>
    /// The data is put into the JSON as it is, so it must not contain quotes or backslashes.
    /// </summary>
    static void Answer(string method, string data) =>
        SceneObject
            .Find("MessageName")!
            .Get<MessageListenner>()!
            .OnMessage($$"""{"method":"{{method}}","data":"{{data}}"}""");

    [Fact]
    public void The_platform_kit_gets_its_calls_in_order_and_its_faults_do_no_harm()
    {
        Watch();
        Sdk.InitSdk.InitPlatformSDKEnvironment(
            "MessageName",
            "app",
            "key",
            gameId: "1",
            "pid",
            "channel",
            debugMode: true
        );
        Sdk.Track.MobileTrackActionCreateRole("Anna", isSuccess: true, actTime: 1500);
        Sdk.Track.MobileTrackActionInit(gameid: "", "local", address: "", abroad: true);
        Sdk.Track.MobileTrackActionOffLine(actTime: 1);
        Sdk.Abroad.AbroadCreateOrder("1", "a", "p", "9", "gold", "x", handler: null);
        // An empty gameid is sent as 0, and one MobileTrackActionInit makes two calls, the second
        // with the address and the abroad flag. The order gets USD between "gold" and "x".
        // MobileTrackActionOffLine leaves nothing in the list.
        Assert.Equal(
            [
                "initGameObject(MessageName)",
                "setDebugModel(True)",
                "initMobile(MessageName,True)",
                "actionCreateRole(Anna,1500,True)",
                "actionInit(0,local)",
                "dataCollectInit(,True)",
                "abroadCreateOrder(1,a,p,9,gold,USD,x)",
            ],
            calls
        );
        Expect("broken kit");
        // The kit throws on isRoot, and the caller must get false instead of the exception.
        Assert.False(Sdk.Aided.IsRoot());
    }

    [Fact]
    public void An_answer_reaches_the_handler_of_its_latest_request()
    {
        Watch();
        var heard = new List<string>();
        // No upload has been requested yet, so this answer must pass without an entry in the list.
        Answer("onUploadLogFile", "True,sent,2");
        Sdk.Login.ChannelDoLogin("1", (result, account, session, text) =>
            heard.Add($"login {result} {account} {session} {text}")
        );
        Sdk.Login.ChannelDoLogout(flag: 0, (result, msg) => heard.Add($"logout {result} {msg}"));
        Sdk.Track.MobileTrackCrashUploadLogFile(
            uploadUrl: "",
            filename: "",
            fileid: "",
            type: 1,
            (done, result, type) => heard.Add("first")
        );
        // Both upload requests are answered by onUploadLogFile. The later handler replaces the
        // earlier one, so "first" is never heard.
        Sdk.Track.MobileTrackCrashUploadLogFileByZip(
            uploadUrl: "",
            filename: "",
            fileid: "",
            zipsize: 1,
            type: 1,
            (done, result, type) => heard.Add($"upload {done} {result} {type}")
        );
        Answer("onLoginCancel", "anna,session-key,string");
        // Has two parts where a login answer has three, and must not reach the login handler.
        Answer("onLoginSuccess", "too,few");
        Answer("onUploadLogFile", "True,sent,2");
        Answer("onLogoutSuccess", "x,y");
        // The first logout entry has an empty message and precedes the login entry, so it comes
        // without an onLogoutSuccess. That answer then adds the last entry, with the part before
        // the comma as its message.
        Assert.Equal(["logout 2 ", "login 0 anna session-key string", "upload True sent 2", "logout 2 x"], heard);
        Assert.Contains(LogHelper.WarningLogList, line => line.Contains("SendMessage", StringComparison.Ordinal));
        Answer("nobody", "listens");
        Assert.Contains(LogHelper.WarningLogList, line => line.Contains("nobodylistens", StringComparison.Ordinal));
    }

    /// <summary>
    /// The desktop kit refuses what it can't do, and says so in a later frame. It never just ignores a call.
    /// </summary>
    [Fact]
    public void Requests_that_the_desktop_does_not_support_are_refused()
    {
        var heard = new List<string>();
        Sdk.Aided.RequestPermission("camera", (granted, name) => heard.Add($"{granted} {name}"));
        Sdk.Aided.ClearBackgroundProcess((done, code, size) => heard.Add($"{done} {size}"));
        Sdk.Login.ChannelDoLogin("1", (result, account, _, _) => heard.Add($"{result} {account}"));
        Assert.Empty(heard);
        Steps(1);
        // The refusals come in the order of the requests. The refused login carries its reason in
        // the place of the account.
        Assert.Equal(["False camera", "False 0", "1 not offered"], heard);
        Assert.Equal(-1, Sdk.Aided.RepeatPhoneNumberBindingSendWith("123"));
        Assert.False(Sdk.ReplayKit.IsSupportReplayKit());

        Sdk.Aided.PutPastPadString("copied");
        Assert.Equal("copied", Sdk.Aided.PullPastPadString());
        Assert.Equal(Sdk.Aided.GetDeviceID(), Sdk.Aided.GetDeviceID());
        Assert.True(
            Sdk.Aided.GetDeviceID().Length > 8
                && Sdk.Aided.GetRestSDCardSpace() > 0
                && Sdk.Aided.GetTotalMemorySize() > Sdk.Aided.GetAvailableMemorySize()
        );
    }

    /// <summary>
    /// The first of the system's languages that the game has wins: th_TH is passed over, and ja_JP
    /// is taken before zh_TW. Without a match the result is en_US, even though HasLanguage denies
    /// it here.
    /// </summary>
    [Theory]
    [InlineData("ja_JP", "ja_JP")]
    [InlineData("th_TH,ja_JP,zh_TW", "ja_JP")]
    [InlineData("th_TH", "en_US")]
    [InlineData("", "en_US")]
    public void The_systems_language_counts_where_the_game_has_its_texts(string system, string code) =>
        Assert.Equal(code, new DesktopKit(new Owner(system)).Call(className: "", "getSystemLanguage", []));

    sealed class Owner(string system) : IKitOwner
    {
        /// <summary>
        /// Splitting an empty text gives one empty entry, so the last case tests an unknown
        /// language and not an empty list.
        /// </summary>
        public IReadOnlyList<string> Languages => system.Split(',');

        public bool HasLanguage(string language) => language is "ja_JP" or "zh_TW";

        public string UserFolder => "";
        public string Version => "";
        public string AddressId => "";
        public (int Width, int Height) Screen => default;
        public string Clipboard { get; set; } = "";

        public string ReadSetting(string key) => "";

        public void SaveSetting(string key, string value) { }

        public void OpenLink(string address) { }

        public void Restart() { }

        public void OfferNewVersion(string page, Action<string> answered) { }

        public void Send(string sceneObject, string message) { }

        public void NoteScene(string name) { }
    }

    [Fact]
    public void Steps_on_the_way_into_the_game_are_reported_once()
    {
        Watch();
        var steps = GameDataCollection.Instance;
        steps.EndCollect(DataCollectionEvent.login, result: false);
        foreach (var step in Enum.GetValues<DataCollectionEvent>())
            steps.StartCollect(step);
        foreach (var result in new bool[] { true, true, false, true })
            steps.EndCollect(DataCollectionEvent.login, result);
        for (var i = 0; i < 2; i++)
            steps.EndCollect(DataCollectionEvent.enter_game, result: true);
        steps.EndCollect(DataCollectionEvent.quit_game, result: true);
        steps.EndCollect(DataCollectionEvent.enter_game, result: true);
        steps.EndCollect(DataCollectionEvent.resource_update, result: false);
        // Five login results leave three actionLogin calls. Two enter_game results in a row give
        // one enterGame, and quit_game allows another. The failed resource_update is not reported.
        Assert.Equal(
            ["actionLogin", "actionLogin", "actionLogin", "enterGame", "actionExit", "enterGame"],
            calls.Select(call => call[..call.IndexOf('(')])
        );
    }

    [Fact]
    public void The_hosts_messages_come_in_order_on_the_main_thread()
    {
        var heard = new List<string>();
        SceneObject.Find("MessageName")!.Get<V_Main>()!.SetMessageDelegate((name, text) => heard.Add($"{name} {text}"));
        // Only the lowest byte of a number is the command. Nothing listens to PlayADCallBack.
        foreach (
            var (id, text) in new[]
            {
                ((int)InterOpCommand.LoginCallBack, "a"),
                ((int)InterOpCommand.PlayADCallBack, "b"),
                (0x100 + (int)InterOpCommand.PayCallBack, "c"),
                ((int)InterOpCommand.GetPushToken, "d"),
            }
        )
            host!(id, text);
        // The host's call just hands the message over; the listener hears of it when the game
        // steps.
        Assert.Empty(heard);
        Steps(5);
        // The message without a listener is dropped and doesn't hold up those behind it.
        Assert.Equal(["OnLoginFinishedResult a", "OnPayForProductFinished c", "OnGetPushToken d"], heard);
    }

    /// <summary>
    /// A missing part counts as 0, so 1.2 equals 1.2.0. Parts are compared as numbers, so 10 is
    /// above 9, and the first difference decides, whatever follows. The empty part in 1..2 ranks
    /// below 3.
    /// </summary>
    [Theory]
    [InlineData("1.2", "1.2.0", false)]
    [InlineData("1.2", "1.2.1", true)]
    [InlineData("1.10", "1.9", false)]
    [InlineData("2.0.1", "1.9.9", false)]
    [InlineData("1..2", "1.3", true)]
    public void Versions_are_compared_part_by_part(string local, string remote, bool newer) =>
        Assert.Equal(newer, AidedService.CheckAppVersion(local, remote));

    [Fact]
    public void Answers_of_the_platform_are_unpacked()
    {
        // The result has three places in both cases: a missing third part is empty, but empty data
        // leaves all three null.
        Assert.Equal(new string?[] { "x", "y", "" }, AndroidCallBack.GetAndroidStr("""{"data":"x,y"}"""));
        Assert.Equal(new string?[3], AndroidCallBack.GetAndroidStr("""{"data":""}"""));
        // A value is cut at its first equals sign, so "a=b" stays whole. The last "id" has no
        // value and must not replace the 7.
        Assert.Equal(("7", "a=b"), IOSCallBack.GetArgs("id=7&file=a=b&id"));
        // The diagonals are 2560 / 264 = 9.7 inches and about 2203 / 440 = 5 inches.
        Assert.True(
            Devices.IsTablet(width: 1536, height: 2048, dpi: 264)
                && !Devices.IsTablet(width: 1080, height: 1920, dpi: 440)
        );
    }
}
