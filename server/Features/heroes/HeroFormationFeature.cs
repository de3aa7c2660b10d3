using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The formations of heroes. A hero with a high level can replace a formation that they know by another one of the same
/// kind.
/// </summary>
sealed class HeroFormationFeature : IFeature
{
    public void Register(Router router)
    {
        router.OnHero<ReplaceFormation>(HeroOrders.CS_SUB_MSG_FORMATION_UP, OnImprove);
        router.OnHero<ReplaceFormation>(HeroOrders.CS_SUB_MSG_FORMATION_RESET, OnReset);
    }

    /// <summary>Replaces one of the hero's formations by a better one.</summary>
    static void OnImprove(Session session, Hero hero, ReplaceFormation order)
    {
        var newFormation = order.NewFormation;
        if (
            Armies.FormationUpgradeTo(newFormation) is not { } terms
            || FindFormationToReplace(hero, newFormation) is not { } oldFormation
        )
            return;
        var neededLevel = Math.Max(HeroLevels.MinForFormations, terms.HeroLevel);
        if (hero.Level < neededLevel)
        {
            session.Refuse("HeroSoldierReachLevel", neededLevel);
            return;
        }
        var price = terms.ConsumeItem.Append((Currencies.Copper, terms.ConsumeSilver));
        if (Replace(session, hero, oldFormation, newFormation, price))
            Reply(session, hero, HeroAnswers.SC_SUB_MSG_FORMATION_UP_SUCESS, oldFormation, newFormation);
    }

    /// <summary>Replaces a better formation by the basic one of its kind.</summary>
    static void OnReset(Session session, Hero hero, ReplaceFormation order)
    {
        var basicFormation = order.NewFormation;
        if (
            Armies.FormationUpgradeTo(basicFormation) is not null
            || FindFormationToReplace(hero, basicFormation) is not { } oldFormation
        )
            return;
        const int resetRow = 0; // the row of the table with the price of a reset
        var copper = GameTables.Get<FormationUpConfig>().Find(resetRow)?.ResetSilver ?? 0;
        if (Replace(session, hero, oldFormation, basicFormation, [(Currencies.Copper, copper)]))
            Reply(session, hero, HeroAnswers.SC_SUB_MSG_FORMATION_RESET_SUCESS, oldFormation, basicFormation);
    }

    static void Reply(Session session, Hero hero, Answer answer, int oldFormation, int newFormation) =>
        session.RecalculateAndReply(
            hero,
            answer,
            new ChangedFormation { OldFormation = oldFormation, NewFormation = newFormation }
        );

    /// <summary>
    /// Returns the hero's formation of the same kind as the new one, or null if the hero has none or already knows the
    /// new one.
    /// </summary>
    static int? FindFormationToReplace(Hero hero, int newFormation)
    {
        var known = Armies.FormationsOf(hero);
        if (known.Contains(newFormation))
            return null;
        foreach (var formation in known)
            if (Armies.KindOf(formation) == Armies.KindOf(newFormation))
                return formation;
        return null;
    }

    /// <returns>Whether the hero is at home, and the player could pay the price.</returns>
    static bool Replace(
        Session session,
        Hero hero,
        int oldFormation,
        int newFormation,
        IEnumerable<(string, long)> price
    )
    {
        if (Heroes.RefuseIfAway(session, hero) || !Costs.Pay(session, price))
            return false;
        hero.FormationID = string.Join(
            ',',
            Armies.FormationsOf(hero).Select(formation => formation == oldFormation ? newFormation : formation)
        );
        // If the hero leads an army in the old formation, the army changes to the new one.
        var army = Armies.Of(session.Me, hero.ArmyUID);
        if (army?.ChiefUID == hero.Uid && army.Formation == oldFormation)
            Armies.Lead(session.Me, army, newFormation);
        return true;
    }
}
