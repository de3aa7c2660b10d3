namespace Ordovan.GameLogic.Define;

/// <summary>The possible results of a login through the platform SDK.</summary>
public static class LoginDefine
{
    /// <summary>The player has logged in.</summary>
    public const string STATUS_SUCCESS = "2";

    /// <summary>The login has failed.</summary>
    public const string STATUS_FAIL = "1";

    /// <summary>The player has cancelled the login.</summary>
    public const string STATUS_CANCEL = "0";
}
