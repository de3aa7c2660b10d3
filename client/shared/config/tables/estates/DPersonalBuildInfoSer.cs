namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The buildings that players can construct on the world map.</summary>
public sealed class DPersonalBuildInfoSer : XmlSerializer<DPersonalBuildInfo>, ITableFile
{
    public static string FileName => "PersonalBuild";

    Dictionary<int, List<DPersonalBuildInfo>>? mPersonalbuildInfoDic;
    Dictionary<int, DPersonalBuildInfo>? byCityType;

    protected override DPersonalBuildInfo Read(XMLNode row) => new(row);

    public DPersonalBuildInfo? GetBuildConfig(int type) =>
        mArrays.Find(ref byCityType, type, static row => row.CityType);

    public DPersonalBuildInfo[]? GetAllBuildConfig() => mArrays;

    public bool ContainsResType(int type) => mArrays.First(type, static (row, t) => row.BuildGridType == t) != null;

    /// <summary>Returns the buildings of one tab, or null.</summary>
    public List<DPersonalBuildInfo>? GetByToggleType(int toggleType)
    {
        mPersonalbuildInfoDic ??= (mArrays ?? [])
            .GroupBy(row => row.ToggleType)
            .ToDictionary(tab => tab.Key, tab => tab.ToList());
        return mPersonalbuildInfoDic.GetValueOrDefault(toggleType);
    }

    // ---------- not in use

    public DPersonalBuildInfo.LvInfo? GetBuildLevelConfig(int type, int level) =>
        mArrays
            .First((type, level), static (row, key) => row.CityType == key.type && row.GetLvInfo(key.level) != null)
            ?.GetLvInfo(level);
}

public sealed class DPersonalBuildInfo(XMLNode row) : DInfoBase
{
    public int CityType { get; } = Int(row, "@CityType");
    public string Name { get; } = Text(row, "@Name");
    public int CanLevelUp { get; } = Int(row, "@CanLevelUp");
    public PersonalBuildingType BuildingType { get; } = (PersonalBuildingType)Int(row, "@BuildingType");
    public List<int>? BuildGridLevel { get; } =
        Text(row, "@BuildGridLevel") is { Length: > 0 } levels ? AllInts(levels, ',') : null;
    public int BuildGridType { get; } = Int(row, "@BuildGridType");
    public int CanTans { get; } = Int(row, "@CanTans");
    public int MaxBuildArmy { get; } = Int(row, "@MaxBuildArmy");
    public int UnlockLevel { get; } = Int(row, "@UnlockLevel");
    public int NewLandLvLimitPlus { get; } = Int(row, "@NewLandLvLimitPlus");
    public int OrdoLandLvLimitPlus { get; } = Int(row, "@OrdoLandLvLimitPlus");
    public string BuildingDesc { get; } = Text(row, "@BuildingDesc");
    public int CanChangeName { get; } = Int(row, "@CanChangeName");
    public int DontShowInTheList { get; } = Int(row, "@DontShowInTheList");
    public int ToggleType { get; } = Int(row, "@ToggleType");
    public int ShowRegionName { get; } = Int(row, "@ShowRegionName");

    public LvInfo[] lvInfoArr { get; } = Children(row, "Item", level => new LvInfo(level));

    /// <summary>Whether the building looks the same at all levels.</summary>
    public bool SameImg => lvInfoArr.DistinctBy(level => level.UITexture).Count() <= 1;

    public LvInfo? GetLvInfo(int lv) => Array.Find(lvInfoArr, level => level.Level == lv);

    public LvInfo? GetMinLvInfo() => lvInfoArr.FirstOrDefault();

    public int GetBuildMinLv() => lvInfoArr.FirstOrDefault()?.Level ?? 0;

    /// <summary>Returns whether a building of this level can be upgraded.</summary>
    public bool CanRise(int level) => CanLevelUp == 1 && GetLvInfo(level + 1) is not null;

    public sealed class LvInfo(XMLNode row) : DInfoBase
    {
        public int Level { get; } = Int(row, "@Level");
        public int MaxDur { get; } = Int(row, "@MaxDur");
        public List<II_ItemInfo> UpgradeResourceConsume { get; } =
            ParseListII<II_ItemInfo>(Text(row, "@UpgradeResourceConsume"), ';');
        public List<II_ItemInfo> UpgradeCapitalConsume { get; } =
            ParseListII<II_ItemInfo>(Text(row, "@UpgradeCapitalConsume"), ';');
        public List<SI_ItemInfo> ItemConsume { get; } = ParseListII<SI_ItemInfo>(Text(row, "@ItemConsume"), ';');
        public int UpgradeTime { get; } = Int(row, "@UpgradeTime");
        public int EffectBuff { get; } = Int(row, "@EffectBuff");
        public string LevelDesc { get; } = Text(row, "@LevelDesc");
        public string Model { get; } = Text(row, "@Model");
        public string UITexture { get; } = Text(row, "@UITexture");
        public string BuildingEffectPrefab { get; } = Text(row, "@BuildingEffectPrefab");
        public int NeedCastleLevel { get; } = Int(row, "@NeedCastleLevel");
        public int NeedCastleLevelConfusion { get; } = Int(row, "@NeedCastleLevelConfusion");
        public int ResType { get; } = Int(row, "@ResType");
        public int ResInc { get; } = Int(row, "@ResInc");
        public int RewardID { get; } = Int(row, "@RewardID");

        /// <summary>
        /// Returns the castle level that the building needs. In neutral, new or contested land it can differ.
        /// </summary>
        public int GetNeededCastleLevel(int province)
        {
            if (NeedCastleLevelConfusion == 0 || Tables.Get<AncientCountrySerializer>() is not { } countries)
                return NeedCastleLevel;
            countries.GetLandType(province, out var land);
            var contested =
                land.Contains(LandType.GuildFight)
                && API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_TRESURE);
            return contested || land.Contains(LandType.Neutral) || land.Contains(LandType.NewLand)
                ? NeedCastleLevelConfusion
                : NeedCastleLevel;
        }
    }

    // ---------- not in use

    public int GetBuildMaxLv() => lvInfoArr.LastOrDefault()?.Level ?? 0;
}

/// <summary>The kinds of players' buildings. Don't rename the values: panels use their names as text keys.</summary>
public enum PersonalBuildingType
{
    PBT_PUBLIC = 0,
    PBT_RES = 1,
    PBT_SPECIAL_RES = 2,
    PBT_GARDEN = 3,
    PBT_RELIGION = 4,
    PBT_WARNING = 5,
    PBT_ARMY_FARM = 6,
    PBT_ISLAND_GARDEN = 7,
    PBT_STATUS = 8,
    PBT_WILD_ONE = 9,
    PBT_WILD_TWO = 10,
    PBT_TRADE = 11,
    PBT_OCCUPY_FOREVER = 12,
    PBT_MAX = 13,
}
