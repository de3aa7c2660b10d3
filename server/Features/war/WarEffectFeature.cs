using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>The effects of war forts and beacons, for which officers pay with the alliance's orders.</summary>
sealed class WarEffectFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        On(C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO, C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, WarEffects.OfFort);
        On(BeaconOrders.C2SWW_QUERY_WAR_WARN_INFO, BeaconOrders.Choose, WarEffects.OfBeacon);

        void On(Order ask, Order choose, int kind)
        {
            router.On(ask, (session, args) =>
            {
                if (BuildingAt(session, kind, args.Int(), args.Int()) is { } building)
                    Tell(session, building, kind);
                else
                    session.Refuse("Fort_Gone");
            });
            router.On(choose, (session, args) =>
            {
                var id = args.Int();
                OnChoose(session, BuildingAt(session, kind, args.Int(), args.Int()), kind, id);
            });
        }
    }

    Thing? BuildingAt(Session session, int kind, int x, int y) =>
        Forts.At(server.World, x, y) is { } building
        && Forts.IsOurs(session.Me, building)
        && WarEffects.CanGive(building, kind)
            ? building
            : null;

    void OnChoose(Session session, Thing? building, int kind, int id)
    {
        if (building is null || WarEffects.Choices(kind).Find("EffectID", id) is not { } effect)
        {
            session.Refuse("Fort_Gone");
            return;
        }
        var alliance = Forts.AllianceOf(server.World, building)!;
        var now = server.Clock.Now;
        if (building.Int("level") < effect.Int("LimitLevel"))
            session.Refuse("Fort_TooLow");
        else if (RestsUntil(building, kind) > now)
            session.Refuse("UIWar_EffectWaits");
        else if (alliance.Int("orders") < effect.Int("Consume"))
            session.Refuse("war_insufficient_amount");
        else
        {
            alliance["orders"] = alliance.Int("orders") - effect.Int("Consume");
            WarEffects.Begin(building, kind, effect, now);
            News.Tell(server, session.Me, effect["Desc"], effect.Int("Params"));
        }
    }

    static long RestsUntil(Thing building, int kind) =>
        WarEffects.Last(building, kind) is { } used
            ? used.Long("began") + (WarEffects.RowOf(used)?.Long("CDTime") ?? 0)
            : 0;

    void Tell(Session session, Thing building, int kind)
    {
        var orders = Forts.AllianceOf(server.World, building)!.Int("orders");
        var last = WarEffects.Last(building, kind);
        object[] used =
        [
            last?.Int("effect") ?? 0,
            last?.Long("began") ?? 0L,
            (int)(last is null ? 0 : RestsUntil(building, kind) - last.Long("began")),
        ];
        if (kind == WarEffects.OfFort)
            session.Reply(S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO, [orders, last is null ? 0 : 1, .. used]);
        else
            session.Reply(S2CWarWarnSubMsg.S2CWW_QUERY_WAR_WARN_INFO, [orders, .. used]);
    }
}
