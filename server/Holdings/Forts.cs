using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The buildings of alliances on the map. Forts store goods, and armies of all members can live in them.
/// </summary>
public static class Forts
{
    public const string Kind = "fort";

    const int MaxNews = 100;
    const string Stock = "stock";
    const string Log = "log";

    // ---------- places and holders

    public static (int X, int Y) PlaceOf(Thing fort) => (fort.Int("x"), fort.Int("y"));

    /// <summary>Returns the building whose walls cover a tile, or will cover it when it is finished.</summary>
    public static Thing? At(GameWorld world, int x, int y) =>
        world.Tiles.Things(Kind, x, y, BuildSite.TilesBesideMiddle).FirstOrDefault();

    public static IEnumerable<Thing> Of(GameWorld world, Thing alliance) =>
        world.All(Kind).Where(fort => fort.Text("alliance") == alliance.Uid);

    public static Thing? AllianceOf(GameWorld world, Thing fort) => world.Find(Alliances.Kind, fort.Text("alliance"));

    public static bool IsOurs(Player player, Thing fort) => Alliances.Of(player)?.Uid == fort.Text("alliance");

    public static PlainRow? KindOf(int kind) => GameTables.Get("AllianceBuild").Find("Type", kind);

    public static PlainRow? LevelOf(int kind, int level) =>
        GameTables
            .Get("GuidBuildLevelConf")
            .Rows.FirstOrDefault(row => row.Int("CityType") == kind && row.Int("Level") == level);

    public static PlainRow? LevelOf(Thing fort) => LevelOf(fort.Int("kind"), fort.Int("level"));

    public static bool IsBuilt(Thing fort) => fort.Int("level") > 0;

    public static bool HousesArmies(Thing fort) => KindOf(fort.Int("kind"))?.Int("TransSoldier") == 1;

    /// <summary>Returns the buffs of the buildings that a member's alliance has.</summary>
    public static IEnumerable<string> BuffsOf(Player player) =>
        Alliances.Of(player) is not { } alliance
            ? []
            : Of(player.World, alliance)
                .Select(LevelOf)
                .OfType<PlainRow>()
                .Where(static level => level.Int("BuffID") > 0)
                .Select(static level => GameTables.Get("Buffer").Find("EffectID", level["BuffID"])?["BuffID"])
                .OfType<string>();

    /// <summary>Returns whether armies can march from a fort to a place.</summary>
    public static bool IsInRange(Thing fort, int x, int y) =>
        Places(fort) > 0
        && FortReach.IsInReach(PlaceOf(fort), (x, y), GameTables.Setting(FortReach.Setting(fort.Int("kind"))));

    /// <summary>
    /// Updates the list of forts that a player has founded. It is empty while the player doesn't belong to the forts'
    /// alliance.
    /// </summary>
    public static void UpdateFounded(Player founder)
    {
        var shown = founder.Thing.Table(RecordNameDefine.RECORDNAME_LINK);
        var forts = Alliances.Of(founder) is { } alliance
            ? Of(founder.World, alliance)
                .Where(fort => fort.Text("founder") == founder.Uid)
                .Select(static fort =>
                    (X: fort.Int("x"), Y: fort.Int("y"), Kind: fort.Int("kind"), Level: fort.Int("level"))
                )
                .ToList()
            : [];
        // Change the list only if it is different, because an open window fills itself again after each change.
        var isSame = shown
            .Rows.Select(static row => (row.Int("x"), row.Int("y"), row.Int("type"), row.Int("level")))
            .SequenceEqual(forts);
        if (isSame)
            return;
        shown.Clear();
        foreach (var fort in forts)
            shown.Add(("x", fort.X), ("y", fort.Y), ("type", fort.Kind), ("level", fort.Level));
    }

    // ---------- stores

    public static long Amount(Thing fort, int kind) => fort.Table(Stock).RowBy("kind", kind)?.Long("amount") ?? 0;

    public static long Room(Thing fort, int kind) =>
        FortStores.Capacity(fort.Int("level"), ofReserves: kind > Purse.Kinds);

    public static void Add(Thing fort, int kind, long amount)
    {
        var stock = fort.Table(Stock).RowBy("kind", kind) ?? fort.Table(Stock).Add(("kind", kind));
        stock["amount"] = stock.Long("amount") + amount;
    }

    // ---------- armies

    public static int Places(Thing fort) => LevelOf(fort)?.Int("ArmyCapa") ?? 0;

    public static bool LivesInFort(Thing army) => army.Is("ArmyPos", ARMY_POS.GUILD_FORT);

    public static Thing? HomeOf(Player player, Thing army) =>
        LivesInFort(army) ? player.World.Find(Kind, army.Text("CityUID")) : null;

    public static IEnumerable<(Player Owner, Thing Army)> ArmiesOf(GameWorld world, Thing fort)
    {
        if (AllianceOf(world, fort) is not { } alliance)
            yield break;
        foreach (var (player, _) in Alliances.MembersOf(world, alliance))
        foreach (var army in Armies.Led(player))
            if (army.Text("CityUID") == fort.Uid)
                yield return (player, army);
    }

    /// <summary>
    /// Moves an army into a fort. From now on it marches from the fort, but its place in the city stays reserved.
    /// </summary>
    public static void MoveIn(Player player, Thing army, Thing fort)
    {
        if (player.City(army.Text("CityUID")) is { } city)
        {
            army["home city"] = city.Uid;
            if (city.Table(RecordNameDefine.RECORDNAME_CITY_ARMY_REC).RowBy("army uid", army.Uid) is { } shown)
                shown.Table.Remove(shown);
        }
        army["CityUID"] = fort.Uid;
        army["ArmyPos"] = ARMY_POS.GUILD_FORT;
        army["PosCityName"] = fort.Text("name");
        army["ReturnX"] = fort["x"];
        army["ReturnZ"] = fort["y"];
        army["CurPosX"] = fort["x"];
        army["CurPosZ"] = fort["y"];
        player.World.Events.Tell(player, GameEvent.HeroesMoved);
    }

    /// <summary>
    /// Moves an army from its fort back to its city. If the city no longer exists, the army moves to the main city.
    /// </summary>
    public static void MoveOut(Player player, Thing army)
    {
        var city = player.City(army.Text("home city")) ?? player.City(player.Thing.Text("MainCityUID"))!;
        army["CityUID"] = city.Uid;
        army["ArmyPos"] = ARMY_POS.CITY_PRESIDENT;
        army["home city"] = "";
        Armies.UpdatePlaces(player, city);
        Armies.Lead(player, army, army.Int("Formation"));
    }

    // ---------- walls, which repair themselves within a day

    const long RepairSeconds = ServerDays.Seconds;

    public static int MaxWallHealth(Thing fort) => LevelOf(fort)?.Int("MaxDur") ?? 1;

    public static int WallHealth(Thing fort, long now)
    {
        var maxHealth = MaxWallHealth(fort);
        var repairTime = now - fort.Long("damaged at");
        if (repairTime >= RepairSeconds)
            return maxHealth;
        var repaired = maxHealth * repairTime / RepairSeconds;
        return (int)Math.Clamp(maxHealth - fort.Int("damage") + repaired, 0, maxHealth);
    }

    /// <returns>The damage that was done.</returns>
    public static int DamageWalls(Thing fort, int strength, long now)
    {
        var health = WallHealth(fort, now);
        var damage = Math.Min(strength, health);
        fort["damage"] = MaxWallHealth(fort) - health + damage;
        fort["damaged at"] = now;
        return damage;
    }

    // ---------- log

    public static void Tell(Thing fort, long now, Fort_Log_TYPE what, params IEnumerable<object> about)
    {
        var log = fort.Table(Log);
        if (log.Rows.Count >= MaxNews)
            log.Remove(log.Rows[0]);
        log.Add(("time", now), ("what", (int)what), ("about", string.Join('|', about)));
    }
}
