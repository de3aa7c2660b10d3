using Common;
using Server.World;

namespace Server.Features;

/// <summary>Camps that train reserves, one order at a time, and armies that are filled up with them.</summary>
sealed class RecruitFeature(LocalServer server) : IFeature
{
    const int Train = 1; // shown in the message about an invalid request

    public void Register(Router router)
    {
        router.On(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT, OnTrain);
        router.On(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL, OnCancel);
        router.On(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_COUNT, static (session, _) =>
            session.Reply(
                SCBuildConstuct.SC_BUILD_REDIF_COUNT,
                [
                    .. session
                        .Me.Own(Schema.CityOwner)
                        .SelectMany(static city =>
                            (object[])
                                [city.Uid, Reserves.Count(city, 0), Reserves.Count(city, 1), Reserves.Count(city, 2)]
                        ),
                ]
            )
        );
        router.On(C2S_RECRUIT_SUB.C2S_SUB_MSG_DEL_RECRUIT, OnDismiss);
        router.On(ArmyOrders.CS_SUB_MSG_QUERY_RECRUIT, static (session, args) =>
        {
            if (Armies.Of(session.Me, args.Text()) is { } army)
                TellState(session, army);
        });
        router.On(ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT, OnFill);
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var city in player.Own(Schema.CityOwner))
            foreach (var order in city.Table("BuildingRecruitRec").Rows)
                if (order.Long("end time") is > 0 and var end && end <= now)
                    Finish(player, city, order);
        });
    }

    // ---------- camps

    static void OnTrain(Session session, Args args)
    {
        var type = args.Int();
        var city = session.Me.City(args.Text());
        var count = args.Int();
        var soldiers = Recruits.ClassOf(type);
        var camp = city
            ?.Table("BuildingIndexRec")
            .Rows.Where(row => row.Int("building type") == type)
            .MaxBy(static row => row.Int("level"));
        if (
            city is null
            || soldiers < 0
            || Camps.Level(type, camp?.Int("level") ?? 0) is not { } level
            || count < 1
            || count > level.Int("TrainingNum")
        )
        {
            session.Refuse("logic_error", Train);
            return;
        }
        string[] buffs = ["Inf", "Cav", "Arc"];
        var order = city.Table("BuildingRecruitRec").RowBy("building type", type);
        if (order?.Long("end time") > 0)
            session.Refuse("Camp_Busy");
        else if (count > Reserves.Room(city, soldiers))
            session.Refuse("UIRecruitArmy10");
        else if (!Costs.Pay(session, CostOf(city, soldiers, count)))
            return;
        else
        {
            order ??= city.Table("BuildingRecruitRec").Add(("building type", type));
            (order["count"], order["start time"]) = (count, session.Clock.Now);
            order["end time"] =
                session.Clock.Now
                + Recruits.Seconds(level.Int("RecruitPerMin"), count, city.Int(buffs[soldiers] + "RecruitSpeedAdd"));
        }
    }

    static IEnumerable<(string, long)> CostOf(Thing city, int soldiers, int count)
    {
        string[] cheaper = ["InfRecruitCostRed", "CavRecruitCostRed", "ArcRecruitCostRed"];
        return Troops
            .CostOf(Recruits.ReserveOf(soldiers))
            .Select(part =>
                (Purse.ResourceIds[part.Kind - 1], Recruits.Cost(part.Each, count, city.Int(cheaper[soldiers])))
            );
    }

    /// <summary>Cancels the training of recruits and refunds half of its cost.</summary>
    static void OnCancel(Session session, Args args)
    {
        var type = args.Int();
        var city = args.Left > 0 && args.Text() is { Length: > 0 } uid ? session.Me.City(uid) : session.City;
        if (
            city?.Table("BuildingRecruitRec").RowBy("building type", type) is not { } order
            || order.Long("end time") == 0
        )
            return;
        foreach (var (id, amount) in CostOf(city, Recruits.ClassOf(type), order.Int("count")))
            Purse.GiveBeyondLimit(session.Me, Array.IndexOf(Purse.ResourceIds, id) + 1, amount / 2);
        End(order);
    }

    /// <summary>
    /// Clears an order but keeps its row, because the camp's window is told of changed rows, but not of removed ones.
    /// </summary>
    static void End(Row order) => (order["count"], order["start time"], order["end time"]) = (0, 0L, 0L);

    void Finish(Player player, Thing city, Row order)
    {
        var type = order.Int("building type");
        var count = order.Int("count");
        Reserves.Add(city, Recruits.ClassOf(type), count);
        End(order);
        server.Sessions.GetValueOrDefault(player)?.Reply(SCBuildConstuct.Trained, type, 0, count, city.Uid);
        server.Events.Tell(player, GameEvent.Trained, Recruits.ClassOf(type), count);
    }

    /// <summary>Dismisses all reserves of an outpost. Other cities can't do this.</summary>
    static void OnDismiss(Session session, Args args)
    {
        if (
            session.Me.City(args.Text()) is not { } city
            || session.Role.Table("city_rec_extra").RowBy("city uid", city.Uid) is null
        )
            return;
        for (var soldiers = 0; soldiers < Reserves.Classes; soldiers++)
            Reserves.Add(city, soldiers, -Reserves.Count(city, soldiers));
    }

    // ---------- armies

    static void TellState(Session session, Thing army)
    {
        var heroes = Armies.HeroesOf(session.Me, army).ToList();
        var amounts = Enumerable
            .Range(1, Purse.Kinds)
            .Select(kind => (Kind: kind, Amount: Purse.Resource(session.Me, kind)))
            .Concat(
                Enumerable
                    .Range(0, Reserves.Classes)
                    .Select(soldiers =>
                        (Kind: Recruits.ReserveOf(soldiers), Amount: Reserves.CountFor(session.Me, army, soldiers))
                    )
            )
            .ToList();
        session.Reply(
            ArmyAnswers.SC_SUB_MSG_ARMY_QUERY_RECRUIT,
            [
                heroes.Count,
                .. heroes.SelectMany(static hero =>
                    (object[])[hero.Uid, "", hero.Int("SoldierCount"), 0, hero.Int("SoldierCountMax")]
                ),
                amounts.Count,
                .. amounts.SelectMany(static part => (object[])[part.Kind, part.Amount]),
                session.Role.Int("Contribution"),
            ]
        );
    }

    static void OnFill(Session session, Args args)
    {
        var army = Armies.Of(session.Me, args.Text());
        args.Int();
        if (army is null)
            return;
        var wishes = new List<(Thing, int)>();
        for (var i = 0; i < Armies.LastPosition && args.Left > 0; i++)
        {
            var hero = Heroes.Of(session.Me, args.Text());
            var count = args.Int();
            if (hero?.Text("ArmyUID") == army.Uid)
                wishes.Add((hero, count));
        }
        if (!Armies.IsIdle(army))
            session.Refuse("UIArmyInBusy");
        else if (Troops.Fill(session.Me, army, wishes) is > 0 and var joined)
        {
            session.Server.Events.Tell(session.Me, GameEvent.ArmyFilled, army.Uid, joined);
            TellState(session, army);
        }
        else if (!Troops.IsFull(army))
        {
            var nobodyWaits = wishes.TrueForAll(wish =>
                Reserves.CountFor(session.Me, army, wish.Item1.Int("SoldierType")) == 0
            );
            session.Refuse(Forts.LivesInFort(army) && nobodyWaits ? "Fort_NoReserves" : "Army_NobodyLeft");
        }
        else
            TellState(session, army);
    }
}
