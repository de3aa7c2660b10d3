using Engine;
using Ordovan.Core;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch.Define;
namespace Look;

/// <summary>The world map without the rest of the game, for pictures and measurements.</summary>
static class MapStage
{
    const float Frame = 1 / 60f;

    /// <param name="window">None: nothing is drawn.</param>
    /// <param name="side">Tiles along each side of the map.</param>
    /// <param name="source">Holds over all others.</param>
    public static TileMap Open(string dataFolder, GameWindow? window, int width, int height, int side = TileMap.TILEMAPSIZE, IAssetSource? source = null)
    {
        StaticState.Reset();
        GameLoop.Boot(new() { Graphics = window?.Graphics, DataFolder = dataFolder, Width = width, Height = height });
        Assets.Use(new FolderSource(dataFolder));
        Assets.Use(new Ordovan.Launch.Utils.Character.CharacterModels());
        ResourceDefine.InitAllPath();
        Helper.Create();
        API.Create();
        WorldMapScene.Register();
        if (source != null) Assets.Use(source, first: true);
        MapResInitManager.INSTANCE.TileMapDataCall(() => { });
        while (MapResInitManager.INSTANCE.GetTileMapData() == null) GameLoop.Step(Frame);
        MapResInitManager.INSTANCE.GetTileMapData()!.SetSize(side, side);
        Scenes.Load(GameDefine.WorldMap);
        GameLoop.Step(Frame);
        WorldMapManager.Instance.Create();
        GameLoop.Step(Frame);
        // Without the game, only this much of the map's start works.
        WorldMapManager.Instance.mDynamicEffects!.Start();
        WorldMapManager.Instance.mWeatherManager!.Start();
        return WorldMapManager.Instance.TileMap!;
    }

    public static void LookAt(TileMap map, int dataX, int dataY)
    {
        map.GetTileCoordByData(dataX, dataY, out var x, out var y);
        map.RefreshView(x, y);
    }
}
