namespace Ordovan.GameLogic.Scene.World;

/// <summary>A region, which contains several provinces.</summary>
public sealed class RegionType
{
    public int id;

    /// <summary>The kind of region, as a <see cref="TypeOfRegion"/>.</summary>
    public int type;

    /// <summary>The text key of the region's name.</summary>
    public string name = "";
    public Color color;
    public List<SubRegionType> subRegions = [];

    /// <summary>The ids of the region's areas, without its bridges and ports.</summary>
    public List<int> points = [];

    /// <summary>The id of the area with the famous city of one of the region's provinces, or 0.</summary>
    public ushort center;

    // Not in use, except that RegionClass.GetBytes exports these numbers.
    public int level;
    public int parent;
}
