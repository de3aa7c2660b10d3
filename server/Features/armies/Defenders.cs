using Server.World;

namespace Server.Features;

/// <summary>The armies of players that defend a place. The game's own guards fight after them.</summary>
static class Defenders
{
    /// <summary>
    /// Returns all armies that defend a place against the player's army. Those that were sent there come first.
    /// </summary>
    public static IEnumerable<(Player Owner, Army Army)> Against(
        LocalServer server,
        Player attacker,
        (int X, int Y) place
    ) => SentTo(server, attacker, place).Concat(LivingAt(server, place));

    /// <summary>
    /// Returns the armies that were sent to a place and fight against the player's army. On open land, armies of allies
    /// don't. In a city they do, because players can also attack an ally's city, for example after an officer has
    /// released it.
    /// </summary>
    public static List<(Player Owner, Army Army)> SentTo(LocalServer server, Player attacker, (int X, int Y) place)
    {
        var isCity = Cities.At(server, place.X, place.Y) is not null;
        return StandingArmies
            .DefendersAt(server.World, place)
            .FindAll(other => other.Owner != attacker && (isCity || !Alliances.AreAllies(attacker, other.Owner)));
    }

    /// <summary>
    /// Returns the armies that live in a city or fort and are ready to fight. Those in a city only defend it if their
    /// lord lets them.
    /// </summary>
    public static IEnumerable<(Player Owner, Army Army)> LivingAt(LocalServer server, (int X, int Y) place)
    {
        IEnumerable<(Player Owner, Army Army)> residents = Targets.At(server, place.X, place.Y) switch
        {
            Fort fort => Forts.ArmiesOf(server.World, fort),
            MapCity { Owner: { Role.DisableAutoDefend: false } lord, State: { } city } => lord.Own<Army>()
                .Where(army => army.CityUID == city.CityUid)
                .Select(army => (lord, army)),
            _ => [],
        };
        return residents.Where(resident =>
            Armies.IsFree(resident.Army) && !Armies.IsWounded(resident.Army, server.Clock.Now)
        );
    }
}
