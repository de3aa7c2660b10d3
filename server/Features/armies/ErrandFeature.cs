/*
 * Runs the timed work of armies at a place, from the check before they set out to the pay when
 * they leave. Begin parks the army in the garrison and adds a row to the player's TileWorks; End
 * finds that row by the army's uid, removes it and pays out. Work that ran its full time leaves a
 * row in FinishedTileWorks, which Refusal counts against the day's limit until the daily reset.
 * Begin repeats none of Refusal's checks.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Armies that gather, search, train or salvage at a place, and what they bring home from it.</summary>
sealed class ErrandFeature(LocalServer server) : IFeature
{
    /// <summary>The smallest number of heroes that an army needs for any work except training.</summary>
    const int LeastHeroes = 5;

    public void Register(Router router) => router.EveryDay(static player => player.Role.FinishedTileWorks.Clear());

    static CollectConfig RowOf(CollectType kind) => GameTables.Get<CollectConfig>().Find("Type", (int)kind)!;

    /// <summary>Returns the reason why an army can't set out for this work, as a text key, or null if it can.</summary>
    public static string? Refusal(Player player, Army army, Errand errand, int rounds)
    {
        // Only stamina limits training; the number of heroes and the daily limit don't matter for
        // it.
        if (errand.Kind == CollectType.CT_TRAIN)
            return rounds < 1 || rounds > Common.FieldTraining.Rounds(Armies.StaminaOf(player, army))
                ? "culti_msg_info_33"
                : null;
        if (Armies.HeroesOf(player, army).Count() < LeastHeroes)
            return "map_msg_error_68";
        // Armies that are still marching or working take up a slot too. With a MaxCount of 3, one
        // finished, one underway and one marching make 3, so the next is refused.
        var today =
            player.Role.FinishedTileWorks.Count(row => row.Type == errand.Kind)
            + player.Role.TileWorks.Count(row => row.Type == errand.Kind)
            + player.Role.Marches.Count(row => row.Purpose == errand.Purpose);
        return today >= RowOf(errand.Kind).MaxCount ? "March_EnoughToday" : null;
    }

    public void Begin(Player player, Army army, Errand errand, (int X, int Y) place, int rounds)
    {
        var now = server.Clock.Now;
        // Zero rounds still last one TimeCost. If that is 600, both 0 and 1 rounds take 600, and 3
        // rounds take 1800.
        var end = now + RowOf(errand.Kind).TimeCost * Math.Max(1, rounds);
        Garrisons.Add(player, army, place, errand.OnTile, errand.Purpose, end);
        army.MoveStatus = errand.Status;
        army.PredictTime = end;
        player.Role.TileWorks.Add(
            new()
            {
                X = place.X,
                Y = place.Y,
                ArmyUid = army.Uid,
                Type = errand.Kind,
                TrainingType = rounds > 0 ? 1 : 0,
                Maximum = rounds,
                BeginTime = now,
            }
        );
    }

    /// <summary>
    /// Ends an army's work before it goes home. If it is recalled early, finished rounds of training count, but other
    /// work brings nothing.
    /// </summary>
    public void End(Player player, Army army)
    {
        var underway = player.Role.TileWorks;
        // The row is gone after the first call, so ending the same work twice pays once.
        if (underway.Find(other => other.ArmyUid == army.Uid) is not { } work)
            return;
        var now = server.Clock.Now;
        var kind = work.Type;
        var place = (X: work.X, Y: work.Y);
        var row = RowOf(kind);
        // Only whole rounds count: 1500 elapsed at a TimeCost of 600 gives 2.
        var finishedRounds = (int)((now - work.BeginTime) / row.TimeCost);
        var rounds = work.Maximum;
        underway.Remove(work);
        if (kind == CollectType.CT_TRAIN)
            TeachHeroes(player, army, place, row, Math.Min(rounds, finishedRounds));
        else if (finishedRounds > 0)
            BringRewards(player, army, place, row);
        // Work cut short leaves no finished row, so it gives its slot of the day back.
        if (finishedRounds < Math.Max(1, rounds))
            return;
        player.Role.FinishedTileWorks.Add(
            new()
            {
                X = place.X,
                Y = place.Y,
                Type = kind,
                EndTime = now,
            }
        );
        server.Events.Tell(player, GameEvent.WorkDone, (int)kind);
        if (kind == CollectType.CT_SEARCH)
            Whereabouts.TellSearch(server, player, place);
    }

    void TeachHeroes(Player player, Army army, (int X, int Y) place, CollectConfig row, int rounds)
    {
        var level = server.Places.ResourceAt(place.X, place.Y).Level;
        var experience = Common.FieldTraining.Experience(
            [.. row.ExpBase.Select(int.Parse)],
            row.ExpAdd,
            row.ResSoldierFactor,
            Eras.Now(server.World),
            level,
            army.TotalCount
        );
        foreach (var hero in Armies.HeroesOf(player, army))
            Heroes.GainExperience(player, hero, rounds * experience);
        if (rounds > 0)
            News.Tell(server, player, "Errand_Learned", News.Text(AmountArgument.Of(rounds * experience)));
    }

    void BringRewards(Player player, Army army, (int X, int Y) place, CollectConfig row)
    {
        // A fixed reward from the table takes precedence over the field's own output. OutputType
        // counts from 1, the list of ids from 0.
        List<Drop> found =
            row.RewardID is > 0 and var reward ? Rewards.Of(reward)
            : Fields.At(server, place.X, place.Y) is { } field
                ? [Rewards.One(Purse.ResourceIds[field.OutputType - 1], LoadOf(field))]
            : [];
        News.Tell(server, player, Rewards.Give(player, found), "Errand_Brought");

        // More soldiers carry more. An Output of 100, a ResMul of 2 and 5000 soldiers at a
        // ResSoldierFactor of 10000 give 100 * 2 * 1.5 = 300.
        int LoadOf(ResourcesBlockConfig field) =>
            (int)(field.Output * row.ResMul * (1 + (float)army.TotalCount / row.ResSoldierFactor));
    }
}
