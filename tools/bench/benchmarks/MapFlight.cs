using Engine;
using Look;
using Ordovan.GameLogic.Scene.World;

namespace Bench;

/// <summary>
/// The world map with a camera that flies over it. By default, the picture is so small that filling pixels costs next
/// to nothing.
/// </summary>
sealed class MapFlight : IDisposable
{
    const int FramesToSettle = 90;

    /// <summary>Speed of the camera when a player drags the map fast, in world units per frame.</summary>
    const float Speed = 0.08f;

    // A place with many kinds of land around it, near the borders of map pages.
    const int StartX = 2532;
    const int StartY = 7062;

    readonly GameWindow window;
    readonly RtsCamera camera;
    readonly System.Numerics.Vector3 start;
    int framesFlown;

    public MapFlight(
        int side = TileMap.TILEMAPSIZE,
        int x = StartX,
        int y = StartY,
        IAssetSource? source = null,
        int width = 160,
        int height = 90
    )
    {
        window = new("Map", width, height, offScreen: true);
        Map = MapStage.Open(window, width, height, side, source);
        camera = Camera.Main!.Owner.Get<RtsCamera>()!;
        MapStage.LookAt(Map, x, y);
        for (var i = 0; i < FramesToSettle; i++)
            RunFrame();
        start = Map.camCenterWorldPos;
    }

    public TileMap Map { get; }

    public static void RunFrame() => GameLoop.Step(1 / 60f);

    public void Pan()
    {
        // Fly in a wide circle. Back and forth, the land would already be loaded.
        var angle = ++framesFlown * 0.002f;
        camera.AddToPosition(MathF.Cos(angle) * Speed, MathF.Sin(angle) * Speed, dz: 0);
        RunFrame();
    }

    public void Dispose()
    {
        // If the camera didn't move, the result is worthless.
        if (framesFlown > 0 && Map.camCenterWorldPos == start)
            throw new InvalidOperationException("The camera did not move.");
        GameLoop.Close();
        window.Dispose();
    }
}
