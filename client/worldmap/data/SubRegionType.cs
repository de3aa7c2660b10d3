namespace Ordovan.GameLogic.Scene.World;

/// <summary>A province.</summary>
public sealed partial class SubRegionType
{
    public int level;
    public int type;
    public int id;

    /// <summary>The id of the region to which the province belongs.</summary>
    public int parent;

    /// <summary>The text key of the province's name.</summary>
    public string name = "";

    public Color color;
    public ushort center;
    public List<int> neighbors = [];
    public List<int> points = [];
}
