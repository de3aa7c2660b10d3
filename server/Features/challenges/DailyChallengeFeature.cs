/*
 * Adds a daily limit of tries to a staged challenge, and lets the player spend a try on a reward
 * without fighting. Count holds the tries used today: OnSetOut raises it, the daily handler resets
 * it, and HasOpenTry, Refusal and OnSkip compare it with TriesPerDay. The two concrete challenges
 * differ only in their kind and stage table.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A staged challenge with a few tries a day. Players can also spend a try on the reward of the last stage they won,
/// without a fight.
/// </summary>
abstract class DailyChallengeFeature(LocalServer server, ChallengeType kind, string stageTable)
    : StagedChallengeFeature(server, kind, stageTable, "ArmyIndex")
{
    /// <summary>
    /// Without terms the limit is 0, so even a Count of 0 is refused.
    /// </summary>
    int TriesPerDay => Terms?.DailyCount ?? 0;

    public override void Register(Router router)
    {
        base.Register(router);
        router.EveryDay(player => Of(player).Count = 0);
        Server.Events.Listen(GameEvent.Entered, (player, _, _) => Of(player));
    }

    /// <summary>
    /// Creates the missing row at stage 1, so callers always get a state.
    /// </summary>
    Challenge Of(Player player) =>
        StateOf(player) ?? player.Role.Challenges.Add(new() { Type = Kind, CurrentIndex = 1 });

    protected override bool HasOpenTry(Challenge state) =>
        state.Count < TriesPerDay && FindStage(state.CurrentIndex) is not null;

    protected override string? Refusal(Player player, Challenge state, Army army)
    {
        if (state.Count >= TriesPerDay)
            return ChallengeRules.NoTriesLeft;
        // A missing row for the current stage means that no stage is left to fight.
        return FindStage(state.CurrentIndex) is null ? "UIChallenge_Done" : null;
    }

    protected override void OnSetOut(Challenge state) => state.Count += 1;

    public override void OnSkip(Session session)
    {
        var state = Of(session.Me);
        // The stage before the current one: at CurrentIndex 4 the reward is that of stage 3.
        var lastWonStage = FindStage(state.CurrentIndex - 1);
        if (GetMissingCondition(session.Me) is { } condition)
            session.Refuse(condition);
        else if (state.Count >= TriesPerDay)
            session.Refuse(ChallengeRules.NoTriesLeft);
        else if (lastWonStage is null)
            session.Refuse("Challenge_NoWin");
        else
        {
            // Uses up a try but leaves CurrentIndex alone, so the same stage can pay again while
            // tries remain.
            OnSetOut(state);
            Rewards.Show(session, Rewards.Give(session.Me, Rewards.Of(lastWonStage.Int("Reward"))));
            session.Reply(ChallengeAnswers.SC_CHALLENGE_MSG_JUMP_OVER);
        }
    }
}

sealed class OldFormationChallengeFeature(LocalServer server)
    : DailyChallengeFeature(server, ChallengeType.CHALLENGE_FORMATION, "FormationChallenge");

sealed class EliteChallengeFeature(LocalServer server)
    : DailyChallengeFeature(server, ChallengeType.CHALLENGE_ELITE, "EliteChallenge");
