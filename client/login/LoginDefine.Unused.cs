namespace Ordovan.GameLogic.Define;

/// <summary>Not in use: the same values as in <see cref="LoginStatus"/>.</summary>
public static class LoginDefine
{
    public const string STATUS_SUCCESS = LoginStatus.STATUS_SUCCESS;
    public const string STATUS_FAIL = LoginStatus.STATUS_FAIL;
    public const string STATUS_CANCEL = LoginStatus.STATUS_CANCEL;
}
