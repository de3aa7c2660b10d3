using Server.Features;
using Server.World;

namespace Server;

/// <summary>All features, and the two moments that belong to no request: a role begins, a role enters.</summary>
public sealed class Rules
{
    readonly Router router;
    readonly RoleFeature role = new();
    readonly CityFeature cities;
    readonly BuffFeature buffs;
    readonly ProductionFeature production;
    readonly StandingFeature standing;
    readonly TerritoryFeature territory;

    public Rules(LocalServer server)
    {
        // By area, each on a line of its own, so that features begun at the same time meet here without a quarrel.
        IFeature[] features =
        [
            role, new TimeFeature(), new EraFeature(), new ProvinceFeature(), new MapFeature(server), new TileFeature(server), new PeopleFeature(), territory = new(server),
            cities = new(server), new RegionFeature(server), new BuildingFeature(server), production = new(server), buffs = new(server),
            new TaxationFeature(), new ForceCollectFeature(), new MarketFeature(server), new ExploitShopFeature(), new ChallengeRewardFeature(),
            standing = new(server), new ProfileFeature(), new CityNameFeature(), new CityLevelFeature(server), new MedalFeature(server), new PortraitFeature(), new StyleFeature(), new HoldingsFeature(server),
            new ItemFeature(),
        ];
        router = server.Router;
        foreach (var feature in features) feature.Register(router);
    }

    public void NewRole(GameWorld world, string account, string name, int hero)
    {
        role.New(world, account, name, hero);
        router.BeginDay([world.PlayerNamed(name)!]);
    }

    public void Entered(Session session)
    {
        StyleFeature.Entered(session.Role);
        standing.Recount(session.Me);
        territory.Entered(session);
        role.Entered(session);
    }
    public void NewCity(Thing city) => RegionFeature.Begin(city);
    public void GiveBuff(Player player, string target, string buff, long seconds) => buffs.Give(player, target, buff, seconds);
    public void BuffsChanged(Player player) => buffs.Changed(player, player.Uid);
    public double BuffBonus(Player player, string city, string name) => buffs.Bonus(player, city, name);
    public void CityFounded(Player player)
    {
        cities.Founded(player);
        RegionFeature.Recheck(player);
    }
    public void BuildingRaised(Player player, Row building)
    {
        Recount(player);
        RegionFeature.Recheck(player);
        standing.BuildingRaised(player, building);
    }

    /// <summary>What a player's land brings, and what he may hold, after anything that they follow from has changed.</summary>
    public void Recount(Player player)
    {
        production.Recount(player);
        standing.Recount(player);
    }
}
