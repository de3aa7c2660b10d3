namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// Reads the terrain of a tile. It has 4 bits for each kind of ground, one for each corner that the ground covers.
/// </summary>
static class TerrainCorners
{
    /// <summary>The value of a ground that covers all four corners.</summary>
    public const int All = 15;

    /// <summary>Returns the corners of the tile that a kind of ground covers, with one bit for each.</summary>
    public static int Get(ulong terrain, int layer) => (int)(terrain >> 4 * layer) & All;

    /// <summary>Returns the corners of the tile that a kind of ground covers, with one bit for each.</summary>
    public static int Get(ulong terrain, LayerSetting.TypeEnum layer) => Get(terrain, (int)layer);
}
