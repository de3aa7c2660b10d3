using System.Collections.Concurrent;
using Common;

namespace Server;

/// <summary>The game's tables. Each is read when it is first needed.</summary>
public static class GameTables
{
    static readonly ConcurrentDictionary<string, PlainTable> read = [];

    /// <summary>Returns a table by its file name, such as "InnerCityBuild".</summary>
    public static PlainTable Get(string name) =>
        read.GetOrAdd(name, static name => PlainTable.Load(DataFolder.Tables, name));

    /// <summary>
    /// Returns a table of rewards. There can be several versions of it, and a row in the table "language" names the one
    /// that is used.
    /// </summary>
    public static PlainTable Rewards(string name) => read.GetOrAdd($"rewards {name}", _ => FindRewards(name));

    static PlainTable FindRewards(string name)
    {
        var language = Get("language").Rows.FirstOrDefault(static language => language.Int("nationid") == 0);
        var version = $"{name}_{language?.Int("RewardType")}";
        var hasVersion = File.Exists(Path.Combine(DataFolder.Tables, version + PlainTable.Extension));
        return Get(hasVersion ? version : name);
    }

    /// <summary>
    /// Frees the memory of all tables. Called when no server is running any more. The next access reads the tables
    /// again.
    /// </summary>
    internal static void Forget() => read.Clear();

    /// <summary>Returns a number from the game's settings, or 0 if there is none.</summary>
    public static int Setting(string key) => Get("GameConfig").Find("ID", key)?.Int("Value") ?? 0;
}
