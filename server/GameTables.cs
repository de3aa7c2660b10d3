using System.Collections.Concurrent;
using Common;

namespace Server;

/// <summary>The numbers of the game, each table read when it is first asked for.</summary>
public static class GameTables
{
    static readonly ConcurrentDictionary<string, PlainTable> read = [];

    /// <summary>By file name, as "InnerCityBuild".</summary>
    public static PlainTable Get(string name) => read.GetOrAdd(name, static name => PlainTable.Load(DataFolder.Tables, name));

    /// <summary>A table of rewards; where the server's language has one of its own, as the table "language" says, that one.</summary>
    public static PlainTable Rewards(string name) => read.GetOrAdd("rewards " + name, _ =>
    {
        var own = $"{name}_{Get("language").Rows.FirstOrDefault(static language => language.Int("nationid") == 0)?.Int("RewardType")}";
        return Get(File.Exists(Path.Combine(DataFolder.Tables, own + PlainTable.Extension)) ? own : name);
    });

    /// <summary>Nobody plays here any more: whoever asks again reads them again.</summary>
    internal static void Forget() => read.Clear();

    /// <summary>A value of the game's settings; 0 when there is none.</summary>
    public static int Setting(string key) => Get("GameConfig").Find("ID", key)?.Int("Value") ?? 0;
}
