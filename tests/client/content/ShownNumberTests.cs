/*
 * Compares the game's data with the text of its source code and with the texts that players read.
 * The first test looks for numeric table columns that the client uses as members but that no rule
 * names in quotes. The other two take numbers from the battle, formation and contest data and pass
 * them to CheckNumbersInText, which looks for them in each language. Source code is searched with
 * regular expressions and not compiled, so a name counts wherever it is written, even in a
 * comment.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using TestKit;
using Xunit;

namespace ClientTests.Content;

/// <summary>
/// Tests that numbers which a window shows are true. Some rule must read the same column of a table, or the build must
/// compare it with a column that a rule reads.
/// </summary>
public sealed partial class ShownNumberTests : ClientTest
{
    /// <summary>
    /// Tables and columns that no rule needs to read, because they only say how something looks, where it stands or
    /// what opens.
    /// </summary>
    static readonly HashSet<string> displayOnly =
    [
        "PosPic",
        "PositionConf.Show",
        "PriorityConf",
        "BattleEffect",
        "CameraEffect",
        "BattleTerrainType",
        "SystemBroadCast",
        "Buffer.BuffType",
        "NewFormationChallengeCampLayout",
        "AreaInfoRec.ChunkList",
        "PhotoItemRule",
        "BuildDetailTile",
        "InnerArmyLine.Paths",
        "InnerCityBuild.Functions",
        "InnerCityBuildFunc",
        "InnerCityChunk.ModelPosition",
        "InnerCityStateDisplay",
        "MainCitySceneConfig",
        "AllianceActivityMain.UIType",
        "CreateRole_ProvinceState",
        "PriorityBornRegion.Priority",
        "RandomName",
        "CDialog",
        "CDialogGeneralChallengeKV",
        "CDialogInnerBuildKV",
        "CDialogInnerBuildLvUpRewardKV",
        "PersonalBuild.ToggleType",
        "PersonalBuildButtonFun",
        "Formation.Z",
        "Formation.DisPosX",
        "Formation.DisPosY",
        "AllianceBuild.TransSoldier",
        "AllianceBuildButtonFun",
        "Dialogue_Europe",
        "Guide",
        "QQTask",
        "DrawRollsKind.LotteryType",
        "DrawRollsMain",
        "LotteryRule.LotteryType",
        "TalentPoint.PointID",
        "Npc",
        "NpcAIConf",
        "NpcAction",
        "NpcCondition",
        "ResourceSearch",
        "EraRegion",
        "EraRegion_2",
        "SoldierSubType.UISoldierScale",
        "GoTo",
        "TipsStyleConf",
        "TaskMain.GoToID",
        "VitalityTask.SortType",
        "VitalityTask.Local",
        "SceneEffectColor",
        "HeroScore",
        "RedeployTips",
        // The traits of these soldiers are defined in content/battle/Battle.json.
        "SoldierSubTypeLv.TypeSkill",
        // The code builds these names from parts such as "Atk" and "Init".
        "Hero.AtkInit",
        "Hero.DefInit",
        "Hero.DevelopInit",
        "Hero.PolicyInit",
        // The server builds these table names from the difficulty level.
        "RankChallenge50",
        "RankChallenge60",
        "RankChallenge70",
        "RankChallenge80",
    ];

    /// <summary>
    /// Joins all C# files below a folder into one string for the regular expressions. Paths through
    /// obj, bin or config folders are left out, with either kind of slash.
    /// </summary>
    static string ReadCode(string folder) =>
        string.Concat(
            Directory
                .EnumerateFiles(Path.Combine(GameData.Root, folder), "*.cs", SearchOption.AllDirectories)
                .Where(static file => !Regex.IsMatch(file, @"[\\/](obj|bin|config)[\\/]"))
                .Select(File.ReadAllText)
        );

    [Fact]
    public void Numbers_shown_in_windows_are_used_by_the_games_rules()
    {
        // GameRules.cs belongs to the content tool, not to the server, but a column that it names
        // counts as read by a rule.
        var rules =
            ReadCode("server")
            + ReadCode("common")
            + File.ReadAllText(Path.Combine(GameData.Root, "tools/content/tables/GameRules.cs"));
        var readByRules = Quoted().Matches(rules).Select(static name => name.Groups[1].Value).ToHashSet();
        var membersOfClient = Member()
            .Matches(ReadCode("client"))
            .Select(static name => name.Groups[1].Value)
            .ToHashSet();
        // A table is known by its file name without .xml, so Contest.server.xml becomes
        // "Contest.server" and is skipped. The cells of all elements below the root are grouped by
        // attribute name, so each group is one column. An entry in displayOnly can exclude a whole
        // table or, as "Table.Column", a single column. The query is lazy and runs twice below,
        // for the condition and for the message.
        var unreadColumns =
            from file in Directory.EnumerateFiles(
                Path.Combine(GameData.Root, "content/tables"),
                "*.xml",
                SearchOption.AllDirectories
            )
            let table = Path.GetFileNameWithoutExtension(file)
            where !table.EndsWith(".server") && !displayOnly.Contains(table)
            from column in XDocument
                .Load(file)
                .Root!.Descendants()
                .Attributes()
                .ToLookup(static cell => cell.Name.LocalName, static cell => cell.Value)
            where HasNumbersForWindows(column) && !IsReadByRules(table, column.Key)
            where !displayOnly.Contains($"{table}.{column.Key}")
            select $"{table}.{column.Key}";
        Assert.True(
            !unreadColumns.Any(),
            $"Windows show these columns, but no rule reads them. Use them in a rule, or add them to displayOnly: {string.Join(", ", unreadColumns)}"
        );

        // A column whose cells are all equal tells players nothing.
        bool HasNumbersForWindows(IGrouping<string, string> column) =>
            column.Key is not ("ID" or "Position" or "Width" or "Height" or "Layer")
            && membersOfClient.Contains(column.Key)
            && column.All(Number().IsMatch)
            && column.Distinct().Skip(1).Any();

        // Both names must occur in quotes somewhere in the rules, but not side by side. A column
        // name that rules use with another table therefore also counts, as long as this table is
        // named, too.
        bool IsReadByRules(string table, string column) =>
            readByRules.Contains(TableOfMainCity(table)) && readByRules.Contains(column);

        // Rules use the name of the main city's table for branch cities, too.
        static string TableOfMainCity(string table) =>
            table.EndsWith("DetailSub", StringComparison.Ordinal) ? table[..^"Sub".Length] : table;
    }

    [Fact]
    public void Texts_about_formations_have_the_numbers_of_the_rules()
    {
        // The key is built from the data: a bonus for formation 3 belongs to the text
        // FormationEffect3. Only the first element of the file is read.
        var effects = JsonNode.Parse(Read("battle/Battle.json"))![0]!["bonuses"]!
            .AsArray()
            .Select(static bonus => (Key: $"FormationEffect{bonus!["formation"]}", Number: (int)bonus["strength"]!));
        var levels = XDocument
            .Parse(Read("tables/formations/FormationUp.xml"))
            .Root!.Elements()
            .Where(static row => row.Attribute("UpFormation") is not null)
            .Select(static row =>
                (
                    Key: $"FormationRequire{row.Attribute("UpFormation")!.Value}",
                    Number: (int)row.Attribute("HeroLevel")!
                )
            );
        // The pattern for numbers in texts matches digits without a sign, so a strength of -5 must
        // be compared as 5. Rules with the same key form one group, and their text must contain
        // all of their numbers.
        var numbers = effects.Concat(levels).ToLookup(static rule => rule.Key, static rule => Math.Abs(rule.Number));
        Assert.All(numbers, static rule => CheckNumbersInText("formations", rule.Key, rule));
    }

    [Fact]
    public void The_text_about_the_last_prize_of_contests_has_the_places_of_the_rules()
    {
        // All contests share one text, so the test passes only if their last two places lead to
        // the same numbers.
        var contests = XDocument.Parse(Read("tables/contests/Contest.server.xml")).Root!.Elements();
        Assert.All(contests, static contest =>
        {
            // Places holds the last place of each prize, in rising order. With "1,3,10" the last
            // prize goes to places 4 to 10, so the text must contain 4 and 10. The list needs at
            // least two entries.
            var places = contest.Attribute("Places")!.Value.Split(',').Select(int.Parse).ToList();
            CheckNumbersInText("contests", "AllianceActivityTask_4", [places[^2] + 1, places[^1]]);
        });
    }

    static string Read(string file) => File.ReadAllText(Path.Combine(GameData.Root, "content", file));

    /// <summary>Checks that a text contains exactly these numbers in each language.</summary>
    static void CheckNumbersInText(string file, string key, IEnumerable<int> numbers)
    {
        // The first two cells are the key and the comment, and each later cell is one language.
        // Single requires the key exactly once in the file. Both sides are sorted, because a
        // translation may put the numbers in another order, but a repeated number must be repeated
        // in the text.
        var texts = Read($"texts/UiString/{file}.tsv").Split('\n').Select(static line => line.Split('\t'));
        Assert.All(texts.Single(cells => cells[0] == key)[2..], text =>
            Assert.Equal(numbers.Order(), Numbers().Matches(text).Select(static n => int.Parse(n.Value)).Order())
        );
    }

    /// <summary>Finds numbers, but not those of values in braces, such as {0}.</summary>
    [GeneratedRegex(@"(?<!\{)\d+")]
    private static partial Regex Numbers();

    /// <summary>
    /// Matches only strings made of word characters: "Hero" is found, but "Hero.Atk" and
    /// "Rank{level}" are not. The closing quote is checked but not consumed.
    /// </summary>
    [GeneratedRegex("\"(\\w+)(?=\")")]
    private static partial Regex Quoted();

    /// <summary>
    /// Takes each word behind a dot, whether property, method or type, so row.Colour.Trim() gives
    /// both Colour and Trim.
    /// </summary>
    [GeneratedRegex(@"\.(\w+)")]
    private static partial Regex Member();

    /// <summary>
    /// Accepts lists such as "1,5;2,8" and empty cells, too. A single cell with a letter keeps its
    /// whole column out of the test.
    /// </summary>
    [GeneratedRegex(@"^[\d.:,;-]*$")]
    private static partial Regex Number();
}
