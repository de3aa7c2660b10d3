/*
 * Loads a world from a single table and writes its changes back. Each thing is one row, with its
 * values as text from ThingText and its parent's uid, which is empty for a root. The constructor
 * opens the connection that Load and Save share, and Dispose ends it.
 */
using Common;
using Microsoft.Data.Sqlite;
using Server.World;

namespace Server.Store;

/// <summary>Keeps everything in the world in one SQLite file. One piece of code saves any thing.</summary>
public sealed class WorldStore : IDisposable
{
    readonly SqliteConnection database;

    /// <summary>Without a file the world lives in memory only.</summary>
    public WorldStore(string? file)
    {
        // Without pooling, Dispose really closes the file. A database in memory lasts only as long
        // as this connection.
        database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file ?? ":memory:", Pooling = false }.ToString());
        database.Open();
        Run("PRAGMA journal_mode = WAL");
        Run("CREATE TABLE IF NOT EXISTS things (uid TEXT PRIMARY KEY, kind TEXT NOT NULL, parent TEXT NOT NULL, slot INTEGER NOT NULL, account TEXT NOT NULL, data TEXT NOT NULL)");
    }

    public void Load(GameWorld world)
    {
        // Rowid order is the order in which things were first inserted, since an update keeps the
        // row's place.
        var rows = new List<(string Uid, string Kind, string Parent, int Slot, string Account, string Data)>();
        using (var query = Command("SELECT uid, kind, parent, slot, account, data FROM things ORDER BY rowid"))
        using (var row = query.ExecuteReader())
            while (row.Read()) rows.Add((row.GetString(0), row.GetString(1), row.GetString(2), row.GetInt32(3), row.GetString(4), row.GetString(5)));
        // Groups children under their owner's uid: a row with parent "p1" goes to the player whose
        // uid is "p1".
        var owned = rows.ToLookup(row => row.Parent);
        foreach (var root in owned[""])
        {
            var thing = ThingText.Read(new Thing(root.Kind, root.Uid), root.Data);
            if (root.Kind != Schema.PlayerOwner) world.Restore(thing);
            else world.Restore(new Player(thing, root.Account, world), owned[root.Uid].Select(row => ThingText.Read(new Thing(row.Kind, row.Uid, thing, row.Slot), row.Data)));
        }
    }

    public void Save(GameWorld world, IReadOnlyCollection<Thing> changed, IReadOnlyCollection<Thing> removed)
    {
        if (changed.Count + removed.Count == 0) return;
        // If a statement throws, disposing the uncommitted transaction rolls everything back, so
        // the file never holds half a save.
        using var all = database.BeginTransaction();
        foreach (var thing in removed) Run("DELETE FROM things WHERE uid = $uid", ("$uid", thing.Uid));
        // A known uid gets only new data; its parent, slot and account stay as first inserted.
        // Because deletions run first, a thing in both collections is inserted afresh with all
        // columns.
        foreach (var thing in changed)
            Run("INSERT INTO things VALUES ($uid, $kind, $parent, $slot, $account, $data) ON CONFLICT (uid) DO UPDATE SET data = $data",
                ("$uid", thing.Uid), ("$kind", thing.Kind), ("$parent", thing.Parent?.Uid ?? ""), ("$slot", thing.Slot),
                ("$account", world.PlayerBy(thing.Uid)?.Account ?? ""), ("$data", ThingText.Write(thing)));
        all.Commit();
    }

    public void Dispose() => database.Dispose();

    /// <summary>
    /// CreateCommand also assigns the connection's open transaction, so Save needn't pass it on.
    /// </summary>
    SqliteCommand Command(string text, params ReadOnlySpan<(string Name, object Value)> values)
    {
        var command = database.CreateCommand();
        command.CommandText = text;
        foreach (var (name, value) in values) command.Parameters.AddWithValue(name, value);
        return command;
    }

    void Run(string text, params ReadOnlySpan<(string, object)> values)
    {
        using var command = Command(text, values);
        command.ExecuteNonQuery();
    }
}
