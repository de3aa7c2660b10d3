using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The details of a tile, which the server sends when the player looks at it.</summary>
public sealed partial record TileDetailInfo : TileDetails
{
    [SetsRequiredMembers]
    public TileDetailInfo(TileDetails details)
        : base(details) { }

    /// <summary>The server time at which these details arrived.</summary>
    public long ReceivedAt { get; } = GameTime.GetServerTimestamp;

    public uint Coord => (uint)Tile;
    public int ServerX => PackedTile.Unpack(Coord).X;
    public int ServerY => PackedTile.Unpack(Coord).Y;

    /// <summary>Returns whether the player's armies can do this on the tile.</summary>
    public bool Allows(TileState action) => (Actions >> (int)action & 1) != 0;

    /// <summary>
    /// The players who were the first to attack in the last fight for the famous city or wonder on the tile, each with
    /// the id of their portrait. Empty if there are none.
    /// </summary>
    public Dictionary<string, string> PortraitsOfFirstAttackers
    {
        get
        {
            var parts = FirstAttackers.Split(',');
            var portraits = new Dictionary<string, string>();
            for (var i = 0; i + 1 < parts.Length; i += 2)
                portraits[parts[i]] = parts[i + 1];
            return portraits;
        }
    }
}
