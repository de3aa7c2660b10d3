namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The configuration tables. A table is loaded at its first fetch, kept while it is in use, and dropped after 120
/// seconds without a fetch. A table that can't be read completely is never returned.
/// </summary>
public sealed class SerializerManager
{
    const int CHECK_TOTAL = 30;

    readonly SerializerExtendsHelper extendsHelper = new();
    readonly Dictionary<string, Serializer> mSerDic = [];
    readonly Dictionary<(Type Table, string File), XmlSerializer> mStraightXMLDic = [];
    readonly Dictionary<(Type Table, BuildStyle Style), string> stylePaths = [];
    readonly List<string> idle = [];
    readonly List<(Type, string)> idleXml = [];
    RelationSerializer? relationSerializer;
    DWorldRelationSer? _worldRelationSer;
    int Check_Count;

    /// <summary>Loads the list of tables that are split into several files.</summary>
    public void Init() =>
        relationSerializer = LoadSerializer(ResourceDefine.RelationSerializerPath) as RelationSerializer;

    /// <summary>The table with the names of files that differ between the types of worlds.</summary>
    public DWorldRelationSer? WorldRelationSer
    {
        get
        {
            if (_worldRelationSer is null || _worldRelationSer.DataIsEmpty())
            {
                _worldRelationSer = GetXmlSerializer<DWorldRelationSer>();
                if (_worldRelationSer == null)
                    LogHelper.LogError("Cant load WorldRelation.xml !");
            }
            return _worldRelationSer;
        }
    }

    /// <summary>Returns a binary table, in the version for the player's world if there is one.</summary>
    public T? GetSerializer<T>()
        where T : Serializer, ITableFile
    {
        var world = API.Role.WorldType;
        if (
            CachedTable<T>.Current is { } latest
            && latest.Owner == this
            && latest.World == world
            && !latest.Table.Destroyed
        )
        {
            latest.Table.Reset();
            return latest.Table;
        }
        var table = GetSerializer<T>(PathOf<T>(world));
        if (table != null)
            CachedTable<T>.Store(new(this, world, table));
        return table;
    }

    string PathOf<T>(int world)
        where T : ITableFile =>
        ResourceDefine.XMLPath + (WorldRelationSer?.GetXmlName(T.FileName, world) ?? T.FileName);

    /// <summary>
    /// Loads a large table in the background before it is needed. Yields false while it is still loading.
    /// </summary>
    public IEnumerable<bool> Prepare<T>()
        where T : Serializer, ITableFile
    {
        var path = PathOf<T>(API.Role.WorldType);
        if (mSerDic.ContainsKey(path))
            yield break;
        var reading = Helper.Asset.ReadSerializer(path);
        while (!reading.IsCompleted)
            yield return false;
        // Other code may have fetched the table while it was loading here.
        if (reading.Result is { } table && mSerDic.TryAdd(path, table))
            table.Reset();
    }

    /// <summary>
    /// The last table returned for a table class. It is cached because features fetch the table again for each row they
    /// look up.
    /// </summary>
    sealed record CachedTable<T>(SerializerManager Owner, int World, T Table)
    {
        // Don't add a static constructor: each fetch would then check whether it has run.
        static bool hasResetHandler;

        /// <summary>The last table that was returned, or null.</summary>
        public static CachedTable<T>? Current { get; private set; }

        public static void Store(CachedTable<T> latest)
        {
            Current = latest;
            // Clear the cache when the game ends, because it would keep all tables in memory.
            if (!hasResetHandler)
                StaticState.OnReset(static () => Current = null);
            hasResetHandler = true;
        }
    }

    /// <summary>Returns the table for the player's city style.</summary>
    public T? GetCityStyleSerializer<T>()
        where T : Serializer, ICityStyleFile => GetCityStyleSerializer<T>((BuildStyle)API.Role.InnerCityStyle);

    public T? GetCityStyleSerializer<T>(BuildStyle style)
        where T : Serializer, ICityStyleFile
    {
        if (!stylePaths.TryGetValue((typeof(T), style), out var path))
            stylePaths[(typeof(T), style)] = path = $"{ResourceDefine.XMLPath}{style}/{T.FileName}";
        return GetSerializer<T>(path);
    }

    /// <summary>Returns a binary table from a path that the caller built, for example for a city style.</summary>
    public T? GetSerializer<T>(string FilePath)
        where T : Serializer
    {
        if (!mSerDic.TryGetValue(FilePath, out var table))
        {
            table = LoadSerializer(FilePath);
            if (table == null)
            {
                LogHelper.LogError(FilePath, "Has Exist,But the Value is null ");
                return null;
            }
            Add(FilePath, table);
        }
        table.Reset();
        return table as T;
    }

    /// <summary>Reads a binary table from its file. The manager doesn't keep it.</summary>
    public Serializer? LoadSerializer(string FilePath) => Helper.Asset.LoadSerializer(FilePath);

    /// <summary>
    /// Returns the part of a table that contains a key, for tables that are split into several files by ranges of keys.
    /// </summary>
    public T? GetCombineSerializer<T>(int KeyWord)
        where T : Serializer, ITableFile => GetSerializer<T>(CombinePath<T>(KeyWord));

    /// <summary>Returns an XML table.</summary>
    /// <param name="filePath">The folder in which to look for the versions for new worlds, or empty for the usual
    /// folder.</param>
    public T? GetXmlSerializer<T>(string filePath = "")
        where T : XmlSerializer, ITableFile, new()
    {
        var fileName = T.FileName;
        if (mStraightXMLDic.TryGetValue((typeof(T), fileName), out var table) && !table.DataIsEmpty())
        {
            table.Reset();
            return (T)table;
        }
        var read = extendsHelper.SerializeXml<T>(fileName, filePath);
        if (read == null)
        {
            LogHelper.LogError(fileName, "Has Exist,But the Value is null ");
            return null;
        }
        read.Reset();
        Add(fileName, read);
        return read;
    }

    /// <summary>Loads a separate copy of the table for the callback. The manager doesn't keep it.</summary>
    public void GetSerializerAsync<T>(OnSerializerLoaded callback, VarStore? varStore = null)
        where T : Serializer, ITableFile =>
        Helper.Asset.LoadSerializerAsync(ResourceDefine.XMLPath + T.FileName, callback, varStore);

    /// <summary>Stores a table, and drops the one that was stored under this path before.</summary>
    public void Add(string key, Serializer table)
    {
        if (mSerDic.TryGetValue(key, out var previousTable))
            previousTable.Destroy();
        mSerDic[key] = table;
    }

    /// <summary>Stores a table, and drops the one that was stored under this name before.</summary>
    public void Add(string key, XmlSerializer table)
    {
        if (mStraightXMLDic.TryGetValue((table.GetType(), key), out var previousTable))
            previousTable.Destroy();
        mStraightXMLDic[(table.GetType(), key)] = table;
    }

    public void Update() => TimerCheckClear();

    /// <summary>Drops the tables that haven't been used for a while. Only every 30th call checks them.</summary>
    public void TimerCheckClear()
    {
        if (Check_Count++ < CHECK_TOTAL)
            return;
        Check_Count = 1;
        var now = Time.RealNow;
        foreach (var (path, table) in mSerDic)
            if (table.Check(now))
                idle.Add(path);
        foreach (var (key, table) in mStraightXMLDic)
            if (table.Check(now))
                idleXml.Add(key);
        foreach (var path in idle)
            if (mSerDic.Remove(path, out var table))
                table.Destroy();
        foreach (var key in idleXml)
            if (mStraightXMLDic.Remove(key, out var table))
                table.Destroy();
        idle.Clear();
        idleXml.Clear();
    }

    /// <summary>Drops all tables, and the values that the game has attached to their rows.</summary>
    public void Destroy()
    {
        foreach (var table in mSerDic.Values)
            table.Destroy();
        foreach (var table in mStraightXMLDic.Values)
            table.Destroy();
        mSerDic.Clear();
        mStraightXMLDic.Clear();
        DSerMgr.Drop();
        RowState.Clear();
    }

    string CombinePath<T>(int KeyWord)
        where T : ITableFile
    {
        var part = relationSerializer?.GetRelationFile(T.FileName)?.GetFileName(KeyWord);
        return ResourceDefine.XMLPath + (string.IsNullOrEmpty(part) ? T.FileName : part);
    }

    // ---------- not in use

    public T? GetSerializerByFileName<T>(string FileName)
        where T : Serializer => GetSerializer<T>(ResourceDefine.XMLPath + FileName);

    public void GetCombineSerializerAsync<T>(OnSerializerLoaded callback, int KeyWord, VarStore? varStore = null)
        where T : Serializer, ITableFile =>
        Helper.Asset.LoadSerializerAsync(CombinePath<T>(KeyWord), callback, varStore);
}
