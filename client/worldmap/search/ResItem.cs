namespace Ordovan.GameLogic.Scene.World;

/// <summary>A tile that a search has found.</summary>
public sealed class ResItem(int x, int y, int type = 0, int level = 0)
{
    public int x { get; } = x;
    public int y { get; } = y;

    /// <summary>Whether the server has sent who holds the tile.</summary>
    public bool IsKnown { get; set; }

    /// <summary>
    /// The player who holds the tile. Empty if nobody or an alliance does, or if the server hasn't answered yet.
    /// </summary>
    public string playerName { get; set; } = "";

    /// <summary>
    /// The alliance that holds the tile, or to which its holder belongs. Empty if there is none, or if the server
    /// hasn't answered yet.
    /// </summary>
    public string allianceName { get; set; } = "";

    public bool IsFree => playerName.Length == 0 && allianceName.Length == 0;

    // ---------- not in use

    public int type { get; } = type;
    public int level { get; } = level;
    public int climate { get; set; }
}
