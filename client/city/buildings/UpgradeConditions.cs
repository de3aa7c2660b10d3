namespace Ordovan.Logic.InnerCity;

/// <summary>The conditions for a level of a building: what it requires, and how much of that the player has.</summary>
public static partial class UpgradeConditions
{
    /// <summary>
    /// Returns the conditions that the window lists: the crews if all are busy, then buildings, then resources.
    /// </summary>
    public static List<UpgradeItemCellData> ListConditions(InnercityLevelupInfo level)
    {
        var conditions = new List<UpgradeItemCellData>();
        if (BuildingWindows.Data is not { } data)
            return conditions;
        if (data.GetCityBuildQueueRecord()?.Data is { Count: >= BuildingRules.Crews } crews)
            foreach (var crew in crews)
                conditions.Add(DescribeBusyCrew(data, crew.mBlankID));
        foreach (var (kind, minLevel) in level.NeededBuildings)
            conditions.Add(DescribeNeededBuilding(data, (int)kind, (int)minLevel));
        AddResources(conditions, level.CostProperty);
        return conditions;
    }

    /// <summary>Returns why a building can't be upgraded now, as a text for the player, or null if it can.</summary>
    /// <param name="level">The current level, or 0 if the building isn't built yet.</param>
    /// <param name="includeResources">Whether missing resources count. The arrow above a building ignores them.</param>
    public static string? FindObstacle(int type, int level, bool includeResources = true)
    {
        if (BuildingWindows.Data is not { } data || data.GetInnercityLevelupInfo(type, level + 1) is not { } next)
            return API.Text.GetUIString("UIBuildMaxLevel");
        var missingResource = includeResources
            ? ListConditions(next).Find(static condition => condition.Missing > 0)
            : null;
        var era = API.DataService.Running<WorldTrendDataService>();
        // Until the server has sent the era, let the server decide.
        var maxCastleLevel = era is { MaxBuildLevelLimit: > 0 and var limit } ? limit : int.MaxValue;
        var refusal = BuildingRules.Refusal(
            (BuildType)type,
            next.Level,
            busyCrews: data.GetCityBuildQueueRecord()?.Data.Count ?? 0,
            next.NeededBuildings,
            needed => data.LevelOf((int)needed),
            hasResources: missingResource is null,
            maxCastleLevel
        );
        return refusal switch
        {
            null => null,
            BuildingRules.NeedsBuilding => DescribeMissingBuilding(data, next),
            BuildingRules.NeedsResources => DescribeMissingResource(missingResource!),
            BuildingRules.NeedsNextEra => API.Text.GetUIString(refusal, era?.GetTrendName(), maxCastleLevel),
            _ => API.Text.GetUIString(refusal),
        };
    }

    static string DescribeMissingBuilding(MainCityDataService data, InnercityLevelupInfo next)
    {
        var (kind, level) = next.NeededBuildings.First(needed => data.LevelOf((int)needed.Kind) < needed.Level);
        var name = API.Text.GetUIString(data.GetBuildInfo((int)kind)?.BuildName ?? "");
        return API.Text.GetUIString("UIPreBuild_First", Wording.Level(name, level));
    }

    /// <summary>Describes which resource is missing, and how soon the player will have it if they just wait.</summary>
    static string DescribeMissingResource(UpgradeItemCellData condition)
    {
        const int hour = 3600;
        var name = condition.strName;
        var missing = Wording.Amount(condition.Missing);
        if (
            API.DataService.Running<ResourceInfoService>()?.GetResource(condition.Resource) is not { } stock
            || stock.nIncrement <= stock.mHourConsume
            || stock.lNum + condition.Missing > stock.lMaxNum
        )
            return API.Text.GetUIString("UILessRes_Which", name, missing);
        var seconds = (int)
            Math.Min(int.MaxValue, 1 + condition.Missing * hour / (stock.nIncrement - stock.mHourConsume));
        return API.Text.GetUIString(
            seconds < hour ? "UILessRes_Soon" : "UILessRes_Later",
            name,
            missing,
            Wording.PreciseDuration(seconds)
        );
    }

    /// <summary>
    /// Returns what a whole city needs for its next level: a castle of a certain level, and resources.
    /// </summary>
    public static List<UpgradeItemCellData> ListConditions(UpgradeCityInfo level, int castleLevel)
    {
        var conditions = new List<UpgradeItemCellData>();
        if (Castle is { } castle)
            conditions.Add(
                new()
                {
                    FromSouce = eFromSouce.PreBuild,
                    IsBuild = true,
                    BuildType = castle.BuildType,
                    BuildLevel = castleLevel,
                    strIconName = castle.BuildIcon,
                    strName = castle.BuildName,
                    State =
                        castleLevel >= level.NextCastleLevel ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.PRE_BUILD,
                    // "Castle"
                    mCondition = FormatLevels("UpgradeCityPanel003", level.NextCastleLevel, castleLevel),
                }
            );
        AddResources(conditions, level.Res);
        return conditions;
    }

    /// <summary>The table's row for the castle. It is also available on the world map, where no city is open.</summary>
    public static InnerCityBuildInfo? Castle =>
        API.Serial.GetCityStyleSerializer<InnerCityBuildSerializer>()?.GetBuildInfo((int)BuildType.BUILD_TYPE_CASTLE);

    static void AddResources(List<UpgradeItemCellData> conditions, ConfigResource cost)
    {
        if (API.DataService.Running<ResourceInfoService>() is not { } stock)
            return;
        (ResType Kind, long Amount)[] prices =
        [
            (ResType.RESOURCE_TYPE_CROP, cost.Crop),
            (ResType.RESOURCE_TYPE_WOOD, cost.Wood),
            (ResType.RESOURCE_TYPE_METAL, cost.Metal),
            (ResType.RESOURCE_TYPE_STONE, cost.Stone),
        ];
        foreach (var (kind, amount) in prices)
            if (amount > 0)
                conditions.Add(DescribeNeededResource(kind, amount, stock.Src(kind)));
    }

    static string FormatLevels(string building, int requiredLevel, int currentLevel) =>
        $"{API.Text.GetUIString(building)}     {Wording.Cost(currentLevel, requiredLevel)}";

    /// <summary>
    /// Returns the condition that a crew must be free, with the building that keeps one of them busy.
    /// </summary>
    static UpgradeItemCellData DescribeBusyCrew(MainCityDataService data, int plot)
    {
        if (data.GetSBuildingInfo(plot) is not { } building || data.GetBuildInfo(building.mBuildType) is not { } info)
            return new();
        return new()
        {
            FromSouce = eFromSouce.BuildQueue,
            State = UPGRADEITEM_STATE.SPEED_UP,
            IsBuild = true,
            BuildID = plot,
            BuildType = info.BuildType,
            BuildLevel = building.mBuildLevel,
            strIconName = info.BuildIcon,
            strName = info.BuildName,
            FreeAt = building.EndTime,
        };
    }

    /// <summary>Returns the condition that the city has a building of this kind and level.</summary>
    static UpgradeItemCellData DescribeNeededBuilding(MainCityDataService data, int type, int requiredLevel)
    {
        if (data.GetBuildInfo(type) is not { } info)
            return new();
        // Use the highest finished building of this kind. If there is none, use one that is still under construction.
        var highest = data.GetBuildMaxLevelDataByType(type)
            ?? data.Buildings.Find(building => building.mBuildType == type);
        var currentLevel = highest?.mBuildLevel ?? 0;
        var state = UPGRADEITEM_STATE.PRE_BUILD;
        if (currentLevel >= requiredLevel)
            state = UPGRADEITEM_STATE.SATISFY;
        else if (highest?.SecondsLeft >= 1)
            state = UPGRADEITEM_STATE.SPEED_UP;
        return new()
        {
            FromSouce = eFromSouce.PreBuild,
            IsBuild = true,
            BuildID = highest?.mChunkID ?? 0,
            BuildType = type,
            BuildLevel = currentLevel,
            strIconName = info.BuildIcon,
            strName = info.BuildName,
            State = state,
            mCondition = FormatLevels(info.BuildName, requiredLevel, currentLevel),
        };
    }

    /// <summary>Returns the condition that the player owns enough of a resource.</summary>
    static UpgradeItemCellData DescribeNeededResource(ResType kind, long cost, long ownedAmount) =>
        new()
        {
            FromSouce = eFromSouce.Resource,
            State = ownedAmount >= cost ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.GET_MORE,
            strIconName = API.Text.GetUIString("UIResTypeIcon" + (int)kind),
            strName = API.Text.GetUIString("UIResType" + (int)kind),
            Missing = cost - ownedAmount,
            Resource = kind,
            mCondition = Wording.Cost(ownedAmount, cost),
        };
}
