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
        var row = GameTables
            .Get<HeroBondLevelConfig>()
            .Rows.FirstOrDefault(row => row.BindID == order.Bond && row.Level == order.Level);
        if (row is null)
            return;
        var members = row.HeroInfo.Select(static part => (Card: part.Name, Stars: (int)part.Value)).ToList();
        if (!members.Exists(member => Heroes.FindHeroOf(session.Me, member.Card) == hero))
            return;
        var bonds = hero.Bonds;
        var bond = bonds.Find(other => other.BondId == order.Bond);
        var nextLevel = (bond?.BondLevel ?? 0) + 1;
        if (order.Level < nextLevel)
            return;
        if (!BondRules.IsMet(members, FindMember, hero.Color, isNextStar: order.Level == nextLevel))
        {
            session.Refuse("HeroBond_Lacking");
            return;
        }
        bond ??= bonds.Add(new() { BondId = order.Bond });
        bond.BondLevel = order.Level;
        HeroValues.Recalculate(session.Me, hero);

        (int Color, int Stars)? FindMember(string card) =>
            Heroes.FindHeroOf(session.Me, card) is { } member ? (member.Color, member.Stage) : null;
    }
}
