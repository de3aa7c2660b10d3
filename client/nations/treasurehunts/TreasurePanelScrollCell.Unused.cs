namespace Ordovan.GameLogic.UI;

// Members that nothing reads.
public sealed partial class TreasurePanelScrollCellData
{
    /// <summary><see cref="ObstacleKey"/> as a number.</summary>
    public TreasureType mTreasureType =>
        ObstacleKey switch
        {
            null => TreasureType.None,
            AllianceRefusals.NoRight => TreasureType.Type2,
            OrderStock.TooSmall => TreasureType.Type3,
            _ => TreasureType.Type4,
        };
}

/// <summary>Whether a hunt can begin, or the reason why not.</summary>
public enum TreasureType
{
    /// <summary>The hunt can begin.</summary>
    None,

    /// <summary>The player's office doesn't allow them to start a hunt.</summary>
    Type2,

    /// <summary>The alliance has too few alliance orders to pay for the hunt.</summary>
    Type3,

    /// <summary>The alliance has had as many treasure hunts as it can today or this week.</summary>
    Type4,
}
