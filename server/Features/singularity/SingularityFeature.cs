using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Singularities, which are hidden near the cities of players until explorers find them. Then all players can send
/// armies to study them. In the end, everybody who helped gets a share of the yield.
/// </summary>
sealed partial class SingularityFeature(LocalServer server) : IFeature
{
    public const string TableName = "singularity_rec";

    // The distance of a new singularity from the player's city, in tiles.
    const int MinDistance = 8;
    const int MaxDistance = 30;

    /// <summary>How many tiles a singularity covers in each direction around its centre.</summary>
    const int Radius = 1;

    const int MaxHiddenPerSecond = 20;
    const long RetrySeconds = 60;

    // The texts "Singularity_None" and "Singularity_Desc" mention these times in words.
    const long RespawnSeconds = 43_200;
    const long StaySeconds = 3 * ServerDays.Seconds;

    /// <summary>
    /// The ids of the players for whom the server has checked, since it was started, whether there is a singularity
    /// near their city. If there was none, they have got one.
    /// </summary>
    readonly HashSet<string> checkedPlayers = [];

    static IReadOnlyList<SingularityConfig> Kinds => GameTables.Get<SingularityConfig>().Rows;

    public void Register(Router router)
    {
        router.On<MapPoint>(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, (session, place) =>
        {
            if (At(place.X, place.Y) is { } singularity)
                SendState(session, singularity);
        });
        RegisterUnused(router);
        router.On(SingularityRumourOrders.CS_PSBUILDING_QUERY_SEED, (session, _) => SendRumour(session));
        router.EverySecond(UpdateAll);
        router.EveryDay(static player => player.Role.SingularityCount = 0);
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Follow(player));
    }

    /// <summary>Hides new singularities whose time has come, and updates those that have been found.</summary>
    void UpdateAll(long now)
    {
        if (Eras.Now(server.World) < Explorers.FirstEra)
            return;
        if (server.Places.Realm is not null)
            AddForNewPlayers(now);
        // Hiding a singularity takes time. With a limit per second, the server doesn't stall when many new players
        // arrive together.
        var hidden = 0;
        foreach (var singularity in Rows.ToList())
            if (singularity.Back > 0 && singularity.Back <= now)
            {
                hidden++;
                if (hidden <= MaxHiddenPerSecond)
                    Hide(singularity);
            }
            else if (singularity.Found)
                Update(singularity, now);
    }

    void AddForNewPlayers(long now)
    {
        foreach (var player in server.World.Players)
            if (player.Role.MainCityUID.Length > 0 && checkedPlayers.Add(player.Uid) && SingularityNear(player) is null)
                Frontier.Add(
                    server.World,
                    static piece => piece.Singularities,
                    new() { Near = player.Uid, Back = now }
                );
    }

    // ---------- places

    IEnumerable<Singularity> Rows => Frontier.All(server.World, static piece => piece.Singularities);

    /// <summary>The singularities that have been found, and that the map shows.</summary>
    public IEnumerable<Singularity> Found => Rows.Where(static singularity => singularity.Found);

    /// <summary>Returns the singularity whose centre is on a tile, if it has been found.</summary>
    public Singularity? At(int x, int y) => FindNear(x, y, radius: 0);

    /// <summary>
    /// Returns the singularity that covers a tile, either with its centre or with the tiles around it. Singularities
    /// that haven't been found are left out.
    /// </summary>
    public Singularity? Over(int x, int y) => FindNear(x, y, Radius);

    Singularity? FindNear(int x, int y, int radius) =>
        server
            .World.Tiles.Rows<Singularity>(TableName, x, y, radius)
            .FirstOrDefault(static singularity => singularity.Found);

    Singularity? SingularityNear(Player player) => Rows.FirstOrDefault(singularity => singularity.Near == player.Uid);

    public static SingularityConfig KindOf(Singularity singularity) =>
        Kinds.First(kind => kind.Type == singularity.Kind && kind.Level == singularity.Level);

    public static (int X, int Y) PlaceOf(Singularity singularity) => (singularity.X, singularity.Y);

    /// <summary>
    /// Hides a new singularity near the player's city, or tries again later if there is no free place.
    /// </summary>
    void Hide(Singularity singularity)
    {
        var kind = Kinds[Random.Shared.Next(Kinds.Count)];
        singularity.Kind = kind.Type;
        singularity.Level = kind.Level;
        if (
            server.World.PlayerBy(singularity.Near) is { } player
            && FreePlaces.Find(server, player, MinDistance, MaxDistance) is var (x, y)
        )
        {
            singularity.X = x;
            singularity.Y = y;
            singularity.Back = 0;
        }
        else
            singularity.Back = server.Clock.Now + RetrySeconds;
    }

    /// <summary>
    /// Moves a hidden singularity near the player's new home, if the home has moved too far away from it.
    /// </summary>
    void Follow(Player player)
    {
        if (
            SingularityNear(player) is { } singularity
            && !singularity.Found
            && singularity.X > 0
            && Cities.IsFarFromHome(player, singularity, MaxDistance)
        )
            Hide(singularity);
    }

    static int DistanceSquared((int X, int Y) place, (int X, int Y) other)
    {
        var (x, y) = (place.X - other.X, place.Y - other.Y);
        return x * x + y * y;
    }

    /// <summary>
    /// Reveals the nearest hidden singularity in range. If its place has been taken since it was hidden, it appears on
    /// a free place nearby.
    /// </summary>
    public Singularity? Find(Player player, (int X, int Y) middle, int range)
    {
        var singularity = Rows.Where(singularity =>
                !singularity.Found
                && singularity.X > 0
                && DistanceSquared(PlaceOf(singularity), middle) <= range * range
            )
            .MinBy(singularity => DistanceSquared(PlaceOf(singularity), middle));
        if (singularity is null)
            return null;
        if (!FreePlaces.IsFree(server, singularity.X, singularity.Y))
        {
            if (FreePlaces.Find(server, player, minDistance: 0, range, middle) is not var (x, y))
                return null;
            singularity.X = x;
            singularity.Y = y;
        }
        singularity.Found = true;
        singularity.Gone = server.Clock.Now + StaySeconds;
        Show(singularity);
        return singularity;
    }

    void Show(Singularity singularity) => server.Rules.Feature<MapFeature>().MarkChanged(singularity.X, singularity.Y);

    // ---------- rumours

    /// <summary>
    /// Tells the player where the singularity near their city is: the exact place and its name if it has been found,
    /// and otherwise a place near it.
    /// </summary>
    public void SendRumour(Session session)
    {
        var singularity = SingularityNear(session.Me) is { } row && row.X > 0 ? row : null;
        if (singularity is null)
            Send(SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED, Cities.HomeOf(session.Me) ?? default, name: "");
        else if (singularity.Found)
            Send(
                SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_BIG,
                PlaceOf(singularity),
                KindOf(singularity).NickNameID
            );
        else
            Send(SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_SMAILL, LandNear(singularity), name: "");

        void Send(SINGULARITY_SEED_RESULT knowledge, (int X, int Y) location, string name) =>
            session.Reply(
                SingularityRumourAnswers.SC_QUERY_SINGU_SEED_INFO,
                new SingularityRumour
                {
                    Knowledge = knowledge,
                    X = location.X,
                    Y = location.Y,
                    Hint = SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_SUPREGION,
                    Name = name,
                }
            );
    }

    /// <summary>
    /// Returns free land close to a hidden singularity, in the middle of a square that contains it. Explorers still
    /// have to find the exact place, but even the least skilled can do so from there.
    /// </summary>
    (int X, int Y) LandNear(Singularity singularity)
    {
        const int size = 12;
        var left = singularity.X / size * size;
        var top = singularity.Y / size * size;
        var area = AreaOf(PlaceOf(singularity));
        var middle = (X: left + size / 2, Y: top + size / 2);
        // Use a place near the middle: the middle itself can be in a river, where nobody can search, or on the other
        // bank.
        return Enumerable
            .Range(0, size * size)
            .Select(i => (X: left + i % size, Y: top + i / size))
            .OrderBy(tile => DistanceSquared(tile, middle))
            .FirstOrDefault(tile => AreaOf(tile) == area && FreePlaces.IsFree(server, tile.X, tile.Y), middle);

        int AreaOf((int X, int Y) tile) => server.Places.AreaAt(tile.X, tile.Y).Area;
    }
}
