using System.Globalization;
using System.Xml.Linq;
using Common;
using Ordovan.GameLogic.Service;

namespace ContentTool.Tables;

/// <summary>Checks across several tables that make sure that the content can be played.</summary>
sealed class GameRules(Build build, IReadOnlyDictionary<string, SourceTable> tables)
{
    /// <summary>The type of the building that decides how much the stores hold.</summary>
    static readonly string storehouse = $"{(int)BuildType.BUILD_TYPE_STORAGE}";

    public void Check()
    {
        CheckLevels("InnerCityLevelup", "BuildType", "Level");
        CheckLevels("HeroStage", "ConfigID", "TargetStage");
        CheckLevels("HeroLevel", groupColumn: null, "ID");
        CheckBuildingLevels();
        CheckPlots();
        CheckBranchLand();
        CheckGuards();
        CheckHeroes();
        CheckSoldierLevels();
        CheckItemPictures();
        CheckSevenDays();
        CheckTaskTexts();
        CheckTechnologies();
        CheckTalentWeights();
        CheckDetails();
        CheckScenePoints();
    }

    IEnumerable<XElement> Rows(string table) => tables.TryGetValue(table, out var source) ? source.Rows : [];

    /// <summary>
    /// Checks that levels run from 1 without a gap, separately for each value of another column if there is one.
    /// </summary>
    void CheckLevels(string table, string? groupColumn, string level)
    {
        var reached = new Dictionary<string, int>();
        foreach (var row in Rows(table))
        {
            var group = groupColumn == null ? "" : Text(row, groupColumn);
            var last = reached.GetValueOrDefault(group);
            if (Number(row, level) != last + 1)
                Error(
                    table,
                    row,
                    $"{level} {Text(row, level)} follows {last}"
                        + (groupColumn == null ? "" : $" of {groupColumn} {group}")
                );
            reached[group] = Number(row, level);
        }
    }

    /// <summary>
    /// Simulates a player who builds everything that is allowed and fits into the stores, until nothing more can be
    /// built. The levels that are left can never be reached: they need another one of them, or cost more than the
    /// stores ever hold.
    /// </summary>
    void CheckBuildingLevels()
    {
        var remaining = Rows("InnerCityLevelup").ToList();
        var capacities = Rows("StorageDetail").ToDictionary(row => Number(row, "Level"), row => Number(row, "MaxCrop"));
        var levels = new Dictionary<string, int>();
        var built = 1;
        while (built > 0)
            built = remaining.RemoveAll(Build);
        foreach (var row in remaining)
            Error(
                "InnerCityLevelup",
                row,
                $"building {Text(row, "BuildType")} can never reach level {Text(row, "Level")}: "
                    + $"it needs {Text(row, "PreBuild")} and costs {Text(row, "CostProperty")}"
            );

        bool Build(XElement row)
        {
            var type = Text(row, "BuildType");
            var capacity = capacities.GetValueOrDefault(
                Math.Max(1, levels.GetValueOrDefault(storehouse)),
                int.MaxValue
            );
            var allowed =
                Number(row, "Level") == levels.GetValueOrDefault(type) + 1
                && Pairs(row, "PreBuild").All(need => levels.GetValueOrDefault(need.Name) >= need.Count)
                && Pairs(row, "CostProperty").All(cost => cost.Count <= capacity);
            if (allowed)
                levels[type] = Number(row, "Level");
            return allowed;
        }
    }

    void CheckPlots()
    {
        var possibleBuildings = Rows("InnerCityChunk")
            .SelectMany(plot => Text(plot, "BuildTypeList").Split(','))
            .ToHashSet();
        foreach (
            var row in Rows("InnerCityBuild")
                .Where(row => !possibleBuildings.Contains($"{BuildingKinds.InMainCity(Number(row, "BuildType"))}"))
        )
            Error("InnerCityBuild", row, "no plot takes this building");
        foreach (var region in Rows("AreaInfoRec"))
        {
            var ownPlots = Rows("InnerCityChunk")
                .Where(plot => Text(plot, "AreaID") == Text(region, "AreaID"))
                .Select(plot => Text(plot, "ChunkID"));
            if (!Text(region, "ChunkList").Split(',').ToHashSet().SetEquals(ownPlots))
                Error("AreaInfoRec", region, "ChunkList is not what the plots say of their AreaID");
        }
    }

    /// <summary>
    /// Checks that main cities and branches have the same land. They can change places, and must then find their
    /// buildings and beaten guards again.
    /// </summary>
    void CheckBranchLand()
    {
        Check("AreaInfoRec", "AreaID", "RegionName", "NeedUnlock", "ConditionList", "ArmyID", "ChunkList", "LineID");
        Check("InnerCityChunk", "ChunkID", "AreaID", "UnlockDefault");

        void Check(string table, string id, params string[] sameColumns)
        {
            var rowsByCityKind = Rows(table).ToLookup(row => Number(row, "CityType"), row => row);
            foreach (var row in Rows(table))
                if (
                    // Main cities have the type 0, branches 1.
                    rowsByCityKind[1 - Number(row, "CityType")]
                        .FirstOrDefault(other => Text(other, id) == Text(row, id))
                    is not { } twin
                )
                    Error(
                        table,
                        row,
                        $"{id} {Text(row, id)} lies only in one kind of city: main cities and branches change places"
                    );
                else if (Array.Find(sameColumns, column => Text(row, column) != Text(twin, column)) is { } column)
                    Error(
                        table,
                        row,
                        $"{column} of {id} {Text(row, id)} is \"{Text(twin, column)}\" in the other kind of city"
                    );
        }
    }

    /// <summary>Checks that each guard of a region exists in all tables about guards, with the same level.</summary>
    void CheckGuards()
    {
        foreach (var region in Rows("AreaInfoRec").Where(region => Number(region, "ArmyID") > 0))
        foreach (var (table, column) in new (string, string)[] { ("npc_army_conf", "ID"), ("Npc", "NpcID") })
            if (!Rows(table).Any(row => Text(row, column) == Text(region, "ArmyID")))
                Error("AreaInfoRec", region, $"guard {Text(region, "ArmyID")} has no row in {table}");
        foreach (var guard in Rows("AreaUnlockArmy"))
            if (
                Rows("npc_army_conf")
                    .FirstOrDefault(row => Text(row, "ID") == Text(guard, "ArmyID"))
                    ?.Elements()
                    .FirstOrDefault()
                    is { } hero
                && Text(hero, "Level") != Text(guard, "ArmyLevel")
            )
                Error("AreaUnlockArmy", guard, $"its army has level {Text(hero, "Level")}");
    }

    void CheckHeroes()
    {
        var cards = Rows("Hero").ToLookup(row => (Card_Type)Number(row, "ItemType"));
        foreach (var hero in cards[Card_Type.HeroCard])
        {
            if (!cards[Card_Type.HeroUp].Any(card => Text(card, "CharacterSuitID") == Text(hero, "CharacterSuitID")))
                Error("Hero", hero, "no upgrade card (ItemType 1) has this CharacterSuitID");
            if (
                !cards[Card_Type.SkillUp]
                    .Any(card => Number(card, "Color") == HeroLevels.TreatiseColor(Number(hero, "Color")))
            )
                Error("Hero", hero, "no skill card (ItemType 2) is for this Color");
            if (!cards[Card_Type.SoldierUp].Any(card => Text(card, "SoldierLvType") == Text(hero, "SoldierLvType")))
                Error("Hero", hero, "no soldier card (ItemType 3) has this SoldierLvType");
        }
        var highestLevel = Rows("SoldierSubTypeLv").Select(row => Number(row, "Level")).DefaultIfEmpty().Max();
        if (Rows("SoldierHeroLv").LastOrDefault() is { } last && Number(last, "SoldierLv") != highestLevel)
            Error("SoldierHeroLv", last, $"no hero may ever lead soldiers of level {highestLevel}");
    }

    /// <summary>Checks that two tables agree on what the next level of soldiers needs.</summary>
    void CheckSoldierLevels()
    {
        foreach (var row in Rows("SoldierSubTypeLv"))
        {
            if (
                Text(row, "ConsumeItem") is { Length: > 0 } card
                && Text(row, "ConsumeItems").Split(',')[0] != $"{card}:{Text(row, "ConsumeValue")}"
            )
                Error("SoldierSubTypeLv", row, "ConsumeItems does not begin with ConsumeItem and ConsumeValue");
            if (
                Rows("SoldierHeroLv").FirstOrDefault(level => Text(level, "SoldierLv") == Text(row, "Level"))
                    is { } ruled
                && Number(ruled, "HeroLv") != Number(row, "LvLimit")
            )
                Error(
                    "SoldierSubTypeLv",
                    row,
                    $"LvLimit {Text(row, "LvLimit")} is not what SoldierHeroLv gives: {Text(ruled, "HeroLv")}"
                );
        }
    }

    void CheckItemPictures()
    {
        var pictures = Rows("ItemPic").Select(row => Text(row, "ID")).ToHashSet();
        foreach (var item in Rows("Hero").Where(item => !pictures.Contains(Text(item, "ID"))))
            Error("Hero", item, $"{Text(item, "ID")} has no row in ItemPic");
    }

    /// <summary>
    /// Checks that the weight of a colour is the sum of its books' weights. Windows compute chances from both, but the
    /// server only from the books.
    /// </summary>
    void CheckTalentWeights()
    {
        foreach (var color in Rows("RandTalentBook").SelectMany(static row => row.Descendants("OutColor")))
            if (Number(color, "Weight") != color.Elements().Sum(book => Number(book, "Weight")))
                Error("RandTalentBook", color, "the weight of a colour is the sum of its books'");
    }

    void CheckSevenDays()
    {
        var days = Rows("SevenLogin").SelectMany(day => Text(day, "Tasks").Split(',')).ToLookup(task => task);
        foreach (
            var task in Rows("TaskMain")
                .Where(task => KindOf(task) == TaskKind.FirstDays && days[Text(task, "ID")].Count() != 1)
        )
            Error("TaskMain", task, $"task {Text(task, "ID")} must stand on exactly one day of SevenLogin");
    }

    /// <summary>
    /// Checks that the client knows what each task asks for, and that tasks have a name and a description. For growth,
    /// conquest and the ruins, these texts follow from what the task asks for.
    /// </summary>
    void CheckTaskTexts()
    {
        foreach (var task in Rows("TaskMain"))
        {
            var id = Number(task, "ID");
            var criteria = Number(task, "CriteriaType");
            if (TaskTypeFactory.Find(criteria) is not { } taskType)
                Error("TaskMain", task, $"no task asks for {criteria}: content/README.md says how to add it");
            else if (taskType.Place == TaskTypeBase.Destination.Nowhere && Number(task, "GoToID") > 0)
                Error(
                    "TaskMain",
                    task,
                    $"nothing shows the way to tasks that ask for {criteria}: its button would do nothing"
                );
            if (KindOf(task) is TaskKind.Growth or TaskKind.Conquest or TaskKind.Ruins)
                continue;
            foreach (var key in new string[] { TaskDefine.TaskName(id), TaskDefine.TaskDes(id) })
                if (!build.TextsByTable["TaskString"].Contains(key))
                    Error("TaskMain", task, $"TaskString has no text \"{key}\"");
        }
    }

    /// <summary>
    /// Checks that each technology has exactly one bonus, because the news about it names only one, and that a text
    /// describes this bonus.
    /// </summary>
    void CheckTechnologies()
    {
        foreach (var technology in Rows("ScieTech"))
        {
            var pack = Rows("CityPropPack").FirstOrDefault(pack => Text(pack, "ID") == Text(technology, "Modify"));
            if (pack is null || Text(pack, "PropList").Split(':') is not [var bonus, _, var amount])
                Error("ScieTech", technology, "Modify must be a row of CityPropPack with exactly one bonus");
            else if (
                Research.EffectKey(bonus, float.Parse(amount, CultureInfo.InvariantCulture)) is var key
                && !build.TextsByTable["UiString"].Contains(key)
            )
                Error("ScieTech", technology, $"UiString has no text \"{key}\"");
        }
    }

    /// <summary>
    /// Columns in the details of a building, which players see, and the columns that the rules read. Both must agree at
    /// each level. A filter, as COLUMN:VALUE, chooses the rows of the rules.
    /// </summary>
    static readonly (
        string Detail,
        string Column,
        string Table,
        string Level,
        string Rule,
        string Filter,
        int Times
    )[] details =
    [
        ("InfantryDetail", "Time", "RecruitingRedif", "Level", "RecruitPerMin", "RedifType:2", 1),
        ("InfantryDetail", "Res", "RecruitingRedif", "Level", "MaxCount", "RedifType:2", 1),
        ("CavalryDetail", "Time", "RecruitingRedif", "Level", "RecruitPerMin", "RedifType:3", 1),
        ("CavalryDetail", "Res", "RecruitingRedif", "Level", "MaxCount", "RedifType:3", 1),
        ("ArcherDetail", "Time", "RecruitingRedif", "Level", "RecruitPerMin", "RedifType:4", 1),
        ("ArcherDetail", "Res", "RecruitingRedif", "Level", "MaxCount", "RedifType:4", 1),
        ("CropFacDetail", "CropSpeedAdd", "PercentBuild", "BuildLevel", "Percent", "PercentBuildID:8", 100),
        ("WoodFacDetail", "WoodSpeedAdd", "PercentBuild", "BuildLevel", "Percent", "PercentBuildID:9", 100),
        ("MetalFacDetail", "MetalSpeedAdd", "PercentBuild", "BuildLevel", "Percent", "PercentBuildID:10", 100),
        ("StoneFacDetail", "StoneSpeedAdd", "PercentBuild", "BuildLevel", "Percent", "PercentBuildID:11", 100),
        ("TaxationDetail", "TaxtionRatio", "Taxation", "BuildLevel", "TaxationCount", "", 1),
        ("CastleDetail", "CastleTaxAdd", "TaxationCastle", "BuildLevel", "TaxationAdd", "CityType:1", 1),
        ("CastleDetailSub", "CastleTaxAdd", "TaxationCastle", "BuildLevel", "TaxationAdd", "CityType:2", 1),
        // A tax office and a castle have the same effect in a branch city as in a main city.
        ("TaxationDetailSub", "TaxtionRatio", "Taxation", "BuildLevel", "TaxationCount", "", 1),
        ("CastleDetailSub", "EffectDes", "CastleDetail", "Level", "EffectDes", "", 1),
        // A castle allows buildings up to its own level, so its details must show that level.
        ("CastleDetail", "EffectDes", "InnerCityLevelup", "Level", "Level", "BuildType:5", 1),
    ];

    void CheckDetails()
    {
        foreach (var (detail, column, table, level, rule, filter, times) in details)
        foreach (var row in Rows(detail))
            if (
                Rows(table)
                    .FirstOrDefault(known =>
                        Text(known, level) == Text(row, "Level")
                        && (filter == "" || Text(known, filter.Split(':')[0]) == filter.Split(':')[1])
                    )
                    is { } ruled
                && Number(ruled, rule) != Number(row, column) * times
            )
                Error(
                    detail,
                    row,
                    $"{column} {Text(row, column)} is not what {table} gives: {rule} {Text(ruled, rule)}"
                );
    }

    /// <summary>
    /// Checks that everybody who lives in the city starts at a point of ScenePoint.txt. Without one, they would never
    /// appear.
    /// </summary>
    void CheckScenePoints()
    {
        var points = build
            .Files("scenes", "ScenePoint.txt")
            .SelectMany(File.ReadLines)
            .Select(static line => string.Join(' ', line.Split(' ').Take(2)))
            .ToHashSet();
        if (points.Count == 0)
            return;
        foreach (var person in Rows("Npc"))
        {
            var place = $"{Text(person, "BronAreaID")} {Text(person, "BronPointID")}";
            if (!points.Contains(place))
                Error("Npc", person, $"scenes/ScenePoint.txt has no point \"{place}\" where they could stand");
        }
    }

    static TaskKind KindOf(XElement task) => (TaskKind)Number(task, "Type");

    static string Text(XElement row, string column) => row.Attribute(column)?.Value ?? "";

    static int Number(XElement row, string column) => Number(Text(row, column));

    static int Number(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var n) ? n : 0;

    static IEnumerable<(string Name, int Count)> Pairs(XElement row, string column) =>
        Text(row, column)
            .Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(piece => piece.Split(':'))
            .Select(pair => (pair[0], Number(pair[^1])));

    void Error(string table, XElement row, string reason) =>
        build.Error(tables[table].File, SourceTable.LineOf(row), reason);
}
