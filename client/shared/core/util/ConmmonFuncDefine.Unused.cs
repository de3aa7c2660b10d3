namespace Ordovan.GameLogic.Define;

/// <summary>Not in use: actions that a player can choose for another player.</summary>
public static class ConmmonFuncDefine
{
    public const int ADDFRIEND = 10001;
    public const int SENDEMAIL = 10002;
    public const int INFORM_PLAYER = 10003;
}
