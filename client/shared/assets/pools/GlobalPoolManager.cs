namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The object pools of the world map, the city and many windows, and the pictures that these share. The pools are
/// filled when the world map or the city opens for the first time, and hand out nothing before that.
/// </summary>
public sealed partial class GlobalPoolManager : EventDispatcher
{
    // The numbers of copies with which the pools begin.
    const int ItemCopies = 40;
    const int HeroCopies = 20;
    const int HeadCopies = 10;
    const int DefaultCopies = 5;
    const int FlagCopies = 3;

    const int NoStyle = 0;
    const int FirstLevel = 0;

    /// <summary>The pools that still need copies. Each pool is listed once per missing copy.</summary>
    readonly Queue<PrefabPools> missingCopies = [];

    IEnumerator<bool>? filling;
    BuildStyle curInnerCityStyle;

    /// <summary>Whether all pools have been created.</summary>
    public bool CreateState { get; private set; }

    /// <summary>The asset path of each pool's template, by pool name.</summary>
    public Dictionary<string, string> StaticPoolRelationPathDic { get; } = [];

    static IReadOnlyList<StyleConfInfo> Styles(STYLE_TYPE type) =>
        Tables.Get<StyleConfSerializer>()?.GetData(type) ?? [];

    static StyleConfInfo? StyleOf(int id, STYLE_TYPE type) => Tables.Get<StyleConfSerializer>()?.GetDataByID(id, type);

    /// <summary>
    /// Fills all pools before it returns. If <see cref="Fill"/> has already filled some of them, it only fills the
    /// rest.
    /// </summary>
    public void Init()
    {
        foreach (var _ in Fill()) { }
    }

    /// <summary>
    /// Fills the pools in small steps, for <see cref="Portions"/>. A caller that stops early can call this again to
    /// continue.
    /// </summary>
    public IEnumerable<bool> Fill()
    {
        filling ??= CreatePools().GetEnumerator();
        while (!CreateState && (MakeCopy() || filling.MoveNext()))
            yield return true;
    }

    IEnumerable<bool> CreatePools()
    {
        API.CityPool.Init();
        CreatBackGoud();
        yield return true;
        Begin<PrefabPools>(PropItemPrefabName, PropItemPrefabName_Path, ItemCopies);
        yield return true;
        Begin<PrefabPools>(HeroItemPrefabName, HeroItemPrefabName_Path, HeroCopies);
        yield return true;
        foreach (var (name, path) in Soldiers)
        {
            Begin<PrefabPools>(name, path, DefaultCopies);
            yield return true;
        }
        Begin<CloudPools>(CloudSingle, CloudSinglePath, DefaultCopies);
        Begin<CloudPools>(CloudMutli, CloudMutliPath, DefaultCopies);
        Begin<BirdsPools>(BlackBird, BlackBirdPath, DefaultCopies);
        Begin<BirdsPools>(WhiteBird, WhiteBirdPath, DefaultCopies);
        yield return true;
        Begin<PrefabPools>(GetBoatName(NoStyle, FirstLevel), GetBoatPath(NoStyle), FlagCopies);
        foreach (var style in Styles(STYLE_TYPE.STYLE_TYPE_SHIPFLAG))
            Begin<PrefabPools>(GetBoatName(style.ID, FirstLevel), GetBoatPath(style.ID), FlagCopies);
        yield return true;
        foreach (var style in Styles(STYLE_TYPE.STYLE_TYPE_MARCHFLAG))
            Begin<PrefabPools>(GetMarchName(style.ID, FirstLevel), GetMarchPath(style.ID), FlagCopies);
        yield return true;
        Begin<PrefabPools>(ChooseArmySureItem, ChooseArmySureItem_Path, DefaultCopies);
        Begin<PrefabPools>(BuildHeadItem, BuildHeadItem_Path, HeadCopies);
        yield return true;
        Begin<PrefabPools>(CharacterItem, CharacterItem_Path, HeadCopies);
        AddEffectPool<EffectObjectPool>(BuildLevelUpEffect, BuildLevelUpEffect_Path, size: 1);
        yield return true;
        foreach (var step in PreLoadEntryCity())
            yield return step;
        AddInnerCityPool(TaskFinish_WorldMap, TaskFinish_WorldMap_Path);
        AddInnerCityPool(TaskFinish_MainCity, TaskFinish_MainCity_Path);
        CreateState = true;
    }

    /// <summary>
    /// Creates the pool with its template and queues its copies. Each copy is a step of its own, because all at once
    /// would take longer than a frame.
    /// </summary>
    void Begin<T>(string name, string path, int size)
        where T : PrefabPools, new()
    {
        AddPool<T>(name, path, size: 0);
        if (Helper.Pool.PopPool<T>(name) is { } pool)
            for (; size > 0; size--)
                missingCopies.Enqueue(pool);
    }

    bool MakeCopy()
    {
        if (!missingCopies.TryDequeue(out var pool))
            return false;
        pool.PushItem(pool.InstantiateItem());
        return true;
    }

    /// <summary>Creates the pool. If it exists already, replaces its template and adds more copies.</summary>
    public void AddPool<T>(string name, string path, int size)
        where T : PrefabPools, new()
    {
        StaticPoolRelationPathDic.TryAdd(name, path);
        Helper.Pool.Create<T>(name)?.CreatePrefab(InstantiateLoader(path), size);
    }

    public void AddEffectPool<T>(string name, string path, int size)
        where T : EffectObjectPool, new() => Helper.Pool.Create<T>(name)?.CreatePrefab(InstantiateLoader(path), size);

    /// <summary>
    /// Creates an object from an asset and parks it in the pool of the inner city. Does nothing if the pool already has
    /// an object named after the path.
    /// </summary>
    public void AddInnerCityPool(string name, string path)
    {
        if (!API.CityPool.Contains(path) && InstantiateLoader(path) is { } item)
            API.CityPool.PushItem(name, item);
    }

    /// <summary>Returns a new copy of an asset, or null if there is no such asset.</summary>
    public SceneObject? InstantiateLoader(string path) =>
        Helper.Asset.LoadAsset<SceneObject>(path) is { } template
            ? (SceneObject?)Helper.Asset.Instantiate(template)
            : null;

    /// <summary>
    /// Returns the pool with this name, which stays available to others. Returns null if there is none, or if not all
    /// pools have been created yet.
    /// </summary>
    public PrefabPools? PopPool(string name) => CreateState ? Helper.Pool.PopPool<PrefabPools>(name) : null;

    /// <summary>
    /// Returns the pool of an effect, which stays available to others. Returns null if there is none, or if not all
    /// pools have been created yet.
    /// </summary>
    public EffectObjectPool? PopEffectPool(string name) =>
        CreateState ? Helper.Pool.PopPool<EffectObjectPool>(name) : null;

    /// <summary>Returns the pool for soldiers of this type, or null if there is none.</summary>
    /// <param name="isOwn">Whether the soldiers belong to the player or their alliance. These are blue instead of
    /// red.</param>
    public PrefabPools? PopSoldierPool(bool isOwn, GameDefine.SoldierType type, bool isEuropean)
    {
        var (blue, red) = (type, isEuropean) switch
        {
            (GameDefine.SoldierType.SOLDIER_TYPE_FOOTMAN, true) => (Euro_FootMan_Blue_Name, Euro_FootMan_Red_Name),
            (GameDefine.SoldierType.SOLDIER_TYPE_FOOTMAN, false) => (Asia_FootMan_Blue_Name, Asia_FootMan_Red_Name),
            (GameDefine.SoldierType.SOLDIER_TYPE_RIDER, true) => (Euro_Rider_Blue_Name, Euro_Rider_Red_Name),
            (GameDefine.SoldierType.SOLDIER_TYPE_RIDER, false) => (Asia_Rider_Blue_Name, Asia_Rider_Red_Name),
            (GameDefine.SoldierType.SOLDIER_TYPE_ARCHER, true) => (Euro_Archer_Blue_Name, Euro_Archer_Red_Name),
            (GameDefine.SoldierType.SOLDIER_TYPE_ARCHER, false) => (Asia_Archer_Blue_Name, Asia_Archer_Red_Name),
            (GameDefine.SoldierType.SOLDIER_TYPE_LANCER, _) => (Asia_Lancer_Blue_Name, Asia_Lancer_Red_Name),
            _ => ("", ""),
        };
        if (blue.Length == 0)
            return null;
        return PopPool(isOwn ? blue : red);
    }

    /// <summary>Returns the pool for the soldiers of a march style, or null when there is none.</summary>
    /// <param name="isOwn">Has no effect, because these soldiers look the same in all armies.</param>
    public PrefabPools? PopSoldierPool(bool isOwn, int style, int level) =>
        GetMarchName(style, level) is { Length: > 0 } name ? PopPool(name) : null;

    /// <summary>
    /// Returns the name of the model for a ship style. If the style has no model for this level, returns that of the
    /// first level.
    /// </summary>
    public string GetBoatName(int styleId, int level)
    {
        const int unstyled = 200;
        if (StyleOf(styleId, STYLE_TYPE.STYLE_TYPE_SHIPFLAG) is { BlueImgArray.Count: > 0 } style)
            return AtLevel(style.BlueImgArray, level);
        if (styleId is NoStyle or unstyled)
            return Boat;
        // The table lacks this style. Such styles have letters in the names of their models: A for 201, B for 202.
        var letter = (char)('A' + styleId - unstyled - 1);
        return $"Seaboat_{letter}1_01";
    }

    /// <summary>Returns the asset path of a ship style's model at the first level.</summary>
    public string GetBoatPath(int styleId) => ResourceDefine.ArmyModel + GetBoatName(styleId, FirstLevel);

    /// <summary>
    /// Returns the name of the model for a march style at this level, or an empty text if the style has no models.
    /// </summary>
    public string GetMarchName(int styleId, int level) =>
        StyleOf(styleId, STYLE_TYPE.STYLE_TYPE_MARCHFLAG) is { ImgArray.Length: > 0 } style
            ? AtLevel(style.ImgArray, level)
            : "";

    public string GetMarchPath(int styleId) => ResourceDefine.ArmyModel + GetMarchName(styleId, FirstLevel);

    /// <summary>Loads the objects that the inner city needs in the player's building style.</summary>
    IEnumerable<bool> PreLoadEntryCity()
    {
        curInnerCityStyle = (BuildStyle)API.Role.InnerCityStyle;
        foreach (var row in CityObjects())
        {
            if (!CheckLanguage(curInnerCityStyle, row.AssetPath))
                continue;
            if (row.IsSingle)
                AddInnerCityPool(row.AssetPath, row.AssetPath);
            else
                Begin<PrefabPools>(row.AssetName, row.AssetPath, DefaultCopies);
            yield return true;
        }
    }

    /// <summary>Loads the matching city objects if the player's building style has changed.</summary>
    public void ReloadEntryCity()
    {
        if (!CreateState || curInnerCityStyle == (BuildStyle)API.Role.InnerCityStyle)
            return;
        curInnerCityStyle = (BuildStyle)API.Role.InnerCityStyle;
        foreach (var row in CityObjects())
        {
            if (!CheckLanguage(curInnerCityStyle, row.AssetPath))
                API.CityPool.Clear(row.AssetPath);
            else if (row.IsSingle)
                AddInnerCityPool(row.AssetPath, row.AssetPath);
        }
    }

    /// <summary>
    /// Returns whether an asset can be used with a building style. This is the case if its path contains the name of
    /// that style, or no style at all.
    /// </summary>
    public static bool CheckLanguage(BuildStyle style, string path) =>
        path.Length > 0
        && (path.Contains(style.ToString()) || !Array.Exists(Enum.GetNames<BuildStyle>(), path.Contains));

    public override void Destroy()
    {
        base.Destroy();
        StaticPoolRelationPathDic.Clear();
        DestroyImgs();
        BackGroudPools.Clear();
        missingCopies.Clear();
        CreateState = false;
        filling = null;
    }

    static PreEnTryCityInfo[] CityObjects() =>
        Helper.Asset.LoadSerializer(ResourceDefine.XMLPath + PreEnTryCitySerializer.FileName)
            is PreEnTryCitySerializer { Arrays: { } rows }
            ? rows
            : [];

    static string AtLevel(IReadOnlyList<string> pictures, int level) =>
        pictures[(uint)level < (uint)pictures.Count ? level : FirstLevel];
}
