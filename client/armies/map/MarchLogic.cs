namespace Ordovan.GameLogic.Scene.World;

/// <summary>All marches that the world map shows.</summary>
public sealed class MarchLogic
{
    const string UpdateGridTimer = nameof(MarchLogic) + nameof(UpdateGridTimer);
    const float UpdateGridSeconds = 20;

    /// <summary>
    /// The first part of the names of timers. Each of them removes a march a moment after its fight. If the army
    /// marches on before that, its soldiers start from where they stood.
    /// </summary>
    const string RemoveTimer = nameof(MarchLogic) + nameof(endedMarches);

    const float RemoveSeconds = 0.6f;

    readonly Dictionary<string, MarchObject> mMarchObject = [];
    readonly Dictionary<string, MarchObject> endedMarches = [];
    readonly MarchAttackManager fightPoints = new();

    /// <summary>The marches, by army, that wait to be shown until the view has moved.</summary>
    readonly Dictionary<string, MarchInfo> mDelayCreateMarchDic = [];

    readonly MarchMarks marks;
    readonly StandingArmies standing;
    readonly Subscriptions subscriptions = new();

    public MarchLogic(TileMap tileMap)
    {
        this.tileMap = tileMap;
        marks = new(tileMap);
        standing = new(tileMap);
        WorldMap_March_Max = API.Text.GetGameConfigInt(nameof(WorldMap_March_Max));
        subscriptions.Listen<MarchInfo>(EventDefine.March_Create, march => TryCreateMarch(march));
        subscriptions.Listen<MarchInfo>(EventDefine.March_Update, march =>
        {
            // Even if no march has to be created, a fight may have begun at its target: update the marks there.
            if (!TryCreateMarch(march))
                marks.Show(mMarchObject.Values);
        });
        subscriptions.Listen<MarchInfo>(EventDefine.March_Destroy, march => RemoveMarch(march));
        subscriptions.Listen<WorldFightState>(EventDefine.Fight_Result_Show_Effect, marks.ShowResult);
        subscriptions.Listen(EventDefine.ArmyPos_Create, _ => ShowStanding());
        subscriptions.Listen(EventDefine.ArmyPos_Destroy, _ => ShowStanding());
        subscriptions.Follow(RolePropertyManager.GUILDNAME, ShowStanding);
        // The colours of the armies' names show who is a friend and who an enemy.
        subscriptions.Listen(EventDefine.Region_Relation_State_Change, _ => ShowStanding());
        Helper.Timer.CreateRepeatTimer(UpdateGridTimer, UpdateGridSeconds, static _ => OnRepeatQueryRanInfo());
    }

    public TileMap tileMap { get; }

    /// <summary>
    /// The largest number of marches that the map shows. Beyond it only the player's own marches are added.
    /// </summary>
    public int WorldMap_March_Max { get; }

    /// <summary>Whether new and changed marches must wait because the view is moving to another place.</summary>
    public bool mbDelayCreateMarch { get; set; }

    /// <summary>Returns a copy of the list of marches on the map, including those that are fighting.</summary>
    public List<MarchObject> GetMovingMarchObjects() => [.. mMarchObject.Values];

    /// <summary>Shows the marches that had to wait until the view had moved.</summary>
    public void OnDelayCreateMarch()
    {
        mbDelayCreateMarch = false;
        foreach (var march in mDelayCreateMarchDic.Values)
            CreateMarchArmy(march);
        mDelayCreateMarchDic.Clear();
    }

    /// <summary>Shows or removes the sign for armies that are waiting on a tile for their next fight.</summary>
    /// <param name="nCoolCount">0 when no army is waiting, as always with this server. Otherwise the upper 16 bits are
    /// the number of waiting armies, if it is known.</param>
    public void TryCreateDrawState(int nCoolCount, uint coord) =>
        standing.SetWaitingCount(coord, nCoolCount != 0 ? (ushort)(nCoolCount >> 16) : null);

    public void ShowStanding() => standing.Show(API.DataService.Running<ArmyPosRecordService>()?.All ?? []);

    /// <summary>Creates all figures again after a display setting has changed.</summary>
    public void RecreateFigures()
    {
        foreach (var march in mMarchObject.Values.ToList())
            CreateMarchArmy(march.data);
        ShowStanding();
    }

    /// <summary>
    /// Creates a march on the map, or replaces it after a change. Returns false when nothing has to be created.
    /// </summary>
    bool TryCreateMarch(MarchInfo? info)
    {
        if (info is null || IsOver(info) || !IsVisible(info))
            return false;
        // The march has reached its target. Its soldiers stay where they are, because they may be fighting.
        if (GameTime.GetServerTimestamp >= info.endTime && mMarchObject.ContainsKey(info.uniqueId))
            return false;
        if (mbDelayCreateMarch)
            mDelayCreateMarchDic[info.uniqueId] = info;
        else
            CreateMarchArmy(info);
        return true;
    }

    /// <summary>
    /// Returns whether the map shows the march. Marches of other players are left out on their way home, when the map
    /// already shows too many marches, and on hidden islands, except towards the player's own cities.
    /// </summary>
    bool IsVisible(MarchInfo info)
    {
        if (info.relation == MarchInfo.Relation.REL_TYPE_MINE)
            return true;
        var isNew = !mMarchObject.ContainsKey(info.uniqueId);
        if (info.eventType == MarchType.PURPOSE_TYPE_RETURN || isNew && mMarchObject.Count >= WorldMap_March_Max)
            return false;
        return !InvisibleMarchInIsLand((int)info.endDataPos.X, (int)info.endDataPos.Y);
    }

    /// <summary>
    /// Returns whether marches to this tile stay hidden, because it is on the island or in the sea around it, while the
    /// island is open. The player's own cities are never hidden.
    /// </summary>
    static bool InvisibleMarchInIsLand(int x, int y) =>
        Island.IsHidden(x, y)
        && API.DataService.Running<CityInfoService>() is { } cities
        && cities.FindAt(x, y) is null;

    /// <summary>
    /// Returns whether the march is over. A fight at the target is part of it, so that players who open the map later
    /// see it, too.
    /// </summary>
    static bool IsOver(MarchInfo info) =>
        info.endTime == 0
        || GameTime.GetServerTimestamp >= info.endTime && info.subMarchState != SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;

    /// <summary>Shows a march in place of its previous version. Does nothing if the march is already over.</summary>
    void CreateMarchArmy(MarchInfo info)
    {
        if (IsOver(info))
            return;
        if (!mMarchObject.Remove(info.uniqueId, out var previousMarch))
            endedMarches.Remove(info.uniqueId, out previousMarch);
        if (info.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING)
        {
            // Free the old places at the target first, so that the new soldiers can take them.
            previousMarch?.Destroy();
            previousMarch = null;
        }
        var newMarch = mMarchObject[info.uniqueId] = new(info, tileMap, mMarchObject.Count, fightPoints);
        if (previousMarch is { IsShownFighting: true })
            newMarch.StartFromFight(previousMarch);
        previousMarch?.Destroy();
        standing.RememberOrigin(info);
        marks.Show(mMarchObject.Values);
        API.Event.Send(EventDefine.March_UpdateUI, VarStores.Of(info));
    }

    /// <summary>
    /// Removes a march from the map. After a fight, its soldiers stay for a moment. Returns false if it wasn't shown.
    /// </summary>
    bool RemoveMarch(MarchInfo? info)
    {
        if (info is null)
            return false;
        mDelayCreateMarchDic.Remove(info.uniqueId);
        if (!mMarchObject.Remove(info.uniqueId, out var march))
            return false;
        if (march.IsShownFighting)
        {
            if (endedMarches.Remove(info.uniqueId, out var previousMarch))
                previousMarch.Destroy();
            endedMarches[info.uniqueId] = march;
            Helper.Timer.CreateNormalTimer(RemoveTimer + info.uniqueId, RemoveSeconds, _ =>
            {
                if (endedMarches.Remove(info.uniqueId, out var endedMarch))
                    endedMarch.Destroy();
            });
        }
        else
            march.Destroy();
        marks.Show(mMarchObject.Values, endedMarch: march);
        API.Event.Send(EventDefine.March_UpdateUI, VarStores.Of(info));
        return true;
    }

    /// <summary>Requests the armies around the middle of the view again.</summary>
    static void OnRepeatQueryRanInfo()
    {
        if (API.Scene.CurSceneType != SceneType.MainScene || WorldMapManager.Instance is not { InitedView: true } map)
            return;
        map.RequestArmies(map.CurDataCoord.x, map.CurDataCoord.y, WorldMapManager.ArmyRange, WorldMapManager.ArmyRange);
    }

    public void Clear()
    {
        foreach (var march in mMarchObject.Values.Concat(endedMarches.Values))
            march.Destroy();
        foreach (var army in endedMarches.Keys)
            Helper.Timer.DestroyTimer(RemoveTimer + army);
        mMarchObject.Clear();
        endedMarches.Clear();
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

    // ---------- not in use

    public Atlas? Atlas { get; set; }
}
