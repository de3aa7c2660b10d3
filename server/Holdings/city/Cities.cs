using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The cities of the map: who holds them, and the state of their walls and guards.</summary>
public static partial class Cities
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
    /// Returns the places of all players' cities and outposts, where nobody else can settle. They include the homes of
    /// players who are away for a battle.
    /// </summary>
    /// <param name="returningPlayer">A player whose home isn't included, although they are away.</param>
    public static HashSet<(int X, int Y)> Taken(GameWorld world, Player? returningPlayer = null)
    {
        var taken = new HashSet<(int X, int Y)>();
        // Use simple loops, which are fast, because the list is needed for every new player.
        foreach (var player in world.Players)
        {
            foreach (var city in player.Role.Cities)
                taken.Add((city.X, city.Y));
            foreach (var city in player.Role.ExtraCities)
                taken.Add((city.X, city.Y));
            if (player != returningPlayer && Away.IsAway(player))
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
    public static Player? HolderOrLeaderOf(LocalServer server, (int X, int Y) place)
    {
        var world = server.World;
        if (At(server, place.X, place.Y) is { } city)
            return HolderOrLeaderOf(world, city);
        if (Fields.HolderOf(world, place.X, place.Y) is { } player)
            return player;
        return AllianceLand.At(world, place.X, place.Y) is var (alliance, _) ? LeaderOf(world, alliance) : null;
    }

    /// <summary>Returns the player who holds a city, or the leader of the alliance that does.</summary>
    public static Player? HolderOrLeaderOf(GameWorld world, MapCity city)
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
    public static bool IsReleased(MapCity city) => IsFurtherCity(city) && city.State!.Left;

    /// <summary>Returns whether a city is the main city of a player.</summary>
    public static bool IsMain(MapCity city) =>
        city is { Owner: { } owner, State: { } state } && state.CityUid == owner.Role.MainCityUID;

    /// <summary>Returns whether a city is an outpost or a branch city of a player.</summary>
    public static bool IsFurtherCity(MapCity city) => city.Owner is not null && !IsMain(city);

    /// <summary>Returns the level of a city on the map, which is at least 1.</summary>
    public static int LevelOnMap(CityRow city) => Math.Max(1, city.LevelOnTheMap);

    /// <summary>
    /// Returns the row for a city's level on the map, with what the level brings and what the next one costs.
    /// </summary>
    public static UpgradeCityConfig? LevelRowOf(CityRow city) =>
        GameTables.Get<UpgradeCityConfig>().Find(LevelOnMap(city));
}
