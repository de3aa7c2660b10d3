using Common;
using Server.World;

namespace Server.Features;

/// <summary>The beginning of each era when its time has come, and the rewards that every player gets for it.</summary>
sealed class EraFeature(LocalServer server) : IFeature
{
    /// <summary>The id of the reward for era 0. The rewards for later eras follow it.</summary>
    const int FirstReward = 11600;

    public void Register(Router router)
    {
        router.On(CS_Award.CS_SUB_MSG_QUERY_DATA, (session, _) => SendStatus(session));
        router.On<int>(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, OnCollectReward);
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            Eras.UpdatePlayer(player);
            AddRewards(player);
        });
        router.EverySecond(BeginNextIfDue);
    }

    void BeginNextIfDue(long now)
    {
        var nextEra = Eras.Now(server.World) + 1;
        if (Eras.Row(nextEra) is not null && Eras.IsTimeOver(server.World, now))
            Begin(nextEra);
    }

    static void OnCollectReward(Session session, int era)
    {
        var reward = session.Role.EraRewards.Find(reward => reward.Era == era);
        if (reward is not { State: TrendAwardState.ERA_REWARD_NOT_RECEIVE })
            return;
        reward.State = TrendAwardState.ERA_REWARD_RECEIVE;
        Rewards.Give(session.Me, Rewards.Of(reward.Award));
        session.Reply(SC_SUB_Info.SC_SUB_MSG_RECEIVE_REWARD, era);
    }

    /// <summary>Begins an era, and updates all players who are online.</summary>
    public void Begin(int era)
    {
        Eras.Begin(server.World, era, server.Clock.Now);
        server.Rules.Feature<ResearchFeature>().OnEraBegun();
        if (Eras.Row(era) is { } newEra)
            server.Rules.Proclaim("Herald_Era", News.Text(newEra.AgeName), News.Text(newEra.Result));
        foreach (var (player, session) in server.Sessions)
        {
            AddRewards(player);
            server.Rules.Feature<RuinsFeature>().OpenTasks(player);
            SendStatus(session);
        }
    }

    /// <summary>Adds the rewards of all eras so far that the player doesn't have yet.</summary>
    void AddRewards(Player player)
    {
        var rewards = player.Role.EraRewards;
        for (var era = 0; era <= Eras.Now(server.World); era++)
        {
            if (rewards.Exists(reward => reward.Era == era))
                continue;
            rewards.Add(
                new()
                {
                    Era = era,
                    Award = FirstReward + era,
                    State = TrendAwardState.ERA_REWARD_NOT_RECEIVE,
                }
            );
            // The first reward comes with the first login, so it doesn't announce a new era.
            if (era == 0)
                continue;
            if (LookFeature.BringsLooks(player, era))
                Marks.Set(player, RedNoteType.RNT_STYLE);
            server
                .Sessions.GetValueOrDefault(player)
                ?.Reply(S2C_NOTIFY_TYPE.NEW_NOTIFY_NEW_ERA, new RedPointState { IsOn = true });
        }
    }

    static void SendStatus(Session session)
    {
        var world = session.World;
        var era = Eras.Now(world);
        // Send the duration first, because clients update their windows after the second answer.
        session.Reply(SC_SUB_Info.SC_SUB_MSG_QUERY_DAYS, (int)(Eras.Row(era)?.MaxTime ?? 0));
        session.Reply(
            SC_SUB_Info.SC_SUB_MSG_QUERY_DATA,
            new EraStatus
            {
                Era = era,
                Begin = Eras.StartOf(world),
                HighestCastleLevel = Eras.CastleLimit(world),
                HighestHeroLevel = Eras.LevelLimit(world),
                Cities = world.Players.Sum(static player => player.Own<City>().Count),
                AllianceRanks =
                [
                    .. world
                        .All<Alliance>()
                        .GroupBy(static alliance => alliance.State)
                        .Select(static rank => new AllianceRankCount { Rank = rank.Key, Alliances = rank.Count() }),
                ],
            }
        );
    }
}
