using Common;
using Server.World;

namespace Server.Features;

/// <summary>Talent trees, in which heroes spend points. Players can reset them to get the points back.</summary>
sealed class TalentFeature : IFeature
{
    /// <summary>The tree of talents that only some heroes have.</summary>
    const int InnateTree = -1;

    public void Register(Router router)
    {
        router.OnHero<RaiseTalent>(TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT, OnRaise);
        router.OnHero(TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, OnReset);
        router.OnHero(TalentOrders.CS_SUB_MSG_QUERY_TREE_INFO, SendTree);
    }

    static void SendTree(Session session, Thing hero, int tree)
    {
        var talents = TalentsOf(hero).Rows.Where(row => row.Int("tree id") == tree);
        session.Reply(
            TalentAnswers.SC_SUB_MSG_QUERY_TREE_INFO,
            new HeroTalents
            {
                Talents =
                [
                    .. talents.Select(static row => new HeroTalentLevel
                    {
                        Tree = row.Int("tree id"),
                        Talent = row.Int("node id"),
                        Level = row.Int("node level"),
                    }),
                ],
            }
        );
    }

    static void OnRaise(Session session, Thing hero, RaiseTalent order)
    {
        var (tree, talent) = (order.Tree, order.Talent);
        var level = LevelOf(hero, talent);
        if (
            GameTables
                .Get("TalentTree")
                .Rows.FirstOrDefault(row => row.Int("TreeID") == tree && row.Int("PointID") == talent)
                is not { } place
            || FindTerms(talent, level) is not { } terms
            || level >= terms.Int("MaxLevel")
            || tree == InnateTree && !IsInnate(hero, talent)
        )
            return;
        var points = terms.Int("ConsumePoint");
        if (!CheckConditions(session, hero, place, terms))
            return;
        var price = HeroValues.Price(terms.Int("ConsumeCapital"), hero.Int("Color"));
        if (!Costs.Pay(session, price))
            return;
        BuildingEffects.RefundTalent(session.Me, price);

        var row = TalentsOf(hero).RowBy("node id", talent)
            ?? TalentsOf(hero).Add(("tree id", tree), ("node id", talent));
        row["node level"] = level + 1;
        hero["TalentPoint"] = hero.Int("TalentPoint") - points;
        session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Text("Config"));
        session.ReplyAfterChange(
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
                PointsLeft = hero.Int("TalentPoint"),
                PointsInAll = hero.Int("AllTalentPoint"),
            }
        );
    }

    /// <summary>Returns whether a hero can raise a talent now. Otherwise tells the player why not.</summary>
    static bool CheckConditions(Session session, Thing hero, PlainRow place, PlainRow terms)
    {
        if (!IsOpen(hero, place))
            session.Refuse("HeroTalent_Closed");
        else if (hero.Int("Level") < terms.Int("HeroLvLimit"))
            session.Refuse("HeroSoldierReachLevel", terms.Int("HeroLvLimit"));
        else if (hero.Int("TalentPoint") < terms.Int("ConsumePoint"))
            session.Refuse("HeroTalent_NoPoints");
        else
            return true;
        return false;
    }

    static bool IsInnate(Thing hero, int talent) =>
        GameTables.Get("Hero").Find("ID", hero.Text("Config"))!.List("LegalPoint").Contains(talent.ToString());

    static void OnReset(Session session, Thing hero)
    {
        if (!Costs.Pay(session, ResetPrice(hero)))
            return;
        TalentsOf(hero).Clear();
        hero["TalentPoint"] = hero.Int("AllTalentPoint");
        session.ReplyAfterChange(hero, TalentAnswers.SC_SUB_MSG_CLEAR_ALL_TREE);
    }

    static Table TalentsOf(Thing hero) => hero.Table(ItemRecordNameDef.TalentTreeRec);

    static int LevelOf(Thing hero, int talent) => TalentsOf(hero).RowBy("node id", talent)?.Int("node level") ?? 0;

    /// <summary>
    /// Returns the row with the price of the next level: the row of the current level, or the first one if the talent
    /// isn't learned yet.
    /// </summary>
    static PlainRow? FindTerms(int talent, int level)
    {
        var levels = GameTables.Get("PointProp").Rows.Where(row => row.Int("PointID") == talent);
        return levels.FirstOrDefault(row => row.Int("CurLevel") == level) ?? levels.FirstOrDefault();
    }

    /// <summary>
    /// Returns whether the hero has raised the talents that this one requires. For some talents, one of several is
    /// enough.
    /// </summary>
    static bool IsOpen(Thing hero, PlainRow place)
    {
        var areMet = place
            .Pairs("ConditonPointID")
            .Select(condition => LevelOf(hero, int.Parse(condition.Name)) >= condition.Value)
            .ToList();
        return TalentRules.CanLearn(place.Int("Either") == 1, areMet);
    }

    static IEnumerable<(string Id, long Count)> ResetPrice(Thing hero)
    {
        var costs = TalentsOf(hero)
            .Rows.Where(static row => row.Int("tree id") > 0)
            .Select(static row =>
            {
                var level = row.Int("node level");
                var perLevel = FindTerms(row.Int("node id"), level)!.Pairs("ResetCapital").First();
                return (int.Parse(perLevel.Name), perLevel.Value * level);
            });
        return TalentRules
            .ResetPrice(hero.Int("Level"), costs)
            .Select(static price => (Purse.MoneyIds[price.Key - 1], price.Value));
    }
}
