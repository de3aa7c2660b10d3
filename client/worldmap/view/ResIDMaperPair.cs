namespace Ordovan.GameLogic.Scene.World;

/// <summary>The picture, the effect and the sound of a resource or a building on the map.</summary>
public sealed class ResIDMaperPair
{
    /// <summary>The key of the resource or building, from <see cref="ResIDMaper.GetId"/>.</summary>
    public uint ResID;

    /// <summary>The kind of singularity; 0 for other things.</summary>
    public ushort subType;

    /// <summary>The number of the picture, from which its usual name is made.</summary>
    public int ResourceID;
    public string SpriteName
    {
        get => field ??= $"res_{ResourceID}";
        set;
    }

    /// <summary>
    /// The number of pictures for the same resource or building. If there are several, their names end with numbers
    /// from 1 on.
    /// </summary>
    public int PictureCount = 1;

    /// <summary>
    /// Whether the effect on the tile is a frame animation. <see cref="FrameRate"/> is its speed in frames per second.
    /// </summary>
    public bool ISAnimation;

    public int FrameRate = 3;

    /// <summary>Always 0: the picture's offset in 400ths of a tile. X counts to the left.</summary>
    public Vector3 Offset;

    /// <summary>Not in use: the size of the picture in units of the map. Y is half the height.</summary>
    public Vector2 ImageSize = new(400, 400);

    string[]? numberedNames;

    /// <summary>The path of the sheet with the picture.</summary>
    public string PrefabPath = "";

    /// <summary>The path of the effect on the tile; empty for none.</summary>
    public string effectPrefabPath = "";

    /// <summary>The id of the sound for a click on the tile; empty for the usual sound.</summary>
    public string soundPath = "";

    /// <summary>Not in use: the province for which the picture is meant.</summary>
    public int subRegionID;

    /// <summary>The style of the buildings that have this picture.</summary>
    public int styleID;

    /// <summary>
    /// Returns the name of the picture for a place. If there are several, the same place always gets the same one.
    /// </summary>
    /// <param name="tileHash">A number that is calculated from the place.</param>
    public string GetSpriteName(uint tileHash)
    {
        if (PictureCount == 1)
            return SpriteName;
        numberedNames ??= [.. Enumerable.Range(1, PictureCount).Select(number => SpriteName + number)];
        return numberedNames[tileHash % PictureCount];
    }
}
