using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Orders for all armies of a fort at once: to march out, or to be filled up with soldiers. Each costs one of the
/// alliance's orders.
/// </summary>
sealed class GroupMarchFeature(LocalServer server) : IFeature
{
    const int Price = 1;

    public void Register(Router router)
    {
        router.On(C2SWarFortSubMsg.C2SWF_QUERY_ALL_WAR_FORT_INFO, (session, _) => TellForts(session));
        router.On(C2SWarFortSubMsg.C2SWF_QUERY_GROUP_RECRUIT_INFO, (session, args) =>
            WithFort(session, args, fort =>
                session.Reply(
                    S2CWarFortSubMsg.S2CWF_QUERY_RECRUIT_INFO,
                    Resting(fort).Sum(static other => other.Army.Int("SoldierCountMax") - other.Army.Int("TotalCount")),
                    OrdersOf(fort)
                )
            )
        );
        router.On(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, (session, args) => WithFort(session, args, fort =>
            {
                if (!CheckOrders(session, fort))
                    return;
                if (Fill(fort) is > 0 and var joined)
                {
                    Pay(fort);
                    News.TellIfOnline(server, session.Me, "Fort_Filled", joined);
                }
                else
                    session.Refuse("Fort_NoReserves");
            }));
        router.On<SendFortArmies>(MapOrders.CS_SUB_MSG_GROUP_MARCH, (session, order) =>
        {
            var target = MarchFeature.TargetOf(order.Way);
            WithFort(session, order.Fort.X, order.Fort.Y, fort => SendOut(session, fort, (int)order.Purpose, target));
        });
    }

    void WithFort(Session session, Args args, Action<Thing> act) => WithFort(session, args.Int(), args.Int(), act);

    void WithFort(Session session, int x, int y, Action<Thing> act)
    {
        if (Forts.At(server.World, x, y) is { } fort && Forts.IsOurs(session.Me, fort) && Forts.IsBuilt(fort))
            act(fort);
        else
            session.Refuse("Fort_Gone");
    }

    int OrdersOf(Thing fort) => Forts.AllianceOf(server.World, fort)!.Int("orders");

    void Pay(Thing fort) => Forts.AllianceOf(server.World, fort)!["orders"] = OrdersOf(fort) - Price;

    bool CheckOrders(Session session, Thing fort)
    {
        if (OrdersOf(fort) >= Price)
            return true;
        session.Refuse("war_insufficient_amount");
        return false;
    }

    // ---------- available armies

    IEnumerable<(Player Owner, Thing Army)> Resting(Thing fort) =>
        Forts.ArmiesOf(server.World, fort).Where(static other => Armies.IsIdle(other.Army));

    List<(Player Owner, Thing Army)> Ready(Thing fort) =>
        [
            .. Resting(fort)
                .Where(other =>
                    Armies.IsFree(other.Army)
                    && !Armies.IsHurt(other.Army, server.Clock.Now)
                    && !IsTired(other.Owner, other.Army)
                ),
        ];

    static bool IsTired(Player player, Thing army) =>
        Armies.StaminaOf(player, army) < MarchPrice.Least(GameTables.Setting);

    /// <summary>Returns the speed of the slowest army, or 0 if there is none.</summary>
    static float SpeedOf(List<(Player Owner, Thing Army)> armies) =>
        armies.Select(static other => (float)other.Army["Speed"]).DefaultIfEmpty().Min();

    void TellForts(Session session)
    {
        List<Thing> forts = Alliances.Of(session.Me) is { } alliance
            ? [.. Forts.Of(server.World, alliance).Where(static fort => Forts.Places(fort) > 0)]
            : [];
        session.Reply(S2CWarFortSubMsg.S2CWF_QUERY_ALL_WAR_FORT_INFO, [forts.Count, .. forts.SelectMany(RowOf)]);
    }

    object[] RowOf(Thing fort)
    {
        var armies = Forts.ArmiesOf(server.World, fort).ToList();
        var ready = Ready(fort);
        return
        [
            new WideText(fort.Text("name")),
            fort["x"],
            fort["y"],
            fort.Uid,
            ready.Count,
            (int)ready.Select(static other => Armies.StaminaOf(other.Owner, other.Army)).DefaultIfEmpty().Min(),
            armies.Count,
            Forts.Places(fort),
            SpeedOf(ready),
            fort["level"],
            fort.Int("kind") == FortReach.WarFort ? 0 : fort["kind"],
            armies.Count(other => Armies.IsHurt(other.Army, server.Clock.Now)),
            armies.Count(static other => !Armies.IsHome(other.Army)),
            armies.Count(static other => Armies.HeroesOf(other.Owner, other.Army).Count() < Armies.LastPosition),
            // New soldiers can only join armies that are there.
            armies.Count(static other => Armies.IsIdle(other.Army) && !Troops.IsFull(other.Army)),
            armies.Count(static other => IsTired(other.Owner, other.Army)),
        ];
    }

    // ---------- marching and filling up

    /// <summary>
    /// Sends out all armies that are ready. They march at the speed of the slowest, so that they arrive together.
    /// </summary>
    void SendOut(Session session, Thing fort, int purpose, (int X, int Y) target)
    {
        if (!CheckOrders(session, fort))
            return;
        var ready = Ready(fort);
        var marches = 0;
        var refusal = "Fort_NobodyReady";
        var hindered = default(Player);
        var heldByOthers = HolderOf(target) is { Length: > 0 } holder && holder != Alliances.Of(session.Me)?.Uid;
        if (purpose is not (March.Fight or March.Defend))
            refusal = "March_Unknown";
        else if (!Forts.IsInRange(fort, target.X, target.Y))
            refusal = "March_NeedsFort";
        else if (fort.Int("level") < FortReach.LevelFor(heldByOthers))
            refusal = "Fort_TooLow";
        else
        {
            // An attack ends the protection that a player has after a defeat. Nobody else may decide that, so such
            // players' armies stay.
            if (purpose == March.Fight && Targets.IsHeld(server, target))
            {
                var spared = ready.FindAll(other =>
                    other.Owner != session.Me && Cities.IsSpared(other.Owner, server.Clock.Now)
                );
                hindered = spared.FirstOrDefault().Owner;
                ready.RemoveAll(spared.Contains);
            }
            foreach (var (player, army) in ready)
                if (
                    server
                        .Rules.Feature<MarchFeature>()
                        .SendOut(player, army, new(purpose, target, Speed: SpeedOf(ready)))
                    is not { } why
                )
                {
                    marches++;
                    if (player != session.Me)
                        News.TellIfOnline(server, player, "Fort_SendsYours", session.Me.Name, target.X, target.Y);
                }
                // If no army can march, the player reads what keeps their own army at home, or else somebody else's.
                else if (hindered != session.Me)
                {
                    refusal = why;
                    hindered = player;
                }
        }
        if (marches > 0)
            Pay(fort);
        else if (hindered is null || hindered == session.Me)
            session.Refuse(refusal);
        else
            session.Refuse("Fort_Hindered", new WideText(hindered.Name));
    }

    /// <summary>
    /// Returns the uid of the alliance that holds a place, or of the player if they have no alliance.
    /// </summary>
    string HolderOf((int X, int Y) place) =>
        Forts.At(server.World, place.X, place.Y) is { } fort ? fort.Text("alliance")
        : Cities.At(server, place.X, place.Y)?.Alliance is { } holder ? holder.Uid
        : Cities.HolderOf(server, place) is { } lord ? Alliances.Of(lord)?.Uid ?? lord.Uid
        : "";

    /// <summary>Fills up armies from the fort's reserves, in the order in which they moved in.</summary>
    /// <returns>The number of soldiers who joined.</returns>
    int Fill(Thing fort)
    {
        var joined = 0;
        foreach (var (player, army) in Resting(fort).ToList())
        {
            foreach (var hero in Armies.HeroesOf(player, army).ToList())
            {
                var kind = Recruits.ReserveOf(hero.Int("SoldierType"));
                var count = (int)
                    Math.Min(hero.Int("SoldierCountMax") - hero.Int("SoldierCount"), Forts.Amount(fort, kind));
                if (count <= 0)
                    continue;
                Forts.Add(fort, kind, -count);
                hero["SoldierCount"] = hero.Int("SoldierCount") + count;
                joined += count;
            }
            Armies.UpdateTotals(player, army);
        }
        return joined;
    }
}
