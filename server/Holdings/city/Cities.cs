using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>A city on the map.</summary>
/// <param name="Owner">The player who holds it, or null.</param>
/// <param name="State">The row with its damage, guards and truce, or null if it has none.</param>
/// <param name="Alliance">The alliance that holds it instead of a single player, or null.</param>
public sealed record MapCity(
    int X,
    int Y,
    int Kind,
    int Level,
    string Name,
    Player? Owner,
    CityRow? State,
    Alliance? Alliance = null
) : IMapPlace
{
    /// <summary>
    /// Whether the city has buildings inside. Outposts have none, and neither have famous cities and towns without a
    /// holder.
    /// </summary>
    public bool HasBuildings => Owner is not null && State is not { IsOutpost: true };

    public (int X, int Y) Place => (X, Y);
}

/// <summary>The cities of the map: who holds them, and the state of their walls and guards.</summary>
public static class Cities
{
    /// <summary>The table of a player with cities that have no buildings.</summary>
    public const string Outposts = RecordNameDefine.RECORDNAME_CITYEXTRARECORD;

    /// <summary>The table with the state of cities without a holder.</summary>
    internal const string Free = "free_city_rec";

    /// <summary>The table of a player with the main city and the branch cities.</summary>
    const string Homes = RecordNameDefine.RECORDNAME_CITY;

    /// <summary>How many tiles the walls cover in each direction around the middle of a city.</summary>
    internal const int WallRadius = 1;

    /// <summary>
    /// How long a city can't be attacked after its walls have fallen, in seconds. For a main city, this begins at its
    /// new place.
    /// </summary>
    public const long ProtectionSeconds = 8 * 3600;

    /// <summary>Seconds until beaten guards return.</summary>
    const long GuardReturnSeconds = 7_200;

    public static IEnumerable<CityRow> Of(Player player) => player.Role.Cities.Concat(player.Role.ExtraCities);

    /// <summary>Returns a city of the player by its uid, or null if the player doesn't hold it.</summary>
    public static CityRow? Of(Player player, string uid) => Of(player).FirstOrDefault(city => city.CityUid == uid);

    /// <summary>Returns the player's main city, wherever it is now, or null while it has no place on the map.</summary>
    public static CityRow? MainOf(Player player) =>
        player.Role.Cities.Find(city => city.CityUid == player.Role.MainCityUID);

    /// <summary>
    /// Returns where the main city belongs, even while it is away in the ruins or on the island. Returns null while it
    /// has no place on the map.
    /// </summary>
    public static (int X, int Y)? HomeOf(Player player) =>
        Away.IsAway(player) ? (player.Role.HomeX, player.Role.HomeY)
        : MainOf(player) is { } city ? (city.X, city.Y)
        : null;

    /// <summary>
    /// Returns the player to whom an empty town belongs, because their main city is only away for a battle and will
    /// return. Null for all other cities.
    /// </summary>
    public static Player? AbsentOwnerOf(GameWorld world, MapCity? city) =>
        city is { Owner: null, Alliance: null }
            ? world.Players.FirstOrDefault(lord => Away.IsAway(lord) && HomeOf(lord) == city.Place)
            : null;

    /// <summary>
    /// Returns the places that are taken, so that other players can't settle there. They include those of players who
    /// are away for a battle.
    /// </summary>
    public static HashSet<(int X, int Y)> Taken(GameWorld world, Player? but = null)
    {
        var taken = new HashSet<(int X, int Y)>();
        // Use simple loops, which are fast, because the list is needed for every new player.
        foreach (var player in world.Players)
        {
            foreach (var city in player.Role.Cities)
                taken.Add((city.X, city.Y));
            foreach (var city in player.Role.ExtraCities)
                taken.Add((city.X, city.Y));
            if (player != but && Away.IsAway(player))
                taken.Add((player.Role.HomeX, player.Role.HomeY));
        }
        return taken;
    }

    /// <summary>
    /// Returns the city or wonder whose walls cover a tile, or the bridge or port on it. Returns null if there is none.
    /// </summary>
    public static MapCity? At(LocalServer server, int x, int y)
    {
        var tiles = server.World.Tiles;
        if ((tiles.Row<CityRow>(Homes, x, y, WallRadius) ?? tiles.Row<CityRow>(Outposts, x, y, WallRadius)) is { } row)
            return Of(server, server.World.PlayerOf(row), row);
        if (FamousCities.At(server.World, x, y) is { } famous)
            return famous;
        foreach (var place in server.Places.LandmarksIn(x - WallRadius, y - WallRadius, x + WallRadius, y + WallRadius))
        {
            // Bridges and ports cover only one tile.
            if (!FamousCities.IsCrossing(place.Kind) || (place.X, place.Y) == (x, y))
                return new(
                    place.X,
                    place.Y,
                    place.Kind,
                    place.Level,
                    place.Name,
                    null,
                    StateOf(server.World, place.X, place.Y)
                );
        }
        return null;
    }

    public static MapCity Of(LocalServer server, Player player, CityRow row)
    {
        var x = row.X;
        var y = row.Y;
        return new(x, y, server.Places.KindAt(x, y), row.Level, row.Name, player, row);
    }

    /// <summary>
    /// Returns the player who holds the city or field on a tile. If an alliance holds it, returns the alliance's
    /// leader.
    /// </summary>
    public static Player? HolderOf(LocalServer server, (int X, int Y) place)
    {
        var world = server.World;
        if (At(server, place.X, place.Y) is { } city)
            return HolderOf(world, city);
        if (Fields.HolderOf(world, place.X, place.Y) is { } player)
            return player;
        return AllianceLand.At(world, place.X, place.Y) is var (alliance, _) ? LeaderOf(world, alliance) : null;
    }

    public static Player? HolderOf(GameWorld world, MapCity city)
    {
        if (city.Owner is not null)
            return city.Owner;
        return city.Alliance is { } alliance ? LeaderOf(world, alliance) : null;
    }

    static Player? LeaderOf(GameWorld world, Alliance alliance) => world.PlayerBy(alliance.Leader);

    /// <summary>
    /// Returns whether something that was placed around the player's home is too far away now, because the home has
    /// moved.
    /// </summary>
    /// <param name="maxDistance">The largest distance that is allowed, in tiles.</param>
    public static bool IsFarFromHome(Player player, IMapPlace place, int maxDistance) =>
        HomeOf(player) is var (x, y) && double.Hypot(place.X - x, place.Y - y) > maxDistance;

    static CityRow? StateOf(GameWorld world, int x, int y) => world.Tiles.Row<CityRow>(Free, x, y);

    /// <summary>
    /// Returns whether an officer has released this outpost or branch city, so that other members of the alliance can
    /// take it over.
    /// </summary>
    public static bool IsReleased(MapCity city) => CanGiveUp(city) && city.State!.Left;

    /// <summary>Returns whether a city is the main city of a player.</summary>
    public static bool IsMain(MapCity city) =>
        city is { Owner: { } owner, State: { } state } && state.CityUid == owner.Role.MainCityUID;

    /// <summary>Returns whether a city's holder can give it up, as players can with all but their main city.</summary>
    public static bool CanGiveUp(MapCity city) => city.Owner is not null && !IsMain(city);

    /// <summary>Returns the level of a city on the map, which is at least 1.</summary>
    public static int LevelOnMap(CityRow city) => Math.Max(1, city.LevelOnTheMap);

    /// <summary>
    /// Returns the row for a city's level on the map, with what the level brings and what the next one costs.
    /// </summary>
    public static UpgradeCityConfig? StepOf(CityRow city) => GameTables.Get<UpgradeCityConfig>().Find(LevelOnMap(city));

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
            ? (StepOf(state)?.Walls ?? 0) + BuildingEffects.WatchtowerBonus(city)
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

    /// <summary>
    /// Ends the protection that the player has after a defeat, for example because the player attacks somebody. Truces
    /// that the player has asked for stay.
    /// </summary>
    public static void EndProtection(Player player)
    {
        foreach (var city in Of(player))
            if (city.Truce == AvoidWarState.AVOID_WAR_AUTO)
                SetTruce(city, AvoidWarState.AVOID_WAR_NULL, 0);
        player.Role.OccupyProtectTime = 0;
    }

    // ---------- changes of the holder

    /// <summary>
    /// Gives a city to a player as an outpost, or to the player's alliance if only alliances can hold it.
    /// </summary>
    public static void Take(LocalServer server, Player player, MapCity city)
    {
        if (FamousCities.IsForAlliances(city.Kind))
        {
            FamousCities.Take(server, player, city);
            return;
        }
        if (city.Owner is { } holder)
            TellAlliances(server, player, holder, city);
        RemoveFromHolder(server, city);
        player.Role.ExtraCities.Add(
            new()
            {
                X = city.X,
                Y = city.Y,
                CityUid = server.World.NextUid('C'),
                Name = city.Name,
                Level = city.HasBuildings ? TownLevel(server, city.X, city.Y) : city.Level,
            }
        );
        server.Rules.UpdateYieldsAndLimits(player);
        if (city.Owner is not null)
            server.Events.Tell(player, GameEvent.CityConquered);
    }

    /// <summary>Takes a city away from its holder. A player's main city only loses its place on the map.</summary>
    static void RemoveFromHolder(LocalServer server, MapCity city)
    {
        if (city.State is not { } state)
            return;
        if (city.Owner is not { } loser)
        {
            state.Table.Remove(state);
            return;
        }
        if (!CanGiveUp(city))
        {
            LostCities.RemoveCity(server, loser, LostCityReasonType.LOST_REASON_BE_OCCUPY);
            return;
        }
        state.Table.Remove(state);
        if (loser.City(state.CityUid) is { } home)
            RemoveHome(server, loser, home);
        server.Rules.UpdateYieldsAndLimits(loser);
    }

    /// <summary>
    /// Adds what has happened to a city to the logs of both players' alliances, unless the players belong to the same
    /// one.
    /// </summary>
    internal static void TellAlliances(
        LocalServer server,
        Player victor,
        Player loser,
        MapCity city,
        AllianceLogEvent won = AllianceLogEvent.MemberTookCity,
        AllianceLogEvent lost = AllianceLogEvent.MemberLostCity
    )
    {
        var ours = Alliances.Of(victor);
        var theirs = Alliances.Of(loser);
        if (ours == theirs)
            return;
        Tell(ours, won, victor, loser, theirs);
        Tell(theirs, lost, loser, victor, ours);

        void Tell(Alliance? alliance, AllianceLogEvent what, Player member, Player other, Alliance? others)
        {
            if (alliance is not null)
                Alliances.AddToLog(
                    alliance,
                    server.Clock.Now,
                    what,
                    AliLogEventType.War,
                    member.Name,
                    other.Name,
                    others?.Name ?? "",
                    $"{city.X}",
                    $"{city.Y}"
                );
        }
    }

    // ---------- kinds of cities

    /// <summary>Turns an outpost into a branch city, which has buildings. The city gets a new id.</summary>
    public static CityRow TurnIntoBranch(LocalServer server, Player player, CityRow outpost)
    {
        var home = server.World.Give<City>(player, server.Rules.NewCity);
        var city = Move(outpost, player.Role.Cities, home.Uid);
        city.CityKind = eCitySort.SubCity;
        server.Rules.CityFounded(player);
        return city;
    }

    /// <summary>
    /// Turns a branch city into an outpost. It loses its buildings, gets back the level of the town at this place, and
    /// gets a new id.
    /// </summary>
    public static void TurnIntoOutpost(LocalServer server, Player player, CityRow city)
    {
        if (player.City(city.CityUid) is { } home)
            RemoveHome(server, player, home);
        var outpost = Move(city, player.Role.ExtraCities, server.World.NextUid('C'));
        outpost.Level = TownLevel(server, outpost.X, outpost.Y);
        server.Rules.UpdateYieldsAndLimits(player);
    }

    static int TownLevel(LocalServer server, int x, int y) =>
        server
            .Places.LandmarksIn(x, y, x, y)
            .Where(place => (place.X, place.Y) == (x, y))
            .Select(static place => place.Level)
            .FirstOrDefault(1);

    /// <summary>
    /// Moves a city to the table for cities of another kind. It keeps its truce, and its level on the map with the work
    /// on it.
    /// </summary>
    static CityRow Move(CityRow city, Table<CityRow> table, string uid)
    {
        city.Table.Remove(city);
        return table.Add(
            new()
            {
                X = city.X,
                Y = city.Y,
                CityUid = uid,
                Name = city.Name,
                Level = 1,
                Truce = city.Truce,
                TruceUntil = city.TruceUntil,
                NextTruce = city.NextTruce,
                LevelOnTheMap = city.LevelOnTheMap,
                LevelWorkEnd = city.LevelWorkEnd,
            }
        );
    }

    public static void MakeMain(Player player, CityRow city)
    {
        foreach (var other in player.Role.Cities)
            other.CityKind = other == city ? eCitySort.MainCity : eCitySort.SubCity;
        // If the player was giving up this city, cancel that, because the main city can't be given up.
        city.AbandonTime = 0;
        player.Role.MainCityUID = city.CityUid;
        player.Role.MainCityLevel = city.Level;
        player.Role.IsMainCityExist = true;
    }

    /// <summary>
    /// Clears a city that the player loses, gives up or turns into an outpost. Its armies are disbanded: the heroes go
    /// to the main city with the goods that they carried, and all soldiers join the reserves there.
    /// </summary>
    public static void RemoveHome(LocalServer server, Player player, City home)
    {
        foreach (var army in Armies.WithSlotIn(player, home).ToList())
        {
            server.Rules.BringHome(player, army);
            army.CityUID = player.Role.MainCityUID;
            army.HomeCity = "";
            Armies.Leave(player, army, ArmyRules.Leader);
            server.World.Take(player, army);
        }
        Reserves.Move(home, player.City(player.Role.MainCityUID)!);
        server.World.Take(player, home);
    }
}
