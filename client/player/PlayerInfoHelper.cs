namespace Ordovan.GameLogic.UI;

/// <summary>What the windows about the player's land and buffs share.</summary>
public static partial class PlayerInfoHelper
{
    /// <summary>How a list of buffs is grouped.</summary>
    public enum BuffType { None = 0, Fight = 1, Economy = 2, Assist = 3 }
    /// <summary>Whose buffs are shown.</summary>
    public enum InfoType { None = 0, Role = 1, City = 2 }
}
