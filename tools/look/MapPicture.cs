using System.Globalization;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.Launch.Define;
using Ordovan.GameLogic.Scene.World;
namespace Look;

/// <summary>The world map without the rest of the game.</summary>
static class MapPicture
{
    const int Frames = 60;

    /// <param name="place">A data coordinate, and the camera's distance if it matters.</param>
    public static void Draw(GameWindow window, string place, int width, int height, string file)
    {
        var numbers = place.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        Ordovan.Core.StaticState.Reset();
        Picture.Boot(window, width, height);
        ResourceDefine.InitAllPath();
        Helper.Create();
        API.Create();
        WorldMapScene.Register();
        MapResInitManager.INSTANCE.TileMapDataCall(() => { });
        while (MapResInitManager.INSTANCE.GetTileMapData() == null) GameLoop.Step(1 / 60f);
        Scenes.Load(GameDefine.WorldMap);
        GameLoop.Step(1 / 60f);

        WorldMapManager.Instance.Create();
        GameLoop.Step(1 / 60f);
        var map = WorldMapManager.Instance.TileMap!;
        map.GetTileCoordByData((int)numbers[0], (int)numbers[1], out var x, out var y);
        map.RefreshView(x, y);
        if (numbers.Length > 2) map.ViewDistance(numbers[2]);
        for (var i = 0; i < Frames; i++) GameLoop.Step(1 / 30f);
        Console.WriteLine($"{Engine.Draw.Calls} draw calls");
        Picture.Save(file);
    }
}
