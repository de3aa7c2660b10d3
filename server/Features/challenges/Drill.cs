using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A challenge for which an army leaves the city, fights and returns. It is only a drill, so no soldiers are lost. Its
/// state is the row of its kind in one of the player's tables.
/// </summary>
abstract class Drill(LocalServer server, int kind, Func<Role, Table<Challenge>> table) : IFeature
{
    /// <summary>
    /// For this many milliseconds after setting out, an army can fight the next opponent without returning first.
    /// </summary>
    const long StaysMilliseconds = 120_000;

    protected LocalServer Server => server;
    public int Kind => kind;

    public virtual void Register(Router router) =>
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                if (StateOf(player) is { } state)
                {
                    if (state.State != ChallengeState.CHALLENGE_NONE && GetEndTime(state) <= now)
                        OnArrival(player, state);
                    var flags = player.Role.ChallengeFlag;
                    var own = 1 << kind;
                    player.Role.ChallengeFlag =
                        GetMissingCondition(player) is null && HasOpenTry(state) ? flags | own : flags & ~own;
                }
        });

    ChallengeConf? Terms => GameTables.Get<ChallengeConf>().Find("ChallengeType", kind);

    /// <summary>
    /// Returns what the player still needs before they can take part, as a text key, or null if nothing.
    /// </summary>
    protected string? GetMissingCondition(Player player) =>
        Terms is not { } terms
            ? null
            : ChallengeRules.Missing(
                player.Role.MainCityLevel,
                terms.OpenCastleLv,
                Eras.Now(server.World),
                terms.OpenEra
            ) switch
            {
                ChallengeRules.Lack.Era => terms.EraNotice,
                ChallengeRules.Lack.Castle => terms.CastleNotice,
                _ => null,
            };

    /// <summary>
    /// Returns whether the player has a try and an opponent left. The city shows a red point in that case.
    /// </summary>
    protected virtual bool HasOpenTry(Challenge state) => state.Count < state.TotalCount && state.Armies > 0;

    /// <summary>
    /// Returns when the army arrives or is back. Clients animate both ways by the milliseconds since it set out, so the
    /// server counts the same way.
    /// </summary>
    long GetEndTime(Challenge state)
    {
        const long milliseconds = 1000;
        var (there, back) = GetTravelTimes();
        return (state.StartTime + there + (state.State == ChallengeState.CHALLENGE_RETURN ? back : 0)) / milliseconds;
    }

    (long There, long Back) GetTravelTimes()
    {
        var line = GameTables.Get<InnerArmyLineConfig>().Find(Terms?.LineID ?? 0);
        return (line?.Long("ForwardTime") ?? 0, line?.BackTime ?? 0);
    }

    public Challenge? StateOf(Player player) => table(player.Role).Find(row => row.Type == kind);

    /// <summary>Returns the reason why an army can't take part, as a text key, or null if it can.</summary>
    protected abstract string? Refusal(Player player, Challenge state, Army army);

    /// <summary>Called when an army sets out.</summary>
    protected virtual void OnSetOut(Challenge state) { }

    protected abstract void Fight(Player player, Army army, Challenge state);

    /// <summary>Called when the player wants the reward of a fight without fighting.</summary>
    public virtual void OnSkip(Session session) => session.Refuse("UIChallenge002");

    /// <param name="again">Whether the army has just fought, and goes on to the next opponent.</param>
    public void OnAttack(Session session, string uid, bool again = false)
    {
        if (StateOf(session.Me) is not { } state || Armies.Of(session.Me, uid) is not { } army)
            return;
        var canStay = again && state.StartTime + StaysMilliseconds > server.Clock.Now * 1000;
        if (canStay && state.State == ChallengeState.CHALLENGE_RETURN && state.OwnArmyUid == uid)
            OnArrival(session.Me, state);
        var refusal = GetMissingCondition(session.Me)
            ?? (
                state.State != ChallengeState.CHALLENGE_NONE
                    ? "UIChallenge003"
                    : Armies.Obstacle(army) ?? Refusal(session.Me, state, army)
            );
        if (refusal is not null)
        {
            session.Refuse(refusal);
            return;
        }
        OnSetOut(state);
        state.OwnArmyUid = uid;
        state.StartTime = server.Clock.Now * 1000 - (canStay ? GetTravelTimes().There : 0);
        state.State = ChallengeState.CHALLENGE_MARCH;
        army.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_YANWU;
        session.Reply(ChallengeAnswers.SC_CHALLENGE_MSG_MARCH, kind, army.CityUID);
    }

    void OnArrival(Player player, Challenge state)
    {
        var army = Armies.Of(player, state.OwnArmyUid);
        if (army is not null && state.State == ChallengeState.CHALLENGE_MARCH)
        {
            Fight(player, army, state);
            state.State = ChallengeState.CHALLENGE_RETURN;
            Tell(ChallengeAnswers.SC_CHALLENGE_MSG_RETURN);
            return;
        }
        army?.MoveStatus = default;
        state.State = ChallengeState.CHALLENGE_NONE;
        state.OwnArmyUid = "";
        Tell(ChallengeAnswers.SC_CHALLENGE_MSG_CHALLENGE_OVER);

        void Tell(Answer what) => server.Sessions.GetValueOrDefault(player)?.Reply(what, kind, army?.CityUID ?? "");
    }

    /// <summary>Lets an army fight an NPC army, and gives the player a report.</summary>
    /// <param name="row">A row with the terrain in its column "Terrian".</param>
    /// <param name="more">The factor for the NPC army's number of soldiers.</param>
    protected (BattleOutcome Battle, string Report) Fight(
        Player player,
        Army army,
        NpcArmyConf npc,
        PlainRow? row,
        float more = 1,
        int stage = 0
    )
    {
        var uid = server.World.NextUid('B');
        var seed = uint.Parse(uid.AsSpan(1));
        var mine = BattleSide.Of(player, army);
        var theirs = BattleSide.Of(npc, more);
        var battle = Battles.Fight(Battles.ArmyOf(player, army), Battles.ArmyOf(npc, more), seed);
        BattleReports.AddReport(
            player,
            true,
            uid,
            seed,
            server.Clock.Now,
            PrizeOf(army, npc, row, stage),
            mine,
            theirs,
            battle
        );
        if (battle.Won)
            server.Events.Tell(player, GameEvent.ChallengeWon, kind);
        return (battle, uid);
    }

    protected BattlePrize PrizeOf(Army army, NpcArmyConf npc, PlainRow? row, int stage = 0) =>
        BattlePrize.Drill(army, npc.ID, kind, stage) with
        {
            Terrain = row?.Int("Terrian") ?? 0,
        };
}
