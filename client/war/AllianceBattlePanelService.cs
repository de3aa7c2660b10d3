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
    const float BeatSeconds = 200;

    /// <summary>
    /// How long the server may take to report what became of an arrived march. After that the march counts as over.
    /// </summary>
    public const double PatienceSeconds = 5;

    /// <summary>The longest list that is refreshed immediately with every change.</summary>
    const int ShortList = 3;

    readonly List<AliBattleData> mAttackBattleDatas = [];
    readonly List<AliBattleData> mDefenseBattleDatas = [];
    float lastRefreshAttackTime;
    float lastRefreshTargetTime;

    /// <summary>The attacks by the player's alliance, the earliest arrival first.</summary>
    public List<AliBattleData> AttackBattleDatas => Running(mAttackBattleDatas);

    public List<AliBattleData> DefenseBattleDatas => Running(mDefenseBattleDatas);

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
            Query(open: true, first: true);
        });
        Helper.Timer.CreateRepeatTimer(TimerName, BeatSeconds, _ => Query(open: true, first: false));
        AtEnd(() =>
        {
            foreach (var timer in new string[] { TimerName, TragetTimerHandler, AttackTimerHandler })
                Helper.Timer?.DestroyTimer(timer);
            mAttackBattleDatas.Clear();
            mDefenseBattleDatas.Clear();
            Query(open: false, first: false);
        });
    }

    /// <summary>
    /// Tells the server whether the player looks at the list of battles, so that it sends all changes.
    /// </summary>
    /// <param name="open">Whether the list is open.</param>
    /// <param name="first">Whether the server must send the whole list, not only changes.</param>
    public void Query(bool open, bool first) =>
        Helper.Net?.Send(MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH, open ? 1 : 0, first ? 1 : 0);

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
        var place = new IntVector2(end.X, end.Y);
        GetEntries(end.Side).RemoveAll(battle => battle.Key == place);
        // The server sends the other marches to this place again right after the removal. Wait a frame to show both
        // changes together.
        RefreshedAt(end.Side) = -refreshGap;
        API.NextFrame.Next(end.Side == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? ShowDefence : ShowAttack);
    }

    void OnBattles(AllianceBattleList list)
    {
        var side = list.Side;
        var known = GetEntries(side);
        foreach (var battle in list.Battles.Select(battle => new AliBattleData(battle, side)))
        {
            known.RemoveAll(battle.IsSame);
            known.Add(battle);
        }
        var secondsSinceRefresh = GameTime.Time - RefreshedAt(side);
        if (secondsSinceRefresh >= refreshGap || Running(known).Count <= ShortList)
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

    ref float RefreshedAt(GUID_WAR_CAMP side) =>
        ref side == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? ref lastRefreshTargetTime : ref lastRefreshAttackTime;

    void Refresh(GUID_WAR_CAMP side)
    {
        RefreshedAt(side) = GameTime.Time;
        Show(side);
    }

    void ShowAttack(VarStore? _) => Show(GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK);

    void ShowDefence(VarStore? _) => Show(GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET);

    void Show(GUID_WAR_CAMP side) => Shown?.ShowBattleCells(Running(GetEntries(side)), side);

    static List<AliBattleData> Running(List<AliBattleData> all) =>
        [
            .. all.Where(static battle => battle.arriveTime + PatienceSeconds > GameTime.GetDoubleServerTimestamp)
                .OrderBy(static battle => battle.arriveTime),
        ];
}
