namespace Ordovan.GameLogic.Scene;

public static class WorldMapManager
{
    /// <summary>Off while a window hides the map.</summary>
    public static bool Enable { get; set; }
}
