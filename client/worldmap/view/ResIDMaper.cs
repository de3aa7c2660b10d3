namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The pictures of resources, cities and other buildings of the map, by what they are, their level and their climate.
/// </summary>
public sealed class ResIDMaper
{
    static ResIDMaper? s_ResIDMapper;

    public ResIDMaperPair[] mapData = [];
    readonly Dictionary<uint, List<ResIDMaperPair>> dic = [];

    static ResIDMaper() => StaticState.OnReset(() => s_ResIDMapper = null);

    /// <summary>The number of entries whose pictures are on each sheet, by the path of the sheet.</summary>
    public Dictionary<string, int> mPrefabDic { get; } = [];

    public static ResIDMaper? Get()
    {
        if (s_ResIDMapper is not null)
            return s_ResIDMapper;
        s_ResIDMapper = DelegateProxy.Instance.OnLoadAsset(TileMapResDefine.ResIDMapper) as ResIDMaper;
        s_ResIDMapper?.Init();
        return s_ResIDMapper;
    }

    /// <summary>The ids of buildings begin after this one, so that they differ from those of resources.</summary>
    const int FirstBuildingId = 10000;

    /// <summary>The number that stands for all climates without a picture of their own.</summary>
    public const int AnyClimate = 0;

    /// <summary>Packs a kind of building, its level and its climate into one key.</summary>
    /// <param name="buildingType">The building's <see cref="CityType"/>.</param>
    /// <param name="climate">The climate, counted from 1, or <see cref="AnyClimate"/>.</param>
    public static uint GetBuildingId(int buildingType, int level = 1, int climate = AnyClimate) =>
        GetId(FirstBuildingId + buildingType, level, climate);

    /// <summary>
    /// Packs a resource or building, its level and its climate into one key, as for <see cref="GetBuildingId"/>.
    /// </summary>
    public static uint GetId(int id, int level, int climate) =>
        (uint)id << 16 | (uint)(level & 0xFF) << 8 | (uint)(climate & 0xFF);

    public void Init()
    {
        if (dic.Count > 0)
            return;
        foreach (var pair in mapData)
        {
            if (!dic.TryGetValue(pair.ResID, out var pairs))
            {
                pairs = [];
                dic[pair.ResID] = pairs;
            }
            pairs.Add(pair);
            mPrefabDic[pair.PrefabPath] = mPrefabDic.GetValueOrDefault(pair.PrefabPath) + 1;
        }
    }

    /// <summary>Returns all pictures for a key from GetId, or null if there are none.</summary>
    public List<ResIDMaperPair>? GetResourePairs(uint resID) => dic.GetValueOrDefault(resID);

    /// <summary>
    /// Returns the picture for a sub type or, without one, the first for this key. Null if the key is unknown.
    /// </summary>
    public ResIDMaperPair? GetResoucePair(uint resID, ushort subType) =>
        GetResourePairs(resID) is { } pairs
            ? pairs.Find(pair => pair.subType == subType) ?? pairs.FirstOrDefault()
            : null;

    /// <summary>Returns the picture that fits best to a style of cities, or null if the key is unknown.</summary>
    public ResIDMaperPair? GetResoucePairWithStyleID(uint resID, int styleID, ushort subType) =>
        FindBestMatch(resID, styleID, subType, bySubRegion: false);

    /// <summary>Returns the picture that fits best to a province, or null if the key is unknown.</summary>
    public ResIDMaperPair? GetResoucePairWithSubReginID(uint resID, int subRegionID, ushort subType) =>
        FindBestMatch(resID, subRegionID, subType, bySubRegion: true);

    /// <summary>
    /// Returns the picture for which both the variant and the sub type match. If there is none, returns the first for
    /// which one of them matches, or else the first of all.
    /// </summary>
    /// <param name="variant">A style or, if <paramref name="bySubRegion"/> is true, a province.</param>
    ResIDMaperPair? FindBestMatch(uint resID, int variant, ushort subType, bool bySubRegion)
    {
        if (GetResourePairs(resID) is not { } pairs)
            return null;
        ResIDMaperPair? partialMatch = null;
        foreach (var pair in pairs)
        {
            var hasVariant = (bySubRegion ? pair.subRegionID : pair.styleID) == variant;
            var hasSubType = pair.subType == subType;
            if (hasVariant && hasSubType)
                return pair;
            if (hasVariant || hasSubType)
                partialMatch ??= pair;
        }
        return partialMatch ?? pairs.FirstOrDefault();
    }

    // ---------- not in use

    public bool HasMaperPair(uint resID) => dic.ContainsKey(resID);
}
