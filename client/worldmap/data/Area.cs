namespace Ordovan.GameLogic.Scene.World;

/// <summary>An area of the map, such as the land around a city or a part of the sea.</summary>
public partial class Area
{
    /// <summary>The id of the area.</summary>
    public ushort index;

    /// <summary>The id of the province to which the area belongs.</summary>
    public ushort parent;

    /// <summary>The id of the region to which the area belongs.</summary>
    public int regionID;

    public IntVector2 center;

    /// <summary>The ids of the neighbouring areas.</summary>
    public List<ushort> neightbors = [];
    public AreaType type;
    public Climate climate;

    /// <summary>The ground of the area.</summary>
    public LayerSetting.TypeEnum layer;

    /// <summary>
    /// The province to which the area belongs. Null for bridges and ports, and until the player has been asked to
    /// choose a province.
    /// </summary>
    public SubRegionType? subRegClass;

    /// <summary>
    /// The picture of the area's border lines in the owner's colour, or null for the map's usual lines.
    /// </summary>
    public Atlas? lineAtlas { get; set; }

    /// <summary>
    /// The tiles in view that belong to the area, with the rivers through it, by the key of the tile.
    /// </summary>
    public readonly Dictionary<int, IntVector2> visiblePoints = [];

    /// <summary>Not in use: whether fog covers the area.</summary>
    public bool fogEnable;

    /// <summary>Whether the player's armies can enter the area.</summary>
    public bool link;

    /// <summary>
    /// Whether the player's ships can sail on from the area. True for the sea, and for ports that are open to them.
    /// </summary>
    public bool linkOcean;

    /// <summary>Whether marches can always pass the area. No area has this yet.</summary>
    public bool forceLink;

    /// <summary>How marches can use the area: the flags link, linkOcean and forceLink in one value.</summary>
    public AreaAccess Access =>
        (link ? AreaAccess.Enter : 0) | (linkOcean ? AreaAccess.PutToSea : 0) | (forceLink ? AreaAccess.Always : 0);

    /// <summary>Closes or opens the area for marches. Ships can't leave a closed port either.</summary>
    public void SetBlock(bool block)
    {
        link = !block;
        if (type == AreaType.N)
            linkOcean = !block;
    }

    /// <summary>Covers the area's visible tiles with fog, or uncovers them.</summary>
    public void SetFog(bool value)
    {
        fogEnable = value;
        if (TileMap.list is [var map, ..])
            foreach (var tile in visiblePoints.Values)
                map.SetFog(tile.x, tile.y, value);
    }

    /// <summary>Sets whether the player's side currently sees the area's tiles.</summary>
    public void SetVisible(bool value)
    {
        if (TileMap.list is [var map, ..])
            foreach (var tile in visiblePoints.Values)
                map.SetVisible(tile.x, tile.y, value);
    }
}
