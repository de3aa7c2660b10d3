namespace Ordovan.Logic.InnerCity;

// Members that nothing calls.
public sealed partial class BuildingHelper
{
    void HasRegion(AreaInfoRecInfo region) => AddRegion(region);

    void HasChunk(InnerCityChunkInfo plot, bool OnLoading) => AddPlot(plot, OnLoading);

    void HasBuild(InnerCityChunkInfo plot, int type, int level, bool OnLoading) =>
        AddBuilding(plot, type, level, OnLoading);

    /// <summary>Updates all buildings with the city's current data.</summary>
    public void Reset()
    {
        foreach (var unit in Units.ToList())
            unit.OnReset();
    }
}
