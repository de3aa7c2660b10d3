namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Buildings on the map, most of which players construct on their land.</summary>
public sealed class DPersonalBuildInfoSer : XmlSerializer<DPersonalBuildInfo>, ITableFile
{
    public static string FileName => "PersonalBuild";

    Dictionary<int, List<DPersonalBuildInfo>>? mPersonalbuildInfoDic;
    Dictionary<int, DPersonalBuildInfo>? byCityType;

    protected override DPersonalBuildInfo Read(XMLNode row) => new(row);

    public DPersonalBuildInfo? GetBuildConfig(int type) =>
        mArrays.Find(ref byCityType, type, static row => row.CityType);

    public DPersonalBuildInfo[]? GetAllBuildConfig() => mArrays;

    /// <summary>Returns the buildings of one tab, or null.</summary>
    public List<DPersonalBuildInfo>? GetByToggleType(int toggleType)
    {
        mPersonalbuildInfoDic ??= (mArrays ?? [])
            .GroupBy(row => row.ToggleType)
            .ToDictionary(tab => tab.Key, tab => tab.ToList());
        return mPersonalbuildInfoDic.GetValueOrDefault(toggleType);
    }

    // ---------- not in use

    /// <summary>Returns whether players can construct a building on this kind of land.</summary>
    public bool ContainsResType(int type) => mArrays.First(type, static (row, t) => row.BuildGridType == t) != null;

    public DPersonalBuildInfo.LvInfo? GetBuildLevelConfig(int type, int level) =>
        mArrays
            .First((type, level), static (row, key) => row.CityType == key.type && row.GetLvInfo(key.level) != null)
            ?.GetLvInfo(level);
}

/// <summary>A kind of building on the map.</summary>
public sealed class DPersonalBuildInfo(XMLNode row) : DInfoBase
{
    /// <summary>The kind of building, a number of the enum CityType.</summary>
    public int CityType { get; } = Int(row, "@CityType");
    public string Name { get; } = Text(row, "@Name");

    /// <summary>1 if players can upgrade the building.</summary>
    public int CanLevelUp { get; } = Int(row, "@CanLevelUp");

    /// <summary>The group of the building. All buildings of a group share a limit.</summary>
    public PersonalBuildingType BuildingType { get; } = (PersonalBuildingType)Int(row, "@BuildingType");

    /// <summary>The levels of fields on which players can construct the building. Empty for all.</summary>
    public List<int> BuildGridLevel { get; } =
        Text(row, "@BuildGridLevel") is { Length: > 0 } levels ? AllInts(levels, ',') : [];

    /// <summary>The resource of the field that the building needs; 0 for open ground.</summary>
    public int BuildGridType { get; } = Int(row, "@BuildGridType");

    /// <summary>The text key of the building's description.</summary>
    public string BuildingDesc { get; } = Text(row, "@BuildingDesc");

    /// <summary>1 if the owner can rename the building.</summary>
    public int CanChangeName { get; } = Int(row, "@CanChangeName");

    /// <summary>1 if the list of buildings to construct doesn't show it.</summary>
    public int DontShowInTheList { get; } = Int(row, "@DontShowInTheList");

    /// <summary>The tab of the list in which players find the building.</summary>
    public int ToggleType { get; } = Int(row, "@ToggleType");

    /// <summary>1 if the map shows the province beside the building's name.</summary>
    public int ShowRegionName { get; } = Int(row, "@ShowRegionName");

    /// <summary>The levels of the building, with what each costs and gives.</summary>
    public LvInfo[] lvInfoArr { get; } = Children(row, "Item", level => new LvInfo(level));

    /// <summary>Whether the building looks the same at all levels.</summary>
    public bool SameImg => lvInfoArr.DistinctBy(level => level.UITexture).Count() <= 1;

    public LvInfo? GetLvInfo(int lv) => Array.Find(lvInfoArr, level => level.Level == lv);

    public LvInfo? GetMinLvInfo() => lvInfoArr.FirstOrDefault();

    /// <inheritdoc cref="EstateRules.FindNextLevel"/>
    public LvInfo? GetNextLevel(int level) =>
        EstateRules.FindNextLevel(level, CanLevelUp == TableFlag.Yes, lvInfoArr, static next => next.Level);

    /// <summary>
    /// Returns whether the list of buildings for a tile contains this one. If the building needs another level of land,
    /// the list says so. Only buildings for rich land are left out on all other land.
    /// </summary>
    public bool IsOfferedOn(Tile tile)
    {
        const int richLand = 6;
        return DontShowInTheList != TableFlag.Yes
            && BuildGridType == tile.resId
            && (BuildGridLevel.Contains(tile.resLevel) || !BuildGridLevel.Contains(richLand));
    }

    public sealed class LvInfo(XMLNode row) : DInfoBase
    {
        public int Level { get; } = Int(row, "@Level");

        /// <summary>The strength of the building's walls at this level.</summary>
        public int MaxDur { get; } = Int(row, "@MaxDur");

        /// <summary>The resources that this level of the building costs, as resource and amount.</summary>
        public List<II_ItemInfo> UpgradeResourceConsume { get; } =
            ParseListII<II_ItemInfo>(Text(row, "@UpgradeResourceConsume"), ';');

        /// <summary>
        /// The money that this level of the building costs: 1 copper, 2 silver, each with its amount.
        /// </summary>
        public List<II_ItemInfo> UpgradeCapitalConsume { get; } =
            ParseListII<II_ItemInfo>(Text(row, "@UpgradeCapitalConsume"), ';');

        /// <summary>The items that this level of the building costs, each with its number.</summary>
        public List<SI_ItemInfo> ItemConsume { get; } = ParseListII<SI_ItemInfo>(Text(row, "@ItemConsume"), ';');

        /// <summary>How many seconds the work on this level takes if no armies help.</summary>
        public int UpgradeTime { get; } = Int(row, "@UpgradeTime");

        /// <summary>The bonus for the owner, as an id in the table EffectType; 0 for none.</summary>
        public int EffectBuff { get; } = Int(row, "@EffectBuff");

        /// <summary>The name of the building's picture at this level.</summary>
        public string UITexture { get; } = Text(row, "@UITexture");

        /// <summary>The visual effect on the map while armies work on the building.</summary>
        public string BuildingEffectPrefab { get; } = Text(row, "@BuildingEffectPrefab");

        /// <summary>The castle level that the owner needs for this level of the building.</summary>
        public int NeedCastleLevel { get; } = Int(row, "@NeedCastleLevel");

        /// <summary>
        /// The castle level that the owner needs on neutral, new or contested land; 0 for the same as elsewhere. The
        /// current table has no such column.
        /// </summary>
        public int NeedCastleLevelConfusion { get; } = Int(row, "@NeedCastleLevelConfusion");

        /// <summary>The resource that the building yields; 0 for none.</summary>
        public int ResType { get; } = Int(row, "@ResType");

        /// <summary>How much more of the resource the field yields per hour.</summary>
        public int ResInc { get; } = Int(row, "@ResInc");

        /// <summary>
        /// The treasure of the robbers in the building, as an id in the table DropGroupConf; 0 for none.
        /// </summary>
        public int RewardID { get; } = Int(row, "@RewardID");

        /// <summary>Returns the castle level that the owner needs in a province.</summary>
        public int GetNeededCastleLevel(int province)
        {
            if (NeedCastleLevelConfusion == 0)
                return NeedCastleLevel;
            var land = WorldRegionService.GetLandTypes(province);
            var isContested =
                land.Contains(LandType.GuildFight)
                && API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_TRESURE);
            return isContested || land.Contains(LandType.Neutral) || land.Contains(LandType.NewLand)
                ? NeedCastleLevelConfusion
                : NeedCastleLevel;
        }

        // ---------- not in use: the table has no such columns

        public string LevelDesc { get; } = Text(row, "@LevelDesc");
        public string Model { get; } = Text(row, "@Model");
    }

    // ---------- not in use

    public int GetBuildMinLv() => lvInfoArr.FirstOrDefault()?.Level ?? 0;

    public int GetBuildMaxLv() => lvInfoArr.LastOrDefault()?.Level ?? 0;

    /// <summary>The highest number of armies that can shorten the work on the building.</summary>
    public int MaxBuildArmy { get; } = Int(row, "@MaxBuildArmy");

    // ---------- not in use: the table has no such columns

    public int CanTans { get; } = Int(row, "@CanTans");
    public int UnlockLevel { get; } = Int(row, "@UnlockLevel");
    public int NewLandLvLimitPlus { get; } = Int(row, "@NewLandLvLimitPlus");
    public int OrdoLandLvLimitPlus { get; } = Int(row, "@OrdoLandLvLimitPlus");
}

/// <summary>
/// The groups of buildings in the table PersonalBuild. The buildings of a group share its limit in the table
/// BuildCount, if it has one. Groups without a comment have no buildings.
/// </summary>
public enum PersonalBuildingType
{
    PBT_PUBLIC = 0,

    /// <summary>Farms, sawmills, mines and quarries.</summary>
    PBT_RES = 1,
    PBT_SPECIAL_RES = 2,

    /// <summary>Gardens.</summary>
    PBT_GARDEN = 3,
    PBT_RELIGION = 4,

    /// <summary>Watchtowers.</summary>
    PBT_WARNING = 5,

    /// <summary>Drill grounds.</summary>
    PBT_ARMY_FARM = 6,
    PBT_ISLAND_GARDEN = 7,

    /// <summary>Monuments.</summary>
    PBT_STATUS = 8,

    /// <summary>Keeps of robbers.</summary>
    PBT_WILD_ONE = 9,

    /// <summary>Towers of robbers.</summary>
    PBT_WILD_TWO = 10,

    /// <summary>Trade houses.</summary>
    PBT_TRADE = 11,
    PBT_OCCUPY_FOREVER = 12,
    PBT_MAX = 13,
}
