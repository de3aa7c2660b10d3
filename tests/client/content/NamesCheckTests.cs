/*
 * Runs the name analysis over the sample methods of NamingRules and compares its reports with
 * fixed lists. The samples are not executed: the constructor gives only their types and module to
 * WorldFlow, while WorldNames supplies the names that exist. Both tests depend on the samples, so
 * a change to one of them can change either expected list.
 */
using ContentTool.Records;
using Ordovan.GameLogic;
using Server.World;
using Xunit;

namespace ClientTests.Content;

/// <summary>Sample code that names tables and columns, some of them wrong on purpose.</summary>
static class NamingRules
{
    /// <summary>
    /// These names are correct, so no fault may come from here. It also writes x and name, which is
    /// why the second test expects neither of them.
    /// </summary>
    static void Right(Player player) => player.Role.Table("CollectPosRec").Add(("x", 5), ("name", "Here"));

    static void Column(Player player) => player.Role.Table("CollectPosRec").Add(("nmae", "Here"));

    static void Table(Player player) => player.Role.Table("CollectPos").Clear();

    static void Property(Player player) => player.Role["Nmae"] = "Anna";

    // This column exists, but in another table.
    static int Elsewhere(GameWorld world) =>
        world.All<Alliance>().SelectMany(static alliance => alliance.Members).Sum(static row => row.GetInt("portions"));

    /// <summary>
    /// The literal names stand here but are used in Count, so the fault about z appears only if the
    /// analysis follows arguments into the helper.
    /// </summary>
    static int ByHelper(Player player) => Count(player, "CollectPosRec", "z");

    static int Count(Player player, string table, string column) =>
        player.Role.Table(table).Rows.Count(row => row.GetInt(column) > 0);

    static int Configuration() => Server.GameTables.Get("Hero").Rows[0].Int("Colour");

    static int Setting() => Server.GameTables.Setting("CreateRoleNameMaxx");
}

public sealed class NamesCheckTests
{
    readonly WorldNames names = new(typeof(Thing).Assembly, Common.DataFolder.Tables);
    readonly WorldFlow rules;

    /// <summary>
    /// The bodies of lambdas, such as the one in Count, are in non-public nested types, so these
    /// are passed along with NamingRules itself.
    /// </summary>
    public NamesCheckTests() =>
        rules = new(
            [typeof(NamingRules), .. typeof(NamingRules).GetNestedTypes(System.Reflection.BindingFlags.NonPublic)],
            typeof(NamingRules).Module,
            names
        );

    [Fact]
    public void Names_of_missing_tables_columns_and_rows_are_reported() =>
        Assert.Equal(
            [
                "\"CollectPosRec\" has no column \"nmae\"",
                "\"CollectPosRec\" has no column \"z\"",
                "\"members\" has no column \"portions\"",
                "the kind \"player\" has no property \"Nmae\"",
                "the table \"GameConfig\" has no row with the ID \"CreateRoleNameMaxx\"",
                "the table \"Hero\" has no column \"Colour\"",
                "there is no table \"CollectPos\"",
            ],
            rules.Misspelt().Select(static fault => fault.Reason).Order(StringComparer.Ordinal)
        );

    [Fact]
    public void Columns_that_windows_show_but_nothing_writes_are_reported()
    {
        var client = typeof(API).Assembly;
        var empty = RecordsCheck
            .Unwritten(rules, new(client.GetTypes(), client.ManifestModule), names)
            .Where(static fault => fault.Of.Table == "CollectPosRec")
            .Select(static fault => fault.Field);
        Assert.Equal(["y"], empty);
    }
}
