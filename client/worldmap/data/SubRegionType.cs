namespace Ordovan.GameLogic.Scene.World;

/// <summary>A province.</summary>
public sealed class SubRegionType
{
    public int id;

    /// <summary>The kind of province, as a <see cref="TypeOfRegion"/>.</summary>
    public int type;

    /// <summary>The id of the region to which the province belongs.</summary>
    public int parent;

    /// <summary>The text key of the province's name.</summary>
    public string name = "";

    public Color color;

    /// <summary>The id of the area with the province's famous city; 0 for a province of open sea.</summary>
    public ushort center;

    /// <summary>The ids of the neighbouring provinces.</summary>
    public List<int> neighbors = [];

    /// <summary>The ids of the province's areas, without its bridges and ports.</summary>
    public List<int> points = [];

    /// <summary>Not in use, except that <see cref="RegionClass.GetBytes"/> exports it.</summary>
    public int level;
}
