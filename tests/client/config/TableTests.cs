/*
 * Loads the configuration tables through SerializerManager without starting the whole game. One
 * test finds the table classes by reflection and loads each, one lets a table lie idle until it is
 * dropped, and one damages the bytes of a file before TableFile.Read gets them. The constructor
 * boots the loop and sets the services that the tests use, and Dispose closes the loop again.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.Lanuch.Serializer;
using TestKit;
using Xunit;

namespace ClientTests.Config;

/// <summary>
/// Tests that the configuration tables are loaded when they are needed, and refused when they are damaged.
/// </summary>
public sealed class TableTests : ClientTest
{
    public TableTests()
    {
        GameLoop.Boot(new EngineOptions());
        Assets.AddSource(new FolderSource(GameData.Folder));
        Helper.Asset = new AssetHelper();
        API.Role = new RolePropertyManager();
        API.Serial = new SerializerManager();
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    [Fact]
    public void Every_table_loads_its_file()
    {
        var missing = new List<string>();
        // The types come from the assembly, so a new concrete class with ITableFile is tested
        // without a change here.
        foreach (
            var type in typeof(API)
                .Assembly.GetTypes()
                .Where(t => t is { IsClass: true, IsAbstract: false } && t.IsAssignableTo(typeof(ITableFile)))
        )
        {
            var getter = GetterOf(type);
            // The getter may have overloads, so the one is taken whose parameters all have
            // defaults. Reflection does not fill these in by itself, which is why they are passed
            // explicitly below.
            var method = typeof(SerializerManager)
                .GetMethods()
                .First(m => m.Name == getter && m.GetParameters().All(p => p.HasDefaultValue))
                .MakeGenericMethod(type);
            if (method.Invoke(API.Serial, [.. method.GetParameters().Select(p => p.DefaultValue)]) == null)
                missing.Add(type.Name);
        }
        Assert.Empty(missing);

        // The first match decides, so a city style table is recognised before the check for
        // Serializer, and all others count as XML tables.
        static string GetterOf(Type table)
        {
            if (table.IsAssignableTo(typeof(ICityStyleFile)))
                return nameof(SerializerManager.GetCityStyleSerializer);
            if (table.IsSubclassOf(typeof(Serializer)))
                return nameof(SerializerManager.GetSerializer);
            return nameof(SerializerManager.GetXmlSerializer);
        }
    }

    [Fact]
    public void An_idle_table_is_dropped_and_comes_back()
    {
        const int idleSeconds = 120;
        var first = Tables.Get<WorldAreaSerializer>()!;
        var area = first.GetDic().Values.First();
        // A table that has been idle for 119 seconds must survive the check, and one idle for 121
        // must not.
        GameLoop.Step(idleSeconds - 1);
        DropIdleTables();
        Assert.Same(first, Tables.Get<WorldAreaSerializer>());
        GameLoop.Step(idleSeconds + 1);
        DropIdleTables();
        Assert.True(first.Destroyed);
        // The row kept from the dropped table is compared with the one from the newly loaded
        // table.
        Assert.Equal(area.CityName, Tables.Get<WorldAreaSerializer>()!.GetWorldAreaInfo(area.ID)!.CityName);

        static void DropIdleTables()
        {
            const int updatesBetweenChecks = 30;
            // The loop makes 31 updates, so a check that comes with every 30th falls into it
            // wherever the counter stands.
            for (var update = 0; update <= updatesBetweenChecks; update++)
                API.Serial.Update();
        }
    }

    /// <param name="damagedByte">The position of the byte that is changed, or -1 if the end of the file is
    /// missing.</param>
    [Theory]
    [InlineData(0, "Broken: it is no table file")]
    [InlineData(6, "packed for other columns")]
    [InlineData(-1, "Broken")]
    public void A_damaged_table_is_refused(int damagedByte, string reason)
    {
        var file = File.ReadAllBytes(Path.Combine(GameData.Folder, "Config/Xml/WorldTexts"));
        // The undamaged file has to be readable, or the refusal below would prove nothing about
        // the damage.
        Assert.NotNull(TableFile.Read("Whole", file));
        // Either the last 200 bytes are cut off or the lowest bit of one byte is flipped, which
        // changes the byte whatever its value is.
        if (damagedByte < 0)
            file = file[..^200];
        else
            file[damagedByte] ^= 1;
        Expect(reason);
        Assert.Null(TableFile.Read("Broken", file));
    }
}
