using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The formations of heroes. Those of a high level can replace one that they know by another one of the same kind.
/// </summary>
sealed class FormationFeature : IFeature
{
    public void Register(Router router)
    {
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_FORMATION_UP, static (session, hero, args) =>
            OnChange(session, hero, args.Int())
        );
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_FORMATION_RESET, static (session, hero, args) =>
            OnReset(session, hero, args.Int())
        );
    }

    static void OnChange(Session session, Thing hero, int wanted)
    {
        if (Armies.Change(wanted) is not { } row || Known(hero, wanted) is not { } now)
            return;
        var needed = Math.Max(HeroLevels.ChangesFormation, row.Int("HeroLevel"));
        if (hero.Int("Level") < needed)
            session.Refuse("HeroSoldierReachLevel", needed);
        else
            Replace(
                session,
                hero,
                HeroAnswers.SC_SUB_MSG_FORMATION_UP_SUCESS,
                now,
                wanted,
                [.. row.Pairs("ConsumeItem"), ("Copper", row.Long("ConsumeSilver"))]
            );
    }

    static void OnReset(Session session, Thing hero, int wanted)
    {
        if (Armies.Change(wanted) is null && Known(hero, wanted) is { } now)
            Replace(
                session,
                hero,
                HeroAnswers.SC_SUB_MSG_FORMATION_RESET_SUCESS,
                now,
                wanted,
                [("Copper", GameTables.Get("FormationUp").Find("ID", 0)?.Long("ResetSilver") ?? 0)]
            );
    }

    /// <summary>
    /// Returns the formation that the wanted one would replace, or null if the hero already knows it or none of its
    /// kind.
    /// </summary>
    static int? Known(Thing hero, int wanted) =>
        Armies.FormationsOf(hero) is var known && !known.Contains(wanted)
            ? known
                .Where(formation => Armies.KindOf(formation) == Armies.KindOf(wanted))
                .Select(static formation => (int?)formation)
                .FirstOrDefault()
            : null;

    static void Replace(
        Session session,
        Thing hero,
        Answer what,
        int before,
        int after,
        IEnumerable<(string, long)> price
    )
    {
        if (Heroes.RefuseIfAway(session, hero) || !Costs.Pay(session, price))
            return;
        var army = Armies.Of(session.Me, hero.Text("ArmyUID"));
        hero["FormationID"] = string.Join(
            ',',
            Armies.FormationsOf(hero).Select(formation => formation == before ? after : formation)
        );
        // If an army stands in the old formation under this hero, it changes to the new one.
        if (army?.Text("ChiefUID") == hero.Uid && army.Int("Formation") == before)
            Armies.Lead(session.Me, army, after);
        GrowthFeature.Answer(session, hero, what, before, after);
    }
}
