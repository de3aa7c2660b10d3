using Engine;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch.Define;

namespace Look;

/// <summary>The world map without the rest of the game, for pictures and measurements.</summary>
static class MapStage
{
    /// <summary>Opens the scene of the world map, and returns its map.</summary>
    /// <param name="window">The window to draw in; null if nothing is to be drawn.</param>
    /// <param name="side">Tiles along each side of the map.</param>
    /// <param name="source">A source of assets that is asked before all others.</param>
    public static TileMap Open(
        GameWindow? window,
        int width,
        int height,
        int side = TileMap.TILEMAPSIZE,
        IAssetSource? source = null
    )
    {
        Stage.Open(window, GameDefine.WorldMap, width, height, () => Prepare(side, source));
        WorldMapManager.Instance.Create();
        Stage.Step();
        // Start only these parts of the map. The others don't work without the whole game.
        WorldMapManager.Instance.mDynamicEffects!.Start();
        WorldMapManager.Instance.mWeatherManager!.Start();
        return WorldMapManager.Instance.TileMap!;
    }

    static void Prepare(int side, IAssetSource? source)
    {
        WorldMapScene.Register();
        Assets.AddSource(new Ordovan.Launch.Utils.Character.CharacterModels());
        if (source != null)
            Assets.AddSource(source, first: true);
        MapResInitManager.INSTANCE.TileMapDataCall(() => { });
        while (MapResInitManager.INSTANCE.GetTileMapData() == null)
            Stage.Step();
        MapResInitManager.INSTANCE.GetTileMapData()!.SetSize(side, side);
    }

    public static void LookAt(TileMap map, int dataX, int dataY)
    {
        map.GetTileCoordByData(dataX, dataY, out var x, out var y);
        map.RefreshView(x, y);
    }
}
