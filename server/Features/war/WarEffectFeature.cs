/*
 * Lets players query and start the effects of war forts and beacons. Both kinds of building share
 * two paths, told apart by a WarEffectSource: queries go to SendEffect, starts to OnStart. Each
 * path looks the building up with FindBuilding first and refuses the order if that gives null.
 * Nothing is kept here between orders: the last effect is read through WarEffects, and its
 * cooldown is looked up again each time.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The effects of war forts and beacons, for which officers pay with the currency "alliance orders".</summary>
sealed class WarEffectFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        // Only the two orders that start an effect are listed, so this call puts no limit on the
        // queries below.
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD,
            C2SWarFortSubMsg.C2SWF_SELECT_EFFECT,
            BeaconOrders.Choose
        );
        router.On<MapPoint>(C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO, (session, place) =>
            SendEffect(session, place, WarEffectSource.WarFort)
        );
        router.On<MapPoint>(BeaconOrders.C2SWW_QUERY_WAR_WARN_INFO, (session, place) =>
            SendEffect(session, place, WarEffectSource.Beacon)
        );
        router.On<StartWarEffect>(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, (session, order) =>
            OnStart(session, order, WarEffectSource.WarFort)
        );
        router.On<StartWarEffect>(BeaconOrders.Choose, (session, order) =>
            OnStart(session, order, WarEffectSource.Beacon)
        );
    }

    /// <summary>
    /// Null stands for three cases: no fort at the place, one that isn't the player's, or one that
    /// can't give effects of this source.
    /// </summary>
    Fort? FindBuilding(Session session, WarEffectSource source, int x, int y) =>
        Forts.At(server.World, x, y) is { } building
        && Forts.IsOurs(session.Me, building)
        && WarEffects.CanGive(building, source)
            ? building
            : null;

    /// <summary>
    /// Call this only with a building from FindBuilding, because the result is taken to be non-null
    /// without a check.
    /// </summary>
    Alliance AllianceOf(Fort building) => Forts.AllianceOf(server.World, building)!;

    void OnStart(Session session, StartWarEffect order, WarEffectSource source)
    {
        if (
            FindBuilding(session, source, order.X, order.Y) is not { } building
            || WarEffects.Find(source, order.Effect) is not { } effect
        )
        {
            session.Refuse(FortRules.Gone);
            return;
        }
        // Payment is the last condition, so a low level or a running cooldown costs no orders.
        // With a start at 1000 and a cooldown of 600, a new effect is refused at 1599 and possible
        // at 1600.
        var alliance = AllianceOf(building);
        var now = server.Clock.Now;
        if (building.Level < effect.LimitLevel)
            session.Refuse("Fort_TooLow");
        else if (WarEffects.LastEffect(building, source) is { } last && last.Began + GetCooldown(last) > now)
            session.Refuse("UIWar_EffectWaits");
        else if (Alliances.PayOrders(session, alliance, effect.Consume))
        {
            WarEffects.Begin(building, source, effect, now);
            News.Tell(server, session.Me, effect.Desc, effect.Params);
        }
    }

    /// <summary>Returns the seconds from the start of an effect until the next one can be started.</summary>
    static int GetCooldown(StartedWarEffect effect) => WarEffects.Find(effect.Kind, effect.Effect)?.CDTime ?? 0;

    /// <summary>Sends the last effect of a war fort or a beacon, and when the next one can be started.</summary>
    void SendEffect(Session session, MapPoint place, WarEffectSource source)
    {
        if (FindBuilding(session, source, place.X, place.Y) is not { } building)
        {
            session.Refuse(FortRules.Gone);
            return;
        }
        var orders = AllianceOf(building).Orders;
        var last = WarEffects.LastEffect(building, source);
        // All values are 0 if no effect has been started on the building yet.
        var effect = last?.Effect ?? 0;
        var startedAt = last?.Began ?? 0;
        // This is the full length of the cooldown, not the time left; clients also get the start.
        var cooldown = last is null ? 0 : GetCooldown(last);
        // Only the war fort's answer has HasEffect. For a beacon, zeros alone show that nothing
        // was started.
        if (source == WarEffectSource.WarFort)
            session.Reply(
                S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO,
                new WarFortEffect
                {
                    Orders = orders,
                    HasEffect = last is not null,
                    Effect = effect,
                    StartedAt = startedAt,
                    Cooldown = cooldown,
                }
            );
        else
            session.Reply(
                S2CWarWarnSubMsg.S2CWW_QUERY_WAR_WARN_INFO,
                new BeaconEffect
                {
                    Orders = orders,
                    Effect = effect,
                    StartedAt = startedAt,
                    Cooldown = cooldown,
                }
            );
    }
}
