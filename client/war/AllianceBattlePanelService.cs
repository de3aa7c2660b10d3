namespace Ordovan.GameLogic.Service;

/// <summary>
/// The marches and fights between the player's alliance and others. They are kept while their window is open.
/// </summary>
public sealed class AllianceBattlePanelService : AllianceWindowService<AllianceBattlePanel>
{
    const string TimerName = "HeartBeat";
    const string TragetTimerHandler = "TragetTimerHandler";
    const string AttackTimerHandler = "AttackTimerHandler";
    const float refreshGap = 10;
    const float HeartbeatSeconds = 200;

    /// <summary>
    /// How long the server may take to report what became of an arrived march. After that the march counts as over.
    /// </summary>
    public const double MaxReportDelaySeconds = 5;

    /// <summary>The longest list that is refreshed immediately with every change.</summary>
    const int ShortListLength = 3;

    readonly List<AliBattleData> mAttackBattleDatas = [];
    readonly List<AliBattleData> mDefenseBattleDatas = [];
    float lastRefreshAttackTime;
    float lastRefreshTargetTime;

    /// <summary>The attacks by the player's alliance, the earliest arrival first.</summary>
    public List<AliBattleData> AttackBattleDatas => GetRunningBattles(mAttackBattleDatas);

    public List<AliBattleData> DefenseBattleDatas => GetRunningBattles(mDefenseBattleDatas);

    protected override void OnStart(VarStore? varStore)
    {
        lastRefreshAttackTime = -refreshGap;
        lastRefreshTargetTime = -refreshGap;
        Receive(MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO, OnSceneHandler);
        // After a reconnect, the server sends the whole list again.
        Request(() =>
        {
            mAttackBattleDatas.Clear();
            mDefenseBattleDatas.Clear();
            Shown?.Refill();
            Query(isOpen: true, needsWholeList: true);
        });
        // Reminds the server that the list is still open. The game's own server doesn't need that.
        Helper.Timer.CreateRepeatTimer(TimerName, HeartbeatSeconds, _ => Query(isOpen: true, needsWholeList: false));
        AtEnd(() =>
        {
            foreach (var timer in new string[] { TimerName, TragetTimerHandler, AttackTimerHandler })
                Helper.Timer?.DestroyTimer(timer);
            mAttackBattleDatas.Clear();
            mDefenseBattleDatas.Clear();
            Query(isOpen: false, needsWholeList: false);
        });
    }

    /// <summary>
    /// Tells the server whether the player looks at the list of battles, so that it sends all changes.
    /// </summary>
    /// <param name="isOpen">Whether the list is open.</param>
    /// <param name="needsWholeList">Whether the server must send the whole list, not only changes.</param>
    public void Query(bool isOpen, bool needsWholeList) =>
        Helper.Net?.Send(
            MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH,
            new BattleListSwitch { IsOpen = isOpen, NeedsWholeList = needsWholeList }
        );

    void OnSceneHandler(VarStore args)
    {
        var update = args.Get<AllianceBattleUpdate>(args.Position);
        if (update == AllianceBattleUpdate.Battles)
            OnBattles(args.Read<AllianceBattleList>());
        else if (update == AllianceBattleUpdate.End)
            OnBattleEnd(args.Read<AllianceBattleEnd>());
    }

    void OnBattleEnd(AllianceBattleEnd end)
    {
        var tile = new IntVector2(end.X, end.Y);
        GetEntries(end.Side).RemoveAll(battle => battle.Key == tile);
        // The server sends the other marches to this place again right after the removal. Wait a frame to show both
        // changes together.
        LastRefreshTime(end.Side) = -refreshGap;
        API.NextFrame.Next(end.Side == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? ShowDefence : ShowAttack);
    }

    void OnBattles(AllianceBattleList list)
    {
        var side = list.Side;
        var knownBattles = GetEntries(side);
        foreach (var battle in list.Battles.Select(battle => new AliBattleData(battle, side)))
        {
            knownBattles.RemoveAll(battle.IsSame);
            knownBattles.Add(battle);
        }
        var secondsSinceRefresh = GameTime.Time - LastRefreshTime(side);
        if (secondsSinceRefresh >= refreshGap || GetRunningBattles(knownBattles).Count <= ShortListLength)
            Refresh(side);
        // Refresh a long list less often: its rows would move while the player reads them.
        else
        {
            var timer = side == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? TragetTimerHandler : AttackTimerHandler;
            Helper.Timer.DestroyTimer(timer);
            Helper.Timer.CreateNormalTimer(timer, refreshGap - secondsSinceRefresh, _ => Refresh(side));
        }
    }

    List<AliBattleData> GetEntries(GUID_WAR_CAMP side) =>
        side == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? mDefenseBattleDatas : mAttackBattleDatas;

    ref float LastRefreshTime(GUID_WAR_CAMP side) =>
        ref side == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? ref lastRefreshTargetTime : ref lastRefreshAttackTime;

    void Refresh(GUID_WAR_CAMP side)
    {
        LastRefreshTime(side) = GameTime.Time;
        ShowBattles(side);
    }

    void ShowAttack(VarStore? _) => ShowBattles(GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK);

    void ShowDefence(VarStore? _) => ShowBattles(GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET);

    void ShowBattles(GUID_WAR_CAMP side) => Shown?.ShowBattleCells(GetRunningBattles(GetEntries(side)), side);

    static List<AliBattleData> GetRunningBattles(List<AliBattleData> all) =>
        [
            .. all.Where(static battle => battle.arriveTime + MaxReportDelaySeconds > GameTime.GetDoubleServerTimestamp)
                .OrderBy(static battle => battle.arriveTime),
        ];
}
