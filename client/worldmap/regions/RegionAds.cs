namespace Ordovan.GameLogic.Service;

/// <summary>The relation between the holder of an area and the player.</summary>
public enum RegionAds
{
    None,
    Mine,
    Other,
    Ally,
}
