using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The part of the map that clients look at. They are sent what stands there, and again when something changes. Every
/// answer must be complete, because clients remove everything that is missing from it.
/// </summary>
sealed partial class MapFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The most tiles that a client can ask for in each direction. No view is wider, and this keeps the answers small.
    /// </summary>
    const int MostTiles = 256;

    /// <summary>The distance from the centre of its view within which a client is told of changes.</summary>
    const int Sight = 64;
    const int FullHealth = 100;
    const int Weak = 20;
    const int ExtraCity = 3;

    readonly record struct Area(int Left, int Top, int Right, int Bottom)
    {
        public static Area Of(int topLeft, int bottomRight) =>
            new(topLeft >>> 16, topLeft & 0xFFFF, bottomRight >>> 16, bottomRight & 0xFFFF);

        public static Area Round((int X, int Y) middle, int reach) =>
            new(Math.Max(0, middle.X - reach), Math.Max(0, middle.Y - reach), middle.X + reach, middle.Y + reach);

        public bool Contains(int x, int y) => x >= Left && x <= Right && y >= Top && y <= Bottom;

        public bool TooLarge => Right - Left > MostTiles || Bottom - Top > MostTiles;
        public int TopLeft => Left << 16 | Top;
        public int BottomRight => Right << 16 | Bottom;
    }

    /// <summary>What clients were last told about a place.</summary>
    /// <param name="Holder">The player's name instead of their uid, because the name can change.</param>
    /// <param name="Builders">The number of armies that are building there.</param>
    readonly record struct Told(
        string Holder,
        string Alliance,
        string Name,
        int Level,
        int Kind,
        int Look,
        bool IsWeak,
        long Truce,
        long Raised = 0,
        int Builders = 0
    );

    readonly Dictionary<Player, (int X, int Y)> looks = [];

    /// <summary>
    /// For each player, a hash of their alliance and its relations, from when they were last told who holds what.
    /// </summary>
    readonly Dictionary<Player, int> sides = [];
    Dictionary<(int X, int Y), Told> told = [];

    /// <summary>Places where something else has changed that clients can see.</summary>
    public HashSet<(int X, int Y)> Changed { get; } = [];

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, (session, args) =>
        {
            var first = Area.Of(args.Int(), args.Int());
            var second = Area.Of(args.Int(), args.Int());
            if (first.TooLarge || second.TooLarge)
                throw new BadMessage("the part of the map is too large");
            looks[session.Me] = ((first.Left + first.Right) / 2, (first.Top + first.Bottom) / 2);
            sides[session.Me] = HashOfRelations(session.Me);
            new Answer(this, session, first, second).Send();
        });
        router.EverySecond(_ =>
        {
            TellSides();
            TellChanges();
        });
        server.Events.Listen(GameEvent.Left, (player, _, _) => looks.Remove(player));
    }

    /// <summary>Returns a hash that changes with the player's alliance, its friends and its enemies.</summary>
    static int HashOfRelations(Player player)
    {
        var side = new HashCode();
        if (Alliances.Of(player) is not { } own)
            return 0;
        side.Add(own.Uid);
        foreach (var tie in own.Table(Alliances.Ties).Rows)
            side.Add((tie.Text("alliance"), tie.Int("kind"), tie.Int("offered")));
        return side.ToHashCode();
    }

    /// <summary>
    /// Sends the map again to players whose alliance or its relations have changed, because all land gets new colours.
    /// </summary>
    void TellSides()
    {
        foreach (var (player, session) in server.Sessions)
        {
            if (
                !looks.TryGetValue(player, out var middle)
                || HashOfRelations(player) is var side && sides[player] == side
            )
                continue;
            sides[player] = side;
            new Answer(this, session, Area.Round(middle, Sight)).Send();
        }
    }

    /// <summary>
    /// Compares the map with its last state, so that code which builds, moves or removes something doesn't have to tell
    /// anybody.
    /// </summary>
    void TellChanges()
    {
        var now = new Dictionary<(int X, int Y), Told>();
        foreach (var player in server.World.Players)
        {
            var alliance = player.Thing.Text("GuildName");
            var look = player.Thing.Int("OuterCityStyle");
            foreach (var city in Cities.Of(player))
                now.TryAdd(
                    (city.Int("x"), city.Int("y")),
                    new(
                        player.Name,
                        alliance,
                        city.Text("name"),
                        city.Int("level"),
                        KindOf(city),
                        look,
                        Health(player, city) <= Weak,
                        Truce(city).Until
                    )
                );
            foreach (var field in player.Thing.Table("player_grid_rec").Rows)
                now.TryAdd((field.Int("x"), field.Int("y")), new(player.Name, alliance, "", 0, 0, 0, false, 0));
            foreach (var building in Estates.Of(player))
                now[Estates.PlaceOf(building)] = new(
                    player.Name,
                    alliance,
                    "",
                    building.Int("level"),
                    building.Int("type"),
                    0,
                    Health(building) <= Weak,
                    0
                );
        }
        foreach (var alliance in server.World.All(Alliances.Kind))
        foreach (var city in FamousCities.PlacesOf(alliance))
            now.TryAdd(
                (city.Int("x"), city.Int("y")),
                new(
                    "",
                    alliance.Text("name"),
                    city.Text("name"),
                    city.Int("level"),
                    0,
                    0,
                    HealthOf(city) <= Weak,
                    Truce(city).Until,
                    city.Long("raised")
                )
            );
        foreach (var town in Frontier.All(server.World, Cities.Free))
            if (HealthOf(town) <= Weak)
                now.TryAdd((town.Int("x"), town.Int("y")), new("", "", "", 0, 0, 0, true, 0));
        foreach (var alliance in server.World.All(Alliances.Kind))
        foreach (var field in AllianceLand.Of(alliance))
            now.TryAdd((field.Int("x"), field.Int("y")), new("", alliance.Text("name"), "", 0, 0, 0, false, 0));
        foreach (var fort in server.World.All(Forts.Kind))
            now[Forts.PlaceOf(fort)] = new(
                "",
                Forts.AllianceOf(server.World, fort)?.Text("name") ?? "",
                fort.Text("name"),
                fort.Int("level"),
                fort.Int("kind"),
                0,
                Health(fort) <= Weak,
                0,
                fort.Long("work ends"),
                BuildersOf(fort)
            );
        var wild = server.Rules.Feature<WildFeature>();
        foreach (var place in wild.All)
            now[(place.Int("x"), place.Int("y"))] = new(
                wild.HolderOf(place)?.Name ?? "",
                "",
                "",
                place.Int("level"),
                place.Int("kind"),
                0,
                false,
                0
            );
        var changed = now
            .Keys.Union(told.Keys)
            .Where(place =>
                !now.TryGetValue(place, out var after) || !told.TryGetValue(place, out var before) || before != after
            )
            .Concat(Changed)
            .ToList();
        told = now;
        Changed.Clear();
        if (changed.Count == 0)
            return;
        foreach (var (player, session) in server.Sessions)
            if (looks.TryGetValue(player, out var middle))
                foreach (var place in changed.Where(place => Area.Round(middle, Sight).Contains(place.X, place.Y)))
                    Tell(session, place);
    }

    /// <summary>Sends what stands at a single place, even if the player isn't looking there.</summary>
    public void Tell(Session session, (int X, int Y) place) => new Answer(this, session, Area.Round(place, 1)).Send();

    /// <summary>Returns which kind of city this is for its owner.</summary>
    static int KindOf(Row city) => city.Table.Name == Cities.Outposts ? ExtraCity : city.Int("city kind");

    (int Kind, long Until) Truce(Row city) =>
        Cities.HasTruce(city, server.Clock.Now) ? (city.Int("truce"), city.Long("truce until")) : default;

    /// <summary>Returns how much of the walls stands, in percent. Below 20, clients show the city burning.</summary>
    int Health(Player player, Row row)
    {
        var now = server.Clock.Now;
        if (!Cities.IsDamaged(row, now))
            return FullHealth;
        var city = Cities.Of(server, player, row);
        return FullHealth * Cities.Standing(city, now) / Cities.MaxWallHealth(city);
    }

    int Health(Row building) =>
        Estates.MaxWallHealth(building) is > 0 and var walls
            ? FullHealth * Estates.Standing(building, server.Clock.Now) / walls
            : FullHealth;

    int Health(Thing fort) => Forts.Standing(fort, server.Clock.Now) * FullHealth / Forts.MaxWallHealth(fort);

    int BuildersOf(Thing fort) => server.Rules.Feature<FortFeature>().Builders(fort).Count;

    /// <summary>Does the same for a city that no player holds.</summary>
    int HealthOf(Row state)
    {
        var now = server.Clock.Now;
        return Cities.IsDamaged(state, now) && Cities.At(server, state.Int("x"), state.Int("y")) is { } city
            ? FullHealth * Cities.Standing(city, now) / Cities.MaxWallHealth(city)
            : FullHealth;
    }
}
