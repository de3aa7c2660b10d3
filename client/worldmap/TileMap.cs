namespace Ordovan.GameLogic.Tools;

public static class TileMap
{
    public static void Clear() { }
    /// <summary>The camera stays where it is.</summary>
    public static void EndFollow() { }
}
