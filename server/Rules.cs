using Server.Features;
using Server.World;

namespace Server;

/// <summary>
/// All features, found by their class: a new one needs no line here. Below stand the moments that several features have to do
/// with.
/// </summary>
public sealed class Rules
{
    readonly LocalServer server;
    readonly Router router;
    readonly Events events;
    readonly List<IFeature> features;
    readonly Dictionary<Type, IFeature> byType;

    public Rules(LocalServer server)
    {
        (this.server, router, events) = (server, server.Router, server.Events);
        // In the order of their names, so that it is the same on every machine.
        features = [.. typeof(Rules).Assembly.GetTypes()
            .Where(static type => type.IsAssignableTo(typeof(IFeature)) && type is { IsClass: true, IsAbstract: false })
            .OrderBy(static type => type.Name, StringComparer.Ordinal).Select(type => Make(type, server))];
        byType = features.ToDictionary(static feature => feature.GetType());
        foreach (var feature in features) feature.Register(router);
    }

    /// <summary>For what features ask of each other.</summary>
    internal T Feature<T>() where T : IFeature => (T)byType[typeof(T)];
    internal IEnumerable<T> All<T>() where T : IFeature => features.OfType<T>();

    public void NewRole(GameWorld world, string account, string name, int portrait)
    {
        Feature<RoleFeature>().New(world, account, name, portrait);
        router.BeginDay(world.PlayerNamed(name)!);
    }

    public void Entered(Session session)
    {
        // The first era begins with the first player.
        if (Eras.Began(session.World) == 0) Eras.Begin(session.World, 0, session.Clock.Now);
        router.BeginDay(session.Me);
        StyleFeature.Entered(session.Role);
        Heroes.Entered(session.Me);
        PortraitFeature.Entered(session.Me);
        Feature<StandingFeature>().Recount(session.Me);
        Feature<BuffFeature>().Encourage(session.Me);
        Feature<TerritoryFeature>().Entered(session);
        events.Tell(session.Me, GameEvent.Entered);
        // Last: a new player's client begins to ask with it.
        Feature<RoleFeature>().Entered(session);
    }
    /// <summary>The main city of a role that has none; false when there is no room in the province.</summary>
    public bool Settle(Player player, int province) => Feature<ProvinceFeature>().Settle(player, province) == ProvinceFeature.Result.Accepted;
    public void NewCity(Thing city) => RegionFeature.Begin(city);
    /// <summary>What concerns everybody: the herald tells it in the chat.</summary>
    /// <param name="about">As for <see cref="News"/>.</param>
    public void Proclaim(string text, params IEnumerable<object> about) => Feature<ChatFeature>().Proclaim(text, about);
    public void GiveBuff(Player player, string target, string buff, long seconds) => Feature<BuffFeature>().Give(player, target, buff, seconds);
    public void BuffsChanged(Player player) => Feature<BuffFeature>().Changed(player, player.Uid);
    public double BuffBonus(Player player, string city, string name) => Feature<BuffFeature>().Bonus(player, city, name);
    public void CityFounded(Player player)
    {
        RegionFeature.Recheck(player);
        Feature<CityFeature>().Founded(player);
        Feature<TaskFeature>().Open(player);
    }
    public void BuildingRaised(Player player, Row building)
    {
        Recount(player);
        RegionFeature.Recheck(player);
        Feature<StandingFeature>().BuildingRaised(player, building);
        events.Tell(player, GameEvent.Built, building.Int("building type"), building.Int("level"));
    }

    /// <param name="truce">Until then nobody attacks it.</param>
    public void FamousCityLost(Thing loser, Thing victor, MapCity city, long truce) => StrikeBack.Tell(server, loser, victor, city, truce);

    /// <summary>What a player's land brings, and what he may hold, after anything that they follow from has changed.</summary>
    public void Recount(Player player)
    {
        Feature<ProductionFeature>().Recount(player);
        Feature<StandingFeature>().Recount(player);
        Feature<BuffFeature>().Encourage(player);
        Feature<ShipyardFeature>().CountHolds(player);
        ResourceExchangeFeature.Recount(player);
        foreach (var city in player.Own(Common.Schema.CityOwner))
        {
            Feature<BuffFeature>().HelpCamps(player, city);
            Reserves.Recount(city);
        }
    }

    /// <summary>A feature that looks at the whole world takes the server when it is made.</summary>
    static IFeature Make(Type type, LocalServer server) =>
        (IFeature)(type.GetConstructor([typeof(LocalServer)]) is { } withServer ? withServer.Invoke([server]) : Activator.CreateInstance(type)!);
}
