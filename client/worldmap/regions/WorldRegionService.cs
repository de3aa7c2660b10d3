using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The holder of each area of the map, and so which areas a march can pass and which colour their borders have. The
/// data is cached in a file, so that the server is asked only for provinces that have changed since. This file holds
/// the requests to the server, <c>.Changes</c> single changes, <c>.Passage</c> the areas open to marches, and
/// <c>.Lines</c> the borders.
/// </summary>
public sealed partial class WorldRegionService : BaseService
{
    /// <summary>The number of provinces that are requested at a time.</summary>
    const int QueryProvinceCount = 10;
    const int VersionWaitFrames = 5;
    const int Values = 2;

    readonly RegionVersionRecord mRegionVersionRecord = new();
    readonly LocalSecretMsg mSecretMsg = new();

    /// <summary>The cached version of each province. Null until the file has been read.</summary>
    Dictionary<int, long>? mLocalVersionDic;
    readonly Queue<RegionVersionData> mDifferentRegionIdList = [];
    readonly Dictionary<int, long> asked = [];
    bool isViewReady;

    /// <summary>The holders by area. Areas that nobody holds are missing.</summary>
    public Dictionary<int, RegionState> mRegionStates { get; } = [];

    /// <summary>Whether all provinces that had changed have arrived.</summary>
    public bool mbLoadRegionFinished { get; private set; }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        mbLoadRegionFinished = false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION, OnReciveProvince);
        ReceiveChanges();
        ReceivePassage();
        Listen(EventDefine.OnWorldTrendChange, OnWorldTrendChange);
        Follow(RolePropertyManager.GUILDNAME, OnGuildChange);
        Keep(mRegionVersionRecord, OnRegionVersionRecordChange);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        API.NextFrame.Remove(QueryProvinces);
        SaveDueStyles();
        ForgetPassage();
        mRelationDic.Clear();
        mPlayerStyleDic.Clear();
        mDifferentRegionIdList.Clear();
        asked.Clear();
        mLocalVersionDic = null;
        bUpdateRelation = false;
        mbLoadRegionFinished = false;
        isViewReady = false;
        return true;
    }

    /// <summary>Requests everything that may have changed during a lost connection.</summary>
    public override bool Reset()
    {
        var viewed = isViewReady;
        if (!base.Reset())
            return false;
        if (viewed)
            OnViewComplete();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
            return false;
        mUnoccupyFamousCityRecord?.Destory();
        mUnoccupyFamousCityRecord = null;
        mRegionStates.Clear();
        // Reset the areas, because they stay loaded when another player logs in.
        foreach (var area in Areas)
            (area.lineAtlas, area.link) = (null, false);
        return true;
    }

    /// <summary>Called when the world map opens.</summary>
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

    static Area? AreaOf(int index) => MapResInitManager.INSTANCE.GetTileMapData()?.GetAreaByIndex((ushort)index);

    static List<Area> AreasOf(int province) =>
        MapResInitManager.INSTANCE.GetTileMapData()?.GetSubRegionAreas(province) ?? [];

    // ---------- changed provinces

    /// <summary>
    /// Loads the holders from the file. Data from before a lost connection may be outdated, and only the file has the
    /// versions that show what has changed.
    /// </summary>
    public void LoadLocalRegionData()
    {
        mRegionStates.Clear();
        foreach (var (player, style) in mSecretMsg.NewLoadPlayerCityStyleFile())
            mPlayerStyleDic[player] = style;
        var known = mSecretMsg.NewLoadRegionDataFile(ref mLocalVersionDic);
        foreach (var state in known?.Values.SelectMany(static states => states) ?? [])
            mRegionStates[state.AreaID] = state;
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
        var known = mLocalVersionDic ??= [];
        var versions = mRegionVersionRecord.Data;
        foreach (var gone in known.Keys.Except(versions.Select(static row => row.nProvinceId)).ToList())
        {
            ReplaceHolders(gone, []);
            known.Remove(gone);
        }
        mDifferentRegionIdList.Clear();
        foreach (var row in versions)
            if (
                !(
                    known.TryGetValue(row.nProvinceId, out var version)
                    || asked.TryGetValue(row.nProvinceId, out version)
                )
                || version != row.uID
            )
                mDifferentRegionIdList.Enqueue(new() { nProvinceId = row.nProvinceId, uID = row.uID });
        mbLoadRegionFinished = false;
        if (asked.Count == 0)
            QueryBatch();
    }

    /// <summary>Requests the next provinces. When none are left, everything is known and is saved.</summary>
    void QueryBatch()
    {
        while (asked.Count < QueryProvinceCount && mDifferentRegionIdList.TryDequeue(out var province))
        {
            asked[province.nProvinceId] = province.uID;
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, province.nProvinceId);
        }
        if (asked.Count > 0)
            return;
        mbLoadRegionFinished = true;
        // Free areas that were taken before a lost connection and lost during it: neither the file nor an answer
        // mentions them.
        foreach (var area in Areas)
            if (area.lineAtlas is not null && !mRegionStates.ContainsKey(area.index))
                UpdateRegion(new() { AreaID = area.index });
        var byProvince = mRegionStates.Values.GroupBy(static state => (int)(AreaOf(state.AreaID)?.parent ?? 0));
        var versions = mLocalVersionDic!.Select(static version => new RegionVersionData
        {
            nProvinceId = version.Key,
            uID = version.Value,
        });
        mSecretMsg.NewSaveRegionFile(
            byProvince.ToDictionary(static held => held.Key, static held => held.ToList()),
            [.. versions]
        );
    }

    void OnReciveProvince(VarStore args)
    {
        args.Position = Values;
        var province = args.GetInt();
        var playerCount = Count();
        var allianceCount = Count();
        var ownedCount = Count();
        var alliedCount = Count();
        var players = new Dictionary<int, (int Alliance, string Uid)>();
        for (var i = 0; i < playerCount; i++)
        {
            var number = args.GetInt();
            players[number] = (args.GetInt(), args.GetString());
            SetPlayerStyleData(players[number].Uid, args.GetInt());
        }
        var alliances = new Dictionary<int, string>();
        for (var i = 0; i < allianceCount; i++)
            alliances[args.GetInt()] = args.GetWideStr();

        var states = new List<RegionState>();
        for (var i = 0; i < ownedCount; i++)
        {
            var owner = players.GetValueOrDefault(args.GetInt(), (0, ""));
            states.Add(new(args.GetInt(), owner.Item2, alliances.GetValueOrDefault(owner.Item1, "")));
        }
        for (var i = 0; i < alliedCount; i++)
        {
            var owner = alliances.GetValueOrDefault(args.GetInt(), "");
            states.Add(new(args.GetInt(), "", owner));
        }
        ReplaceHolders(province, states);
        Tile.RepaintLine();
        // Keep the version that was requested. If the province has changed since, the next comparison requests it
        // again.
        if (!asked.Remove(province, out var version))
            return;
        mLocalVersionDic![province] = version;
        if (asked.Count == 0)
            QueryBatch();

        // Limit wrong counts: no list can have more entries than the message has values.
        int Count() => Math.Clamp(args.GetInt(), 0, args.GetCount());
    }

    /// <summary>Replaces the holders in a province. Areas that aren't in the list become free.</summary>
    void ReplaceHolders(int province, List<RegionState> states)
    {
        var held = states.Select(static state => state.AreaID).ToHashSet();
        foreach (var area in AreasOf(province))
            if (mRegionStates.ContainsKey(area.index) && !held.Contains(area.index))
                SetRegion(new() { AreaID = area.index });
        foreach (var state in states)
            SetRegion(state);
    }
}
