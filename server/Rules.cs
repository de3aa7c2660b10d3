using Server.Features;
using Server.World;

namespace Server;

/// <summary>All features, and the two moments that belong to no request: a role begins, a role enters.</summary>
public sealed class Rules
{
    readonly RoleFeature role = new();
    readonly CityFeature cities = new();
    readonly BuffFeature buffs;

    public Rules(LocalServer server)
    {
        IFeature[] features = [role, new TimeFeature(), new EraFeature(), new ProvinceFeature(), cities,
            new BuildingFeature(server), new ProductionFeature(server), new TaxationFeature(server), new MapFeature(), buffs = new(server)];
        foreach (var feature in features) feature.Register(server.Router);
    }

    public void NewRole(GameWorld world, string account, string name, int hero) => role.New(world, account, name, hero);
    public void Entered(Session session) => role.Entered(session);
    public void NewCity(Thing city) => cities.Begin(city);
    public void GiveBuff(Player player, string target, string buff, long seconds) => buffs.Give(player, target, buff, seconds);
    public void CityFounded(Player player) => cities.Founded(player);
}
