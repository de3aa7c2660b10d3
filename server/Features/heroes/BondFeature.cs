/*
 * Looks up the table row for the ordered bond and level, has BondRules check its member cards
 * against the player's own heroes, then stores the level on the ordering hero and recalculates
 * that hero's values.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Bonds between heroes who know each other, which make them stronger.</summary>
sealed class BondFeature : IFeature
{
    public void Register(Router router) => router.OnHero<ActivateBond>(HeroBondC2S.CS_SUB_BOND_ACTIVATION, OnActivate);

    /// <summary>Begins a bond, or raises its level. Only this hero gets stronger by it.</summary>
    static void OnActivate(Session session, Hero hero, ActivateBond order)
    {
        var terms = GameTables
            .Get<HeroBondLevelConfig>()
            .Rows.FirstOrDefault(bond => bond.BindID == order.Bond && bond.Level == order.Level);
        if (terms is null)
            return;
        var members = terms.HeroInfo.Select(static part => (Card: part.Name, Stars: (int)part.Value)).ToList();
        if (!members.Exists(member => Heroes.FindHeroOf(session.Me, member.Card) == hero))
            return;
        var bonds = hero.Bonds;
        var bond = bonds.Find(bond => bond.BondId == order.Bond);
        // A missing bond counts as level 0, so the next level is 1. With level 2 stored, next is
        // 3, and a repeated order for 2 ends silently below.
        var nextLevel = (bond?.BondLevel ?? 0) + 1;
        if (order.Level < nextLevel)
            return;
        if (!BondRules.IsMet(members, FindMember, hero.Color, isNextLevel: order.Level == nextLevel))
        {
            session.Refuse("HeroBond_Lacking");
            return;
        }
        // Add the entry only after the check, so that a refused order leaves no bond without a
        // level behind.
        bond ??= bonds.Add(new() { BondId = order.Bond });
        bond.BondLevel = order.Level;
        HeroValues.Recalculate(session.Me, hero);

        (int Color, int Stars)? FindMember(string card) =>
            Heroes.FindHeroOf(session.Me, card) is { } member ? (member.Color, member.Stage) : null;
    }
}
