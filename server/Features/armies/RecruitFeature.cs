/*
 * Turns paid resources into a city's reserves over time, and fills idle armies with soldiers.
 * OnTrain checks and charges an order, then writes it to the camp's row in the city's
 * Recruitments. The EndTime of that row tells whether the camp is busy: 0 means idle. The handler
 * that runs every second passes due rows to FinishTraining, which adds the reserves, while
 * OnCancel refunds instead; both then reset the row with ClearOrder. For armies, OnFill leaves the
 * filling to Troops and answers with the same state that a query gets.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The training of reserves in the camps of a city, and the armies that are filled up with them.</summary>
sealed partial class RecruitFeature(LocalServer server) : IFeature
{
    /// <summary>The number that the message about an invalid order to train soldiers shows.</summary>
    const int TrainingError = 1;

    public void Register(Router router)
    {
        router.On<TrainReserves>(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT, OnTrain);
        router.On<StopTraining>(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL, OnCancel);
        RegisterUnused(router);
        // Clients offer to dismiss the reserves of outposts that have some. On this server, outposts never have any.
        router.On<string>(C2S_RECRUIT_SUB.C2S_SUB_MSG_DEL_RECRUIT, (_, _) => { });
        router.On<string>(ArmyOrders.CS_SUB_MSG_QUERY_RECRUIT, static (session, uid) =>
        {
            if (Armies.Of(session.Me, uid) is { } army)
                SendState(session, army);
        });
        router.On<OrderSoldiers>(ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT, OnFill);
        router.EverySecond(now =>
        {
            // Idle rows have an EndTime of 0 and must be skipped, or they would count as due every
            // second. FinishTraining resets a row but doesn't remove it, so the list of orders can
            // be enumerated meanwhile.
            foreach (var player in server.World.Players)
            foreach (var city in player.Own<City>())
            foreach (var order in city.Recruitments)
                if (order.EndTime > 0 && order.EndTime <= now)
                    FinishTraining(player, city, order);
        });
    }

    // ---------- camps

    static void OnTrain(Session session, TrainReserves training)
    {
        var city = session.Me.City(training.City);
        var count = training.Count;
        var camp = city?.Buildings.Find(building => building.BuildingType == training.Camp);
        // A camp that the city doesn't have is looked up as level 0. The count may be from 1 to
        // the level's TrainingNum: if that is 50, then 50 passes, but 0 and 51 are refused.
        if (
            city is null
            || Recruits.ClassOf((int)training.Camp) is not { } soldierClass
            || Camps.Level(training.Camp, camp?.Level ?? 0) is not { } level
            || count < 1
            || count > level.TrainingNum
        )
        {
            session.Refuse("logic_error", TrainingError);
            return;
        }
        var order = city.Recruitments.Find(order => order.BuildingType == training.Camp);
        // Without a row for this camp the comparison with null is false, so the camp counts as
        // idle. Paying comes last, so that a busy camp or a lack of room costs the player nothing.
        if (order?.EndTime > 0)
            session.Refuse("Camp_Busy");
        else if (count > Reserves.Room(city, soldierClass))
            session.Refuse(Recruits.CampsAreFull);
        else if (Pay(session, CostOf(city, soldierClass, count)))
        {
            // The row of an earlier order is used again, which keeps one row per camp for the
            // search above.
            order ??= city.Recruitments.Add(new() { BuildingType = training.Camp });
            order.Count = count;
            order.StartTime = session.Clock.Now;
            order.EndTime =
                session.Clock.Now
                + Recruits.Seconds(level.RecruitPerMin, count, Camps.BonusesOf(city, soldierClass).Speed);
        }
    }

    static bool Pay(Session session, IEnumerable<(int Kind, long Amount)> cost) =>
        Costs.Pay(session, cost.Select(static part => (Currencies.IdOf((ResType)part.Kind), part.Amount)));

    /// <summary>
    /// The discount is looked up at the call, but the parts are computed whenever the result is
    /// enumerated.
    /// </summary>
    static IEnumerable<(int Kind, long Amount)> CostOf(City city, SoldierClass soldierClass, int count)
    {
        var discount = Camps.BonusesOf(city, soldierClass).Discount;
        return Troops
            .CostOf(Recruits.ReserveOf(soldierClass))
            .Select(part => (part.Kind, Recruits.Cost(part.Each, count, discount)));
    }

    /// <summary>Cancels a camp's training and refunds half of its price, as with buildings.</summary>
    static void OnCancel(Session session, StopTraining order)
    {
        var city = session.Me.City(order.City ?? session.Role.MainCityUID);
        // An idle camp is turned away here too, so a second cancel finds EndTime 0 and refunds
        // nothing.
        if (city?.Recruitments.Find(training => training.BuildingType == order.Camp) is not { EndTime: not 0 } training)
            return;
        // The price isn't stored in the order but computed again from its count, so this must
        // happen before ClearOrder sets the count to 0.
        var cost = CostOf(city, training.SoldierClass, training.Count).ToList();
        Purse.RefundHalf(session.Me, cost);
        ClearOrder(training);
    }

    /// <summary>
    /// Marks a camp as idle. Its row is kept, because the camp's window is told of changed rows, but not of removed
    /// ones.
    /// </summary>
    static void ClearOrder(Recruitment order)
    {
        order.Count = 0;
        order.StartTime = 0;
        order.EndTime = 0;
    }

    void FinishTraining(Player player, City city, Recruitment order)
    {
        // Keep the count, because ClearOrder resets it before the message and the event need it.
        var count = order.Count;
        Reserves.Add(city, order.SoldierClass, count);
        ClearOrder(order);
        // A player without a session gets the reserves all the same, just not the message.
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                SCBuildConstuct.Trained,
                new TrainedSoldiers
                {
                    Camp = order.BuildingType,
                    Count = count,
                    City = city.Uid,
                }
            );
        server.Events.Tell(player, GameEvent.Trained, (int)order.SoldierClass, count);
    }

    // ---------- armies

    static void SendState(Session session, Army army) =>
        session.Reply(
            ArmyAnswers.SC_SUB_MSG_ARMY_QUERY_RECRUIT,
            new RecruitingState
            {
                Heroes =
                [
                    .. Armies
                        .HeroesOf(session.Me, army)
                        .Select(static hero => new HeroSoldiers
                        {
                            Hero = hero.Uid,
                            Soldiers = hero.SoldierCount,
                            MaxSoldiers = hero.SoldierCountMax,
                        }),
                ],
                Stock = [.. ResourcesOf(session.Me), .. ReservesFor(session.Me, army)],
                Contribution = session.Role.Contribution,
            }
        );

    static IEnumerable<GoodsInStock> ResourcesOf(Player player)
    {
        for (var kind = 1; kind <= Purse.Kinds; kind++)
            yield return new() { Kind = kind, Amount = Purse.Resource(player, kind) };
    }

    /// <summary>
    /// These entries share the Stock list with the resources, so clients can tell them apart only
    /// by Kind.
    /// </summary>
    static IEnumerable<GoodsInStock> ReservesFor(Player player, Army army)
    {
        foreach (var soldierClass in Recruits.Classes)
            yield return new()
            {
                Kind = Recruits.ReserveOf(soldierClass),
                Amount = Reserves.CountFor(player, army, soldierClass),
            };
    }

    static void OnFill(Session session, OrderSoldiers order)
    {
        if (Armies.Of(session.Me, order.Army) is not { } army)
            return;
        if (!Armies.IsIdle(army))
        {
            session.Refuse(ArmyRules.Busy);
            return;
        }
        // Heroes who aren't in this army are dropped without a message, and entries beyond
        // MaxHeroes are not looked at.
        var wishes = new List<(Hero Hero, int Count)>();
        foreach (var wish in order.Heroes.Take(ArmyRules.MaxHeroes))
            if (Heroes.Of(session.Me, wish.Hero) is { } hero && hero.ArmyUID == army.Uid)
                wishes.Add((hero, wish.Count));
        // An army that was already full also gets its state as the answer, although nobody joined.
        if (Troops.Fill(session.Me, army, wishes) > 0 || Troops.IsFull(army))
        {
            SendState(session, army);
            return;
        }
        session.Refuse(Troops.WhyNobodyJoined(session.Me, army, wishes.Select(static wish => wish.Hero)));
    }
}
