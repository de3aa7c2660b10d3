using Common;
using Microsoft.Data.Sqlite;
using Server.World;

namespace Server.Store;

/// <summary>
/// The SQLite file in which everything in the world is saved. All kinds of things are saved in the same way.
/// </summary>
public sealed class WorldStore : IDisposable
{
    const string FileName = "world.db";
    const string ColumnDefinitions =
        "(uid TEXT PRIMARY KEY, kind TEXT NOT NULL, parent TEXT NOT NULL, slot INTEGER NOT NULL, account TEXT NOT NULL, data TEXT NOT NULL)";

    /// <summary>
    /// The names of the columns. Statements that write whole rows list them, because a later version may have added
    /// columns to the file.
    /// </summary>
    const string ColumnNames = "uid, kind, parent, slot, account, data";

    /// <summary>
    /// How long to wait if another program has locked the file. A longer wait would hold up the world for too long.
    /// </summary>
    const int SecondsToWait = 1;

    /// <summary>The number of daily copies of the world that are kept beside the file.</summary>
    const int CopyCount = 3;

    readonly OwnFolder? folder;
    readonly SqliteConnection database;

    // Statements that are created only once, because a full server saves a thousand things per second. Save sets their
    // values.
    readonly SqliteCommand write;
    readonly SqliteCommand remove;

    readonly HashSet<string> unwritten = [];
    Task copying = Task.CompletedTask;

    /// <summary>
    /// Opens or creates the world in a folder. If the folder is null, the world is only kept in memory.
    /// </summary>
    /// <param name="fresh">Whether to delete the world that is in the folder, with its daily copies.</param>
    public WorldStore(string? folder, bool fresh = false)
    {
        var file = folder == null ? null : Path.Combine(folder, FileName);
        var settings = new SqliteConnectionStringBuilder
        {
            DataSource = file ?? ":memory:",
            Pooling = false,
            DefaultTimeout = SecondsToWait,
        };
        database = new SqliteConnection(settings.ToString());
        write = CreateCommand(
            $"INSERT INTO things ({ColumnNames}) VALUES ($uid, $kind, $parent, $slot, $account, $data) ON CONFLICT (uid) DO UPDATE SET data = $data",
            ("$uid", ""),
            ("$kind", ""),
            ("$parent", ""),
            ("$slot", 0),
            ("$account", ""),
            ("$data", "")
        );
        remove = CreateCommand("DELETE FROM things WHERE uid = $uid", ("$uid", ""));
        if (folder != null)
            this.folder = new(folder);
        try
        {
            if (file != null)
                Prepare(file, fresh);
            database.Open();
            Run("PRAGMA journal_mode = WAL");
            Run($"CREATE TABLE IF NOT EXISTS things {ColumnDefinitions}");
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Dispose();
            throw Unusable(e);
        }
    }

    /// <summary>
    /// Loads the world. Values that can't be read begin anew. If a whole thing can't be read, it is put aside together
    /// with everything that belongs to it, and the rest is loaded.
    /// </summary>
    public void Load(GameWorld world, Action<string> log)
    {
        try
        {
            LoadAll(world, log);
        }
        catch (Exception e)
        {
            throw Unusable(e);
        }
    }

    void LoadAll(GameWorld world, Action<string> log)
    {
        var owned = ReadRows().ToLookup(static row => row.Parent);
        List<string> damaged = [];
        List<string> incomplete = [];
        foreach (var root in owned[""])
        {
            if (Read(root) is not { } thing)
                continue;
            if (root.Kind != Schema.PlayerOwner)
                world.Restore(thing);
            else
                world.Restore(
                    new Player((Role)thing, root.Account, world),
                    [.. owned[root.Uid].Select(row => Read(row, thing)).OfType<Thing>()]
                );
        }
        PutAside(damaged, incomplete);

        Thing? Read(Saved row, Thing? parent = null)
        {
            try
            {
                GameWorld.NumberOf(row.Uid);
                var lost = new List<string>();
                var thing = ThingText.Read(
                    WorldFactory.CreateThing(row.Kind, row.Uid, parent, row.Slot),
                    row.Data,
                    lost.Add
                );
                if (lost.Count == 0)
                    return thing;
                log(
                    $"error: {string.Join(", ", lost.Distinct())} of {row.Kind} {row.Uid} cannot be read and begins anew; "
                        + $"what was saved is kept in the table \"damaged\" of {database.DataSource}"
                );
                incomplete.Add(row.Uid);
                return thing;
            }
            // After any error, leave out only this thing and load the others.
            catch (Exception e)
            {
                log(
                    $"error: {row.Kind} {row.Uid} is damaged and was put aside, into the table \"damaged\" of {database.DataSource}: {e.Message}"
                );
                damaged.Add(row.Uid);
                return null;
            }
        }
    }

    List<Saved> ReadRows()
    {
        using var query = CreateCommand(
            "SELECT uid, ifnull(kind, ''), ifnull(parent, ''), ifnull(slot, 0), ifnull(account, ''), ifnull(data, '') "
                + "FROM things WHERE uid <> '' ORDER BY rowid"
        );
        using var row = query.ExecuteReader();
        var rows = new List<Saved>();
        while (row.Read())
            rows.Add(
                new(
                    row.GetString(0),
                    row.GetString(1),
                    row.GetString(2),
                    row.GetInt32(3),
                    row.GetString(4),
                    row.GetString(5)
                )
            );
        return rows;
    }

    /// <summary>
    /// Saves the changes. A thing that can't be written is reported once and stays as it was last saved, while all
    /// others are saved.
    /// </summary>
    public void Save(
        GameWorld world,
        IReadOnlyCollection<Thing> changed,
        IReadOnlyCollection<Thing> removed,
        Action<Exception> fault
    )
    {
        if (changed.Count + removed.Count == 0)
            return;
        using var all = database.BeginTransaction();
        foreach (var thing in removed)
            Execute(remove, thing.Uid);
        foreach (var thing in changed)
            if (TextOf(thing, fault) is { } data)
                Execute(
                    write,
                    thing.Uid,
                    thing.KindName,
                    thing.Parent?.Uid ?? "",
                    thing.Slot,
                    world.PlayerBy(thing.Uid)?.Account ?? "",
                    data
                );
        all.Commit();

        void Execute(SqliteCommand command, params ReadOnlySpan<object> values)
        {
            for (var i = 0; i < values.Length; i++)
                command.Parameters[i].Value = values[i];
            command.Transaction = all;
            command.ExecuteNonQuery();
        }
    }

    string? TextOf(Thing thing, Action<Exception> fault)
    {
        try
        {
            return ThingText.Write(thing);
        }
        catch (Exception e)
        {
            if (unwritten.Add(thing.Uid))
                fault(new InvalidOperationException($"{thing.KindName} {thing.Uid} cannot be saved", e));
            return null;
        }
    }

    /// <summary>
    /// Copies the world in the background. This happens at the start of each day, so that a damaged file only costs a
    /// day's progress.
    /// </summary>
    public void KeepCopy(long day, Action<string> log)
    {
        if (folder == null || !copying.IsCompleted)
            return;
        var file = Path.Combine(folder.Path, $"world-copy{day % CopyCount}.db");
        var unfinished = Path.Combine(folder.Path, "world-copy.new");
        copying = Task.Run(() =>
        {
            try
            {
                File.Delete(unfinished);
                MakePrivate(unfinished);
                using var source = new SqliteConnection(database.ConnectionString);
                source.Open();
                using var copy = source.CreateCommand();
                copy.CommandText = "VACUUM INTO $file";
                copy.Parameters.AddWithValue("$file", unfinished);
                copy.ExecuteNonQuery();
                File.Move(unfinished, file, overwrite: true);
            }
            catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
            {
                log($"error: the world could not be copied: {e.Message}");
                File.Delete(unfinished);
            }
        });
    }

    public void Dispose()
    {
        // Wait for the copy without throwing its errors.
        Task.WaitAny(copying);
        database.Dispose();
        folder?.Dispose();
    }

    readonly record struct Saved(string Uid, string Kind, string Parent, int Slot, string Account, string Data);

    static void Prepare(string file, bool fresh)
    {
        if (fresh)
            foreach (var part in (string[])[file, $"{file}-wal", $"{file}-shm", .. CopiesBeside(file)])
                File.Delete(part);
        // A crash of the computer can leave an empty file. Don't begin a new world in it, because the daily copies of
        // the new world would replace those of the old one within days.
        else if (new FileInfo(file) is { Exists: true, Length: 0 } && CopiesBeside(file).Length > 0)
            throw new IOException("It is empty.");
        MakePrivate(file);
    }

    static string[] CopiesBeside(string file) => Directory.GetFiles(Path.GetDirectoryName(file)!, "world-copy*.db");

    static void MakePrivate(string file)
    {
        using (File.Open(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite)) { }
        // Only the user may read the file, because it contains hashes of passwords. SQLite gives the files beside it
        // the same rights.
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    StartException Unusable(Exception e) =>
        e switch
        {
            UnauthorizedAccessException => new($"The world in {database.DataSource} cannot be written to."),
            // The file isn't damaged, so don't advise to put it aside.
            _ when IsDiskFull(e) => new(
                $"The world in {database.DataSource} cannot be opened, since the disk is full. Make some room and start again."
            ),
            _ when folder != null && CopiesBeside(database.DataSource).MaxBy(File.GetLastWriteTimeUtc) is { } copy =>
                new(
                    $"The world in {database.DataSource} cannot be used: {e.Message} Put all files aside whose names begin with {FileName}. "
                        + $"To go on with the world of {File.GetLastWriteTime(copy):yyyy-MM-dd HH:mm}, name {copy} so; else a new one begins."
                ),
            _ => new(
                $"The world in {database.DataSource} cannot be used: {e.Message} Put the file aside to begin a new one."
            ),
        };

    /// <summary>
    /// Returns whether an error comes from a full disk. SQLite only says so for some files, and reports a general error
    /// for others.
    /// </summary>
    bool IsDiskFull(Exception e)
    {
        const int full = 13;
        const int ioError = 10;
        const int minFreeBytes = 1 << 17;
        if (e is SqliteException { SqliteErrorCode: full })
            return true;
        return e is IOException or SqliteException { SqliteErrorCode: ioError }
            && folder != null
            && new DriveInfo(folder.Path).AvailableFreeSpace < minFreeBytes;
    }

    /// <param name="incomplete">Things that were loaded without some of their values. They stay in the world, and only a
    /// copy is put aside.</param>
    void PutAside(List<string> damaged, List<string> incomplete)
    {
        if (damaged.Count + incomplete.Count == 0)
            return;
        using var all = database.BeginTransaction();
        Run($"CREATE TABLE IF NOT EXISTS damaged {ColumnDefinitions}");
        foreach (var uid in incomplete)
            Run(
                $"INSERT OR REPLACE INTO damaged ({ColumnNames}) SELECT {ColumnNames} FROM things WHERE uid = $uid",
                ("$uid", uid)
            );
        foreach (var uid in damaged)
        {
            Run(
                $"INSERT OR REPLACE INTO damaged ({ColumnNames}) SELECT {ColumnNames} FROM things WHERE $uid IN (uid, parent)",
                ("$uid", uid)
            );
            Run("DELETE FROM things WHERE $uid IN (uid, parent)", ("$uid", uid));
        }
        all.Commit();
    }

    SqliteCommand CreateCommand(string text, params ReadOnlySpan<(string Name, object Value)> values)
    {
        var command = database.CreateCommand();
        command.CommandText = text;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }

    void Run(string text, params ReadOnlySpan<(string, object)> values)
    {
        using var command = CreateCommand(text, values);
        command.ExecuteNonQuery();
    }
}
