/*
 * Counts the names in EventDefine; two names sharing one value count twice.
 */
namespace Ordovan.GameLogic.Define;

/// <summary>Not in use.</summary>
public static class GameConstDefine
{
    public static int EventDefineCount => Enum.GetNames<EventDefine>().Length;
}
