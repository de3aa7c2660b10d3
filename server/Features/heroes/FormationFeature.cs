using Common;
using Server.World;

namespace Server.Features;

/// <summary>Old heroes change a formation that they know for another of the same kind.</summary>
sealed class FormationFeature : IFeature
{
    const int Change = 16, Reset = 17;                                                       // requests, and their answers

    public void Register(Router router)
    {
        GrowthFeature.On(router, Change, static (session, hero, args) => OnChange(session, hero, args.Int()));
        GrowthFeature.On(router, Reset, static (session, hero, args) => OnReset(session, hero, args.Int()));
    }

    static PlainRow? Row(int formation) => GameTables.Get("FormationUp").Rows.FirstOrDefault(row => formation > 0 && row.Int("UpFormation") == formation);
    public static int BaseOf(int formation) => Row(formation)?.Int("BaseFormation") ?? formation;

    static void OnChange(Session session, Thing hero, int wanted)
    {
        if (Row(wanted) is not { } row || Known(hero, wanted) is not { } now) return;
        var needed = Math.Max(HeroLevels.ChangesFormation, row.Int("HeroLevel"));
        if (hero.Int("Level") < needed) session.Refuse("HeroSoldierReachLevel", needed);
        else Replace(session, hero, Change, now, wanted, [.. row.Pairs("ConsumeItem"), ("Copper", row.Long("ConsumeSilver"))]);
    }

    static void OnReset(Session session, Thing hero, int wanted)
    {
        if (Row(wanted) is null && Known(hero, wanted) is { } now)
            Replace(session, hero, Reset, now, wanted, [("Copper", GameTables.Get("FormationUp").Find("ID", 0)?.Long("ResetSilver") ?? 0)]);
    }

    /// <summary>Another one of the same kind that the hero knows.</summary>
    static int? Known(Thing hero, int wanted) => Armies.FormationsOf(hero) is var known && !known.Contains(wanted)
        ? known.Where(formation => BaseOf(formation) == BaseOf(wanted)).Select(static formation => (int?)formation).FirstOrDefault() : null;

    static void Replace(Session session, Thing hero, int what, int before, int after, IEnumerable<(string, long)> price)
    {
        if (Heroes.IsAway(session, hero) || !Costs.Pay(session, price)) return;
        var army = Armies.Of(session.Me, hero.Text("ArmyUID"));
        hero["FormationID"] = string.Join(',', Armies.FormationsOf(hero).Select(formation => formation == before ? after : formation));
        // The army that he leads stands in it from now on.
        if (army?.Text("ChiefUID") == hero.Uid && army.Int("Formation") == before) Armies.Lead(session.Me, army, after);
        GrowthFeature.Answer(session, hero, what, before, after);
    }
}
