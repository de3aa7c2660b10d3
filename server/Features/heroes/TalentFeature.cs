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
        On(router, TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT, OnLearn);
        On(router, TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, OnReset);
        On(router, TalentOrders.CS_SUB_MSG_QUERY_TREE_INFO, OnTree);
    }

    static void On(Router router, Order what, Action<Session, Thing, Args> answer) => router.On(what, (session, args) =>
        {
            if (Heroes.Of(session.Me, args.Text()) is { } hero)
                answer(session, hero, args);
        });

    /// <summary>Sends what a hero has learned in one tree.</summary>
    static void OnTree(Session session, Thing hero, Args args)
    {
        var tree = args.Int();
        var points = Learned(hero).Rows.Where(row => row.Int("tree id") == tree).ToList();
        session.Reply(
            TalentAnswers.SC_SUB_MSG_QUERY_TREE_INFO,
            [
                points.Count,
                .. points.SelectMany(row => new object[] { tree, row.Int("node id"), row.Int("node level") }),
            ]
        );
    }

    static void OnLearn(Session session, Thing hero, Args args)
    {
        var tree = args.Int();
        var point = args.Int();
        var place = GameTables
            .Get("TalentTree")
            .Rows.FirstOrDefault(row => row.Int("TreeID") == tree && row.Int("PointID") == point);
        var level = LevelOf(hero, point);
        if (place is null || Step(point, level) is not { } step || level >= step.Int("MaxLevel"))
            return;
        if (
            tree == InnateTree
            && !GameTables.Get("Hero").Find("ID", hero.Text("Config"))!.List("LegalPoint").Contains(point.ToString())
        )
            return;
        if (!IsOpen(hero, place))
        {
            session.Refuse("HeroTalent_Closed");
            return;
        }
        if (hero.Int("Level") < step.Int("HeroLvLimit"))
        {
            session.Refuse("HeroSoldierReachLevel", step.Int("HeroLvLimit"));
            return;
        }
        var points = step.Int("ConsumePoint");
        if (hero.Int("TalentPoint") < points)
        {
            session.Refuse("HeroTalent_NoPoints");
            return;
        }
        var price = HeroValues.Price(step.Int("ConsumeCapital"), hero.Int("Color"));
        if (!Costs.Pay(session, price))
            return;
        BuildingEffects.RefundTalent(session.Me, price);

        if (Learned(hero).RowBy("node id", point) is { } row)
            row["node level"] = level + 1;
        else
            Learned(hero).Add(("tree id", tree), ("node id", point), ("node level", level + 1));
        hero["TalentPoint"] = hero.Int("TalentPoint") - points;
        session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Text("Config"));
        HeroValues.Recalculate(session.Me, hero);
        session.Reply(
            TalentAnswers.SC_SUB_MSG_LEVEL_UP_POINT,
            tree,
            point,
            level + 1,
            hero.Int("TalentPoint"),
            hero.Int("AllTalentPoint")
        );
    }

    static void OnReset(Session session, Thing hero, Args args)
    {
        if (!Costs.Pay(session, ResetPrice(hero)))
            return;
        Learned(hero).Clear();
        hero["TalentPoint"] = hero.Int("AllTalentPoint");
        HeroValues.Recalculate(session.Me, hero);
        session.Reply(TalentAnswers.SC_SUB_MSG_CLEAR_ALL_TREE);
    }

    static Table Learned(Thing hero) => hero.Table("TalentTreeRec");

    static int LevelOf(Thing hero, int point) => Learned(hero).RowBy("node id", point)?.Int("node level") ?? 0;

    /// <summary>
    /// Returns the row with the price of the next level: the row of the current level, or the first one if nothing is
    /// learned yet.
    /// </summary>
    static PlainRow? Step(int point, int level)
    {
        var levels = GameTables.Get("PointProp").Rows.Where(row => row.Int("PointID") == point);
        return levels.FirstOrDefault(row => row.Int("CurLevel") == level) ?? levels.FirstOrDefault();
    }

    static bool IsOpen(Thing hero, PlainRow place)
    {
        var met = place
            .Pairs("ConditonPointID")
            .Select(need => LevelOf(hero, int.Parse(need.Name)) >= need.Value)
            .ToList();
        return TalentRules.IsOpen(place.Int("Either") == 1, met);
    }

    static IEnumerable<(string Id, long Count)> ResetPrice(Thing hero)
    {
        var talents = Learned(hero)
            .Rows.Where(static row => row.Int("tree id") > 0)
            .Select(static row =>
                (
                    Cost: Step(row.Int("node id"), row.Int("node level"))!.Pairs("ResetCapital").First(),
                    Level: row.Int("node level")
                )
            );
        return TalentRules
            .ResetPrice(
                hero.Int("Level"),
                talents.Select(static talent => (int.Parse(talent.Cost.Name), talent.Cost.Value * talent.Level))
            )
            .Select(static price => (Purse.MoneyIds[price.Key - 1], price.Value));
    }
}
