namespace Ordovan.GameLogic.Define;

/// <summary>Not in use: the number of global events.</summary>
public static class GameConstDefine
{
    public static int EventDefineCount => Enum.GetNames<EventDefine>().Length;
}
