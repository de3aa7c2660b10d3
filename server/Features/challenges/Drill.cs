using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A challenge for which an army leaves the city, fights and returns. It is only a drill, so no soldiers are lost. Its
/// state is the row of its kind in one of the player's tables.
/// </summary>
abstract class Drill(LocalServer server, ChallengeType kind, Func<Role, Table<Challenge>> table) : IFeature
{
    /// <summary>
    /// For this many milliseconds after setting out, an army can fight the next opponent without returning first.
    /// </summary>
    const long StaysMilliseconds = 120_000;

    const int MillisecondsPerSecond = 1000;

    protected LocalServer Server => server;
    public ChallengeType Kind => kind;

    public virtual void Register(Router router) =>
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                if (StateOf(player) is { } state)
                {
                    if (state.State != ChallengeState.CHALLENGE_NONE && GetEndTime(state) <= now)
                        OnArrival(player, state);
                    ShowRedPoint(player, GetMissingCondition(player) is null && HasOpenTry(state));
                }
        });

    /// <summary>
    /// Shows or hides the red point of this challenge in the city. All challenges share one property of the player,
    /// with a bit for each.
    /// </summary>
    void ShowRedPoint(Player player, bool isShown)
    {
        var bit = 1 << (int)kind;
        if (isShown)
            player.Role.ChallengeFlag |= bit;
        else
            player.Role.ChallengeFlag &= ~bit;
    }

    protected ChallengeConf? Terms => GameTables.Get<ChallengeConf>().Find("ChallengeType", (int)kind);

    /// <summary>
    /// Returns what the player still needs before they can take part, as a text key, or null if nothing.
    /// </summary>
    protected string? GetMissingCondition(Player player)
    {
        if (Terms is not { } terms)
            return null;
        var castle = player.Role.MainCityLevel;
        return ChallengeRules.Missing(castle, terms.OpenCastleLv, Eras.Now(server.World), terms.OpenEra) switch
        {
            ChallengeRules.Lack.Era => terms.EraNotice,
            ChallengeRules.Lack.Castle => terms.CastleNotice,
            _ => null,
        };
    }

    /// <summary>
    /// Returns whether the player has a try and an opponent left. Otherwise the city shows no red point for the
    /// challenge.
    /// </summary>
    protected virtual bool HasOpenTry(Challenge state) => state.Count < state.TotalCount && state.Armies > 0;

    /// <summary>
    /// Returns when the army arrives or is back, in seconds. Clients animate both ways by the milliseconds since it set
    /// out, so the server counts the same way.
    /// </summary>
    long GetEndTime(Challenge state)
    {
        var (there, back) = GetTravelTimes();
        var endTime = state.StartTime + there;
        if (state.State == ChallengeState.CHALLENGE_RETURN)
            endTime += back;
        return endTime / MillisecondsPerSecond;
    }

    /// <summary>Returns how long the army marches in each direction, in milliseconds.</summary>
    (long There, long Back) GetTravelTimes()
    {
        var route = GameTables.Get<InnerArmyLineConfig>().Find(Terms?.LineID ?? 0);
        return route is null ? (0, 0) : (route.ForwardTime, route.BackTime);
    }

    public Challenge? StateOf(Player player) => table(player.Role).Find(challenge => challenge.Type == kind);

    /// <summary>Returns the reason why an army can't take part, as a text key, or null if it can.</summary>
    protected abstract string? Refusal(Player player, Challenge state, Army army);

    /// <summary>Called when an army sets out, and when the player uses a try without a fight.</summary>
    protected virtual void OnSetOut(Challenge state) { }

    protected abstract void Fight(Player player, Army army, Challenge state);

    /// <summary>Called when the player wants the reward of a fight without fighting.</summary>
    public virtual void OnSkip(Session session) => session.Refuse("UIChallenge002"); // "You have no tries left today."

    /// <param name="isNextFight">Whether the army has just fought, and goes on to the next opponent.</param>
    public void OnAttack(Session session, string armyUid, bool isNextFight = false)
    {
        if (StateOf(session.Me) is not { } state || Armies.Of(session.Me, armyUid) is not { } army)
            return;
        var now = server.Clock.Now * MillisecondsPerSecond;
        var canStay = isNextFight && state.StartTime + StaysMilliseconds > now;
        if (canStay && state.State == ChallengeState.CHALLENGE_RETURN && state.OwnArmyUid == armyUid)
            OnArrival(session.Me, state);
        if (WhyNotAttack(session.Me, state, army) is { } refusal)
        {
            session.Refuse(refusal);
            return;
        }
        OnSetOut(state);
        state.OwnArmyUid = armyUid;
        state.StartTime = canStay ? now - GetTravelTimes().There : now;
        state.State = ChallengeState.CHALLENGE_MARCH;
        army.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_YANWU;
        session.Reply(
            ChallengeAnswers.SC_CHALLENGE_MSG_MARCH,
            new ChallengeMarch { Challenge = (int)kind, City = army.CityUID }
        );
    }

    string? WhyNotAttack(Player player, Challenge state, Army army)
    {
        if (GetMissingCondition(player) is { } condition)
            return condition;
        if (state.State != ChallengeState.CHALLENGE_NONE)
            return "UIChallenge003"; // "One moment, your army is still getting ready."
        return Armies.Obstacle(army) ?? Refusal(player, state, army);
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

        void Tell(Answer answer) =>
            server
                .Sessions.GetValueOrDefault(player)
                ?.Reply(answer, new ChallengeMarch { Challenge = (int)kind, City = army?.CityUID ?? "" });
    }

    /// <summary>Lets an army fight an NPC army, and gives the player a report.</summary>
    /// <param name="soldierFactor">The factor for the NPC army's number of soldiers.</param>
    /// <returns>The battle, and the uid of its report.</returns>
    protected (BattleOutcome Battle, string Report) Fight(
        Player player,
        Army army,
        NpcArmyConf npc,
        int terrain,
        float soldierFactor = 1,
        int stage = 0
    )
    {
        var (uid, seed) = Battles.Begin(server.World);
        var mine = BattleSide.Of(player, army);
        var theirs = BattleSide.Of(npc, soldierFactor);
        var battle = Battles.Fight(Battles.ArmyOf(player, army), Battles.ArmyOf(npc, soldierFactor), seed);
        var prize = PrizeOf(army, npc, terrain, stage);
        BattleReports.AddReport(player, attacked: true, new(uid, seed, prize, mine, theirs, battle), server.Clock.Now);
        if (battle.Won)
            server.Events.Tell(player, GameEvent.ChallengeWon, (int)kind);
        return (battle, uid);
    }

    protected BattlePrize PrizeOf(Army army, NpcArmyConf npc, int terrain, int stage = 0) =>
        BattlePrize.Challenge(army, new(npc.ID, kind, stage)) with
        {
            Terrain = terrain,
        };
}
