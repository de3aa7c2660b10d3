using System.Collections.Concurrent;
using System.Reflection;
using Common;

namespace Server;

/// <summary>The game's tables. Each is read when it is first needed.</summary>
public static class GameTables
{
    static readonly ConcurrentDictionary<string, PlainTable> read = [];

    /// <summary>The tables that have a class for their rows.</summary>
    static readonly ConcurrentDictionary<Type, PlainTable> readByClass = [];

    /// <summary>Returns the table whose rows are of this class.</summary>
    public static PlainTable<T> Get<T>()
        where T : PlainRow, new() =>
        (PlainTable<T>)
            readByClass.GetOrAdd(typeof(T), static type =>
                PlainTable<T>.Load(DataFolder.Tables, type.GetCustomAttribute<TableAttribute>()!.Name)
            );

    /// <summary>
    /// Returns a table by its file name, such as "InnerCityBuild", for rules that choose between several tables.
    /// </summary>
    public static PlainTable Get(string name) =>
        read.GetOrAdd(name, static name => PlainTable.Load(DataFolder.Tables, name));

    /// <summary>
    /// Returns a table of rewards. There can be several versions of it, and a row in the table "language" names the one
    /// that is used.
    /// </summary>
    public static PlainTable Rewards(string name) => read.GetOrAdd($"rewards {name}", _ => Get(FindVersion(name)));

    /// <inheritdoc cref="Rewards(string)"/>
    public static PlainTable<T> Rewards<T>()
        where T : PlainRow, new() =>
        (PlainTable<T>)
            readByClass.GetOrAdd(typeof(T), static type =>
                PlainTable<T>.Load(DataFolder.Tables, FindVersion(type.GetCustomAttribute<TableAttribute>()!.Name))
            );

    /// <summary>Returns the file name of the version of a table of rewards that is used.</summary>
    static string FindVersion(string name)
    {
        var language = Get("language").Rows.FirstOrDefault(static language => language.Int("nationid") == 0);
        var version = $"{name}_{language?.Int("RewardType")}";
        return File.Exists(Path.Combine(DataFolder.Tables, version + PlainTable.Extension)) ? version : name;
    }

    /// <summary>
    /// Frees the memory of all tables. Called when no server is running any more. The next access reads the tables
    /// again.
    /// </summary>
    internal static void Forget()
    {
        read.Clear();
        readByClass.Clear();
    }

    /// <summary>Returns a number from the game's settings, or 0 if there is none.</summary>
    public static int Setting(string key) => Get<GameConfig>().Find(key)?.Int("Value") ?? 0;

    /// <summary>Returns a text from the game's settings, or an empty one if there is none.</summary>
    public static string TextSetting(string key) => Get<GameConfig>().Find(key)?.Value ?? "";
}

/// <summary>Names the table in content/tables whose rows have this class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TableAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
