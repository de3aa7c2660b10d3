using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Officers pay with orders for what war forts and beacons can do.</summary>
sealed class WarEffectFeature(LocalServer server) : IFeature
{
    internal const int Choose = 0, Ask = 1, InfoIs = 0;

    public void Register(Router router)
    {
        foreach (var (command, kind) in ((int, int)[])[(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_FORT_EFFECT, WarEffects.OfFort),
            (ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_WARN_EFFECT, WarEffects.OfBeacon)])
        {
            router.On(command, Ask, (session, args) =>
            {
                if (BuildingAt(session, kind, args.Int(), args.Int()) is { } building) Tell(session, building, kind);
                else session.Refuse("Fort_Gone");
            });
            router.On(command, Choose, (session, args) =>
            {
                var id = args.Int();
                OnChoose(session, BuildingAt(session, kind, args.Int(), args.Int()), kind, id);
            });
        }
    }

    Thing? BuildingAt(Session session, int kind, int x, int y) =>
        Forts.At(server.World, x, y) is { } building && Forts.IsOurs(session.Me, building) && WarEffects.Gives(building, kind) ? building : null;

    void OnChoose(Session session, Thing? building, int kind, int id)
    {
        if (building is null || WarEffects.Choices(kind).Find("EffectID", id) is not { } effect)
        {
            session.Refuse("Fort_Gone");
            return;
        }
        var (alliance, now) = (Forts.AllianceOf(server.World, building)!, server.Clock.Now);
        if (building.Int("level") < effect.Int("LimitLevel")) session.Refuse("Fort_TooLow");
        else if (RestsUntil(building, kind) > now) session.Refuse("UIWar_EffectWaits");
        else if (alliance.Int("orders") < effect.Int("Consume")) session.Refuse("war_insufficient_amount");
        else
        {
            alliance["orders"] = alliance.Int("orders") - effect.Int("Consume");
            WarEffects.Begin(building, kind, effect, now);
            News.Tell(server, session.Me, effect["Desc"], effect.Int("Params"));
        }
    }

    static long RestsUntil(Thing building, int kind) =>
        WarEffects.Last(building, kind) is { } used ? used.Long("began") + (WarEffects.RowOf(used)?.Long("CDTime") ?? 0) : 0;

    void Tell(Session session, Thing building, int kind)
    {
        var (orders, last) = (Forts.AllianceOf(server.World, building)!.Int("orders"), WarEffects.Last(building, kind));
        object[] used = [last?.Int("effect") ?? 0, last?.Long("began") ?? 0L, (int)(last is null ? 0 : RestsUntil(building, kind) - last.Long("began"))];
        if (kind == WarEffects.OfFort) session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT, [InfoIs, orders, last is null ? 0 : 1, .. used]);
        else session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_WARN, [InfoIs, orders, .. used]);
    }
}
