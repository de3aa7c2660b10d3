using Common;
using Server.World;

namespace Server.Features;

/// <summary>Bonds between heroes who know each other, which make them stronger.</summary>
sealed class BondFeature : IFeature
{
    public void Register(Router router) => router.On(HeroBondC2S.CS_SUB_BOND_ACTIVATION, (session, args) =>
        {
            if (Heroes.Of(session.Me, args.Text()) is { } hero)
                OnBond(session, hero, args.Int(), args.Int());
        });

    /// <summary>Begins a bond, or raises its level. Only this hero gets stronger by it.</summary>
    static void OnBond(Session session, Thing hero, int bond, int level)
    {
        var row = GameTables
            .Get("HeroBondLevel")
            .Rows.FirstOrDefault(row => row.Int("BindID") == bond && row.Int("Level") == level);
        var asked = row?.Pairs("HeroInfo").Select(static part => (part.Name, (int)part.Value)).ToList() ?? [];
        if (!asked.Exists(part => Heroes.FindHeroOf(session.Me, part.Name) == hero))
            return;
        var bonds = hero.Table("bond_rec");
        var now = bonds.RowBy("bond id", bond);
        var next = (now?.Int("bond level") ?? 0) + 1;
        if (level < next)
            return;
        if (
            !BondRules.IsMet(
                asked,
                id => Heroes.FindHeroOf(session.Me, id) is { } held ? (held.Int("Color"), held.Int("Stage")) : null,
                hero.Int("Color"),
                level == next
            )
        )
        {
            session.Refuse("HeroBond_Lacking");
            return;
        }
        (now ?? bonds.Add(("bond id", bond)))["bond level"] = level;
        HeroValues.Recalculate(session.Me, hero);
    }
}
