using Common;
using Server;
using Server.Features;
using Server.Holdings;
using Server.World;

namespace TestKit;

/// <summary>Methods with which tests read and change a server's world.</summary>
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

    /// <summary>
    /// Sets the level of a building in a player's main city, and adds it if there is none yet. Must be called on the
    /// world's thread.
    /// </summary>
    public static void Build(this LocalServer server, Player player, BuildType kind, int level = 1)
    {
        var buildings = player.City(player.Role.MainCityUID)!.Buildings;
        var building = buildings.Find(other => other.BuildingType == kind);
        if (building is null)
        {
            var plot = CityLand
                .Plots()
                .First(plot =>
                    plot.BuildTypeList.Contains(kind) && !buildings.Exists(other => other.ChunkId == plot.ChunkID)
                );
            building = buildings.Add(
                new()
                {
                    ChunkId = plot.ChunkID,
                    AreaId = plot.AreaID,
                    BuildingType = kind,
                }
            );
        }
        building.Level = level;
        server.Rules.BuildingRaised(player, building);
    }

    /// <summary>Returns the place of a player's main city.</summary>
    public static (int X, int Y) HomeOf(this LocalServer server, string name) =>
        server.Loop.Ask(() => Cities.HomeOf(server.Player(name))!.Value);

    /// <summary>Returns the id of a player's first army.</summary>
    public static string ArmyOf(this LocalServer server, string name) =>
        server.Loop.Ask(() => Armies.Led(server.Player(name)).First().Uid);

    /// <summary>Returns how much money of a kind a player has.</summary>
    /// <param name="currency"><see cref="Purse.Copper"/> or <see cref="Purse.Silver"/>.</param>
    public static long Money(this LocalServer server, string name, CapitalType currency) =>
        server.Loop.Ask(() => Purse.Money(server.Player(name), currency).Value);

    /// <summary>
    /// Gives a player this much of each resource, even if the stores are full. Must be called on the world's thread.
    /// </summary>
    public static void GiveResources(this Player player, long amount)
    {
        for (var kind = 1; kind <= Purse.Kinds; kind++)
            Purse.GiveBeyondLimit(player, kind, amount);
    }

    /// <summary>Returns a town for <see cref="FlatPlaces.Landmarks"/>. Higher levels stand for larger towns.</summary>
    public static Landmark Town(int x, int y, int level = 1) =>
        new(x, y, AreaKind.SmallestCity + level - 1, level, "CityHead1#CityTail1");

    /// <summary>Returns a famous city for <see cref="FlatPlaces.Landmarks"/>.</summary>
    /// <param name="name">The text keys of the name's two parts.</param>
    public static Landmark FamousCity(int x, int y, string name = "CityHead1#CityTail1") =>
        new(x, y, AreaKind.FamousCity, Level: 6, name);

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
            PageOrAddress = page,
        };

    /// <summary>Tells the server that an order for a product was paid, as a store does.</summary>
    /// <returns>Whether the goods were delivered.</returns>
    public static bool Paid(this LocalServer server, string order, string product) =>
        Payments.Paid(server, order, product).GetAwaiter().GetResult();

    /// <summary>
    /// Makes a hero an explorer with enough politics for searches, and with these skills instead of any others. Must be
    /// called on the world's thread.
    /// </summary>
    public static void MakeExplorer(this Hero hero, int level, params ReadOnlySpan<int> skills)
    {
        (hero.AssistJob, hero.Policy, hero.PolicyInit) = (HeroAssistDef.AssistJobType.AJT_EXPLORER, 150f, 150f);
        hero.ProfessionSkills.Clear();
        foreach (var skill in skills)
            hero.ProfessionSkills.Add(new() { SkillId = skill, Level = level });
    }

    /// <summary>
    /// Puts a new hero at each free position of the army that a player begins with. Must be called on the world's thread.
    /// </summary>
    public static void FillFirstArmy(this Player player)
    {
        var army = Armies.Led(player).First();
        foreach (var (hero, position) in new (string, int)[] { ("Hero4001", 2), ("Hero4002", 4) })
            Armies.Join(player, army, Heroes.Recruit(player, hero)!, position);
    }

    /// <summary>
    /// Gives each hero of a player's first army this many soldiers and this much stamina, and heals their wounds.
    /// </summary>
    /// <param name="strength">The attack and the defence of each hero, or null to keep them.</param>
    /// <returns>The army's id.</returns>
    public static string Arm(
        this LocalServer server,
        string name,
        int soldiers,
        float stamina = 100,
        float? strength = null
    ) =>
        server.Loop.Ask(() =>
        {
            var player = server.Player(name);
            var army = Armies.Led(player).First();
            foreach (var hero in Armies.HeroesOf(player, army))
            {
                hero.SoldierCount = soldiers;
                hero.Stamina = stamina;
                hero.HurtTime = 0;
                if (strength is { } value)
                    hero.Atk = hero.Def = value;
            }
            Armies.UpdateTotals(player, army);
            return army.Uid;
        });
}
