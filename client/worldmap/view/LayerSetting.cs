namespace Ordovan.GameLogic.Scene.World;

/// <summary>The kinds of terrain, and the order in which everything on the map is drawn above it.</summary>
public static partial class LayerSetting
{
    /// <summary>The kinds of terrain.</summary>
    public enum TypeEnum
    {
        DepthSea,
        Lake,
        Beach,
        Grass,
        Swamp,
        SandyLand,
        DryLand,
        Desert,

        /// <summary>Low grass.</summary>
        GrassLow,
        Hill,
        Mountain,
        Snow,
        SnowMountain,
        Jungle,
        ShallowSea,
        River,
        None,
        All,
    }

    // The order of the panels above the terrain, from the lowest to the highest.
    public const int Order_TileLine = 0;
    public const int Order_ResBackgroud = 1;
    public const int Order_Res = 2;
    public const int Order_Label = 3;
    public const int Order_WarFog = 4;
    public const int Order_Names = 5;

    // The panels of a block above the terrain. Names are in front of all castles and their shields.
    public const int Lines = TileMapData.MaxTerrainLayer + Order_TileLine;
    public const int Marks = TileMapData.MaxTerrainLayer + Order_ResBackgroud;
    public const int Resources = TileMapData.MaxTerrainLayer + Order_Res;
    public const int Labels = TileMapData.MaxTerrainLayer + Order_Label;
    public const int Fog = TileMapData.MaxTerrainLayer + Order_WarFog;
    public const int Names = TileMapData.MaxTerrainLayer + Order_Names;

    static readonly Dictionary<TypeEnum, Color> layerCls = new()
    {
        [TypeEnum.None] = FromRgb(255, 255, 255),
        [TypeEnum.DepthSea] = FromRgb(0, 0, 250),
        [TypeEnum.ShallowSea] = FromRgb(255, 0, 255),
        [TypeEnum.Beach] = FromRgb(250, 250, 0),
        [TypeEnum.Lake] = FromRgb(0, 150, 200),
        [TypeEnum.Hill] = FromRgb(120, 80, 30),
        [TypeEnum.Jungle] = FromRgb(0, 100, 0),
        [TypeEnum.Desert] = FromRgb(200, 150, 100),
        [TypeEnum.Grass] = FromRgb(90, 120, 30),
        [TypeEnum.Mountain] = FromRgb(60, 40, 20),
        [TypeEnum.SnowMountain] = FromRgb(250, 250, 250),
        [TypeEnum.Snow] = FromRgb(200, 200, 200),
        [TypeEnum.River] = FromRgb(0, 200, 200),
    };

    public static string GetEffectRenderLayerName() => "Effect";

    public static string GetRenderLayerName(int layer) =>
        layer switch
        {
            Fog => "Highest",
            Labels => "Label",
            Names => "Lowest",
            _ => "Terrain",
        };

    /// <summary>Returns the colour of a kind of terrain. Call HasColor first, because some kinds have none.</summary>
    public static Color GetLayerColor(TypeEnum type) => layerCls[type];

    /// <summary>Returns whether <see cref="GetLayerColor"/> has a colour for this kind of terrain.</summary>
    public static bool HasColor(TypeEnum type) => layerCls.ContainsKey(type);

    static Color FromRgb(float r, float g, float b) => new(r / 255, g / 255, b / 255);
}
