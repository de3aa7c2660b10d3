namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The data that the world map loads before it opens: its regions, its areas, and one page of tiles. Each has a
/// version, which shows whether client and server use the same world.
/// </summary>
public sealed partial class MapResInitManager
{
    const int NoVersion = -1;

    RegionClass? mRegionClass;
    TileMapData? mTileMapData;

    static MapResInitManager() => StaticState.OnReset(() => INSTANCE = new());

    public static MapResInitManager INSTANCE { get; private set; } = new();

    // The versions of the loaded data: regions and provinces, areas, and tiles.
    public int RegionclassVersion { get; private set; } = NoVersion;
    public int AreadataVersion { get; private set; } = NoVersion;
    public int MapdataVersion { get; private set; } = NoVersion;

    public RegionClass? GetRegionClass() => mRegionClass;

    public TileMapData? GetTileMapData() => mTileMapData;

    /// <summary>Loads the regions and provinces, then calls the action.</summary>
    public void RegionClassCall(OnActionCallback call) =>
        Helper.Asset.LoadAssetAsync<RegionClass>(TileMapResDefine.RegionClassPath, (asset, _, _) =>
        {
            mRegionClass = asset as RegionClass;
            if (mRegionClass is null)
                LogHelper.LogError("RegionClassCompleteCall mRegionClass is Null!!!");
            else
                RegionclassVersion = mRegionClass.Version;
            call();
        });

    /// <summary>Loads the areas of the map, then calls the action.</summary>
    public void TileMapDataCall(OnActionCallback call) =>
        Helper.Asset.LoadAssetAsync<TextAsset>(TileMapResDefine.TileMapDataPath, (asset, _, _) =>
        {
            var data = new TileMapData();
            data.SetSize(AreaGrid.MapSize, AreaGrid.MapSize);
            TileMapManager.LoadAreasData(asset as TextAsset, data);
            mTileMapData = data;
            AreadataVersion = data.AreaDataVersion;
            Helper.Asset.UnLoadAsset(asset);
            call();
        });

    /// <summary>Loads one page of tiles to find out the map's version, then calls the action.</summary>
    public void MapDataABCall(OnActionCallback call) =>
        Helper.Asset.LoadAssetAsync<RegionPageData>("MapData/0_0", (asset, _, _) =>
        {
            if (asset is RegionPageData page)
                MapdataVersion = page.Version;
            else
                LogHelper.LogError("MapDataABCall pageData is Null!!!");
            call();
        });
}
