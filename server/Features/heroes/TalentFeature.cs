/*
 * Lets heroes spend points on talents one level at a time, and take all points back at a price.
 * OnRaise finds the talent's place in the tree and the table row for its present level, checks the
 * conditions, takes the money and then changes the hero. OnReset does the reverse for all trees at
 * once. Both rely on the hero's Talents list, in which a missing entry means level 0, and on
 * TalentPoint, the points still unspent out of AllTalentPoint.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Talent trees, in which heroes spend points. Players can reset them to get the points back.</summary>
sealed partial class TalentFeature : IFeature
{
    public void Register(Router router)
    {
        router.OnHero<RaiseTalent>(TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT, OnRaise);
        router.OnHero(TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, OnReset);
        RegisterUnused(router);
    }

    static void OnRaise(Session session, Hero hero, RaiseTalent order)
    {
        var (tree, talent) = (order.Tree, order.Talent);
        var level = LevelOf(hero, talent);
        var place = GameTables
            .Get<TalentTreeConfig>()
            .Rows.FirstOrDefault(place => place.TreeID == tree && place.PointID == talent);
        // These cases end silently: no such place in the tree, no row for the present level, a
        // talent at its highest level, or one from the inborn tree that this hero's card doesn't
        // list.
        if (
            place is null
            || FindStep(talent, level) is not { } step
            || level >= step.MaxLevel
            || tree == TalentRules.InbornTree && !IsInborn(hero, talent)
        )
            return;
        var refusal = TalentRules.WhyNotRaise(
            IsOpen(hero, place),
            hero.Level,
            step.HeroLvLimit,
            hero.TalentPoint,
            step.ConsumePoint
        );
        // The pattern matches only if there is a refusal; null means that the talent can be
        // raised.
        if (refusal is var (text, values))
        {
            session.Refuse(text, values);
            return;
        }
        var price = Costs.OfImprovement(step.ConsumeCapital, hero.Color);
        if (!Costs.Pay(session, price))
            return;
        // Must follow the payment, as it is based on the price that was really paid.
        BuildingEffects.RefundTalent(session.Me, price);

        // The first level of a talent creates its entry; later ones change the existing entry. It
        // happens after the payment, so a failed order leaves no entry behind.
        var raised = hero.Talents.Find(known => known.NodeId == talent)
            ?? hero.Talents.Add(new() { TreeId = tree, NodeId = talent });
        raised.NodeLevel = level + 1;
        hero.TalentPoint -= step.ConsumePoint;
        session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Config);
        session.RecalculateAndReply(
            hero,
            TalentAnswers.SC_SUB_MSG_LEVEL_UP_POINT,
            new RaisedTalent
            {
                Talent = new()
                {
                    Tree = tree,
                    Talent = talent,
                    Level = level + 1,
                },
                PointsLeft = hero.TalentPoint,
                PointsInAll = hero.AllTalentPoint,
            }
        );
    }

    /// <summary>
    /// The card lists its talents as text, so the number is converted before the comparison. The
    /// hero's Config must have a row in the table.
    /// </summary>
    static bool IsInborn(Hero hero, int talent) =>
        GameTables.Get<HeroConfig>().Find(hero.Config)!.LegalPoint.Contains(talent.ToString());

    static void OnReset(Session session, Hero hero)
    {
        if (!Costs.Pay(session, ResetPrice(hero)))
            return;
        // The price has to be worked out before this, since it depends on the talents that are
        // cleared here. Inborn talents are cleared too, although they add nothing to the price.
        hero.Talents.Clear();
        hero.TalentPoint = hero.AllTalentPoint;
        session.RecalculateAndReply(hero, TalentAnswers.SC_SUB_MSG_CLEAR_ALL_TREE);
    }

    static int LevelOf(Hero hero, int talent) => hero.Talents.Find(known => known.NodeId == talent)?.NodeLevel ?? 0;

    /// <inheritdoc cref="TalentRules.FindStep"/>
    static PointPropConfig? FindStep(int talent, int level) =>
        TalentRules.FindStep(
            [.. GameTables.Get<PointPropConfig>().All("PointID", talent)],
            static step => step.CurLevel,
            level
        );

    /// <inheritdoc cref="TalentRules.IsOpen"/>
    static bool IsOpen(Hero hero, TalentTreeConfig place)
    {
        // Each condition names a talent and the level it needs. With name "7" and value 3, it is
        // met once talent 7 has level 3; if the hero never raised it, it counts as 0. Whether one
        // met condition is enough or all are needed is left to TalentRules.IsOpen, which gets
        // place.Either.
        var areMet = place
            .ConditonPointID.Select(condition => LevelOf(hero, int.Parse(condition.Name)) >= condition.Value)
            .ToList();
        return TalentRules.IsOpen(place.Either, areMet);
    }

    /// <summary>
    /// Collects currency, amount and level for each talent outside the inborn tree, and lets
    /// TalentRules turn them into one price per currency. The currencies are plain numbers until
    /// the last step, which converts them to the ids that Costs.Pay expects.
    /// </summary>
    static IEnumerable<(string Id, long Count)> ResetPrice(Hero hero)
    {
        var costs = hero
            .Talents.Where(static talent => talent.TreeId != TalentRules.InbornTree)
            .Select(static talent =>
            {
                // Uses the row for the level the talent has now, and only its first reset cost.
                // Each raised talent must have such a row with at least one cost, or the reset
                // fails with an exception.
                var cost = FindStep(talent.NodeId, talent.NodeLevel)!.ResetCapital.First();
                return (int.Parse(cost.Name), (long)cost.Value, talent.NodeLevel);
            });
        return TalentRules
            .ResetPrice(hero.Level, costs)
            .Select(static price => (Currencies.IdOf((CapitalType)price.Key), price.Value));
    }
}
