namespace Ordovan.GameLogic.Define;

/// <summary>The possible results of a login through the platform SDK.</summary>
public static class LoginDefine
{
    public const string STATUS_SUCCESS = "2";
    public const string STATUS_FAIL = "1";
    public const string STATUS_CANCEL = "0";
}
