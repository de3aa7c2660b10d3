using Common;
using Server.World;

namespace Server.Features;

/// <summary>A challenge in stages, each held by an army of its own. A victory opens the next stage.</summary>
/// <param name="stageTable">The name of the table with the stages.</param>
/// <param name="numberColumn">The column of that table with the number of the stage.</param>
abstract class StagedChallengeFeature(LocalServer server, ChallengeType kind, string stageTable, string numberColumn)
    : ChallengeFeature(server, kind, static role => role.Challenges)
{
    protected PlainRow? FindStage(int number) => GameTables.Get(stageTable).Find(numberColumn, number);

    protected virtual void OnWon(Player player, int stage) { }

    protected override void Fight(Player player, Army army, Challenge state)
    {
        var stage = state.CurrentIndex;
        if (FindStage(stage) is not { } row || GameTables.Get<NpcArmyConf>().Find(row.Int("NpcID")) is not { } npc)
            return;
        var battle = FightNpcs(player, army, npc, row.Int("Terrian"), stage: stage);
        if (battle.Outcome.Won)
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
                    Battle = battle.Uid,
                    Kind = BattleType.BT_YANWU,
                    Opponent = battle.Prize.Info,
                }
            );
    }
}
