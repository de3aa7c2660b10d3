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

    /// <summary>The longest list that is refreshed at once with every change.</summary>
    const int ShortList = 3;
    const int Kind = 3;
    const int Entries = 1;
    const int Removal = 2;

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
            Query(true, true);
        });
        Helper.Timer.CreateRepeatTimer(TimerName, BeatSeconds, _ => Query(true, false));
        AtEnd(() =>
        {
            foreach (var timer in (string[])[TimerName, TragetTimerHandler, AttackTimerHandler])
                Helper.Timer?.DestroyTimer(timer);
            mAttackBattleDatas.Clear();
            mDefenseBattleDatas.Clear();
            Query(false, false);
        });
    }

    public void Query(bool open, bool first) =>
        Helper.Net?.Send(MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH, open ? 1 : 0, first ? 1 : 0);

    void OnSceneHandler(VarStore args)
    {
        var side = (GUID_WAR_CAMP)args.GetInt(Kind + 1);
        if (side is not (GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK or GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET))
            return;
        if (args.GetInt(Kind) == Entries)
            OnEntries(args, side);
        else if (args.GetInt(Kind) == Removal)
        {
            var place = new IntVector2(args.GetInt(Kind + 2), args.GetInt(Kind + 3));
            GetEntries(side).RemoveAll(battle => battle.Key == place);
            // The server sends the other marches to this place again right after the removal. Wait a frame to show both
            // changes together.
            RefreshedAt(side) = -refreshGap;
            API.NextFrame.Next(side == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? ShowDefence : ShowAttack);
        }
    }

    void OnEntries(VarStore args, GUID_WAR_CAMP side)
    {
        const int first = Kind + 4;
        var p = first;
        var known = GetEntries(side);
        for (var left = args.GetInt(first - 1); left > 0 && p < args.GetCount(); left--)
        {
            var battle = new AliBattleData(ref p, args, side);
            known.RemoveAll(battle.IsSame);
            known.Add(battle);
        }
        if (p == first)
            return;
        var since = GameTime.Time - RefreshedAt(side);
        if (since >= refreshGap || Running(known).Count <= ShortList)
            Refresh(side);
        // Refresh a long list less often: its rows would move while the player reads them.
        else
        {
            var timer = side == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? TragetTimerHandler : AttackTimerHandler;
            Helper.Timer.DestroyTimer(timer);
            Helper.Timer.CreateNormalTimer(timer, refreshGap - since, _ => Refresh(side));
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
