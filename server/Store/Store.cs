using System.Security.Cryptography;
using Common;
using Microsoft.Data.Sqlite;
using Server.World;

namespace Server.Store;

/// <summary>Keeps accounts and everything in the world in one SQLite file. One piece of code saves any thing.</summary>
public sealed class WorldStore : IDisposable
{
    const int HashRounds = 100_000, HashBytes = 32, SaltBytes = 16;

    readonly SqliteConnection database;
    long day;

    /// <summary>Without a file the world lives in memory only.</summary>
    public WorldStore(string? file)
    {
        database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file ?? ":memory:", Pooling = false }.ToString());
        database.Open();
        Run("PRAGMA journal_mode = WAL");
        Run("CREATE TABLE IF NOT EXISTS accounts (name TEXT PRIMARY KEY COLLATE NOCASE, salt BLOB NOT NULL, hash BLOB NOT NULL)");
        Run("CREATE TABLE IF NOT EXISTS things (uid TEXT PRIMARY KEY, kind TEXT NOT NULL, parent TEXT NOT NULL, slot INTEGER NOT NULL, account TEXT NOT NULL, data TEXT NOT NULL)");
        using var known = Command("PRAGMA user_version");
        day = (long)known.ExecuteScalar()!;
    }

    /// <summary>The last day that began in this world.</summary>
    public long Day
    {
        get => day;
        set => Run($"PRAGMA user_version = {day = value}");
    }

    /// <summary>An unknown account begins to exist with the password of its first login.</summary>
    public bool CheckLogin(string name, string password)
    {
        using var query = Command("SELECT salt, hash FROM accounts WHERE name = $name", ("$name", name));
        using (var row = query.ExecuteReader())
            if (row.Read())
                return CryptographicOperations.FixedTimeEquals(Hash(password, row.GetFieldValue<byte[]>(0)), row.GetFieldValue<byte[]>(1));
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        Run("INSERT INTO accounts VALUES ($name, $salt, $hash)", ("$name", name), ("$salt", salt), ("$hash", Hash(password, salt)));
        return true;
    }

    public void Load(GameWorld world)
    {
        var rows = new List<(string Uid, string Kind, string Parent, int Slot, string Account, string Data)>();
        using (var query = Command("SELECT uid, kind, parent, slot, account, data FROM things ORDER BY rowid"))
        using (var row = query.ExecuteReader())
            while (row.Read()) rows.Add((row.GetString(0), row.GetString(1), row.GetString(2), row.GetInt32(3), row.GetString(4), row.GetString(5)));
        var owned = rows.ToLookup(row => row.Parent);
        foreach (var root in rows.Where(row => row.Kind == Schema.PlayerOwner))
        {
            var player = new Player(ThingText.Read(new Thing(root.Kind, root.Uid), root.Data), root.Account);
            world.Restore(player, owned[root.Uid].Select(row => ThingText.Read(new Thing(row.Kind, row.Uid, player.Thing, row.Slot), row.Data)));
        }
    }

    public void Save(GameWorld world, IReadOnlyCollection<Thing> changed, IReadOnlyCollection<Thing> removed)
    {
        if (changed.Count + removed.Count == 0) return;
        using var all = database.BeginTransaction();
        foreach (var thing in removed) Run("DELETE FROM things WHERE uid = $uid", ("$uid", thing.Uid));
        foreach (var thing in changed)
            Run("INSERT INTO things VALUES ($uid, $kind, $parent, $slot, $account, $data) ON CONFLICT (uid) DO UPDATE SET data = $data",
                ("$uid", thing.Uid), ("$kind", thing.Kind), ("$parent", thing.Parent?.Uid ?? ""), ("$slot", thing.Slot),
                ("$account", world.PlayerBy(thing.Uid)?.Account ?? ""), ("$data", ThingText.Write(thing)));
        all.Commit();
    }

    public void Dispose() => database.Dispose();

    static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, HashRounds, HashAlgorithmName.SHA256, HashBytes);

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
