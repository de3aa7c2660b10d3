namespace Ordovan.GameLogic.Scene.World;

/// <summary>The sprites of the map's sheets by name. Their pivots are where they touch the ground.</summary>
public static class MapSprites
{
    // The size of a picture's pixel in units of the map's plane.
    public const float UnitsPerPixel = 1.08f;
    public const float UnitsPerCityPixel = 1.36f;

    public const string Resources = "Prefabs/Map/UIAtlas/Resources";
    public const string Cities = "Prefabs/Map/UIAtlas/Cities";
    public const string Lines = "Prefabs/Map/UIAtlas/Lines";
    public const string Marks = "Prefabs/Map/UIAtlas/Marks";

    /// <summary>
    /// Returns the sheet with a style's pictures of cities. The usual style is on the sheet of all cities. The others
    /// have their own, because few players use them.
    /// </summary>
    public static string CitiesOf(int look) => look <= MapCity.PlayerStyle ? Cities : "Prefabs/Map/UIAtlas/Look" + look;

    static readonly Dictionary<string, Dictionary<string, Sprite>> sheets = [];

    static MapSprites() => StaticState.OnReset(sheets.Clear);

    public static Dictionary<string, Sprite> Of(string sheet)
    {
        if (sheets.TryGetValue(sheet, out var sprites))
            return sprites;
        return sheets[sheet] = Assets.Sprites(sheet).ToDictionary(sprite => sprite.Name);
    }

    /// <summary>Returns the map's picture of a kind of city or building, for windows about it.</summary>
    public static Sprite? OfBuilding(CityType type, int subType = 0) =>
        Of(ResIDMaper.Get()?.GetResoucePair(ResIDMaper.IdOfBuilding((int)type, 1, 0), (ushort)subType));

    /// <summary>Returns the map's picture of what a tile yields.</summary>
    public static Sprite? OfLand(int kind, int level) =>
        Of(ResIDMaper.Get()?.GetResoucePair(ResIDMaper.IdOf(kind, level, 0), 0));

    /// <summary>Returns the map's picture of a player's city in the given style.</summary>
    public static Sprite? OfCity(int look, int level) =>
        Of(
            ResIDMaper
                .Get()
                ?.GetResoucePairWithStyleID(
                    ResIDMaper.IdOfBuilding((int)CityType.CONF_CITY_TYPE_C_0, level, 0),
                    look,
                    0
                )
        );

    static Sprite? Of(ResIDMaperPair? pair) =>
        pair is null ? null : Of(pair.PrefabPath).GetValueOrDefault(pair.SpriteName);
}
