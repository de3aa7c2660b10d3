using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The buildings of alliances on the map. All of them are called forts here, also beacons and catapults. They store
/// goods, and armies of all members can live in some of them.
/// </summary>
public static class Forts
{
    const int MaxLogEntries = 100;

    // ---------- places and holders

    public static (int X, int Y) PlaceOf(Fort fort) => (fort.X, fort.Y);

    /// <summary>Returns the building whose walls cover a tile, or will cover it when it is finished.</summary>
    public static Fort? At(GameWorld world, int x, int y) =>
        world.Tiles.Things<Fort>(x, y, BuildSite.TilesBesideMiddle).FirstOrDefault();

    public static IEnumerable<Fort> Of(GameWorld world, Alliance alliance) =>
        world.All<Fort>().Where(fort => fort.Alliance == alliance.Uid);

    public static Alliance? AllianceOf(GameWorld world, Fort fort) => world.Find<Alliance>(fort.Alliance);

    /// <summary>Returns whether a building belongs to the player's alliance.</summary>
    public static bool IsOurs(Player player, Fort fort) => Alliances.Of(player)?.Uid == fort.Alliance;

    public static AllianceBuildConfig? KindOf(CityType type) =>
        GameTables.Get<AllianceBuildConfig>().Find("Type", (int)type);

    public static GuidBuildLevelConf? LevelOf(CityType type, int number) =>
        GameTables
            .Get<GuidBuildLevelConf>()
            .Rows.FirstOrDefault(level => level.CityType == type && level.Level == number);

    public static GuidBuildLevelConf? LevelOf(Fort fort) => LevelOf(fort.Kind, fort.Level);

    public static bool IsBuilt(Fort fort) => fort.Level > 0;

    public static bool HousesArmies(Fort fort) => KindOf(fort.Kind)?.TransSoldier == true;

    /// <summary>Returns the buffs of the buildings that a member's alliance has.</summary>
    public static IEnumerable<string> BuffsOf(Player player) =>
        Alliances.Of(player) is not { } alliance
            ? []
            : Buffs.OfEffects(Of(player.World, alliance).Select(static fort => LevelOf(fort)?.BuffID ?? 0));

    /// <summary>Returns whether armies can march from a fort to a place.</summary>
    public static bool IsInRange(Fort fort, int x, int y) => ArmyCapacity(fort) > 0 && Reaches(fort, (x, y));

    /// <summary>
    /// Returns whether a place is in the range of a building: that of marches from a fort, or of a beacon's effects.
    /// </summary>
    public static bool Reaches(Fort fort, (int X, int Y) place) =>
        FortRules.Distance(PlaceOf(fort), place) <= GameTables.Setting(FortRules.RangeSetting(fort.Kind));

    /// <summary>
    /// Updates the list of forts that a player has founded. It is empty while the player doesn't belong to the forts'
    /// alliance.
    /// </summary>
    public static void UpdateFounded(Player founder)
    {
        var shownForts = founder.Role.FoundedForts;
        var forts = Alliances.Of(founder) is { } alliance
            ? Of(founder.World, alliance)
                .Where(fort => fort.Founder == founder.Uid)
                .Select(static fort => (X: fort.X, Y: fort.Y, Kind: (int)fort.Kind, Level: fort.Level))
                .ToList()
            : [];
        // Change the list only if it is different, because an open window fills itself again after each change.
        var isSame = shownForts
            .Select(static shown => (shown.X, shown.Y, shown.Type, shown.Level))
            .SequenceEqual(forts);
        if (isSame)
            return;
        shownForts.Clear();
        foreach (var fort in forts)
            shownForts.Add(
                new()
                {
                    X = fort.X,
                    Y = fort.Y,
                    Type = fort.Kind,
                    Level = fort.Level,
                }
            );
    }

    // ---------- stores

    public static long Amount(Fort fort, int kind) => fort.Stock.Find(stock => stock.Kind == kind)?.Amount ?? 0;

    public static long Capacity(Fort fort, int kind) =>
        FortRules.Capacity(fort.Level, ofReserves: Recruits.ClassOfReserve(kind) is not null);

    public static void Add(Fort fort, int kind, long amount)
    {
        var stock = fort.Stock.Find(other => other.Kind == kind) ?? fort.Stock.Add(new() { Kind = kind });
        stock.Amount += amount;
    }

    // ---------- armies

    /// <summary>Returns how many armies can live in a fort.</summary>
    public static int ArmyCapacity(Fort fort) => LevelOf(fort)?.ArmyCapa ?? 0;

    public static bool LivesInFort(Army army) => army.ArmyPos == ARMY_POS.GUILD_FORT;

    /// <summary>Returns the fort in which an army lives, or null if it lives in a city.</summary>
    public static Fort? FortOf(Player player, Army army) =>
        LivesInFort(army) ? player.World.Find<Fort>(army.CityUID) : null;

    public static IEnumerable<(Player Owner, Army Army)> ArmiesOf(GameWorld world, Fort fort)
    {
        if (AllianceOf(world, fort) is not { } alliance)
            yield break;
        foreach (var (player, _) in Alliances.MembersOf(world, alliance))
        foreach (var army in Armies.Led(player))
            if (army.CityUID == fort.Uid)
                yield return (player, army);
    }

    /// <summary>
    /// Moves an army into a fort. From now on it marches from the fort, but its slot in the city stays reserved.
    /// </summary>
    public static void MoveIn(Player player, Army army, Fort fort)
    {
        if (player.City(army.CityUID) is { } city)
        {
            army.HomeCity = city.Uid;
            if (city.Armies.Find(other => other.ArmyUid == army.Uid) is { } shown)
                shown.Table.Remove(shown);
        }
        army.CityUID = fort.Uid;
        army.ArmyPos = ARMY_POS.GUILD_FORT;
        army.PosCityName = fort.Name;
        army.ReturnX = fort.X;
        army.ReturnZ = fort.Y;
        army.CurPosX = fort.X;
        army.CurPosZ = fort.Y;
        player.World.Events.Tell(player, GameEvent.HeroesMoved);
    }

    /// <summary>
    /// Moves an army from its fort back to its city. If the city no longer exists, the army moves to the main city.
    /// </summary>
    public static void MoveOut(Player player, Army army)
    {
        var city = player.City(army.HomeCity) ?? player.City(player.Role.MainCityUID)!;
        army.CityUID = city.Uid;
        army.ArmyPos = ARMY_POS.CITY_PRESIDENT;
        army.HomeCity = "";
        Armies.UpdateSlots(player, city);
        Armies.Lead(player, army, army.Formation);
    }

    // ---------- walls

    public static int MaxWallHealth(Fort fort) => LevelOf(fort)?.MaxDur ?? 1;

    public static int WallHealth(Fort fort, long now) => Walls.Health(fort, MaxWallHealth(fort), now);

    /// <returns>The damage that was done.</returns>
    public static int DamageWalls(Fort fort, int strength, long now) =>
        Walls.Damage(fort, MaxWallHealth(fort), strength, now);

    // ---------- log

    /// <summary>Adds an event to the fort's log.</summary>
    /// <param name="about">The names and numbers for the text of the event.</param>
    public static void AddToLog(Fort fort, long now, Fort_Log_TYPE what, params IEnumerable<object> about)
    {
        var log = fort.Log;
        if (log.Count >= MaxLogEntries)
            log.Remove(log[0]);
        log.Add(
            new()
            {
                Time = now,
                What = what,
                About = string.Join('|', about),
            }
        );
    }
}
