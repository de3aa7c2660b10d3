/*
 * Holds the world map's asset paths as compile-time constants, without file extensions. The
 * compiler copies their values into the code that uses them, so after a change every assembly that
 * refers to them must be rebuilt. The spelling inside a value, such as "Satk" or "Perfabs", is
 * part of the path and can only change together with the asset's own name.
 */
namespace Ordovan.Launch.Define;

/// <summary>Asset paths of the world map below the resource root.</summary>
public static class TileMapResDefine
{
    public const string ConnectElementData = "TileMap/TileMapData/ConnectElementData";
    public const string LayerMaterailSettingPath = "TileMap/TileMapData/LayerMaterailSetting";
    public const string RegionClassPath = "TileMap/TileMapData/RegionClass";
    /// <summary>
    /// Points to the single asset "AreasData", not to the folder "TileMap/TileMapData/" that the
    /// name suggests.
    /// </summary>
    public const string TileMapDataPath = "TileMap/TileMapData/AreasData";
    public const string ResIDMapper = "TileMap/TileMapData/ResIDMapper";
    public const string WarFog = "TileMap/TileMapBitmap/Materials/WarFog";
    public const string CityBuilds = "TileMap/TileMapSatk/Perfabs/CityBuilds";

    // ---------- not in use

    public const string LineMat = "TileMap/TileMapBitmap/Materials/LineMat";
    /// <summary>
    /// Here "RegionClass" is a folder, while in RegionClassPath it is the asset itself.
    /// </summary>
    public const string RegionClassCountry = "TileMap/TileMapBitmap/TileMapEditor/Editor/RegionClass/Country";
    public const string RegionClassRegion = "TileMap/TileMapBitmap/TileMapEditor/Editor/RegionClass/Region";
    /// <summary>
    /// A prefix, not a complete path: with "Fog" appended, it gives exactly the value of layer_Fog.
    /// </summary>
    public const string TileMapBitmapLayer = "TileMap/TileMapBitmap/Textures/layer_";
    public const string layer_Fog = "TileMap/TileMapBitmap/Textures/layer_Fog";
    public const string ResAtlas = "TileMap/TileMapSatk/Perfabs/ResAtlas";
    /// <summary>
    /// The only value here that ends in "/", so it needs an asset name after it.
    /// </summary>
    public const string TileMapRes = "TileMap/TileMapRes/";
    public const string TileLine = "TileMap/TileMapSatk/Perfabs/TileLine";
    public const string CityConfig = "TileMap/TileMapData/CityConfig";
    public const string FortressConfig = "TileMap/TileMapData/FortressConfig";
    public const string warfog_mask = "TileMap/TileMapBitmap/Textures/warfog_mask";
    public const string CityNamePerfabs = "TileMap/TileMapSatk/Perfabs/CityName";
    public const string CityOwnerPerfabs = "TileMap/TileMapSatk/Perfabs/OwnerName";
    public const string FortProgressPerfabs = "TileMap/TileMapSatk/Perfabs/ProcessItem";
    public const string AttackArmyPerfabs = "TileMap/TileMapSatk/Perfabs/AttackArmy";
    public const string DefendArmyPerfabs = "TileMap/TileMapSatk/Perfabs/DefendArmy";
    public const string AllianceArmyPerfabs = "TileMap/TileMapSatk/Perfabs/AllianceArmy";
    public const string WorldMapPerfabs = "TileMap/TileMapSatk/Perfabs/WorldMap";
    public const string HeightMap = "TileMap/TileMapBitmap/Textures/heightmap";
    /// <summary>
    /// Has the same value as FortProgressPerfabs, so both names lead to one asset. If that asset
    /// moves, both constants must change.
    /// </summary>
    public const string TileResProcessPerfabs = "TileMap/TileMapSatk/Perfabs/ProcessItem";
    public const string TileResNamePerfabs = "TileMap/TileMapSatk/Perfabs/ResName";
    public const string TileArmyPosPerfabs = "TileMap/TileMapSatk/Perfabs/TileArmyPos";
    public const string CityArmyPosPerfabs = "TileMap/TileMapSatk/Perfabs/CityArmyPos";
    public const string ArmyCountPerfabs = "TileMap/TileMapSatk/Perfabs/ArmyCount";
    public const string GetResTimePerfabs = "TileMap/TileMapSatk/Perfabs/GetResTime";
    public const string ArmyNamePerfabs = "TileMap/TileMapSatk/Perfabs/ArmyName";

    public const string SplatsMap = "TileMap/TileMapBitmap/TileMapEditor/Editor/RegionClass/SplatsMap";
    public const string Fortress = "TileMap/TileMapSatk/Perfabs/Fortress";
}
