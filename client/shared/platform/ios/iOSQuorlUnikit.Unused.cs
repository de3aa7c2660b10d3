/*
 * Connects the game to the platform's account views, floating menu and link settings, and asks
 * which phone number and email are linked to the account. Most methods only forward their
 * arguments through PhoneKit to QuorlUnikitDllImport. The query for linked contacts has two steps:
 * iOSGetBindMobileOrEmailStatus stores a handler and starts the request, and
 * OnGetBindMobileOrEmailStatusResult later passes the answer to that handler. The handler belongs
 * to the instance, so the answer must reach the same object that made the request.
 */
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class QuorlUnikitDllImport
{
    public static int UnikitGetLocalSDKLanguageOfUSA() => PhoneKit.GetAnswer(0);

    /// <summary>Shows the platform's floating menu ("Meno").</summary>
    public static void UnikitShowFloatMeno(string gameid, string gameArea, string serverid) =>
        PhoneKit.Call([gameid, gameArea, serverid]);

    public static void UnikitHideFloatMeno() => PhoneKit.Call();

    public static void UnikitSetRecommendMessage(string gameName, string serverName, string downloadURL) =>
        PhoneKit.Call([gameName, serverName, downloadURL]);

    public static void UnikitShowBindEmailView() => PhoneKit.Call();

    public static void UnikitShowModifyPasswordView() => PhoneKit.Call();

    public static void UnikitSetFormUrl(string formURL) => PhoneKit.Call([formURL]);

    public static void UnikitSetOfficialUrl(string officialURL) => PhoneKit.Call([officialURL]);

    public static void UnikitSetGuideUrl(string guideURL) => PhoneKit.Call([guideURL]);

    public static void UnikitSetCustomerServiceEmail(string email) => PhoneKit.Call([email]);

    public static void UnikitSetAgreementUrl(string agreementURL) => PhoneKit.Call([agreementURL]);

    public static void UnikitSetPolicyUrl(string policyURL) => PhoneKit.Call([policyURL]);

    public static void UnikitOpenEmailWithReceiver(string email) => PhoneKit.Call([email]);
}

public sealed partial class iOSQuorlUnikit
{
    /// <summary>
    /// The native number is returned unchanged. As 0 is the default in both layers, it can also
    /// stand for a missing answer.
    /// </summary>
    public static int iOSGetCurrentSDKlanguage() =>
        PhoneKit.Ask(QuorlUnikitDllImport.UnikitGetLocalSDKLanguageOfUSA, 0);

    public static void iOSShowFloatMeno(string gameid, string gameArea, string serverid) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitShowFloatMeno(gameid, gameArea, serverid));

    public static void iOSHideFloatMeno() => PhoneKit.Run(QuorlUnikitDllImport.UnikitHideFloatMeno);

    public static void iOSShowBindEmailView() => PhoneKit.Run(QuorlUnikitDllImport.UnikitShowBindEmailView);

    public static void iOSShowModifyUserPasswordView() =>
        PhoneKit.Run(QuorlUnikitDllImport.UnikitShowModifyPasswordView);

    public static void iOSSetFormURLAtFloatMeno(string formURL) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitSetFormUrl(formURL));

    public static void iOSSetOfficialURLAtFloatMeno(string officialURL) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitSetOfficialUrl(officialURL));

    public static void iOSSetGuideURLAtFloatMeno(string guideURL) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitSetGuideUrl(guideURL));

    public static void iOSSetCustomerServerEmailAtFloatMeno(string email) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitSetCustomerServiceEmail(email));

    public static void iOSSetAgreementURLAtFloatMeno(string agreementURL) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitSetAgreementUrl(agreementURL));

    public static void iOSSetPolicyURLAtFloatMeno(string policyURL) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitSetPolicyUrl(policyURL));

    /// <summary>Not in use: called when the platform SDK has answered about the player's phone number.</summary>
    Action? bindMobileHandler;

    public void OnGetBindMobileOrEmailStatusResult(JsonObject answer)
    {
        // A missing "data" is an error, but a "data" that is null is valid: {"data":null} gives
        // the handler two empty strings. This check runs even if no handler is set.
        if (!answer.TryGetPropertyValue("data", out var data))
            throw new FormatException("The answer has no \"data\".");
        // If "data" isn't null, it must contain both "mobile" and "email" with values. For
        // example, {"data":{"mobile":"123","email":"x"}} calls the handler with "123" and "x".
        // Without a handler, these arguments aren't even evaluated.
        bindStatusHandler?.Invoke(
            data is null ? "" : data["mobile"]!.ToString(),
            data is null ? "" : data["email"]!.ToString()
        );
    }

    /// <summary>
    /// The content of the answer is ignored, since the handler takes no arguments.
    /// </summary>
    public void OnGetBindMobileResult(JsonObject answer) => bindMobileHandler?.Invoke();

    /// <summary>
    /// Holds one handler, not a queue: a second request replaces the first one's handler. It isn't
    /// cleared after an answer, so a repeated answer calls it again.
    /// </summary>
    Action<string, string>? bindStatusHandler;

    public void iOSGetBindMobileOrEmailStatus(Action<string, string> handler)
    {
        // Stored before the request starts, so that even an answer that arrives during the call
        // finds the handler.
        bindStatusHandler = handler;
        PhoneKit.Run(QuorlUnikitDllImport.UnikitGetBindMobileOrEmailStatus);
    }

    /// <summary>
    /// The class name keeps this method from calling itself, as the native function has the same
    /// name.
    /// </summary>
    public static void UnikitOpenEmailWithReceiver(string email) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitOpenEmailWithReceiver(email));
}
