using Common;
using Server.World;

namespace Server.Features;

/// <summary>Armies that gather, search, train or salvage at a place, and what they bring home from it.</summary>
sealed class ArmyWorkFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.AtStart(RemoveLostWork);
        router.EveryDay(static player => player.Role.FinishedTileWorks.Clear());
    }

    /// <summary>
    /// Corrects worlds from older versions, which kept the work of armies that were disbanded with their city. It would
    /// count against the daily limit for ever.
    /// </summary>
    void RemoveLostWork()
    {
        foreach (var player in server.World.Players)
        foreach (var work in player.Role.TileWorks.Where(work => Armies.Of(player, work.ArmyUid) is null).ToList())
            work.Table.Remove(work);
    }

    static CollectConfig RulesOf(CollectType kind) => GameTables.Get<CollectConfig>().Find("Type", (int)kind)!;

    /// <summary>Returns the reason why an army can't set out for this work, as a text key, or null if it can.</summary>
    public static string? Refusal(Player player, Army army, ArmyWork work, int rounds)
    {
        if (work.Kind == CollectType.CT_TRAIN)
            return rounds < 1 || rounds > FieldTraining.Rounds(Armies.StaminaOf(player, army))
                ? MarchRefusals.TooTiredToTrain
                : null;
        if (Armies.HeroesOf(player, army).Count() < WorkRules.MinHeroes(work.Kind))
            return MarchRefusals.TooFewHeroes;
        var remaining = WorkRules.RemainingToday(
            RulesOf(work.Kind).MaxCount,
            finished: player.Role.FinishedTileWorks.Count(done => done.Type == work.Kind),
            atWork: player.Role.TileWorks.Count(begun => begun.Type == work.Kind),
            onTheWay: player.Role.Marches.Count(march => march.Purpose == work.Purpose)
        );
        return remaining == 0 ? "March_EnoughToday" : null;
    }

    public void Begin(Player player, Army army, ArmyWork work, (int X, int Y) place, int rounds)
    {
        var now = server.Clock.Now;
        var end = now + RulesOf(work.Kind).TimeCost * Math.Max(1, rounds);
        StandingArmies.Add(player, army, place, work.Purpose, end);
        army.MoveStatus = work.Status;
        army.PredictTime = end;
        player.Role.TileWorks.Add(
            new()
            {
                X = place.X,
                Y = place.Y,
                ArmyUid = army.Uid,
                Type = work.Kind,
                TrainingType = rounds > 0,
                Maximum = rounds,
                BeginTime = now,
            }
        );
    }

    /// <summary>
    /// Ends an army's work before it goes home. If it is called home early, finished rounds of training count, but
    /// other work brings nothing.
    /// </summary>
    public void End(Player player, Army army)
    {
        if (player.Role.TileWorks.Find(work => work.ArmyUid == army.Uid) is not { } work)
            return;
        var now = server.Clock.Now;
        var kind = work.Type;
        var place = (work.X, work.Y);
        var rules = RulesOf(kind);
        // Only training can have several rounds.
        var rounds = Math.Max(1, work.Maximum);
        var finishedRounds = (int)Math.Min(rounds, (now - work.BeginTime) / rules.TimeCost);
        work.Table.Remove(work);
        if (kind == CollectType.CT_TRAIN)
            TeachHeroes(player, army, place, rules, finishedRounds);
        else if (finishedRounds > 0)
            BringRewards(player, army, place, rules);
        if (finishedRounds < rounds)
            return;
        player.Role.FinishedTileWorks.Add(
            new()
            {
                X = work.X,
                Y = work.Y,
                Type = kind,
                EndTime = now,
            }
        );
        server.Events.Tell(player, GameEvent.WorkDone, (int)kind);
        if (kind == CollectType.CT_SEARCH)
            RegionalEvents.TellSearch(server, player, place);
    }

    void TeachHeroes(Player player, Army army, (int X, int Y) place, CollectConfig rules, int rounds)
    {
        var level = server.Places.ResourceAt(place.X, place.Y).Level;
        var experience = FieldTraining.Experience(
            [.. rules.ExpBase.Select(int.Parse)],
            rules.ExpAdd,
            rules.ResSoldierFactor,
            Eras.Now(server.World),
            level,
            army.TotalCount
        );
        foreach (var hero in Armies.HeroesOf(player, army))
            Heroes.GainExperience(player, hero, rounds * experience);
        if (rounds > 0)
            News.Tell(server, player, "Errand_Learned", News.Text(AmountArgument.Of(rounds * experience)));
    }

    void BringRewards(Player player, Army army, (int X, int Y) place, CollectConfig rules)
    {
        List<Drop> rewards = [];
        if (rules.RewardID > 0)
            rewards = Rewards.Of(rules.RewardID);
        else if (Fields.At(server, place.X, place.Y) is { } field)
        {
            var amount = field.Output * rules.ResMul * (1 + (float)army.TotalCount / rules.ResSoldierFactor);
            rewards.Add(Rewards.One(Currencies.IdOf((ResType)field.OutputType), (int)amount));
        }
        News.Tell(server, player, Rewards.Give(player, rewards), "Errand_Brought");
    }
}
