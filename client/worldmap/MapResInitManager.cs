namespace Ordovan.GameLogic.Scene.World;

/// <summary>What the world map reads before it opens.</summary>
public sealed class MapResInitManager
{
    TileMapData? mTileMapData;

    static MapResInitManager() => StaticState.OnReset(() => INSTANCE = new());

    public static MapResInitManager INSTANCE { get; private set; } = new();

    public TileMapData? GetTileMapData() => mTileMapData;

    public void RegionClassCall(OnActionCallback call) => call();

    public void TileMapDataCall(OnActionCallback call) => Helper.Asset.LoadAssetAsync<TextAsset>(TileMapResDefine.TileMapDataPath, (asset, _, _) =>
    {
        var data = new TileMapData();
        data.SetSize(AreaGrid.MapSize, AreaGrid.MapSize);
        TileMapManager.LoadAreasData(asset as TextAsset, data);
        mTileMapData = data;
        Helper.Asset.UnLoadAsset(asset);
        call();
    });

    public void MapDataABCall(OnActionCallback call) => call();
}
