namespace Ordovan.GameLogic.Scene.World;

/// <summary>What the world map reads before it opens.</summary>
public sealed class MapResInitManager
{
    TileMapData? mTileMapData;

    static MapResInitManager() => StaticState.OnReset(() => INSTANCE = new());

    public static MapResInitManager INSTANCE { get; private set; } = new();

    /// <summary>The server names the same ones, or the map has changed since this client was built.</summary>
    public int AreadataVersion => 1;
    public int RegionclassVersion => 1;
    public int MapdataVersion => 1;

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
