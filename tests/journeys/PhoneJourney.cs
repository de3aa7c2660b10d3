using Ordovan.Launch;
using Ordovan.Launch.Utils;
using Outside.Sdk;

/// <summary>
/// Base class of journeys in the phone editions whose platform kit knows phone numbers, deletes accounts and records
/// the screen.
/// </summary>
public abstract class PhoneJourney : PartnerJourney
{
    /// <summary>
    /// The one code that the kit accepts as proof. Journeys type the same text, so both must change
    /// together.
    /// </summary>
    const string Code = "123456";

    /// <summary>
    /// Answers in two ways: some methods return their result directly, while others pass it to
    /// StandInPartner.Answer under the name of a callback and return null.
    /// </summary>
    private protected sealed class StandInKit(StandInPartner partner) : IPlatformKit
    {
        const int NotOffered = -1;
        const int Failure = 0;
        const int Success = 1;
        const int WrongCode = 7;

        public bool CanRecord { get; set; }
        /// <summary>
        /// Read anew at each call, so replacing it changes who logs in next and which account
        /// number the checks below expect.
        /// </summary>
        public PartnerAccount Player { get; set; } = new("Anna", 7);
        public List<string> Calls { get; } = [];

        public object? Call(string className, string method, IReadOnlyList<object?> arguments)
        {
            var name = Player.Name;
            var number = $"{Player.Number}";
            // Recorded before the switch, so methods without a case appear too. The form is the
            // method and its arguments with spaces between, as in "AuthEmailRole 7", and the end
            // is trimmed.
            Calls.Add($"{method} {string.Join(' ', arguments)}".TrimEnd());
            switch (method)
            {
                case "UnikitGetChannelUnikitValueAtPlist":
                    return "UNIKIT";
                case "UnikitGetChannelNameAtPlist":
                    return SalesChannels.Unnamed;
                case "UnikitRequestToLogin":
                    StandInPartner.Answer(
                        "OnLoginFinishedResult",
                        new
                        {
                            result = "2",
                            uin = name,
                            sessionid = partner.Ticket(Player),
                            loginStr = "apple",
                        }
                    );
                    return null;
                case "VxdIsSupportReplay":
                    return true;
                case "VxdStartRecording":
                    StandInPartner.Answer(
                        "OnStartRecordingCallback",
                        new { result = CanRecord, errormsg = "The camera is off." }
                    );
                    return null;
                case "VxdStopRecording":
                    StandInPartner.Answer("OnStopRecordingCallback", new { result = true, errormsg = "" });
                    return null;
                case "UnikitGetBindMobileOrEmailStatus":
                    StandInPartner.Answer("OnGetBindMobileOrEmail", new { mobile = partner.Phone, email = "" });
                    return null;
                // This guarded case has to stand before the general one for the same method, which
                // would otherwise take "0170" as well.
                case "RepeatPhoneNumberFbiSendAndValidateBindingMobileWith" when Equals(arguments[0], "0170"):
                    return NotOffered;
                case "RepeatPhoneNumberFbiSendAndValidateBindingMobileWith":
                    return LinkNumber((string)arguments[0]!, (string)arguments[1]!);
                case "RepeatPhoneNumberBindingSendWith":
                    return Success;
                case "RepeatPhoneNumberBindingValideWith":
                    // The caller gives no number to link here: the one that the partner already
                    // stores is confirmed.
                    return LinkNumber(partner.Phone, (string)arguments[1]!);
                case "BindMobileChangeSendOldWithCallBack":
                    return Reply("OnGetOldMobileVerifyCodeResult", worked: true);
                case "BindMobileChangeCheckCodeWithCallBack":
                    return Reply("OnCheckOldMobileNumberResult", Equals(arguments[1], Code));
                case "BindMobileChangeSendNewWithCallBack":
                    return Reply("OnGetNewMobileVerifyCodeResult", worked: true);
                case "BindMobileChangeWithCallBack":
                    // The account number is checked first. If it is not the current player's,
                    // LinkNumber does not run and the old phone number stays. The comparison is
                    // between texts, so a number passed as an int would not match.
                    return Reply(
                        "OnBindNewMobileChangeResult",
                        Equals(arguments[0], number)
                            && LinkNumber((string)arguments[1]!, (string)arguments[2]!) == Success
                    );
                case "AuthEmailRole":
                    return Reply("OnAuthemailRole", Equals(arguments[0], number));
                case "MatchingRole":
                    return Reply("OnMatchingRoleResult", Equals(arguments[0], "ID1"));
                case "SignAppleLoginComplete":
                    StandInPartner.Answer(
                        "OnSignAppleLoginComplete",
                        new { appleToken = partner.Ticket(Player), loginStr = "apple" }
                    );
                    return null;
                case "DestructionRole":
                    return Reply("OnDestructionRoleResult", worked: true);
                case "DestructionRoleAccount":
                    return Reply("OnDestructionRoleAccount", Equals(arguments[6], Code));
                default:
                    return null;
            }
        }

        /// <summary>
        /// The partner's number changes for the right code alone. LinkNumber("0170222", "123456")
        /// stores it and returns 1, while the code "1" returns 7 and stores nothing.
        /// </summary>
        int LinkNumber(string number, string code)
        {
            if (code == Code)
                partner.Phone = number;
            return code is "" or Code ? Success : WrongCode;
        }

        /// <summary>
        /// Wraps a yes or no in the answer form of these callbacks. A failure always carries the
        /// text "That is wrong.", which journeys wait for on the screen.
        /// </summary>
        static object? Reply(string method, bool worked)
        {
            StandInPartner.Answer(
                method,
                new { msgcode = worked ? Success : Failure, message = worked ? "" : "That is wrong." }
            );
            return null;
        }
    }

    private protected StandInKit Kit { get; }

    /// <summary>
    /// The base constructor runs first and sets Partner, which the kit needs. Each journey gets a
    /// new partner and kit, so linked numbers and recorded calls do not carry over.
    /// </summary>
    private protected PhoneJourney(string edition)
        : base(new(), "--edition", edition, "--size", "960x540") => PhoneKit.Native = Kit = new(Partner);

    /// <summary>The name of the edition's region in the names of pictures.</summary>
    static string Region => LaunchInfo.Edition.Abroad ? "abroad" : "home";

    protected void Begin()
    {
        Player.Until(Enter);
        if (!LaunchInfo.bInternet)
            Player.Tap("LoginPanel/UI/Privacy/Agree");
        Picture($"partner-login-{Region}");
        PressEnter();
        CreateRole("Anna");
    }

    /// <summary>
    /// Selects the old content so that typing replaces it. Without that, entering "123456" after a
    /// wrong "1" in the same field would join the two.
    /// </summary>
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
        Picture($"deletion-{Region}-0");
        Player.Tap("Account/btnShow");
        // Tapped before the terms are accepted, to prove that the first step holds the player
        // back.
        Player.Tap(window + "Step1/Next");
        WaitForText("Please agree first.", $"deletion-{Region}-1");
        Player.Tap(window + "Step1/Agree");
        Player.Tap(window + "Step1/Next");
        WaitForText("I agree to the terms", $"deletion-{Region}-2");
        Player.Tap(window + "Step2/Agree");
        Player.Tap(window + "Step2/Next");
        // Takes the name from the kit, so the check follows a journey that switched to another
        // player.
        WaitForText($"Account {Kit.Player.Name}", $"deletion-{Region}-3");
        Player.Tap(window + "Step3/Next");
        Player.Wait(0.3);
        // The delegate starts on the fourth step and must itself tap Next there, or the wait for
        // the fifth step fails.
        proveWhoAsks();
        Player.Until(window + "Step5/Next");
        Picture($"deletion-{Region}-5");
        Player.Tap(window + "Step5/Next");
        WaitForText("Your account is deleted. Farewell!", $"deletion-{Region}-6");
        Player.Tap(window + "Step6/Next");
        Player.Until(() => In(SceneType.LoginScene), "The player is still in the game without an account");
    }
}
