namespace Ordovan.GameLogic.Scene.World;

/// <summary>The sprites of the map's sheets by name. Their pivots are where they touch the ground.</summary>
public static class MapSprites
{
    // The size of a picture's pixel in units of the map's plane.
    public const float UnitsPerPixel = 1.08f;
    public const float UnitsPerCityPixel = 1.36f;

    // The paths of the map's sheets.
    public const string Resources = "Prefabs/Map/UIAtlas/Resources";
    public const string Cities = "Prefabs/Map/UIAtlas/Cities";
    public const string Lines = "Prefabs/Map/UIAtlas/Lines";
    public const string Marks = "Prefabs/Map/UIAtlas/Marks";

    /// <summary>
    /// Returns the sheet with a style's pictures of cities. The usual style is on the sheet of all cities. The others
    /// have their own, because few players use them.
    /// </summary>
    public static string GetCitySheet(int style) =>
        style <= MapCity.PlayerStyle ? Cities : "Prefabs/Map/UIAtlas/Look" + style;

    static readonly Dictionary<string, Dictionary<string, Sprite>> sheets = [];

    static MapSprites() => StaticState.OnReset(sheets.Clear);

    public static Dictionary<string, Sprite> GetSheet(string sheet)
    {
        if (sheets.TryGetValue(sheet, out var sprites))
            return sprites;
        sprites = Assets.Sprites(sheet).ToDictionary(sprite => sprite.Name);
        sheets[sheet] = sprites;
        return sprites;
    }

    /// <summary>Returns the map's picture of a kind of city or building, for windows about it.</summary>
    public static Sprite? GetBuilding(CityType type, int subType = 0) =>
        GetSprite(ResIDMaper.Get()?.GetResoucePair(ResIDMaper.GetBuildingId((int)type), (ushort)subType));

    /// <summary>Returns the map's picture of what a tile yields.</summary>
    public static Sprite? GetLand(int kind, int level) =>
        GetSprite(ResIDMaper.Get()?.GetResoucePair(ResIDMaper.GetId(kind, level, ResIDMaper.AnyClimate), subType: 0));

    /// <summary>Returns the map's picture of a player's city in the given style.</summary>
    public static Sprite? GetCity(int style, int level) =>
        GetSprite(
            ResIDMaper
                .Get()
                ?.GetResoucePairWithStyleID(
                    ResIDMaper.GetBuildingId((int)CityType.CONF_CITY_TYPE_C_0, level),
                    style,
                    subType: 0
                )
        );

    static Sprite? GetSprite(ResIDMaperPair? pair) =>
        pair is null ? null : GetSheet(pair.PrefabPath).GetValueOrDefault(pair.SpriteName);
}
