namespace Ordovan.GameLogic.Service;

/// <summary>The relation between the holder of an area and the player.</summary>
public enum RegionAds
{
    /// <summary>The area has no holder.</summary>
    None,

    /// <summary>The player holds the area.</summary>
    Mine,

    /// <summary>A player outside of the player's alliance, or another alliance, holds the area.</summary>
    Other,

    /// <summary>Another member of the player's alliance, or the alliance itself, holds the area.</summary>
    Ally,
}
