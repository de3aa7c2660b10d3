namespace Ordovan.Core.Helpers;

/// <summary>The native functions of iOS for the account pages and the store review.</summary>
public static partial class QuorlUnikitDllImport
{
    public static string UnikitGetGameVersionAtPlist() => PhoneKit.GetAnswer("");

    public static void UnikitShowUserCenterView() => PhoneKit.Call();

    /// <summary>Opens the platform's page for verifying the player's identity.</summary>
    public static void UnikitShowCentificationView(string aid, string gameId) => PhoneKit.Call([aid, gameId]);

    public static void UnikitGetBindMobileOrEmailStatus() => PhoneKit.Call();

    public static void ShowStoreReview() => PhoneKit.Call();
}

/// <summary>The account pages of the platform on iOS, and the store review.</summary>
public sealed partial class iOSQuorlUnikit
{
    public static string iOSGetGameVersionAtPlist() => PhoneKit.Ask(QuorlUnikitDllImport.UnikitGetGameVersionAtPlist);

    public static void iOSShowUserCenterView() => PhoneKit.Run(QuorlUnikitDllImport.UnikitShowUserCenterView);

    /// <summary>Opens the platform's page for verifying the player's identity.</summary>
    public static void iOSShowUserCentificationView(string aid, string gameId) =>
        PhoneKit.Run(() => QuorlUnikitDllImport.UnikitShowCentificationView(aid, gameId));

    public static void ShowStoreReview() => PhoneKit.Run(QuorlUnikitDllImport.ShowStoreReview);
}
