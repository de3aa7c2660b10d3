using Common;
using Server.Holdings;

namespace TestKit.Lords;

public sealed partial class Lord
{
    // Kinds of buildings, as the tables number them.
    const int Castle = (int)BuildType.BUILD_TYPE_CASTLE;
    const int Storehouse = (int)BuildType.BUILD_TYPE_STORAGE;
    const int TaxOffice = (int)BuildType.BUILD_TYPE_TAXATION;
    const int Pub = (int)BuildType.BUILD_TYPE_PUB;
    const int Market = (int)BuildType.BUILD_TYPE_TRADE;
    const int FirstField = (int)BuildType.BUILD_TYPE_FARMLAND;

    /// <summary>The number of the resource that the lord lacked last, or 0 if none was lacking yet.</summary>
    int lackingResource;

    KnownTable Buildings => City.Table("BuildingIndexRec");
    string MainCity => Role.Text("MainCityUID");

    int LevelOf(int type) =>
        Buildings
            .Where(building => building.Int("building type") == type)
            .Select(static building => building.Int("level"))
            .DefaultIfEmpty()
            .Max();

    /// <summary>Returns the price and conditions of a building's level, or null if there is no such level.</summary>
    static PlainRow? StepOf(int type, int level) =>
        Table("InnerCityLevelup").Rows.FirstOrDefault(row => row.Int("BuildType") == type && row.Int("Level") == level);

    static List<(string Id, long Count)> PriceOf(PlainRow step) =>
        [.. step.Pairs("CostProperty").Select(static part => (resources[int.Parse(part.Name) - 1], part.Value))];

    // ---------- building

    /// <summary>Raises the castle, or what it needs first. If that isn't possible, raises another building.</summary>
    public void Build()
    {
        HurryBuildings();
        TakeBuildingGifts();
        while (HasTime && City.Table("BuildingQueueRec").Count < BuildingRules.Crews)
            if (!RaiseTowards(Castle, LevelOf(Castle) + 1) && !RaiseAnything())
                return;
    }

    /// <summary>
    /// Takes the next step towards a level of a building: raises the building itself, or what it needs first.
    /// </summary>
    bool RaiseTowards(int type, int level)
    {
        // A building can need others first, which can need others in turn. Follow at most this many of them.
        const int maxSteps = 8;
        for (var step = 0; step < maxSteps; step++)
        {
            if (LevelOf(type) >= level || City.Table("BuildingQueueRec").Count >= BuildingRules.Crews)
                return false;
            if (StepOf(type, LevelOf(type) + 1) is not { } next)
                return false;
            if (
                next.Pairs("PreBuild").FirstOrDefault(need => LevelOf(int.Parse(need.Name)) < need.Value)
                is not { Name: not null } missing
            )
                return Begin(type, next);
            type = int.Parse(missing.Name);
            level = (int)missing.Value;
        }
        return false;
    }

    bool Begin(int type, PlainRow step)
    {
        var standing = Buildings
            .Where(building => building.Int("building type") == type)
            .MaxBy(static building => building.Int("level"));
        if (standing?.Long("end time") > 0)
            return false;
        if ((standing?.Int("chunk id") ?? FreePlots(type).FirstOrDefault()) is not (> 0 and var plot))
        {
            Diary.NoteObstacle("its region is not free");
            return false;
        }
        return Begin(type, plot, step);
    }

    bool Begin(int type, int plot, PlainRow step)
    {
        var price = PriceOf(step);
        var missing = price.Find(part => Held(part.Id) < part.Count);
        if (missing.Id is not null)
        {
            lackingResource = Array.IndexOf(resources, missing.Id) + 1;
            OpenCarts(lackingResource, missing.Count - Held(missing.Id));
        }
        return CanPay(price) && Do(BuildOperteType.Build, TestOrders.Building((BuildType)type, plot, MainCity));
    }

    IEnumerable<int> FreePlots(int type) =>
        Table("InnerCityChunk")
            .Rows.Where(plot =>
                plot.List("BuildTypeList").Contains(type.ToString())
                && City.Table("UnlockAreaRec").By("region id", plot.Int("AreaID"))?.Int("region state")
                    == (int)RegionState.UNLOCKED
                && Buildings.By("chunk id", plot.Int("ChunkID")) is null
            )
            .Select(static plot => plot.Int("ChunkID"));

    /// <summary>
    /// Raises or builds a field of the lacking resource, the storehouse if it is too small, or else the lowest
    /// building.
    /// </summary>
    bool RaiseAnything()
    {
        var possible = NextSteps().Where(step => HasNeededBuildings(step.Step)).ToList();
        CouldBuild = possible.Count;
        var saved = SavedForCastle();
        foreach (
            var (type, plot, step) in possible
                .OrderBy(step => IsUrgent(step.Type) ? 0 : 1)
                .ThenBy(static step => step.Step.Int("Level"))
        )
            if (
                PriceOf(step)
                    .TrueForAll(part => Held(part.Id) - part.Count >= saved.Find(kept => kept.Id == part.Id).Count)
                && Begin(type, plot, step)
            )
                return true;
        return false;

        bool IsUrgent(int type) =>
            lackingResource > 0 && type == FirstField + lackingResource - 1
            || type == Storehouse && saved.Exists(part => part.Count > Capacity(Purse.Crop));
    }

    bool HasNeededBuildings(PlainRow step) =>
        step.Pairs("PreBuild").All(need => LevelOf(int.Parse(need.Name)) >= need.Value);

    /// <summary>
    /// Returns the next level of each building where no work is going on, and the first level of each kind of building
    /// for which the city has a free plot.
    /// </summary>
    List<(int Type, int Plot, PlainRow Step)> NextSteps()
    {
        var steps = new List<(int Type, int Plot, PlainRow Step)>();
        foreach (var building in Buildings)
            if (
                building.Long("end time") == 0
                && StepOf(building.Int("building type"), building.Int("level") + 1) is { } next
            )
                steps.Add((building.Int("building type"), building.Int("chunk id"), next));
        foreach (var row in Table("InnerCityBuild").Rows)
        {
            var type = row.Int("BuildType");
            if (
                Buildings.Count(building => building.Int("building type") == type) < row.Int("MaxNum")
                && FreePlots(type).FirstOrDefault() is > 0 and var plot
                && StepOf(type, 1) is { } first
            )
                steps.Add((type, plot, first));
        }
        return steps;
    }

    /// <summary>
    /// Returns the price of the castle's next level if the castle lacks nothing else. The lord then saves these
    /// resources instead of spending them on other buildings. Otherwise the list is empty.
    /// </summary>
    List<(string Id, long Count)> SavedForCastle() =>
        Buildings.By("building type", Castle)?.Long("end time") == 0
        && StepOf(Castle, LevelOf(Castle) + 1) is { } next
        && HasNeededBuildings(next)
            ? PriceOf(next)
            : [];

    /// <summary>The number of buildings that could be built or raised now if the lord had enough resources.</summary>
    public int CouldBuild { get; private set; }

    public void HurryBuildings()
    {
        foreach (var building in Buildings.Where(static building => building.Long("end time") > 0).ToList())
        {
            if (!HasTime)
                return;
            var type = building.Int("building type");
            var plot = building.Int("chunk id");
            var left = building.Long("end time") - Now;
            if (left <= BuildingRules.FreeSeconds(SettingText))
                Do(BuildOperteType.CS_BUILD_QUICK, TestOrders.FinishForFree((BuildType)type, plot, MainCity));
            else if (
                Table("BuildSpeedUp")
                    .Rows.LastOrDefault(card =>
                        card["ConfigID"] != ""
                        && State.CardCount(card["ConfigID"]) > 0
                        && card.Int("Time") <= left + Durations.Minute
                    ) is
                { } card
            )
                Do(
                    BuildOperteType.UseCard,
                    new UseBuildingCard
                    {
                        Kind = (BuildType)type,
                        Plot = plot,
                        City = MainCity,
                        Card = card["ConfigID"],
                    }
                );
        }
    }

    static int GameSetting(string key) => Server.GameTables.Setting(key);

    void TakeBuildingGifts()
    {
        foreach (var building in Buildings)
        {
            if (!HasTime)
                return;
            var type = building.Int("building type");
            var level = building.Int("level");
            var rewardedLevel = Role.Table("build_update_get_reward_rec")
                .By("building type", type)
                ?.Int("level obtained")
                ?? 0;
            if (
                Table("BuildLevelReward")
                    .Rows.Any(row =>
                        row.Int("BuildType") == type
                        && row.Int("StartLevel") <= level
                        && row.Int("EndLevel") > rewardedLevel
                    )
            )
                Do(
                    BuildOperteType.CS_BUILD_UPDATE_REWARD,
                    TestOrders.Building((BuildType)type, building.Int("chunk id"), MainCity)
                );
        }
    }

    // ---------- income

    public void CollectTaxes()
    {
        if (
            LevelOf(TaxOffice) == 0
            || Now < Role.Long("NextTaxationTime")
            || Role.Table("TaxationGetRec").Count >= GameSetting(TaxRules.CollectionsSetting)
        )
            return;
        Do(TaxationOrders.C2S_SUB_MSG_TAXATION, TAXATION_TYPE.TAXATION_TYPE_FREE);
    }

    /// <summary>
    /// Collects the production of several hours in advance, for the resource that the lord needs most.
    /// </summary>
    public void Levy()
    {
        if (
            Role.Int("ForceCollectCount") >= GameSetting(LevyRules.FreePerDaySetting)
            || Now < Role.Long("NextForceCollectTime")
        )
            return;
        var kind = lackingResource > 0 ? lackingResource : Enumerable.Range(1, resources.Length).MinBy(Stock);
        if (Stock(kind) < Capacity(kind) && Hourly(kind) > 0)
            Do(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_FORCE_COLLECT, new RaiseLevy { Resource = (ResType)kind });
    }

    /// <summary>Fights for the regions of the city that are held by guards.</summary>
    public void FreeRegions()
    {
        foreach (
            var region in City.Table("UnlockAreaRec")
                .Where(static region => region.Int("region state") == (int)RegionState.CANUNLOCK)
                .ToList()
        )
            if (
                HasTime
                && City.Table("UnlockLineRec").By("region id", region.Int("region id")) is null
                && ReadyArmy() is { } army
            )
                Do(
                    CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
                    TestOrders.AttackRegion(region.Int("region id"), Uid(army), MainCity)
                );
    }
}
