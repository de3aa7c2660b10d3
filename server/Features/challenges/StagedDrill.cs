using Common;
using Server.World;

namespace Server.Features;

/// <summary>A challenge in stages, each held by an army of its own. A victory opens the next stage.</summary>
/// <param name="stages">The name of the table with the stages.</param>
/// <param name="number">The column of that table with the number of the stage.</param>
abstract class StagedDrill(LocalServer server, int kind, string stages, string number)
    : Drill(server, kind, static role => role.Challenges)
{
    protected PlainRow? Stage(int stage) => GameTables.Get(stages).Find(number, stage);

    protected virtual void OnWon(Player player, int stage) { }

    protected override void Fight(Player player, Army army, Challenge state)
    {
        var stage = state.CurrentIndex;
        if (Stage(stage) is not { } row || GameTables.Get<NpcArmyConf>().Find(row.Int("NpcID")) is not { } npc)
            return;
        var (battle, report) = Fight(player, army, npc, row, stage: stage);
        if (battle.Won)
        {
            state.CurrentIndex = stage + 1;
            Rewards.Give(player, Rewards.Of(row.Int("Reward")));
            OnWon(player, stage);
        }
        Server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                S2C_DELAYPULLINFO.S2C_DELAY_BATTLE_PULL_FIGHT_INFO,
                new FightToWatch
                {
                    Battle = report,
                    Kind = BattleType.BT_YANWU,
                    Opponent = $"{npc.ID},{Kind},{stage}",
                }
            );
    }
}

/// <summary>
/// A staged challenge with a few tries a day. Players can also spend a try on the reward of the last stage they won,
/// without a fight.
/// </summary>
abstract class DailyDrill(LocalServer server, int kind, string stages) : StagedDrill(server, kind, stages, "ArmyIndex")
{
    int Tries => GameTables.Get<ChallengeConf>().Find("ChallengeType", Kind)?.DailyCount ?? 0;

    public override void Register(Router router)
    {
        base.Register(router);
        router.EveryDay(player => Of(player).Count = 0);
        Server.Events.Listen(GameEvent.Entered, (player, _, _) => Of(player));
    }

    Challenge Of(Player player) =>
        StateOf(player) ?? player.Role.Challenges.Add(new() { Type = Kind, CurrentIndex = 1 });

    protected override bool HasOpenTry(Challenge state) => state.Count < Tries && Stage(state.CurrentIndex) is not null;

    protected override string? Refusal(Player player, Challenge state, Army army) =>
        state.Count >= Tries ? "UIChallenge002"
        : Stage(state.CurrentIndex) is null ? "UIChallenge_Done"
        : null;

    protected override void OnSetOut(Challenge state) => state.Count += 1;

    public override void OnSkip(Session session)
    {
        var state = Of(session.Me);
        var refusal = GetMissingCondition(session.Me)
            ?? (
                state.Count >= Tries ? "UIChallenge002"
                : Stage(state.CurrentIndex - 1) is null ? "Challenge_NoWin"
                : null
            );
        if (refusal is not null)
        {
            session.Refuse(refusal);
            return;
        }
        OnSetOut(state);
        Rewards.Show(session, Rewards.Give(session.Me, Rewards.Of(Stage(state.CurrentIndex - 1)!.Int("Reward"))));
        session.Reply(ChallengeAnswers.SC_CHALLENGE_MSG_JUMP_OVER);
    }
}

sealed class FormationDrillFeature(LocalServer server) : DailyDrill(server, 1, "FormationChallenge");

sealed class EliteDrillFeature(LocalServer server) : DailyDrill(server, 3, "EliteChallenge");
