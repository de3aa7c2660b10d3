namespace Ordovan.GameLogic.Service;

/// <summary>
/// The marches and fights between the player's alliance and others. They are kept while their window is open.
/// </summary>
public sealed partial class AllianceBattlePanelService : AllianceWindowService<AllianceBattlePanel>
{
    const string TimerName = "HeartBeat";
    const float refreshGap = 10;
    const float HeartbeatSeconds = 200;

    /// <summary>
    /// How long the server may take to report what became of an arrived march. After that the march counts as over.
    /// </summary>
    public const double MaxReportDelaySeconds = 5;

    /// <summary>The longest list that is refreshed immediately with every change.</summary>
    const int ShortListLength = 3;

    /// <summary>The battles in which the player's alliance attacks, or those in which it defends.</summary>
    /// <param name="Timer">The name of the timer for the next refresh of a long list.</param>
    sealed record Side(GUID_WAR_CAMP Camp, string Timer)
    {
        public List<AliBattleData> Battles { get; } = [];
        public float RefreshedAt { get; set; } = -refreshGap;

        /// <summary>The battles that aren't over yet, the earliest arrival first.</summary>
        public List<AliBattleData> RunningBattles =>
            [
                .. Battles
                    .Where(static battle =>
                        battle.arriveTime + MaxReportDelaySeconds > GameTime.GetDoubleServerTimestamp
                    )
                    .OrderBy(static battle => battle.arriveTime),
            ];
    }

    readonly Side attacks = new(GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK, "AttackTimerHandler");
    readonly Side defences = new(GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET, "TragetTimerHandler");

    public List<AliBattleData> AttackBattleDatas => attacks.RunningBattles;
    public List<AliBattleData> DefenseBattleDatas => defences.RunningBattles;

    protected override void OnStart(VarStore? varStore)
    {
        attacks.RefreshedAt = defences.RefreshedAt = -refreshGap;
        Receive(MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO, OnSceneHandler);
        // After a reconnect, the server sends the whole list again.
        Request(() =>
        {
            attacks.Battles.Clear();
            defences.Battles.Clear();
            Shown?.Refill();
            Query(isOpen: true, needsWholeList: true);
        });
        // Reminds the server that the list is still open. The game's own server doesn't need that.
        Helper.Timer.CreateRepeatTimer(TimerName, HeartbeatSeconds, _ => Query(isOpen: true, needsWholeList: false));
        AtEnd(() =>
        {
            foreach (var timer in new string[] { TimerName, attacks.Timer, defences.Timer })
                Helper.Timer?.DestroyTimer(timer);
            attacks.Battles.Clear();
            defences.Battles.Clear();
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

    Side GetSide(GUID_WAR_CAMP camp) => camp == attacks.Camp ? attacks : defences;

    void OnBattleEnd(AllianceBattleEnd end)
    {
        var side = GetSide(end.Side);
        var tile = new IntVector2(end.X, end.Y);
        side.Battles.RemoveAll(battle => battle.Key == tile);
        // The server sends the other marches to this place again right after the removal. Wait a frame to show both
        // changes together.
        side.RefreshedAt = -refreshGap;
        API.NextFrame.Next(_ => Show(side));
    }

    void OnBattles(AllianceBattleList list)
    {
        var side = GetSide(list.Side);
        foreach (var battle in list.Battles.Select(battle => new AliBattleData(battle, list.Side)))
        {
            side.Battles.RemoveAll(battle.IsSame);
            side.Battles.Add(battle);
        }
        var secondsSinceRefresh = GameTime.Time - side.RefreshedAt;
        if (secondsSinceRefresh >= refreshGap || side.RunningBattles.Count <= ShortListLength)
            Refresh();
        // Refresh a long list less often: its rows would move while the player reads them.
        else
        {
            Helper.Timer.DestroyTimer(side.Timer);
            Helper.Timer.CreateNormalTimer(side.Timer, refreshGap - secondsSinceRefresh, _ => Refresh());
        }

        void Refresh()
        {
            side.RefreshedAt = GameTime.Time;
            Show(side);
        }
    }

    void Show(Side side) => Shown?.ShowBattleCells(side.RunningBattles, side.Camp);
}
