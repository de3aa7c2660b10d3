namespace Ordovan.GameLogic.Define;

/// <summary>How a login through the platform kit ended.</summary>
public static class LoginDefine
{
    public const string STATUS_SUCCESS = "2";
    public const string STATUS_FAIL = "1";
    public const string STATUS_CANCEL = "0";
}
