using Common;
using Server;
using Server.Features;
using Server.Holdings;
using Server.World;

namespace TestKit;

/// <summary>What tests read and change in a server's world.</summary>
public static class TestWorld
{
    /// <summary>Lets time pass in steps, so that events happen in the right sequence.</summary>
    public static void PassTime(this LocalServer server, int seconds, int step = 10)
    {
        for (; seconds > 0; seconds -= step)
            server.Clock.Advance(Math.Min(seconds, step));
    }

    /// <summary>Returns the player with this name, who must exist. Must be called on the world's thread.</summary>
    public static Player Player(this LocalServer server, string name) => server.World.PlayerNamed(name)!;

    /// <summary>Founds an alliance. Must be called on the world's thread.</summary>
    /// <param name="name">The alliance's name. Its first three letters become the short name.</param>
    public static Alliance FoundAlliance(this LocalServer server, string name, string leader, params string[] members)
    {
        var alliance = Alliances.Found(server.Player(leader), name, name[..3].ToUpperInvariant(), server.Clock.Now);
        foreach (var member in members)
            Alliances.Join(alliance, server.Player(member), server.Clock.Now);
        return alliance;
    }

    /// <summary>
    /// Adds a finished fort, or another building of an alliance. Must be called on the world's thread.
    /// </summary>
    public static Fort AddFort(
        this LocalServer server,
        Alliance alliance,
        int x,
        int y,
        string name = "Rest",
        int level = 1,
        CityType kind = CityType.CONF_CITY_TYPE_FORT
    ) =>
        server.World.Add<Fort>(fort =>
        {
            fort.Alliance = alliance.Uid;
            fort.Kind = kind;
            fort.Name = name;
            fort.Level = level;
            fort.X = x;
            fort.Y = y;
        });

    /// <summary>Returns the order for a product at a store, as a client reports it to the server.</summary>
    public static StoreOrder OrderOf(string product, string number, int kind = 0, string page = "") =>
        new()
        {
            Product = product,
            Number = number,
            Kind = kind,
            ProductName = "",
            Page = page,
        };

    /// <summary>Tells the server that an order for a product was paid, as a store does.</summary>
    /// <returns>Whether the goods were delivered.</returns>
    public static bool Paid(this LocalServer server, string order, string product) =>
        Payments.Paid(server, order, product).GetAwaiter().GetResult();

    /// <summary>
    /// Gives each hero of a player's first army this many soldiers and this much stamina, and heals their wounds.
    /// </summary>
    /// <returns>The army's id.</returns>
    public static string Arm(this LocalServer server, string name, int soldiers, float stamina = 100) =>
        server.Loop.Ask(() =>
        {
            var player = server.Player(name);
            var army = Armies.Led(player).First();
            foreach (var hero in Armies.HeroesOf(player, army))
            {
                hero.SoldierCount = soldiers;
                hero.Stamina = stamina;
                hero.HurtTime = 0;
            }
            Armies.UpdateTotals(player, army);
            return army.Uid;
        });
}
