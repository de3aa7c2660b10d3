namespace Ordovan.GameLogic.Tools;

public static class TileMap
{
    public static void Clear() { }
}
