using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The part of the map that a client looks at. The server sends what stands there, and sends it again when something
/// changes. Every answer must be complete, because clients remove everything that is missing from it.
/// </summary>
sealed partial class MapFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The largest width and height of a rectangle that a client can ask for, in tiles. No view is wider, and this
    /// keeps the answers small.
    /// </summary>
    const int MaxSize = 256;

    /// <summary>
    /// The largest distance of a change from the centre of a client's view at which the client is told, in tiles.
    /// </summary>
    const int Sight = 64;

    /// <summary>The state of a place as clients were told last. A change means that they must be told again.</summary>
    /// <param name="Holder">The player's name instead of their uid, because the name can change.</param>
    /// <param name="Kind">For a player's city an <see cref="eCitySort"/>, for a building a <see cref="CityType"/>.</param>
    /// <param name="WorkEnds">The time at which a building or an upgrade is finished.</param>
    /// <param name="Builders">The number of armies that are building there.</param>
    readonly record struct PlaceState(
        string Holder = "",
        string Alliance = "",
        string Name = "",
        int Level = 0,
        int Kind = 0,
        int Style = 0,
        bool IsWeak = false,
        long TruceEnds = 0,
        long WorkEnds = 0,
        int Builders = 0
    );

    /// <summary>The tile in the centre of each player's view.</summary>
    readonly Dictionary<Player, (int X, int Y)> viewCentres = [];

    /// <summary>For each player, <see cref="HashOfRelations"/> from when they last received all of their view.</summary>
    readonly Dictionary<Player, int> relationHashes = [];

    Dictionary<(int X, int Y), PlaceState> placeStates = [];
    readonly HashSet<(int X, int Y)> changedPlaces = [];

    public void Register(Router router)
    {
        router.On<AskForGrids>(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, OnLook);
        // The tables of areas, regions and tiles all belong to the same world, so they have the same version.
        router.On(MapOrders.CS_SUB_MSG_BYTE_FILE_VERSION, (session, _) => session.Reply(
                MapAnswers.SC_SUB_MSG_BYTE_FILE_VERSION,
                new MapVersions
                {
                    Areas = Realm.Version,
                    Regions = Realm.Version,
                    Tiles = Realm.Version,
                }
            ));
        router.EverySecond(_ =>
        {
            SendViewsAfterNewRelations();
            SendChanges();
        });
        server.Events.Listen(GameEvent.Left, (player, _, _) =>
        {
            viewCentres.Remove(player);
            relationHashes.Remove(player);
        });
    }

    void OnLook(Session session, AskForGrids order)
    {
        var rectangle = MapRectangle.Of(order.First, order.Last);
        var second = MapRectangle.Of(order.SecondFirst, order.SecondLast);
        if (IsTooLarge(rectangle) || IsTooLarge(second))
            throw new BadMessage("the part of the map is too large");
        viewCentres[session.Me] = ((rectangle.Left + rectangle.Right) / 2, (rectangle.Top + rectangle.Bottom) / 2);
        // Keep an older hash. The player may ask for a part of the view only, and all of it must follow new relations.
        relationHashes.TryAdd(session.Me, HashOfRelations(session.Me));
        new Answer(this, session, rectangle, second).Send();
    }

    static bool IsTooLarge(MapRectangle rectangle) =>
        rectangle.Right - rectangle.Left > MaxSize || rectangle.Bottom - rectangle.Top > MaxSize;

    /// <summary>Returns a hash that changes with the player's alliance, its friends and its enemies.</summary>
    static int HashOfRelations(Player player)
    {
        if (Alliances.Of(player) is not { } alliance)
            return 0;
        var hash = new HashCode();
        hash.Add(alliance.Uid);
        foreach (var tie in alliance.Relations)
            hash.Add((tie.Alliance, tie.Kind, tie.Offered));
        return hash.ToHashCode();
    }

    /// <summary>
    /// Sends the map again to players whose alliance or its relations have changed, because all land gets new colours.
    /// </summary>
    void SendViewsAfterNewRelations()
    {
        foreach (var (player, session) in server.Sessions)
        {
            if (!viewCentres.TryGetValue(player, out var centre))
                continue;
            var hash = HashOfRelations(player);
            if (relationHashes[player] == hash)
                continue;
            relationHashes[player] = hash;
            new Answer(this, session, MapRectangle.Around(centre.X, centre.Y, Sight)).Send();
        }
    }

    // ---------- changes

    /// <summary>
    /// Sends a place again to all players who look at it. This is only needed for changes that <see cref="PlaceState"/>
    /// doesn't contain.
    /// </summary>
    public void MarkChanged(int x, int y) => changedPlaces.Add((x, y));

    /// <summary>
    /// Compares the map with its last state, and sends the differences to the players who see them. Code that builds,
    /// moves or removes something needn't report it.
    /// </summary>
    void SendChanges()
    {
        var newStates = FindPlaces();
        var changed = newStates
            .Keys.Union(placeStates.Keys)
            .Where(place => newStates.GetValueOrDefault(place) != placeStates.GetValueOrDefault(place))
            .Concat(changedPlaces)
            .ToList();
        placeStates = newStates;
        changedPlaces.Clear();
        if (changed.Count == 0)
            return;
        foreach (var (player, session) in server.Sessions)
        {
            if (!viewCentres.TryGetValue(player, out var centre))
                continue;
            var inSight = MapRectangle.Around(centre.X, centre.Y, Sight);
            foreach (var place in changed)
                if (inSight.Contains(place.X, place.Y))
                    SendPlace(session, place);
        }
    }

    /// <summary>
    /// Sends what stands at a place and on the tiles next to it, even if the player isn't looking there.
    /// </summary>
    public void SendPlace(Session session, (int X, int Y) place) =>
        new Answer(this, session, MapRectangle.Around(place.X, place.Y, reach: 1)).Send();

    /// <summary>
    /// Returns the state of all places that can change: held land, buildings and damaged towns. Where several things
    /// stand, a building counts more than a city, and a city more than a field.
    /// </summary>
    Dictionary<(int X, int Y), PlaceState> FindPlaces()
    {
        var places = new Dictionary<(int X, int Y), PlaceState>();
        foreach (var player in server.World.Players)
            AddPlacesOf(player, places);
        foreach (var alliance in server.World.All<Alliance>())
            AddCitiesOf(alliance, places);
        foreach (var town in Frontier.All(server.World, static piece => piece.FreeCities))
            if (HealthOfFreeCity(town) <= WallHealth.Low)
                places.TryAdd((town.X, town.Y), new(IsWeak: true));
        foreach (var alliance in server.World.All<Alliance>())
        foreach (var field in AllianceLand.Of(alliance))
            places.TryAdd((field.X, field.Y), new(Alliance: alliance.Name));
        foreach (var fort in server.World.All<Fort>())
            places[Forts.PlaceOf(fort)] = new(
                Alliance: Forts.AllianceOf(server.World, fort)?.Name ?? "",
                Name: fort.Name,
                Level: fort.Level,
                Kind: (int)fort.Kind,
                IsWeak: HealthOfFort(fort) <= WallHealth.Low,
                WorkEnds: fort.WorkEnds,
                Builders: CountBuilders(fort)
            );
        var wild = server.Rules.Feature<WildFeature>();
        foreach (var place in wild.All)
            places[(place.X, place.Y)] = new(
                Holder: wild.HolderOf(place)?.Name ?? "",
                Level: place.Level,
                Kind: (int)place.Kind
            );
        return places;
    }

    void AddPlacesOf(Player player, Dictionary<(int X, int Y), PlaceState> places)
    {
        var alliance = player.Role.GuildName;
        var style = player.Role.OuterCityStyle;
        foreach (var city in Cities.Of(player))
            places.TryAdd(
                (city.X, city.Y),
                new(
                    Holder: player.Name,
                    alliance,
                    Name: city.Name,
                    Level: city.Level,
                    Kind: (int)SortOf(city),
                    style,
                    IsWeak: HealthOfCity(player, city) <= WallHealth.Low,
                    TruceOf(city).Ends
                )
            );
        foreach (var field in Fields.Of(player))
            places.TryAdd((field.X, field.Y), new(Holder: player.Name, alliance));
        foreach (var building in Estates.Of(player))
            places[Estates.PlaceOf(building)] = new(
                Holder: player.Name,
                alliance,
                Level: building.Level,
                Kind: (int)building.Type,
                IsWeak: HealthOfEstate(building) <= WallHealth.Low
            );
    }

    void AddCitiesOf(Alliance alliance, Dictionary<(int X, int Y), PlaceState> places)
    {
        foreach (var city in FamousCities.PlacesOf(alliance))
            places.TryAdd(
                (city.X, city.Y),
                new(
                    Alliance: alliance.Name,
                    Name: city.Name,
                    Level: city.Level,
                    IsWeak: HealthOfFreeCity(city) <= WallHealth.Low,
                    TruceEnds: TruceOf(city).Ends,
                    WorkEnds: city.FamousWorkEnd
                )
            );
    }

    // ---------- values that are also sent

    /// <summary>Returns whether a city is its owner's main city, a branch city or an outpost.</summary>
    static eCitySort SortOf(CityRow city) => city.IsOutpost ? eCitySort.FuShuCity : city.CityKind;

    (AvoidWarState Kind, long Ends) TruceOf(CityRow city) =>
        Cities.HasTruce(city, server.Clock.Now) ? (city.Truce, city.TruceUntil) : default;

    /// <summary>Returns how much of the walls of a player's city stands, in percent.</summary>
    int HealthOfCity(Player player, CityRow city) =>
        Walls.MayBeDamaged(city, server.Clock.Now) ? HealthOf(Cities.Of(server, player, city)) : WallHealth.Full;

    /// <summary>Returns how much of the walls of a city that no player holds stands, in percent.</summary>
    int HealthOfFreeCity(CityRow state) =>
        Walls.MayBeDamaged(state, server.Clock.Now) && Cities.At(server, state.X, state.Y) is { } city
            ? HealthOf(city)
            : WallHealth.Full;

    int HealthOf(MapCity city) =>
        WallHealth.InPercent(Cities.WallHealth(city, server.Clock.Now), Cities.MaxWallHealth(city));

    int HealthOfEstate(Estate building) =>
        WallHealth.InPercent(Estates.WallHealth(building, server.Clock.Now), Estates.MaxWallHealth(building));

    int HealthOfFort(Fort fort) =>
        WallHealth.InPercent(Forts.WallHealth(fort, server.Clock.Now), Forts.MaxWallHealth(fort));

    int CountBuilders(Fort fort) => server.Rules.Feature<FortFeature>().Builders(fort).Count;
}
