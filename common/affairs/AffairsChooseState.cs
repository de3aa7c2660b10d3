namespace Common;

/// <summary>Whether the player can still decide about an affair.</summary>
public enum AffairsChooseState
{
    /// <summary>The player can still decide.</summary>
    AFFAIRS_CAN_CHOOSE = 0,

    /// <summary>The player has decided.</summary>
    AFFAIRS_CANNOT_CHOOSE = 1,
}
