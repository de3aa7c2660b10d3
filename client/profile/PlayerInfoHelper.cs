namespace Ordovan.GameLogic.UI;

/// <summary>What the windows about the player's land and buffs share.</summary>
public static partial class PlayerInfoHelper
{
    /// <summary>How a list of buffs is grouped.</summary>
    public enum BuffType { None = 0, Fight = 1, Economy = 2, Assist = 3 }
    /// <summary>Whose buffs are shown.</summary>
    public enum InfoType { None = 0, Role = 1, City = 2 }
    /// <summary>What the player holds on the map. The main city is none of these.</summary>
    public enum LandInfoType { None = -1, SubCity, AttachCity, SpecialRes, Food, Wood, Iron, Stone, BaseLand, Other, PerBuild }
}
