/*
 * Derives tables from authored ones by copying, renaming, cutting and numbering their columns. All
 * gathers five groups of them. Tables with one row for each source row go through Twin, and the
 * others are built from rows that are filtered, split or joined first. Rows, Text and First turn a
 * missing table or column into no rows or an empty string, so a missing source leaves a twin empty
 * instead of throwing. Source rows are only read; the results consist of new elements.
 */
using System.Xml.Linq;
using Common;

namespace ContentTool.Tables;

/// <summary>
/// Tables that repeat the data of other tables in columns of their own. They are generated from those, so each value is
/// edited in one place only.
/// </summary>
sealed class TwinTables(IReadOnlyList<SourceTable> authored)
{
    const string Wonders = "MiracleUpgrade";
    const string Looks = "StyleConf";
    const string InnerLooks = "1";
    const string OuterLooks = "2";
    const int Silver = 2;
    /// <summary>
    /// Written as the upper bound of a level range that has no end.
    /// </summary>
    const int NoLimit = 999;
    const int FullPercent = 100;
    const int Ranks = 4;

    /// <summary>
    /// Spreading the groups into a list runs their iterators here, so the caller gets finished
    /// tables.
    /// </summary>
    public IEnumerable<SourceTable> All() =>
        [.. Alliances(), .. CityLooks(), .. Contests(), .. HeroesAndSoldiers(), .. Buildings()];

    /// <summary>Tables about alliances and what they hold.</summary>
    IEnumerable<SourceTable> Alliances()
    {
        // A plain name copies a column, and "Type=CityType" writes the value of CityType into a
        // new column Type. Row leaves out a column that the source row lacks, whereas With
        // together with Text or First writes it as an empty string.
        yield return Twin("FortConfig", "GuidBuildLevelConf", static row =>
            Row(
                row,
                "ID",
                "Level",
                "ConsTab",
                "LevelUpTime",
                "BuffID",
                "ArmyCapa",
                "Type=CityType",
                "AddDur=MaxDur",
                "BuffDes=LevelText"
            )
        );
        // All four kinds of wonders have the same levels.
        for (var kind = 1; kind <= 4; kind++)
            yield return Twin($"Mira{kind}Config", Wonders, static row =>
                Row(
                    row,
                    "ID",
                    "Level=UpgradeLvl",
                    "ConsTab=UpgradeCost",
                    "LevelUpTime=UpgradeTime",
                    "BuffID=AddBuff",
                    "AddDur=CurrentDuration"
                )
            );
        // This table has no source, so a description takes the place of the file name in errors.
        // ID counts from 1 but IdentityID from 0: the first row has ID 1, IdentityID 0 and the
        // text key AllianceMemberIdentityID0, and the last has ID 4 and IdentityID 3.
        yield return new(
            "IdentityConf",
            "the ranks of an alliance",
            [
                .. Enumerable
                    .Range(0, Ranks)
                    .Select(static rank =>
                        new XElement("Property")
                            .With("ID", rank + 1)
                            .With("IdentityID", rank)
                            .With("Desc", $"AllianceMemberIdentityID{rank}")
                    ),
            ]
        );
    }

    /// <summary>Tables with the looks that a city can have, from inside and on the map.</summary>
    IEnumerable<SourceTable> CityLooks()
    {
        // The text key is put together from two columns: Desc "Look" and Level "3" become "Look3".
        // A change to either column therefore needs a text with the new key.
        yield return new(
            "InnerStyleConf",
            Looks,
            [
                .. LooksOf(InnerLooks)
                    .Select(static row => Row(row, "ID", "Img").With("Desc", Text(row, "Desc") + Text(row, "Level"))),
            ]
        );
        // Img, Price and Buff can be lists in the source, but only their first entry is kept here,
        // unlike Img in the inner looks, which is copied whole.
        yield return new(
            "OuterStyleConf",
            Looks,
            [
                .. LooksOf(OuterLooks)
                    .Select(static row =>
                        Row(row, "ID", "IsInit=ObtainMode")
                            .With("MoneyType", Silver)
                            .With("Desc", Text(row, "Desc") + Text(row, "Level"))
                            .With("Img", First(row, "Img"))
                            .With("Price", First(row, "Price"))
                            .With("Buff", First(row, "Buff"))
                    ),
            ]
        );
    }

    /// <summary>Tables about the arena and the challenges.</summary>
    IEnumerable<SourceTable> Contests()
    {
        // The price is what follows the last colon of CostRes: "1:Gold:50" gives 50. A value
        // without a colon is taken whole.
        yield return Twin("ShopIntegral", "ShopArena", static row =>
            Row(row, "Weight", "PurchaseDes", "GoodsID=ID", "Stage=GradeLevel", "Goods=GetRes")
                .With("Price", Text(row, "CostRes").Split(':')[^1])
        );
        // Copies the whole row with all columns. The copy is needed so that the two tables don't
        // share elements, where a change to one would show in the other.
        yield return Twin("RankChallenge", "RankChallenge50", static row => new(row));
    }

    /// <summary>Tables about heroes and their soldiers.</summary>
    IEnumerable<SourceTable> HeroesAndSoldiers()
    {
        // Only rows of level 1 are used, so that a bond is not repeated for its higher levels.
        // Each hero in the list gets a row: HeroInfo "4001:1,4002:1" gives one with Hero 4001 and
        // one with Hero 4002, both with the same BondID.
        yield return new(
            "BondInfo",
            "HeroBondLevel",
            [
                .. Rows("HeroBondLevel")
                    .Where(static row => Text(row, "Level") == "1")
                    .SelectMany(
                        static row => Text(row, "HeroInfo").Split(','),
                        static (row, hero) => Row(row, "BondID=BindID", "PackID").With("Hero", hero.Split(':')[0])
                    ),
            ]
        );
        // ActorInterval "3,5" gives 3 for X and 5 for Z. A single number is the first and the last
        // part at once, so it is used for both.
        yield return Twin("SoldierTypeData", "SoldierSubType", static row =>
            Row(row, "ID", "SoliderType=SoldierSubType", "ActorNumsMul", "BattleModel=EuroBattleModel")
                .With("IntervalDisX", Text(row, "ActorInterval").Split(',')[0])
                .With("IntervalDisZ", Text(row, "ActorInterval").Split(',')[^1])
        );
        // A value that several talents increase is kept once, with the tree of the first talent
        // that has it. IDs follow the order in which values are found, so moving or inserting rows
        // in the source tables can change them.
        yield return new(
            "PropAttri",
            "TalentPoint",
            [
                .. TalentValues()
                    .DistinctBy(static talent => talent.Value)
                    .Select(
                        static (talent, i) =>
                            new XElement("Property")
                                .With("ID", i + 1)
                                .With("PropName", talent.Value)
                                .With("TalentType", talent.Tree)
                    ),
            ]
        );
        // The ranges come from the Value of a single GameConfig row, or from an empty string if
        // that row is missing. The source holds the reduction and the twin what remains: a Reduce
        // of 30 becomes an ExpRatio of 70.
        yield return new(
            "ExpLevelDiff",
            "GameConfig",
            [
                .. ExperienceReductions
                    .Read(
                        Rows("GameConfig")
                            .Where(static row => Text(row, "ID") == ExperienceReductions.Setting)
                            .Select(static row => Text(row, "Value"))
                            .FirstOrDefault("")
                    )
                    .Select(
                        static (reduction, i) =>
                            new XElement("Property")
                                .With("ID", i + 1)
                                .With("StartLevel", reduction.Min)
                                .With("EndLevel", reduction.IsEnd ? NoLimit : reduction.Max)
                                .With("ExpRatio", FullPercent - reduction.Reduce)
                    ),
            ]
        );
    }

    /// <summary>Tables about the plots and buildings of a city.</summary>
    IEnumerable<SourceTable> Buildings()
    {
        // Takes only plots that pass IsClosed: CityType is empty or 0, and AreaInfoRec has a row
        // with the same AreaID and NeedUnlock 1. A plot whose area is not listed there counts as
        // open and is left out. BuildID is the first type in the plot's list.
        yield return new(
            "UnlockChunk",
            "InnerCityChunk",
            [
                .. Rows("InnerCityChunk")
                    .Where(IsClosed)
                    .Select(static row =>
                        Row(row, "ChunkID", "Layer", "Position", "ModelPath")
                            .With("OpenType", 1)
                            .With("BuildID", First(row, "BuildTypeList"))
                    ),
            ]
        );
        // Here every column is renamed. BuildType becomes the ID, so the IDs of this table are as
        // unique as BuildType is in the source.
        yield return Twin("BuildProgressBarConf", "InnerCityBuild", static row =>
            Row(
                row,
                "ID=BuildType",
                "Name=BuildName",
                "Pos=BuildHeadOffset",
                "Des=BuildDescribe",
                "Icon=BuildIcon",
                "PrefabPath=ModelPath"
            )
        );
        // A bonus needs exactly three parts, which also drops the empty piece that an empty
        // PropList yields. From "Attack:1:50,Attack:2:10" one row remains, with PropOrRecordName
        // Attack and ValueOrPercent 1, because the first bonus of a name wins. IDs are given after
        // the filters, so they have no gaps.
        yield return new(
            "PropRecordList",
            "CityPropPack",
            [
                .. Rows("CityPropPack")
                    .SelectMany(static row => Text(row, "PropList").Split(','))
                    .Select(static bonus => bonus.Split(':'))
                    .Where(static bonus => bonus.Length == 3)
                    .DistinctBy(static bonus => bonus[0])
                    .Select(
                        static (bonus, i) =>
                            new XElement("Property")
                                .With("ID", i + 1)
                                .With("PropOrRecord", "Prop")
                                .With("PropOrRecordName", bonus[0])
                                .With("ValueOrPercent", bonus[1])
                    ),
            ]
        );
    }

    /// <summary>
    /// Searches only the authored tables, so a twin can't be derived from another twin. The
    /// elements are those of the source itself and must not be changed by callers.
    /// </summary>
    IEnumerable<XElement> Rows(string table) => authored.FirstOrDefault(source => source.Name == table)?.Rows ?? [];

    IEnumerable<XElement> LooksOf(string kind) => Rows(Looks).Where(row => Text(row, "Type") == kind);

    /// <summary>
    /// Returns whether a plot lies in a region of the main city that is still guarded at the beginning.
    /// </summary>
    bool IsClosed(XElement plot) =>
        Text(plot, "CityType") is "" or "0"
        && Rows("AreaInfoRec")
            .Any(region => Text(region, "AreaID") == Text(plot, "AreaID") && Text(region, "NeedUnlock") == "1");

    /// <summary>Returns the values that talents increase, each with the tree of the talent.</summary>
    IEnumerable<(string Value, string Tree)> TalentValues()
    {
        // The lookup returns no packs for an unknown ID, so a level with such an Effect adds
        // nothing.
        var packs = Rows("HeroPropPack").ToLookup(static pack => Text(pack, "ID"));
        // Follows a talent over its levels to their packs. If a talent has PointID 7 and TreeID 2,
        // a level of point 7 has Effect 30, and pack 30 holds "Attack:1:50,Defence:1:20", the
        // results are (Attack, 2) and (Defence, 2). Further levels repeat them, which is why the
        // caller removes duplicates.
        return from talent in Rows("TalentPoint")
            from level in Rows("PointProp")
            where Text(level, "PointID") == Text(talent, "PointID")
            from pack in packs[Text(level, "Effect")]
            from bonus in Text(pack, "PropList").Split(',')
            select (bonus.Split(':')[0], Text(talent, "TreeID"));
    }

    /// <summary>
    /// Keeps the order of the source rows. The source's name serves as the file, so errors about
    /// the twin point to the table that has to be edited.
    /// </summary>
    SourceTable Twin(string name, string sourceName, Func<XElement, XElement> row) =>
        new(name, sourceName, [.. Rows(sourceName).Select(row)]);

    /// <summary>Returns a new row with some columns of another one.</summary>
    /// <param name="columns">Columns to copy: each by its name, or as NEW=OLD to rename it.</param>
    static XElement Row(XElement source, params IEnumerable<string> columns) =>
        new(
            "Property",
            columns
                .Select(static column => column.Split('='))
                .Where(pair => source.Attribute(pair[^1]) is not null)
                .Select(pair => new XAttribute(pair[0], Text(source, pair[^1])))
        );

    /// <summary>
    /// Makes no difference between a missing column and an empty cell. Callers can split or compare
    /// the result without a test for null.
    /// </summary>
    static string Text(XElement row, string column) => row.Attribute(column)?.Value ?? "";

    /// <summary>
    /// Returns the whole value if it has no comma, and an empty string if the column is missing.
    /// </summary>
    static string First(XElement row, string column) => Text(row, column).Split(',')[0];
}
