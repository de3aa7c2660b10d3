namespace Ordovan.GameLogic.Service;

/// <summary>
/// The holder of each area of the map, and so which areas a march can pass and which colour their borders have. The
/// data is cached in a file, so that the server is asked only for provinces that have changed since. This
/// file holds the requests to the server, <c>.Changes</c> single changes, <c>.Passage</c> the areas open to marches,
/// and <c>.Lines</c> the borders.
/// </summary>
public sealed partial class WorldRegionService : BaseService
{
    /// <summary>The number of provinces that are requested at a time.</summary>
    const int QueryProvinceCount = 10;

    const int VersionWaitFrames = 5;

    readonly RegionVersionRecord mRegionVersionRecord = new();
    readonly LocalSecretMsg mSecretMsg = new();

    /// <summary>The version of each province's data in the cache file. Null until the file has been read.</summary>
    Dictionary<int, long>? mLocalVersionDic;

    /// <summary>The provinces that have changed and still have to be requested.</summary>
    readonly Queue<RegionVersionData> mDifferentRegionIdList = [];

    /// <summary>
    /// The provinces that the server hasn't sent yet, with the version for which they were requested.
    /// </summary>
    readonly Dictionary<int, long> requestedVersions = [];

    bool isViewReady;

    /// <summary>The holders by area. Areas that nobody holds are missing.</summary>
    public Dictionary<int, RegionState> Holders { get; } = [];

    protected override void OnStart(VarStore? varStore)
    {
        Receive<ProvinceHolders>(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION, OnReciveProvince);
        ReceiveChanges();
        ReceivePassage();
        Listen(EventDefine.OnWorldTrendChange, OnWorldTrendChange);
        Follow(RolePropertyManager.GUILDNAME, OnGuildChange);
        Keep(mRegionVersionRecord, OnRegionVersionRecordChange);
    }

    protected override void OnStop()
    {
        API.NextFrame.Remove(QueryProvinces);
        SaveDueStyles();
        ClearPassage();
        mRelationDic.Clear();
        mPlayerStyleDic.Clear();
        mDifferentRegionIdList.Clear();
        requestedVersions.Clear();
        mLocalVersionDic = null;
        bUpdateRelation = false;
        isViewReady = false;
    }

    /// <summary>Requests everything that may have changed during a lost connection.</summary>
    public override bool Reset()
    {
        var wasViewReady = isViewReady;
        if (!base.Reset())
            return false;
        if (wasViewReady)
            OnViewComplete();
        return true;
    }

    protected override void OnDestroy()
    {
        freeProvinces?.Destory();
        freeProvinces = null;
        Holders.Clear();
        // Reset the areas, because they stay loaded when another player logs in.
        foreach (var area in Areas)
        {
            area.lineAtlas = null;
            area.link = false;
        }
    }

    /// <summary>
    /// Updates all areas. If the world map hasn't been shown yet, the relations and passage rights of the alliance are
    /// requested as soon as it is.
    /// </summary>
    public void Init()
    {
        InitData();
        if (!isViewReady)
            WorldMapManager.Instance.AddEventListener(WorldMapManager.MAP_INITVIEW_COMPLETE, OnViewComplete);
    }

    void OnViewComplete(BubbleEventBase e)
    {
        WorldMapManager.Instance.RemoveEventListener(WorldMapManager.MAP_INITVIEW_COMPLETE, OnViewComplete);
        OnViewComplete();
    }

    void OnViewComplete()
    {
        isViewReady = true;
        QueryRelations();
        QueryRegionPathInfo();
    }

    /// <summary>Updates the passage and the borders of all areas, and notifies the listeners.</summary>
    void InitData()
    {
        UpdateAllBlocks();
        SetAreaUIAtlas();
        API.Event.Send(EventDefine.Region_State_All_Change);
    }

    static ICollection<Area> Areas =>
        MapResInitManager.INSTANCE.GetTileMapData()?.areas.Values ?? (ICollection<Area>)[];

    static Area? GetArea(int index) => MapResInitManager.INSTANCE.GetTileMapData()?.GetAreaByIndex((ushort)index);

    static List<Area> GetAreas(int province) =>
        MapResInitManager.INSTANCE.GetTileMapData()?.GetSubRegionAreas(province) ?? [];

    // ---------- changed provinces

    /// <summary>
    /// Loads the holders from the file. Data from before a lost connection may be outdated, and only the file has the
    /// versions that show what has changed.
    /// </summary>
    public void LoadLocalRegionData()
    {
        Holders.Clear();
        foreach (var (player, style) in mSecretMsg.NewLoadPlayerCityStyleFile())
            mPlayerStyleDic[player] = style;
        var savedStates = mSecretMsg.NewLoadRegionDataFile(ref mLocalVersionDic);
        foreach (var state in savedStates?.Values.SelectMany(static states => states) ?? [])
            Holders[state.AreaID] = state;
        InitData();
    }

    void OnRegionVersionRecordChange(
        RecordMode mode,
        Record<RegionVersionData> record,
        RegionVersionData? item,
        int row
    )
    {
        // Later changes arrive area by area.
        if (mode != RecordMode.ADD)
            return;
        API.NextFrame.Remove(QueryProvinces);
        API.NextFrame.Add(VersionWaitFrames, QueryProvinces);
    }

    void QueryProvinces(VarStore? varStore)
    {
        // Load the file only now, because each player has their own and the player wasn't known before.
        if (mLocalVersionDic is null)
            LoadLocalRegionData();
        var savedVersions = mLocalVersionDic ??= [];
        var versions = mRegionVersionRecord.Data;
        foreach (var freeProvince in savedVersions.Keys.Except(versions.Select(static row => row.nProvinceId)).ToList())
        {
            ReplaceHolders(freeProvince, []);
            savedVersions.Remove(freeProvince);
        }
        mDifferentRegionIdList.Clear();
        foreach (var row in versions)
        {
            var isKnown =
                savedVersions.TryGetValue(row.nProvinceId, out var version)
                || requestedVersions.TryGetValue(row.nProvinceId, out version);
            if (!isKnown || version != row.uID)
                mDifferentRegionIdList.Enqueue(new() { nProvinceId = row.nProvinceId, uID = row.uID });
        }
        if (requestedVersions.Count == 0)
            QueryBatch();
    }

    /// <summary>Requests the next provinces. When none are left, everything is known and is saved.</summary>
    void QueryBatch()
    {
        while (requestedVersions.Count < QueryProvinceCount && mDifferentRegionIdList.TryDequeue(out var province))
        {
            requestedVersions[province.nProvinceId] = province.uID;
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, province.nProvinceId);
        }
        if (requestedVersions.Count > 0)
            return;
        // Also free the areas that somebody has lost while the client was disconnected. Neither the file nor an answer
        // of the server mentions them.
        foreach (var area in Areas)
            if (area.lineAtlas is not null && !Holders.ContainsKey(area.index))
                ChangeHolder(new() { AreaID = area.index });
        var statesByProvince = Holders.Values.GroupBy(static state => (int)(GetArea(state.AreaID)?.parent ?? 0));
        var versions = mLocalVersionDic!.Select(static version => new RegionVersionData
        {
            nProvinceId = version.Key,
            uID = version.Value,
        });
        mSecretMsg.NewSaveRegionFile(
            statesByProvince.ToDictionary(static held => held.Key, static held => held.ToList()),
            [.. versions]
        );
    }

    void OnReciveProvince(ProvinceHolders holders)
    {
        var players = new Dictionary<int, HoldingPlayer>();
        foreach (var player in holders.Players)
        {
            players[player.Number] = player;
            SetPlayerStyleData(player.Uid, player.CityStyle);
        }
        var alliances = new Dictionary<int, string>();
        foreach (var alliance in holders.Alliances)
            alliances[alliance.Number] = alliance.Name;

        var states = new List<RegionState>();
        foreach (var area in holders.AreasOfPlayers)
        {
            var player = players.GetValueOrDefault(area.Holder);
            var alliance = alliances.GetValueOrDefault(player?.Alliance ?? 0, "");
            states.Add(new(area.Area, player?.Uid ?? "", alliance));
        }
        foreach (var area in holders.AreasOfAlliances)
            states.Add(new(area.Area, playerUID: "", alliances.GetValueOrDefault(area.Holder, "")));
        ReplaceHolders(holders.Province, states);
        Tile.RepaintLine();
        // Keep the version that was requested. If the province has changed since, the next comparison requests it
        // again.
        if (!requestedVersions.Remove(holders.Province, out var version))
            return;
        mLocalVersionDic![holders.Province] = version;
        if (requestedVersions.Count == 0)
            QueryBatch();
    }

    /// <summary>Replaces the holders in a province. Areas that aren't in the list become free.</summary>
    void ReplaceHolders(int province, List<RegionState> states)
    {
        var heldAreas = states.Select(static state => state.AreaID).ToHashSet();
        foreach (var area in GetAreas(province))
            if (Holders.ContainsKey(area.index) && !heldAreas.Contains(area.index))
                SetHolder(new() { AreaID = area.index });
        foreach (var state in states)
            SetHolder(state);
    }
}
