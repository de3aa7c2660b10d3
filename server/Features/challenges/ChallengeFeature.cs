using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A kind of challenge, for which an army leaves the city, fights and returns. No soldiers are lost. Its state is the
/// row of its kind in one of the player's tables.
/// </summary>
abstract class ChallengeFeature(LocalServer server, ChallengeType kind, Func<Role, Table<Challenge>> table) : IFeature
{
    /// <summary>
    /// For this many milliseconds after an army has set out, the next fight can begin without another march.
    /// </summary>
    const long StaysMilliseconds = 120_000;

    /// <summary>
    /// The state "taken" of a reward in the player's table. There is no other state, because players get these rewards
    /// immediately.
    /// </summary>
    protected const int Given = 1;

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
        if (isShown)
            player.Role.ChallengeFlag |= ChallengeRules.FlagOf(kind);
        else
            player.Role.ChallengeFlag &= ~ChallengeRules.FlagOf(kind);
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
        return endTime / TimeSpan.MillisecondsPerSecond;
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
    public virtual void OnSkip(Session session) => session.Refuse(ChallengeRules.NoTriesLeft);

    /// <param name="isNextFight">Whether the fight can begin without a march if it follows soon after the last
    /// one.</param>
    public void OnAttack(Session session, string armyUid, bool isNextFight = false)
    {
        if (StateOf(session.Me) is not { } state || Armies.Of(session.Me, armyUid) is not { } army)
            return;
        var now = server.Clock.Now * TimeSpan.MillisecondsPerSecond;
        var skipsMarch = isNextFight && state.StartTime + StaysMilliseconds > now;
        if (skipsMarch && state.State == ChallengeState.CHALLENGE_RETURN && state.OwnArmyUid == armyUid)
            OnArrival(session.Me, state);
        if (WhyNotAttack(session.Me, state, army) is { } refusal)
        {
            session.Refuse(refusal);
            return;
        }
        OnSetOut(state);
        state.OwnArmyUid = armyUid;
        state.StartTime = skipsMarch ? now - GetTravelTimes().There : now;
        state.State = ChallengeState.CHALLENGE_MARCH;
        army.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_YANWU;
        session.Reply(
            ChallengeAnswers.SC_CHALLENGE_MSG_MARCH,
            new ChallengeMarch { Challenge = kind, City = army.CityUID }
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

    /// <summary>Lets the army fight if it was on its way to the opponent. Otherwise ends the challenge.</summary>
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
        army?.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
        state.State = ChallengeState.CHALLENGE_NONE;
        state.OwnArmyUid = "";
        Tell(ChallengeAnswers.SC_CHALLENGE_MSG_CHALLENGE_OVER);

        void Tell(Answer answer) =>
            server
                .Sessions.GetValueOrDefault(player)
                ?.Reply(answer, new ChallengeMarch { Challenge = kind, City = army?.CityUID ?? "" });
    }

    /// <summary>A part of an army that fights several times in a row.</summary>
    /// <param name="Soldiers">Returns the soldiers that a hero still has, or 0 for heroes who don't fight.</param>
    /// <param name="Leader">The hero to show for the army, because its own leader may not fight.</param>
    /// <param name="Series">The seed of the first fight in the row, or null if this is the first one.</param>
    protected sealed record Detachment(Func<Hero, int> Soldiers, Hero Leader, uint? Series);

    /// <summary>Lets an army fight an NPC army, and gives the player a report.</summary>
    /// <param name="terrain">The battlefield, as a type in the table "BattleTerrainType".</param>
    /// <param name="soldierFactor">The factor for the NPC army's number of soldiers.</param>
    /// <param name="detachment">The part of the army that fights, or null if all of it does.</param>
    protected FoughtBattle FightNpcs(
        Player player,
        Army army,
        NpcArmyConf npc,
        int terrain,
        float soldierFactor = 1,
        int stage = 0,
        Detachment? detachment = null
    )
    {
        var (uid, seed) = Battles.Begin(server.World);
        var prize = BattlePrize.Challenge(army, new(npc.ID, kind, stage)) with
        {
            Battlefield = terrain,
            Series = detachment?.Series,
        };
        var mine = BattleSide.Of(player, army, detachment?.Soldiers, leader: detachment?.Leader);
        var theirs = BattleSide.Of(npc, soldierFactor);
        var outcome = Battles.Fight(
            Battles.WriteArmy(player, army, soldiers: detachment?.Soldiers),
            Battles.WriteArmy(npc, soldierFactor),
            seed
        );
        var battle = new FoughtBattle(uid, seed, prize, mine, theirs, outcome);
        BattleReports.AddReport(player, isAttacker: true, battle, server.Clock.Now);
        if (outcome.Won)
            server.Events.Tell(player, GameEvent.ChallengeWon, (int)kind);
        return battle;
    }
}
