namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class WorldRegionService
{
    const int UnknownStyle = int.MaxValue;

    /// <summary>
    /// Returns the style in which to draw a city: that of its owner or, if nobody holds it, that of the province. A
    /// high number stands for an owner whose style isn't known.
    /// </summary>
    public int GetCityStyleByCityPos(int x, int y)
    {
        if (WorldMapManager.Instance.GetArea(x, y) is not { } area)
            return 0;
        if (GetRegion(area.index) is not { } state)
            return Tables.Get<RegionStyleSerializer>()?.getRegionStyleId(area.parent) ?? 0;
        return GetStyle(state.PlayerUID) ?? UnknownStyle;
    }
}
