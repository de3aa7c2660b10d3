using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The damage to the walls of cities, forts and estates. They repair themselves within a day after the last damage.
/// </summary>
public static class Walls
{
    /// <summary>Seconds in which walls without any health left repair themselves completely.</summary>
    const long RepairSeconds = ServerDays.Seconds;

    /// <summary>Returns how much of the walls is left.</summary>
    /// <param name="maxHealth">Full health of the walls.</param>
    public static int Health(IWalls walls, int maxHealth, long now)
    {
        if (!MayBeDamaged(walls, now))
            return maxHealth;
        var repaired = maxHealth * (now - walls.DamagedAt) / RepairSeconds;
        return (int)Math.Clamp(maxHealth - walls.Damage + repaired, 0, maxHealth);
    }

    /// <summary>
    /// Returns whether walls were damaged within the last day. Otherwise they are intact, and their health needn't be
    /// computed.
    /// </summary>
    public static bool MayBeDamaged(IWalls walls, long now) =>
        walls.Damage > 0 && now < walls.DamagedAt + RepairSeconds;

    /// <returns>The damage that was done.</returns>
    public static int Damage(IWalls walls, int maxHealth, int strength, long now)
    {
        var health = Health(walls, maxHealth, now);
        var damage = Math.Min(strength, health);
        walls.Damage = maxHealth - health + damage;
        walls.DamagedAt = now;
        return damage;
    }
}
