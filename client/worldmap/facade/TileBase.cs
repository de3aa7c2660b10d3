namespace Ordovan.GameLogic.Scene.World;

/// <summary>What the server has said of a tile, or of a building. Its place in one number holds x in the upper half.</summary>
public abstract class TileBase
{
    uint mCoord;

    public CityType CityType { get; set; }
    public ushort ServerX { get; set; }
    public ushort ServerY { get; set; }
    /// <summary>As the player reads it.</summary>
    public string Name { get; set; } = "";
    /// <summary>As the server sends it: a name that somebody chose, or text keys.</summary>
    public string NativeName { get; set; } = "";
    public int bigtreasureType { get; set; }
    public int bigtreasureID { get; set; }
    public long lUpdateTimeStamp { get; set; }

    public uint Coord
    {
        get => mCoord;
        set
        {
            mCoord = value;
            (ServerX, ServerY) = ((ushort)(value >> 16), (ushort)value);
        }
    }

    public virtual int GetState() => -1;

    public virtual void SetDataEmpty()
    {
        Coord = 0;
        CityType = default;
        Name = NativeName = "";
        (bigtreasureType, bigtreasureID) = (0, 0);
    }
}

/// <summary>Not in use. Tells of a tile or of a building.</summary>
public sealed class TileInfoEvent(int type, TileBase tileInfo) : BubbleEvent(type)
{
    public TileBase tileInfo { get; set; } = tileInfo;
}
