using Common;
using Server.World;
using static Common.ARMY_DYNAMIC_STATUS;

namespace Server.Holdings;

/// <summary>
/// The armies of players. Each city has places for a few armies, which are stored as armies without a leader while they
/// are empty. The heroes of an army stand at positions 1 to 5 of its formation, and the first of them leads.
/// </summary>
public static class Armies
{
    public const int PlacesOfCity = 5;
    public const int Chief = 1;
    public const int LastPosition = 5;

    /// <summary>The bit of an army's state for heroes who are tired from too many marches.</summary>
    const int Tired = 2;

    /// <summary>The bit of an army's state for heroes who were wounded in a lost fight.</summary>
    const int Hurt = 4;

    // ---------- places and heroes

    /// <summary>
    /// Gives a city all its places for armies, and updates the armies that live there. Call it after a city was
    /// founded, moved or renamed.
    /// </summary>
    public static void UpdatePlaces(Player player, Thing city)
    {
        for (var place = WithPlaceIn(player, city).Count(); place < PlacesOfCity; place++)
            player.World.Give(player, Schema.ArmyOwner, army =>
            {
                army["UniqueID"] = army.Uid;
                army["CityUID"] = city.Uid;
                army["ContainerPos"] = place;
                army["ArmyPos"] = ARMY_POS.CITY_PRESIDENT;
            });
        if (player.Thing.Table(RecordNameDefine.RECORDNAME_CITY).RowBy("city uid", city.Uid) is not { } known)
            return;
        foreach (var army in Of(player, city))
        {
            army["PosCityName"] = known.Text("name");
            army["ReturnX"] = known.Int("x");
            army["ReturnZ"] = known.Int("y");
            if (IsHome(army))
            {
                army["CurPosX"] = known.Int("x");
                army["CurPosZ"] = known.Int("y");
            }
        }
    }

    /// <summary>
    /// Creates an army in a city from these heroes. Each of them gets as many soldiers as they can lead.
    /// </summary>
    public static void Form(Player player, Thing city, IReadOnlyList<Thing> heroes)
    {
        var army = Of(player, city).First(static army => !IsLed(army));
        for (var i = 0; i < heroes.Count; i++)
        {
            heroes[i]["SoldierCount"] = heroes[i].Int("SoldierCountMax");
            Join(player, army, heroes[i], Chief + i);
        }
    }

    /// <summary>
    /// Puts a hero at a position in an army. If another hero stands at it, the two swap positions if both belong to
    /// this army. Otherwise the other hero leaves the army.
    /// </summary>
    /// <param name="formation">A formation that the leader knows. With any other, the army takes the first one that the
    /// leader knows.</param>
    public static void Join(Player player, Thing army, Thing hero, int position, int formation = 0)
    {
        var replaced = HeroesOf(player, army).FirstOrDefault(other => other.Int("ArmyPos") == position);
        if (replaced == hero)
            return;
        if (replaced is not null && hero.Text("ArmyUID") == army.Uid)
            replaced["ArmyPos"] = hero.Int("ArmyPos");
        else if (replaced is not null)
            Leave(player, replaced);
        hero["ArmyUID"] = army.Uid;
        hero["ArmyPos"] = position;
        Lead(player, army, formation == 0 ? army.Int("Formation") : formation);
    }

    /// <summary>
    /// Removes a hero from an army. The hero's soldiers join the reserves. If the hero is the leader, all other heroes
    /// leave, too.
    /// </summary>
    /// <returns>All heroes who have left.</returns>
    public static List<Thing> Leave(Player player, Thing army, int position)
    {
        var leaving = HeroesOf(player, army)
            .Where(hero => position == Chief || hero.Int("ArmyPos") == position)
            .ToList();
        foreach (var hero in leaving)
            Leave(player, hero);
        Lead(player, army, army.Int("Formation"));
        return leaving;
    }

    static void Leave(Player player, Thing hero)
    {
        ReturnSoldiers(player, hero);
        hero["ArmyUID"] = "";
        hero["ArmyPos"] = 0;
    }

    /// <summary>Sends a hero's soldiers to the reserves of the city in which the army has its place.</summary>
    public static void ReturnSoldiers(Player player, Thing hero)
    {
        var home = Of(player, hero.Text("ArmyUID")) is { } army ? HomeOf(player, army) : null;
        Reserves.Add(
            home ?? player.City(player.Thing.Text("MainCityUID"))!,
            hero.Int("SoldierType"),
            hero.Int("SoldierCount")
        );
        hero["SoldierCount"] = 0;
    }

    /// <summary>
    /// Makes the first hero the army's leader. If the leader doesn't know the formation, the army gets one that they
    /// know, if possible of the same kind.
    /// </summary>
    public static void Lead(Player player, Thing army, int formation)
    {
        var chief = HeroesOf(player, army).FirstOrDefault();
        chief?["ArmyPos"] = Chief;
        var formations = FormationsOf(chief);
        army["Formation"] = formations.Contains(formation)
            ? formation
            : formations.OrderBy(other => KindOf(other) != KindOf(formation)).FirstOrDefault();
        army["ChiefUID"] = chief?.Uid ?? "";
        army["Config"] = chief?.Text("Config") ?? "";
        UpdateTotals(player, army);
        player.World.Events.Tell(player, GameEvent.HeroesMoved);
        // Update the leaders of the armies, which are shown in the city.
        if (player.City(army.Text("CityUID"))?.Table(RecordNameDefine.RECORDNAME_CITY_ARMY_REC) is not { } shown)
            return;
        var row = shown.RowBy("army uid", army.Uid);
        if (chief is null)
        {
            if (row is not null)
                shown.Remove(row);
        }
        else if (row is null)
            shown.Add(("army uid", army.Uid), ("hero uid", chief.Text("Config")));
        else
            row["hero uid"] = chief.Text("Config");
    }

    /// <summary>
    /// Returns whether a city has room for an army: an empty place, or the army's own, which stays reserved while it
    /// lives in a fort.
    /// </summary>
    public static bool HasRoom(Player player, Thing army, Thing city) =>
        HomeOf(player, army) == city || Of(player, city).Any(static place => !IsLed(place));

    /// <summary>Moves an army to another city of the player, if there is room for it.</summary>
    public static bool Move(Player player, Thing army, Thing city)
    {
        if (HomeOf(player, army) is not { } home || !HasRoom(player, army, city))
            return false;
        if (Forts.LivesInFort(army))
            Forts.MoveOut(player, army);
        if (home == city)
            return true;
        var free = Of(player, city).First(static place => !IsLed(place));
        if (home.Table(RecordNameDefine.RECORDNAME_CITY_ARMY_REC).RowBy("army uid", army.Uid) is { } shown)
            home.Table(RecordNameDefine.RECORDNAME_CITY_ARMY_REC).Remove(shown);
        // The army and the empty place swap their cities and positions.
        var armyPosition = army["ContainerPos"];
        var freePosition = free["ContainerPos"];
        army["CityUID"] = city.Uid;
        free["CityUID"] = home.Uid;
        army["ContainerPos"] = freePosition;
        free["ContainerPos"] = armyPosition;
        UpdatePlaces(player, home);
        UpdatePlaces(player, city);
        Lead(player, army, army.Int("Formation"));
        return true;
    }

    public static List<int> FormationsOf(Thing? hero) => Formations(hero?.Text("FormationID") ?? "");

    /// <param name="list">Formations as heroes and their cards store them.</param>
    public static List<int> Formations(string list) =>
        [.. list.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    /// <summary>
    /// Returns the row with the conditions under which heroes can replace another formation by this one. Null for a
    /// basic formation, which heroes know from their cards.
    /// </summary>
    public static PlainRow? FormationUpgradeTo(int formation) =>
        GameTables.Get("FormationUp").Rows.FirstOrDefault(row => formation > 0 && row.Int("UpFormation") == formation);

    /// <summary>
    /// Returns the basic formation from which a formation was developed, or the formation itself if it is a basic one.
    /// </summary>
    public static int KindOf(int formation) => FormationUpgradeTo(formation)?.Int("BaseFormation") ?? formation;

    /// <summary>Updates an army's soldiers and speed. Call it after one of its heroes has changed.</summary>
    public static void UpdateTotals(Player player, Thing army)
    {
        var heroes = HeroesOf(player, army).ToList();
        army["SoldierCountMax"] = heroes.Sum(static hero => hero.Int("SoldierCountMax"));
        army["TotalCount"] = heroes.Sum(static hero => hero.Int("SoldierCount"));
        var slowest = heroes
            .Select(static hero => Soldiers.LevelOf(hero.Int("SoldierLvType")).Float("SubSpeed"))
            .DefaultIfEmpty()
            .Min();
        army["Speed"] = slowest * (1 + Buffs.ArmySpeed(player));
        UpdateRest(player, army);
    }

    /// <summary>Updates the times until which an army is wounded and tired.</summary>
    public static void UpdateRest(Player player, Thing army)
    {
        var hurt = Last("HurtTime");
        var tired = Last("TiredToTime");
        army["ArmyHurtTime"] = hurt;
        army["ArmyTiredToTime"] = tired;
        var state = army.Int("Status") & ~(Hurt | Tired);
        if (hurt > 0)
            state |= Hurt;
        if (tired > 0)
            state |= Tired;
        army["Status"] = state;

        // Returns the latest time in a property of the army's heroes.
        long Last(string property) => HeroesOf(player, army).Select(hero => hero.Long(property)).DefaultIfEmpty().Max();
    }

    // ---------- questions

    public static Thing? Of(Player player, string uid) =>
        player.Own(Schema.ArmyOwner).FirstOrDefault(army => army.Uid == uid);

    /// <summary>Returns the armies of a city, including its empty places.</summary>
    public static IEnumerable<Thing> Of(Player player, Thing city) =>
        player.Own(Schema.ArmyOwner).Where(army => army.Text("CityUID") == city.Uid);

    /// <summary>Returns the armies that have their places in a city, even if they live in a fort.</summary>
    public static IEnumerable<Thing> WithPlaceIn(Player player, Thing city) =>
        player.Own(Schema.ArmyOwner).Where(army => HomeOf(player, army) == city);

    /// <summary>Returns the city in which an army has its place, even while the army lives in a fort.</summary>
    public static Thing? HomeOf(Player player, Thing army) =>
        player.City(army.Text("CityUID")) ?? player.City(army.Text("home city"));

    /// <summary>Returns the armies that have a leader.</summary>
    public static IEnumerable<Thing> Led(Player player) => player.Own(Schema.ArmyOwner).Where(IsLed);

    public static bool IsLed(Thing army) => army.Text("ChiefUID") != "";

    public static IEnumerable<Thing> HeroesOf(Player player, Thing army) =>
        player
            .Own(Schema.HeroOwner)
            .Where(hero => hero.Text("ArmyUID") == army.Uid)
            .OrderBy(static hero => hero.Int("ArmyPos"));

    /// <summary>Returns a hero's position in a battle, from 0.</summary>
    public static int PlaceOf(Thing hero) => hero.Int("ArmyPos") - Chief;

    /// <summary>Returns the kinds of soldiers in an army, each once, as clients read them.</summary>
    public static string TypesOf(Player player, Thing army) =>
        string.Join(',', HeroesOf(player, army).Select(static hero => hero.Int("SoldierType")).Distinct());

    public static bool IsHome(Thing army) => army.Is("MoveStatus", ARMY_DYNAMIC_STATUS_NULL);

    /// <summary>
    /// Returns what an army does. It also counts as marching while it frees a part of its city's land.
    /// </summary>
    public static ARMY_DYNAMIC_STATUS StateOf(Thing army) =>
        army.Int("IsOnUnlock") != 0 ? ARMY_DYNAMIC_STATUS_MARCH : (ARMY_DYNAMIC_STATUS)army.Int("MoveStatus");

    /// <summary>Returns whether an army is at home, and not busy in the city.</summary>
    public static bool IsIdle(Thing army) => StateOf(army) == ARMY_DYNAMIC_STATUS_NULL;

    /// <summary>Returns whether an army can be sent out: it is idle and has soldiers.</summary>
    public static bool IsFree(Thing army) => IsIdle(army) && army.Int("TotalCount") > 0;

    /// <summary>Returns why an army can't be used, as a text key, or null if it can.</summary>
    public static string? Obstacle(Thing army)
    {
        if (!IsIdle(army))
            return "UIArmyInBusy";
        return IsFree(army) ? null : "March_NoSoldiers";
    }

    /// <summary>Returns an army's stamina, which is that of its weakest hero.</summary>
    public static float StaminaOf(Player player, Thing army) =>
        HeroesOf(player, army).Select(static hero => (float)hero["Stamina"]).DefaultIfEmpty().Min();

    /// <summary>Returns the damage that an army does to a city's walls.</summary>
    public static int WallDamageOf(Player player, Thing army) =>
        HeroesOf(player, army)
            .Sum(static hero => (int)MathF.Ceiling((float)hero["SiegeRatio"] * hero.Int("SoldierCount")));

    /// <summary>
    /// Returns how long building work still takes with the help of this army: half of the time, or less if one of its
    /// heroes is a good builder. However many armies help, a tenth of the whole time remains.
    /// </summary>
    /// <param name="left">Seconds that are left without the army's help.</param>
    /// <param name="whole">Seconds that the whole work takes.</param>
    public static long HelpToBuild(Player player, Thing army, long left, long whole)
    {
        const int parts = 10;
        var bestBuilder = HeroesOf(player, army).Select(HeroValues.Building).DefaultIfEmpty(1).Max();
        var leftWithHelp = (long)(left / 2 / bestBuilder);
        return Math.Min(left, Math.Max(leftWithHelp, whole / parts));
    }

    public static bool IsHurt(Thing army, long now) =>
        (army.Int("Status") & Hurt) != 0 && now < army.Long("ArmyHurtTime");

    // ---------- losses

    /// <summary>Applies the losses of a fight to an army. The wounded soldiers join the reserves of the city.</summary>
    /// <param name="hurtUntil">The time until which heroes who have lost all their soldiers are wounded.</param>
    public static void ApplyLosses(
        Player player,
        Thing army,
        BattleOutcome battle,
        long hurtUntil,
        bool defended = false
    )
    {
        foreach (var hero in HeroesOf(player, army))
        {
            // A hero without soldiers didn't fight, and so can't be wounded.
            var fought = hero.Int("SoldierCount") > 0;
            hero["SoldierCount"] = battle.Living(PlaceOf(hero), defended);
            if (HomeOf(player, army) is { } home)
                Reserves.Add(
                    home,
                    Soldiers.ClassOf(hero.Int("SoldierLvType")),
                    battle.Wounded(PlaceOf(hero), defended)
                );
            if (fought && hero.Int("SoldierCount") == 0)
                hero["HurtTime"] = hurtUntil;
        }
        UpdateTotals(player, army);
    }

    /// <summary>
    /// Takes some percent of each hero's soldiers away. Losses are rounded down, so small groups lose nobody.
    /// </summary>
    public static void LosePercent(Player player, Thing army, int percent)
    {
        foreach (var hero in HeroesOf(player, army))
            hero["SoldierCount"] = Forecast.RemainingSoldiers(hero.Int("SoldierCount"), percent);
        UpdateTotals(player, army);
    }
}
