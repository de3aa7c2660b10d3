using Common;
using Server.World;

namespace Server.Features;

/// <summary>Armies that gather, search, train or salvage at a place, and what they bring home from it.</summary>
sealed class ErrandFeature(LocalServer server) : IFeature
{
    const string Underway = RecordNameDefine.RECORDNAME_ARMY_COLLECT;
    const string Done = RecordNameDefine.RECORDNAME_HISTROY_COLLECT;

    /// <summary>The smallest number of heroes that an army needs for any work except training.</summary>
    const int LeastHeroes = 5;

    public void Register(Router router) => router.EveryDay(static player => player.Thing.Table(Done).Clear());

    static PlainRow RowOf(CollectType kind) => GameTables.Get("CollectConfig").Find("Type", (int)kind)!;

    /// <summary>Returns the reason why an army can't set out for this work, as a text key, or null if it can.</summary>
    public static string? Refusal(Player player, Thing army, Errand errand, int rounds)
    {
        if (errand.Kind == CollectType.CT_TRAIN)
            return rounds < 1 || rounds > Common.FieldTraining.Rounds(Armies.StaminaOf(player, army))
                ? "culti_msg_info_33"
                : null;
        if (Armies.HeroesOf(player, army).Count() < LeastHeroes)
            return "map_msg_error_68";
        var today =
            player.Thing.Table(Done).Rows.Count(row => row.Is("type", errand.Kind))
            + player.Thing.Table(Underway).Rows.Count(row => row.Is("type", errand.Kind))
            + player
                .Thing.Table(RecordNameDefine.RECORDNAME_MARCH)
                .Rows.Count(row => row.Is("purpose", errand.Purpose));
        return today >= RowOf(errand.Kind).Int("MaxCount") ? "March_EnoughToday" : null;
    }

    public void Begin(Player player, Thing army, Errand errand, (int X, int Y) place, int rounds)
    {
        var now = server.Clock.Now;
        var end = now + RowOf(errand.Kind).Int("TimeCost") * Math.Max(1, rounds);
        Garrisons.Add(player, army, place, errand.OnTile, errand.Purpose, end);
        army["MoveStatus"] = errand.Status;
        army["PredictTime"] = end;
        player
            .Thing.Table(Underway)
            .Add(
                ("x", place.X),
                ("y", place.Y),
                ("army uid", army.Uid),
                ("type", errand.Kind),
                ("training type", rounds > 0 ? 1 : 0),
                ("maximum", rounds),
                ("begin time", now)
            );
    }

    /// <summary>
    /// Ends an army's work before it goes home. If it is recalled early, finished rounds of training count, but other
    /// work brings nothing.
    /// </summary>
    public void End(Player player, Thing army)
    {
        var underway = player.Thing.Table(Underway);
        if (underway.RowBy("army uid", army.Uid) is not { } work)
            return;
        var now = server.Clock.Now;
        var kind = (CollectType)work.Int("type");
        var place = (X: work.Int("x"), Y: work.Int("y"));
        var row = RowOf(kind);
        var finishedRounds = (int)((now - work.Long("begin time")) / row.Int("TimeCost"));
        var rounds = work.Int("maximum");
        underway.Remove(work);
        if (kind == CollectType.CT_TRAIN)
            TeachHeroes(player, army, place, row, Math.Min(rounds, finishedRounds));
        else if (finishedRounds > 0)
            BringRewards(player, army, place, row);
        if (finishedRounds < Math.Max(1, rounds))
            return;
        player.Thing.Table(Done).Add(("x", place.X), ("y", place.Y), ("type", kind), ("end time", now));
        server.Events.Tell(player, GameEvent.WorkDone, (int)kind);
        if (kind == CollectType.CT_SEARCH)
            Whereabouts.TellSearch(server, player, place);
    }

    void TeachHeroes(Player player, Thing army, (int X, int Y) place, PlainRow row, int rounds)
    {
        var level = server.Places.ResourceAt(place.X, place.Y).Level;
        var experience = Common.FieldTraining.Experience(
            [.. row.List("ExpBase").Select(int.Parse)],
            row.Int("ExpAdd"),
            row.Int("ResSoldierFactor"),
            Eras.Now(server.World),
            level,
            army.Int("TotalCount")
        );
        foreach (var hero in Armies.HeroesOf(player, army))
            Heroes.GainExperience(player, hero, rounds * experience);
        if (rounds > 0)
            News.Tell(server, player, "Errand_Learned", News.Text(AmountArgument.Of(rounds * experience)));
    }

    void BringRewards(Player player, Thing army, (int X, int Y) place, PlainRow row)
    {
        List<Drop> found =
            row.Int("RewardID") is > 0 and var reward ? Rewards.Of(reward)
            : Fields.At(server, place.X, place.Y) is { } field
                ? [Rewards.One(Purse.ResourceIds[field.Int("OutputType") - 1], LoadOf(field))]
            : [];
        News.Tell(server, player, Rewards.Give(player, found), "Errand_Brought");

        int LoadOf(PlainRow field) =>
            (int)(
                field.Int("Output")
                * row.Float("ResMul")
                * (1 + (float)army.Int("TotalCount") / row.Int("ResSoldierFactor"))
            );
    }
}
