namespace Ordovan.GameLogic.Define;

/// <summary>The actions that a player can choose for another player.</summary>
public static class ConmmonFuncDefine
{
    /// <summary>Not in use.</summary>
    public const int ADDFRIEND = 10001;
    public const int SENDEMAIL = 10002;

    /// <summary>Not in use.</summary>
    public const int INFORM_PLAYER = 10003;
}
