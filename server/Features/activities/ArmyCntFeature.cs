using Common;
using Server.World;
using static Server.Holdings.AwardState;

namespace Server.Features;

/// <summary>
/// Rewards for the most soldiers that a player's armies have ever had. Losing soldiers later takes no reward away.
/// </summary>
sealed class ArmyCntFeature(LocalServer server) : IFeature
{
    const int Given = 1;

    static IReadOnlyList<PlainRow> Stages => GameTables.Rewards("CapacityReward").Rows;

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Mark(player));
        router.EverySecond(_ =>
        {
            foreach (var player in server.Sessions.Keys)
                Count(player);
        });
        router.On(CS_ARMY_REWARD.CS_ARMY_REWARD_LIST, (session, _) =>
        {
            Count(session.Me);
            session.Reply(
                SC_ARMY_REWARD.SC_ARMY_REWARD_LIST,
                [
                    session.Role.Int("ArmyStrength"),
                    Stages.Count,
                    .. Stages.SelectMany(stage => (object[])[stage.Int("ID"), StateOf(session.Me, stage), ""]),
                ]
            );
        });
        router.On(CS_ARMY_REWARD.CS_ARMY_REWARD_GET, (session, args) => Take(session, args.Int()));
    }

    void Count(Player player)
    {
        var before = player.Thing.Int("ArmyStrength");
        var now = Armies.Led(player).Sum(static army => army.Int("TotalCount"));
        if (now <= before)
            return;
        player.Thing["ArmyStrength"] = now;
        if (Stages.Any(stage => stage.Int("Capacity") > before && stage.Int("Capacity") <= now))
            Mark(player);
    }

    void Mark(Player player) =>
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET,
                Stages.Any(stage => StateOf(player, stage) == Ready) ? 1 : 0
            );

    static int StateOf(Player player, PlainRow stage) =>
        player.Thing.Table("army_reward_rec").RowBy("stage", stage.Int("ID")) is not null ? Taken
        : player.Thing.Int("ArmyStrength") >= stage.Int("Capacity") ? Ready
        : TooEarly;

    /// <summary>
    /// Gives the reward if it's ready. The answer always holds the current state, so a repeated request does no harm.
    /// </summary>
    void Take(Session session, int id)
    {
        if (GameTables.Rewards("CapacityReward").Find("ID", id) is not { } stage)
            return;
        var ready = StateOf(session.Me, stage) == Ready;
        if (ready)
        {
            session.Role.Table("army_reward_rec").Add(("stage", id));
            Rewards.Give(session.Me, Rewards.Of(stage.Int("RewardID")));
        }
        session.Reply(SC_ARMY_REWARD.SC_ARMY_REWARD_GET, id, ready ? Given : 0, StateOf(session.Me, stage));
        Mark(session.Me);
    }
}
