using Common;
using Server.World;

namespace Server.Holdings;

// The walls and guards of cities, and the truces during which nobody can attack them.
public static partial class Cities
{
    /// <summary>Seconds until beaten guards return.</summary>
    const long GuardReturnSeconds = 7_200;

    // ---------- walls

    /// <summary>
    /// Returns the full health of the walls. It grows with the level of the wall, and of the city itself.
    /// </summary>
    public static int MaxWallHealth(MapCity city)
    {
        if (FamousCities.IsForAlliances(city.Kind) && FamousCities.WallsAt(city.Kind, city.Level) is { } walls)
            return walls;
        var level = WallLevelOf(city);
        var rows = GameTables.Get<WallDetailConfig>().Rows;
        var row = rows.LastOrDefault(wall => wall.Level <= level) ?? rows[0];
        var bonusPercent = city is { Owner: not null, State: { } state }
            ? (LevelRowOf(state)?.Walls ?? 0) + BuildingEffects.WatchtowerBonus(city)
            : 0;
        return row.Durability * (100 + bonusPercent) / 100;
    }

    /// <summary>
    /// Returns the level of a city's wall. Cities without buildings have a wall of twice their own level.
    /// </summary>
    static int WallLevelOf(MapCity city)
    {
        var home = city.HasBuildings ? city.Owner!.City(city.State!.CityUid) : null;
        return home is null ? city.Level * 2 : BuildingEffects.LevelOf(home, BuildType.BUILD_TYPE_WALL);
    }

    /// <summary>Returns how much of the walls is left.</summary>
    public static int WallHealth(MapCity city, long now)
    {
        var maxHealth = MaxWallHealth(city);
        return city.State is { } state ? Walls.Health(state, maxHealth, now) : maxHealth;
    }

    /// <returns>The damage that was done.</returns>
    public static int DamageWalls(GameWorld world, MapCity city, int strength, long now) =>
        Walls.Damage(GetOrAddState(world, city), MaxWallHealth(city), strength, now);

    internal static CityRow GetOrAddState(GameWorld world, MapCity city) =>
        city.State
        ?? StateOf(world, city.X, city.Y)
        ?? Frontier.Add(world, static piece => piece.FreeCities, new() { X = city.X, Y = city.Y });

    // ---------- guards of cities

    /// <summary>
    /// Returns the game's guards of a city that has no holder or belongs to an alliance: the army that each of them
    /// equals, and how many are left. Null if the city has no guards, or belongs to a player.
    /// </summary>
    public static (NpcArmyConf Army, int Count)? GuardsOf(MapCity city, long now)
    {
        if (AllGuardsOf(city) is not var (army, maxCount))
            return null;
        var beaten = GuardsReturnAt(city) > now ? city.State!.BeatenGuards : 0;
        return (army, Math.Max(0, maxCount - beaten));
    }

    /// <summary>
    /// Returns the army that each guard of a city equals, even if all are beaten now. Null if the city has no guards,
    /// or belongs to a player.
    /// </summary>
    public static NpcArmyConf? GuardArmyOf(MapCity city) => AllGuardsOf(city)?.Army;

    /// <summary>Returns how many guards a city has when none of them is beaten.</summary>
    public static int MaxGuards(MapCity city) => AllGuardsOf(city)?.Count ?? 0;

    static (NpcArmyConf Army, int Count)? AllGuardsOf(MapCity city)
    {
        if (city.Owner is not null)
            return null;
        var guard = GameTables
            .Get<CityNpcRandomConfig>()
            .Rows.FirstOrDefault(guards => guards.Type == city.Kind && guards.Level == city.Level);
        if (guard is null || GameTables.Get<NpcArmyConf>().Find(guard.Inner[0]["Config"]) is not { } army)
            return null;
        return (army, guard.Count);
    }

    public static long GuardsReturnAt(MapCity city) =>
        city.Owner is null && city.State is { } state ? state.GuardsBack : 0;

    public static void BeatGuard(GameWorld world, MapCity city, long now)
    {
        var state = GetOrAddState(world, city);
        if (state.GuardsBack <= now)
        {
            state.BeatenGuards = 0;
            state.GuardsBack = now + GuardReturnSeconds;
        }
        state.BeatenGuards++;
    }

    // ---------- truces

    /// <summary>
    /// Returns whether nobody can attack the city now: a player has asked for a truce, or the city is protected for a
    /// while because it was taken or sacked.
    /// </summary>
    public static bool HasTruce(CityRow city, long now) => city.TruceUntil > now;

    /// <summary>Returns whether the city has a truce for this reason now.</summary>
    public static bool HasTruce(CityRow city, AvoidWarState reason, long now) =>
        city.Truce == reason && HasTruce(city, now);

    public static void SetTruce(CityRow city, AvoidWarState reason, long until)
    {
        city.Truce = reason;
        city.TruceUntil = until;
    }

    /// <summary>Returns whether any city of a player is protected after a defeat.</summary>
    public static bool IsProtected(Player player, long now) =>
        Of(player).Any(city => HasTruce(city, AvoidWarState.AVOID_WAR_AUTO, now));

    /// <summary>Protects a city of the player for a while after a defeat.</summary>
    public static void Protect(Player player, CityRow city, long now)
    {
        SetTruce(city, AvoidWarState.AVOID_WAR_AUTO, now + ProtectionSeconds);
        // Clients ask for confirmation before an attack that would end this protection.
        player.Role.OccupyProtectTime = now + ProtectionSeconds;
    }

    /// <summary>
    /// Ends the protection that the player has after a defeat, for example because the player attacks somebody. Truces
    /// that the player has asked for stay.
    /// </summary>
    public static void EndProtection(Player player)
    {
        foreach (var city in Of(player))
            if (city.Truce == AvoidWarState.AVOID_WAR_AUTO)
                SetTruce(city, AvoidWarState.AVOID_WAR_NULL, until: 0);
        player.Role.OccupyProtectTime = 0;
    }
}
