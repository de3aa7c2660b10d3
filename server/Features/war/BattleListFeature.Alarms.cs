using Common;
using Server.World;

namespace Server.Features;

// Alarms. They tell the members of an alliance who are online that its fort or city, or the city of a member, is being
// attacked.
sealed partial class BattleListFeature
{
    /// <summary>
    /// Sends alarms for places where a fight has begun or ended, or that have changed hands during a fight.
    /// </summary>
    void UpdateAlarms(Dictionary<string, Battle> oldBattles)
    {
        foreach (var army in battles.Keys.Union(oldBattles.Keys))
        {
            var oldPlace = GetPlaceOfFight(oldBattles, army);
            var newPlace = GetPlaceOfFight(battles, army);
            if ((newPlace ?? oldPlace) is not { } place)
                continue;
            var hasBegunOrEnded = newPlace is null != oldPlace is null;
            if (!hasBegunOrEnded && newPlace?.Alliance == oldPlace?.Alliance)
                continue;
            var holder = Wars.AllianceAt(server, place.X, place.Y);
            if (oldPlace is { Alliance: not null } lostPlace && lostPlace.Alliance != holder)
                EndAlarm(lostPlace);
            if (place.Alliance == holder)
                Warn(place.X, place.Y);
        }

        static Place? GetPlaceOfFight(Dictionary<string, Battle> known, string army) =>
            known.GetValueOrDefault(army) is { State: Fighting } fight ? fight.To : null;
    }

    /// <summary>
    /// Warns the alliance that holds an attacked city or fort, and tells it how many walls and guards are left.
    /// </summary>
    public void Warn(int x, int y)
    {
        if (Wars.AllianceAt(server, x, y) is not { } alliance)
            return;
        if (Forts.At(server.World, x, y) is { } fort)
        {
            if (Forts.IsBuilt(fort))
                SendAlarm(alliance, Describe(fort));
        }
        else if (Cities.At(server, x, y) is { } city)
            SendAlarm(alliance, Describe(city));
    }

    AttackAlarm Describe(MapCity city)
    {
        var now = server.Clock.Now;
        var walls = Cities.WallHealth(city, now);
        var fullWalls = Cities.MaxWallHealth(city);
        var guards = Cities.GuardsOf(city, now)?.Count ?? 0;
        var fullGuards = Cities.MaxGuards(city);
        return new()
        {
            X = city.X,
            Y = city.Y,
            Kind = (CityType)city.Kind,
            WallsPercent = 100 * walls / fullWalls,
            GuardsPercent = 100 * guards / Math.Max(1, fullGuards),
            Walls = walls,
            FullWalls = fullWalls,
            Guards = guards,
            FullGuards = fullGuards,
            Name = FamousCities.NameOf(server, city),
        };
    }

    /// <summary>Describes an attacked fort, which has no guards of its own.</summary>
    AttackAlarm Describe(Fort fort)
    {
        var walls = Forts.WallHealth(fort, server.Clock.Now);
        var fullWalls = Forts.MaxWallHealth(fort);
        return new()
        {
            X = fort.X,
            Y = fort.Y,
            Kind = fort.Kind,
            WallsPercent = 100 * walls / fullWalls,
            Walls = walls,
            FullWalls = fullWalls,
            Name = fort.Name,
        };
    }

    /// <summary>
    /// Ends the alarm for a place that is lost, or from which a city has returned home. Clients recognise the end of an
    /// alarm by its <see cref="AttackAlarm.FullWalls"/> of 0.
    /// </summary>
    void EndAlarm(Place lost) =>
        SendAlarm(
            lost.Alliance!,
            new()
            {
                X = lost.X,
                Y = lost.Y,
                Kind = (CityType)lost.Kind,
            }
        );

    void SendAlarm(Alliance alliance, AttackAlarm alarm)
    {
        foreach (var member in Alliances.OnlineMembersOf(server, alliance))
            member.Reply(SCMsg.NOTICE_COM_GUILD_NOTCE, alarm);
    }
}
