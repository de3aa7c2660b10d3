namespace Ordovan.GameLogic.Scene.World;

/// <summary>The server's data about a tile or a building. The packed coordinate holds x in its upper half.</summary>
public abstract class TileBase
{
    uint mCoord;

    public CityType CityType { get; set; }

    // The coordinates of the tile, as on the server.
    public ushort ServerX { get; set; }
    public ushort ServerY { get; set; }

    /// <summary>The name of the building, in the player's language. Empty for tiles.</summary>
    public string Name { get; set; } = "";

    /// <summary>
    /// The building's name before its translation: either chosen by a player, or made of text keys. Empty for tiles.
    /// </summary>
    public string NativeName { get; set; } = "";

    /// <summary>The type of the great treasure on the tile; 0 for none.</summary>
    public int bigtreasureType { get; set; }

    /// <summary>The id of the great treasure on the tile; 0 for none.</summary>
    public int bigtreasureID { get; set; }

    /// <summary>The server time at which these data were last sent.</summary>
    public long lUpdateTimeStamp { get; set; }

    /// <summary>The coordinates in one number: x * 65536 + y.</summary>
    public uint Coord
    {
        get => mCoord;
        set
        {
            mCoord = value;
            var (x, y) = PackedTile.Unpack(value);
            ServerX = (ushort)x;
            ServerY = (ushort)y;
        }
    }

    /// <summary>Returns the state of the tile or building as a number, or -1 if it has none.</summary>
    public virtual int GetState() => -1;

    public virtual void SetDataEmpty()
    {
        Coord = 0;
        CityType = default;
        Name = "";
        NativeName = "";
        bigtreasureType = 0;
        bigtreasureID = 0;
    }
}
