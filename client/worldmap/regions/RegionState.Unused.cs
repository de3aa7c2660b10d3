namespace Ordovan.GameLogic.Service;

// Members that nothing uses yet.
public sealed partial class RegionState
{
    /// <summary>The same as <see cref="HeldBy"/>.</summary>
    public RegionAds Adscrip => HeldBy;

    /// <summary>The tile in the middle of the area.</summary>
    public IntVector2 centerPos =>
        MapResInitManager.INSTANCE.GetTileMapData()?.GetAreaByIndex((ushort)AreaID)?.center ?? default;
}
