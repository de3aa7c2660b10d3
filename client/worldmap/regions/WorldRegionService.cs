using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// Knows who holds each area of the map, and so which of them a march may pass and in which colour their borders are drawn. What
/// it knows is kept in a file, so that the server is asked only for provinces that changed since. The questions to the server are
/// here; single changes in <c>.Changes</c>, ways through the land in <c>.Passage</c>, borders in <c>.Lines</c>.
/// </summary>
public sealed partial class WorldRegionService : BaseService
{
    /// <summary>So many provinces are asked for at a time.</summary>
    const int QueryProvinceCount = 10;
    const int FramesUntilAllVersionsAreThere = 5, Values = 2;

    readonly RegionVersionRecord mRegionVersionRecord = new();
    readonly LocalSecretMsg mSecretMsg = new();
    /// <summary>Which version of each province is known here; null until the file was read.</summary>
    Dictionary<int, long>? mLocalVersionDic;
    readonly Queue<RegionVersionData> mDifferentRegionIdList = [];
    readonly Dictionary<int, long> asked = [];
    bool heardView;

    /// <summary>Who holds what, by area. What is missing belongs to nobody.</summary>
    public Dictionary<int, RegionState> mRegionStates { get; } = [];

    /// <summary>All changed provinces have arrived, or none had changed.</summary>
    public bool mbLoadRegionFinished { get; private set; }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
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
        if (!base.Stop()) return false;
        API.NextFrame.Remove(QueryProvinces);
        SaveDueStyles();
        ForgetPassage();
        mRelationDic.Clear();
        mPlayerStyleDic.Clear();
        mDifferentRegionIdList.Clear();
        asked.Clear();
        mLocalVersionDic = null;
        (bUpdateRelation, mbLoadRegionFinished, heardView) = (false, false, false);
        return true;
    }

    /// <summary>After the connection was lost: asks for all that may have changed.</summary>
    public override bool Reset()
    {
        var viewed = heardView;
        if (!base.Reset()) return false;
        if (viewed) OnViewComplete();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        mUnoccupyFamousCityRecord?.Destory();
        mUnoccupyFamousCityRecord = null;
        mRegionStates.Clear();
        // The areas outlive the player who saw them so.
        foreach (var area in Areas) (area.lineAtlas, area.link) = (null, false);
        return true;
    }

    /// <summary>The world map opens.</summary>
    public void Init()
    {
        InitData();
        if (!heardView) WorldMapManager.Instance.AddEventListener(WorldMapManager.MAP_INITVIEW_COMPLETE, OnViewComplete);
    }

    void OnViewComplete(BubbleEventBase e)
    {
        WorldMapManager.Instance.RemoveEventListener(WorldMapManager.MAP_INITVIEW_COMPLETE, OnViewComplete);
        OnViewComplete();
    }

    void OnViewComplete()
    {
        heardView = true;
        QueryRelations();
        QueryRegionPathInfo();
    }

    /// <summary>Shows all anew.</summary>
    void InitData()
    {
        UpdateAllBlocks();
        SetAreaUIAtlas();
        API.Event.Send(EventDefine.Region_State_All_Change);
    }

    static ICollection<Area> Areas => MapResInitManager.INSTANCE.GetTileMapData()?.areas.Values ?? (ICollection<Area>)[];
    static Area? AreaOf(int index) => MapResInitManager.INSTANCE.GetTileMapData()?.GetAreaByIndex((ushort)index);
    static List<Area> AreasOf(int province) => MapResInitManager.INSTANCE.GetTileMapData()?.GetSubRegionAreas(province) ?? [];

    // ---------- provinces that changed

    /// <summary>What was known before the connection was lost may be wrong by now; the file has versions to ask by.</summary>
    public void LoadLocalRegionData()
    {
        mRegionStates.Clear();
        foreach (var (player, style) in mSecretMsg.NewLoadPlayerCityStyleFile()) mPlayerStyleDic[player] = style;
        var known = mSecretMsg.NewLoadRegionDataFile(ref mLocalVersionDic);
        foreach (var state in known?.Values.SelectMany(static states => states) ?? []) mRegionStates[state.AreaID] = state;
        InitData();
    }

    void OnRegionVersionRecordChange(RecordMode mode, Record<RegionVersionData> record, RegionVersionData? item, int row)
    {
        // What changes later is told area by area.
        if (mode != RecordMode.ADD) return;
        API.NextFrame.Remove(QueryProvinces);
        API.NextFrame.Add(FramesUntilAllVersionsAreThere, QueryProvinces);
    }

    void QueryProvinces(VarStore? varStore)
    {
        // Not before: each player has a file of his own, and only now he is known.
        if (mLocalVersionDic is null) LoadLocalRegionData();
        var known = mLocalVersionDic ??= [];
        var versions = mRegionVersionRecord.Data;
        foreach (var gone in known.Keys.Except(versions.Select(static row => row.nProvinceId)).ToList())
        {
            TakeProvince(gone, []);
            known.Remove(gone);
        }
        mDifferentRegionIdList.Clear();
        foreach (var row in versions)
            if (!(known.TryGetValue(row.nProvinceId, out var version) || asked.TryGetValue(row.nProvinceId, out version)) || version != row.uID)
                mDifferentRegionIdList.Enqueue(new() { nProvinceId = row.nProvinceId, uID = row.uID });
        mbLoadRegionFinished = false;
        if (asked.Count == 0) QueryBatch();
    }

    /// <summary>Asks for the next provinces. When there are none, all is known and kept.</summary>
    void QueryBatch()
    {
        while (asked.Count < QueryProvinceCount && mDifferentRegionIdList.TryDequeue(out var province))
        {
            asked[province.nProvinceId] = province.uID;
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, province.nProvinceId);
        }
        if (asked.Count > 0) return;
        mbLoadRegionFinished = true;
        // Taken, and lost again while the connection was away: neither the file nor an answer speaks of it.
        foreach (var area in Areas)
            if (area.lineAtlas is not null && !mRegionStates.ContainsKey(area.index)) UpdateRegion(new() { AreaID = area.index });
        var byProvince = mRegionStates.Values.GroupBy(static state => (int)(AreaOf(state.AreaID)?.parent ?? 0));
        var versions = mLocalVersionDic!.Select(static version => new RegionVersionData { nProvinceId = version.Key, uID = version.Value });
        mSecretMsg.NewSaveRegionFile(byProvince.ToDictionary(static held => held.Key, static held => held.ToList()), [.. versions]);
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
        for (var i = 0; i < allianceCount; i++) alliances[args.GetInt()] = args.GetWideStr();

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
        TakeProvince(province, states);
        Tile.RepaintLine();
        // Older than what the server knows by now? Then it is asked again the next time.
        if (!asked.Remove(province, out var version)) return;
        mLocalVersionDic![province] = version;
        if (asked.Count == 0) QueryBatch();

        // No block holds more entries than the message has values.
        int Count() => Math.Clamp(args.GetInt(), 0, args.GetCount());
    }

    /// <summary>The list is all that is held there.</summary>
    void TakeProvince(int province, List<RegionState> states)
    {
        var held = states.Select(static state => state.AreaID).ToHashSet();
        foreach (var area in AreasOf(province))
            if (mRegionStates.ContainsKey(area.index) && !held.Contains(area.index)) SetRegion(new() { AreaID = area.index });
        foreach (var state in states) SetRegion(state);
    }
}
