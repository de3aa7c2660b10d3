using Common;
using Server.Features;
using Server.World;

namespace Server;

/// <summary>
/// All features. They are found by their interface, so a new feature needn't be registered anywhere. The methods here
/// are for events that concern several features.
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
        this.server = server;
        router = server.Router;
        events = server.Events;
        // Sort by name, so that the order is the same on every machine. It is also the order of their work in a second.
        features =
        [
            .. typeof(Rules)
                .Assembly.GetTypes()
                .Where(static type =>
                    type.IsAssignableTo(typeof(IFeature)) && type is { IsClass: true, IsAbstract: false }
                )
                .OrderBy(static type => type.Name, StringComparer.Ordinal)
                .Select(type => Make(type, server)),
        ];
        byType = features.ToDictionary(static feature => feature.GetType());
        foreach (var feature in features)
            feature.Register(router);
    }

    /// <summary>Returns the feature of this class, for use by other features.</summary>
    internal T Feature<T>()
        where T : IFeature => (T)byType[typeof(T)];

    internal IEnumerable<T> All<T>()
        where T : IFeature => features.OfType<T>();

    public void NewRole(GameWorld world, string account, string name, int portrait)
    {
        Feature<RoleFeature>().CreateRole(world, account, name, portrait);
        router.BeginDay(world.PlayerNamed(name)!);
    }

    public void OnEntered(Session session)
    {
        // The first era begins when the first player enters.
        if (Eras.StartOf(session.World) == 0)
            Eras.Begin(session.World, era: 0, session.Clock.Now);
        router.BeginDay(session.Me);
        LookFeature.OnEntered(session.Role);
        Heroes.OnEntered(session.Me);
        PortraitFeature.OnEntered(session.Me);
        Feature<StandingFeature>().Recount(session.Me);
        Feature<BuffFeature>().UpdateHeroes(session.Me);
        Feature<TerritoryFeature>().OnEntered(session);
        events.Tell(session.Me, GameEvent.Entered);
        // Do this last, because a new player's client then begins to send requests.
        Feature<RoleFeature>().OnEntered(session);
    }

    /// <summary>
    /// Founds the main city of a player who has none. Returns false if that isn't possible, for example because the
    /// province is full.
    /// </summary>
    public bool FoundMainCity(Player player, int province) =>
        Feature<ProvinceFeature>().Settle(player, province) == ChooseProvinceResult.CREATE_ROLE_SUCCESS;

    /// <summary>
    /// Gives a new city its regions and first buildings. Once it has its place on the map, call
    /// <see cref="CityFounded"/> as well.
    /// </summary>
    public void NewCity(City city) => RegionFeature.Begin(city);

    /// <summary>Announces something to everybody in the chat.</summary>
    /// <param name="values">The values for the text's placeholders, in the same form as for <see cref="News"/>.</param>
    public void Proclaim(string textKey, params IEnumerable<object> values) =>
        Feature<ChatFeature>().Proclaim(textKey, values);

    public void GiveBuff(Player player, string target, string buff, long seconds) =>
        Feature<BuffFeature>().Give(player, target, buff, seconds);

    public void BuffsChanged(Player player) => Feature<BuffFeature>().OnChanged(player, player.Uid);

    public double BuffBonus(Player player, string city, string name) =>
        Feature<BuffFeature>().Bonus(player, city, name);

    /// <summary>Updates everything about the player that depends on their cities, when they have another one.</summary>
    public void CityFounded(Player player)
    {
        RegionFeature.UpdateRegions(player);
        Feature<CityFeature>().OnFounded(player);
        Feature<TaskFeature>().OpenNextTasks(player);
    }

    /// <summary>Brings an army home immediately, wherever it is, with everything that it carries.</summary>
    public void BringHome(Player player, Army army) => Feature<MarchFeature>().BringHome(player, army);

    public void BuildingRaised(Player player, Building building)
    {
        UpdateYieldsAndLimits(player);
        RegionFeature.UpdateRegions(player);
        Feature<StandingFeature>().BuildingRaised(player, building);
        events.Tell(player, GameEvent.Built, (int)building.BuildingType, building.Level);
    }

    /// <param name="truce">The time until which the city can't be attacked.</param>
    public void FamousCityLost(Alliance loser, Alliance victor, MapCity city, long truce) =>
        LostCityMail.Send(server, loser, victor, city, truce);

    /// <summary>
    /// Updates a player's yields and limits, and the bonuses of their heroes and camps. Call it after a change of
    /// buildings, land, buffs or the rank of nobility.
    /// </summary>
    public void UpdateYieldsAndLimits(Player player)
    {
        Feature<ProductionFeature>().UpdateProduction(player);
        Feature<StandingFeature>().Recount(player);
        Feature<BuffFeature>().UpdateHeroes(player);
        Feature<ShipyardFeature>().UpdateExtraCapacity(player);
        ResourceExchangeFeature.UpdateRate(player);
        foreach (var city in player.Own<City>())
        {
            Feature<BuffFeature>().UpdateCamps(player, city);
            Reserves.UpdateCapacity(city);
        }
    }

    /// <summary>Creates a feature. Those that need the whole world take the server as an argument.</summary>
    static IFeature Make(Type type, LocalServer server) =>
        (IFeature)(
            type.GetConstructor([typeof(LocalServer)]) is { } withServer
                ? withServer.Invoke([server])
                : Activator.CreateInstance(type)!
        );
}
