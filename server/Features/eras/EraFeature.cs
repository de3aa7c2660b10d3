using Common;
using Server.World;

namespace Server.Features;

/// <summary>The beginning of each era when its time has come, and the rewards that every player gets for it.</summary>
sealed class EraFeature(LocalServer server) : IFeature
{
    const int FirstReward = 11600;
    const int Waiting = (int)TrendAwardState.ERA_REWARD_NOT_RECEIVE;
    const int Taken = (int)TrendAwardState.ERA_REWARD_RECEIVE;

    public void Register(Router router)
    {
        router.On(CS_Award.CS_SUB_MSG_QUERY_DATA, (session, _) => Tell(session));
        router.On(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, (session, args) =>
        {
            var era = args.Int();
            if (
                session.Role.Table("WorldTrendRewardRec").RowBy("era", era) is not { } gift
                || gift.Int("state") != Waiting
            )
                return;
            gift["state"] = Taken;
            Rewards.Give(session.Me, Rewards.Of(gift.Int("award")));
            session.Reply(SC_SUB_Info.SC_SUB_MSG_RECEIVE_REWARD, era);
        });
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            Eras.Reach(player);
            AddRewards(player);
        });
        router.EverySecond(now =>
        {
            var era = Eras.Now(server.World);
            if (
                Eras.Row(era) is not { } row
                || Eras.Row(era + 1) is null
                || Eras.StartOf(server.World) == 0
                || now < Eras.StartOf(server.World) + row.Long("MaxTime")
            )
                return;
            Begin(era + 1);
        });
    }

    /// <summary>Begins an era, and updates all players who are online.</summary>
    public void Begin(int era)
    {
        Eras.Begin(server.World, era, server.Clock.Now);
        server.Rules.Feature<TechnologyFeature>().EraBegun();
        if (Eras.Row(era) is { } begun)
            server.Rules.Proclaim("Herald_Era", News.Text(begun["AgeName"]), News.Text(begun["Result"]));
        foreach (var (player, session) in server.Sessions)
        {
            AddRewards(player);
            server.Rules.Feature<RuinsFeature>().OpenTasks(player);
            Tell(session);
        }
    }

    /// <summary>Adds a reward for each era so far, which the player can then take.</summary>
    void AddRewards(Player player)
    {
        var gifts = player.Thing.Table("WorldTrendRewardRec");
        for (var era = 0; era <= Eras.Now(server.World); era++)
        {
            if (gifts.RowBy("era", era) is not null)
                continue;
            gifts.Add(("era", era), ("award", FirstReward + era), ("state", Waiting));
            if (era == 0)
                continue;
            if (StyleFeature.BringsLooks(player, era))
                Marks.Set(player, Marks.Looks);
            server.Sessions.GetValueOrDefault(player)?.Reply(S2C_NOTIFY_TYPE.NEW_NOTIFY_NEW_ERA, 1);
        }
    }

    void Tell(Session session)
    {
        var world = session.World;
        var era = Eras.Now(session.World);
        session.Reply(SC_SUB_Info.SC_SUB_MSG_QUERY_DAYS, Eras.Row(era)?.Int("MaxTime") ?? 0);
        var cities = world.Players.Sum(static player => player.Own(Schema.CityOwner).Count);
        var ranks = world
            .All(Alliances.Kind)
            .GroupBy(static alliance => alliance.Int("state"))
            .SelectMany(static rank => new object[] { rank.Key, rank.Count() });
        session.Reply(
            SC_SUB_Info.SC_SUB_MSG_QUERY_DATA,
            [era, Eras.StartOf(world), Eras.CastleLimit(world), Eras.LevelLimit(world), cities, .. ranks]
        );
    }
}
