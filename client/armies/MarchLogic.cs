namespace Ordovan.GameLogic.Scene.World;

/// <summary>The marches that the world map shows.</summary>
public sealed class MarchLogic
{
    const string UpdateGridTimer = nameof(MarchLogic) + nameof(UpdateGridTimer);
    const float UpdateGridSeconds = 20;
    /// <summary>Whoever has fought sets out a moment after his fight: until then he stays where he stands.</summary>
    const string LeaveTimer = nameof(MarchLogic) + nameof(leaving);
    const float LeaveSeconds = 0.6f;

    readonly Dictionary<string, MarchObject> mMarchObject = [];
    readonly Dictionary<string, MarchObject> leaving = [];
    readonly MarchAttackManager places = new();
    /// <summary>Marches that begin while the view jumps wait here, by their army.</summary>
    readonly Dictionary<string, MarchInfo> mDelayCreateMarchDic = [];
    readonly MarchMarks marks;
    readonly StandingArmies standing;
    readonly Subscriptions subscriptions = new();

    public MarchLogic(TileMap tileMap)
    {
        this.tileMap = tileMap;
        marks = new(tileMap);
        standing = new(tileMap);
        WorldMap_March_Max = Tolerant.Int(API.Text.GetGameConfigString(nameof(WorldMap_March_Max)));
        subscriptions.Listen(EventDefine.March_Create, e => TryCreateMarch(e.data?.GetObject(0) as MarchInfo));
        subscriptions.Listen(EventDefine.March_Update, e =>
        {
            // At its end it may have begun to fight.
            if (!TryCreateMarch(e.data?.GetObject(0) as MarchInfo)) marks.Show(mMarchObject.Values);
        });
        subscriptions.Listen(EventDefine.March_Destroy, e => RemoveMarch(e.data?.GetObject(0) as MarchInfo));
        subscriptions.Listen(EventDefine.Fight_Result_Show_Effect, e => marks.ShowResult(e.data?.GetObject(0) as WorldFightState));
        subscriptions.Listen(EventDefine.ArmyPos_Create, _ => ShowStanding());
        subscriptions.Listen(EventDefine.ArmyPos_Destroy, _ => ShowStanding());
        subscriptions.Follow(RolePropertyManager.GUILDNAME, ShowStanding);
        // Their names have the colours of friends and enemies.
        subscriptions.Listen(EventDefine.Region_Relation_State_Change, _ => ShowStanding());
        Helper.Timer.CreateRepeatTimer(UpdateGridTimer, UpdateGridSeconds, static _ => OnRepeatQueryRanInfo());
    }

    public TileMap tileMap { get; }
    public Atlas? Atlas { get; set; }
    /// <summary>With so many on the map, those of others stay away. The player's own always come.</summary>
    public int WorldMap_March_Max { get; }
    /// <summary>Marches that begin while the map is being loaded wait.</summary>
    public bool mbDelayCreateMarch { get; set; }

    public List<MarchObject> GetMovingMarchObjects() => [.. mMarchObject.Values];

    public void OnDelayCreateMarch()
    {
        mbDelayCreateMarch = false;
        foreach (var march in mDelayCreateMarchDic.Values) CreateMarchArmy(march);
        mDelayCreateMarchDic.Clear();
    }

    /// <summary>Shows that armies wait on a tile for their battle.</summary>
    /// <param name="nCoolCount">0 when nobody waits there any more. Its upper half says how many others do, if that is known.</param>
    public void TryCreateDrawState(int nCoolCount, uint coord) => standing.Contest(coord, nCoolCount != 0 ? (ushort)(nCoolCount >> 16) : null);

    public void ShowStanding() => standing.Show(API.DataService.Running<ArmyPosRecordService>()?.All ?? []);

    /// <summary>The player wants to see armies in another way.</summary>
    public void ShowAnew()
    {
        foreach (var march in mMarchObject.Values.ToList()) CreateMarchArmy(march.data);
        ShowStanding();
    }

    /// <summary>One that is there already takes its new way.</summary>
    bool TryCreateMarch(MarchInfo? info)
    {
        if (info is null || IsOver(info) || !MayBeSeen(info)) return false;
        // It fights where it stands.
        if (GameTime.GetServerTimestamp >= info.endTime && mMarchObject.ContainsKey(info.uniqueId)) return false;
        if (mbDelayCreateMarch) mDelayCreateMarchDic[info.uniqueId] = info;
        else CreateMarchArmy(info);
        return true;
    }

    /// <summary>Nobody learns how others come home, or who goes to a hidden island.</summary>
    bool MayBeSeen(MarchInfo info)
    {
        if (info.relation == MarchInfo.Relation.REL_TYPE_MINE) return true;
        var isNew = !mMarchObject.ContainsKey(info.uniqueId);
        if (info.eventType == MarchType.PURPOSE_TYPE_RETURN || isNew && mMarchObject.Count >= WorldMap_March_Max) return false;
        return !InvisibleMarchInIsLand((int)info.endDataPos.X, (int)info.endDataPos.Y);
    }

    static bool InvisibleMarchInIsLand(int x, int y)
    {
        if (API.DataService.Running<CityInfoService>() is not { } cities) return false;
        if (!RuinsBattleDataService.Hides(x, y)) return false;
        return !cities.CityList.Exists(city => (city.nPosX, city.nPosY) == (x, y)) && !cities.ExtraCityList.Exists(city => (city.PosX, city.PosY) == (x, y));
    }

    /// <summary>Who opens the map during a fight sees it, too.</summary>
    static bool IsOver(MarchInfo info) => info.endTime == 0
        || GameTime.GetServerTimestamp >= info.endTime && info.subMarchState != SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;

    void CreateMarchArmy(MarchInfo info)
    {
        if (IsOver(info)) return;
        if (!mMarchObject.Remove(info.uniqueId, out var before)) leaving.Remove(info.uniqueId, out before);
        if (info.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING)
        {
            // It fights on: its soldiers find the places free where they stood.
            before?.Destroy();
            before = null;
        }
        var made = mMarchObject[info.uniqueId] = new(info, tileMap, mMarchObject.Count, places);
        if (before is { Fought: true }) made.SetOutFrom(before);
        before?.Destroy();
        standing.Note(info);
        marks.Show(mMarchObject.Values);
        API.Event.Send(EventDefine.March_UpdateUI, VarStores.Of(info));
    }

    bool RemoveMarch(MarchInfo? info)
    {
        if (info is null) return false;
        mDelayCreateMarchDic.Remove(info.uniqueId);
        if (!mMarchObject.Remove(info.uniqueId, out var shown)) return false;
        if (shown.Fought)
        {
            if (leaving.Remove(info.uniqueId, out var earlier)) earlier.Destroy();
            leaving[info.uniqueId] = shown;
            Helper.Timer.CreateNormalTimer(LeaveTimer + info.uniqueId, LeaveSeconds, _ =>
            {
                if (leaving.Remove(info.uniqueId, out var gone)) gone.Destroy();
            });
        }
        else shown.Destroy();
        marks.Show(mMarchObject.Values, gone: shown);
        API.Event.Send(EventDefine.March_UpdateUI, VarStores.Of(info));
        return true;
    }

    /// <summary>The server keeps in mind where the player looks, also while he looks there for long.</summary>
    static void OnRepeatQueryRanInfo()
    {
        if (API.Scene.CurSceneType != SceneType.MainScene || WorldMapManager.Instance is not { InitedView: true } map) return;
        map.QueryRangArmiesInfo(map.CurDataCoord.x, map.CurDataCoord.y, WorldMapManager.ArmyRange, WorldMapManager.ArmyRange);
    }

    public void Clear()
    {
        foreach (var march in mMarchObject.Values.Concat(leaving.Values)) march.Destroy();
        foreach (var army in leaving.Keys) Helper.Timer.DestroyTimer(LeaveTimer + army);
        mMarchObject.Clear();
        leaving.Clear();
        mDelayCreateMarchDic.Clear();
        marks.Show([]);
        standing.Clear();
    }

    public void Destroy()
    {
        subscriptions.End();
        Helper.Timer.DestroyTimer(UpdateGridTimer);
        Clear();
    }
}
