using Common;
using Server.World;
using static Common.ARMY_DYNAMIC_STATUS;

namespace Server.Holdings;

/// <summary>
/// The armies of players. Each city has slots for a few armies. An empty slot is stored as an army without a leader.
/// The heroes of an army stand at positions 1 to 5 of its formation, and the first of them leads.
/// </summary>
public static class Armies
{
    // ---------- slots and heroes

    /// <summary>
    /// Gives a city all its army slots, and updates the armies that live there. Call it after a city was founded, moved
    /// or renamed.
    /// </summary>
    public static void UpdateSlots(Player player, City city)
    {
        for (var slot = WithSlotIn(player, city).Count(); slot < ArmyRules.SlotsOfCity; slot++)
            player.World.Give<Army>(player, army =>
            {
                army.UniqueID = army.Uid;
                army.CityUID = city.Uid;
                army.ContainerPos = slot;
                army.ArmyPos = ARMY_POS.CITY_PRESIDENT;
            });
        if (player.Role.Cities.Find(onMap => onMap.CityUid == city.Uid) is not { } cityOnMap)
            return;
        foreach (var army in Of(player, city))
        {
            army.PosCityName = cityOnMap.Name;
            army.ReturnX = cityOnMap.X;
            army.ReturnZ = cityOnMap.Y;
            if (IsHome(army))
            {
                army.CurPosX = cityOnMap.X;
                army.CurPosZ = cityOnMap.Y;
            }
        }
    }

    /// <summary>
    /// Creates an army in a city from these heroes, of whom the first leads it. Each of them gets as many soldiers as
    /// they can lead.
    /// </summary>
    public static void Form(Player player, City city, IEnumerable<(Hero Hero, int Position)> heroes)
    {
        var army = Of(player, city).First(static army => !IsLed(army));
        foreach (var (hero, position) in heroes)
        {
            hero.SoldierCount = hero.SoldierCountMax;
            Join(player, army, hero, position);
        }
    }

    /// <summary>
    /// Puts a hero at a position in an army. If another hero stands at it, the two swap positions if both belong to
    /// this army. Otherwise the other hero leaves the army.
    /// </summary>
    /// <param name="formation">The army's new formation, or 0 to keep the present one. If the leader doesn't know it,
    /// the army gets one that the leader knows.</param>
    public static void Join(Player player, Army army, Hero hero, int position, int formation = 0)
    {
        var replaced = HeroesOf(player, army).FirstOrDefault(other => other.ArmyPos == position);
        if (replaced == hero)
            return;
        if (replaced is not null && hero.ArmyUID == army.Uid)
            replaced.ArmyPos = hero.ArmyPos;
        else if (replaced is not null)
            Leave(player, replaced);
        hero.ArmyUID = army.Uid;
        hero.ArmyPos = position;
        Lead(player, army, formation == 0 ? army.Formation : formation);
    }

    /// <summary>
    /// Removes a hero from an army. The hero's soldiers join the reserves. If the hero is the leader, all other heroes
    /// leave, too.
    /// </summary>
    /// <returns>All heroes who have left.</returns>
    public static List<Hero> Leave(Player player, Army army, int position)
    {
        var leaving = HeroesOf(player, army)
            .Where(hero => position == ArmyRules.Leader || hero.ArmyPos == position)
            .ToList();
        foreach (var hero in leaving)
            Leave(player, hero);
        Lead(player, army, army.Formation);
        return leaving;
    }

    static void Leave(Player player, Hero hero)
    {
        ReturnSoldiers(player, hero);
        hero.ArmyUID = "";
        hero.ArmyPos = 0;
    }

    /// <summary>
    /// Sends a hero's soldiers to the reserves of the city in which the army has its slot, or of the main city for a
    /// hero without an army.
    /// </summary>
    public static void ReturnSoldiers(Player player, Hero hero)
    {
        var home = Of(player, hero.ArmyUID) is { } army ? SlotCityOf(player, army) : null;
        Reserves.Add(home ?? player.City(player.Role.MainCityUID)!, hero.SoldierType, hero.SoldierCount);
        hero.SoldierCount = 0;
    }

    /// <summary>
    /// Makes the first hero the army's leader. If the leader doesn't know the formation, the army gets one that they
    /// know, if possible of the same kind.
    /// </summary>
    public static void Lead(Player player, Army army, int formation)
    {
        var leader = HeroesOf(player, army).FirstOrDefault();
        leader?.ArmyPos = ArmyRules.Leader;
        var formations = FormationsOf(leader);
        army.Formation = formations.Contains(formation)
            ? formation
            : formations.OrderBy(other => KindOf(other) != KindOf(formation)).FirstOrDefault();
        army.ChiefUID = leader?.Uid ?? "";
        army.Config = leader?.Config ?? "";
        UpdateTotals(player, army);
        player.World.Events.Tell(player, GameEvent.HeroesMoved);
        UpdateShownLeader(player, army, leader);
    }

    /// <summary>Updates an army's leader in the list of the city, which clients show there.</summary>
    static void UpdateShownLeader(Player player, Army army, Hero? leader)
    {
        if (player.City(army.CityUID)?.Armies is not { } shownArmies)
            return;
        var shown = shownArmies.Find(other => other.ArmyUid == army.Uid);
        if (leader is null)
        {
            if (shown is not null)
                shownArmies.Remove(shown);
        }
        else if (shown is null)
            shownArmies.Add(new() { ArmyUid = army.Uid, HeroUid = leader.Config });
        else
            shown.HeroUid = leader.Config;
    }

    /// <summary>
    /// Returns whether a city has room for an army: an empty slot, or the army's own, which stays reserved while it
    /// lives in a fort.
    /// </summary>
    public static bool HasRoom(Player player, Army army, City city) =>
        SlotCityOf(player, army) == city || Of(player, city).Any(static slot => !IsLed(slot));

    /// <summary>Moves an army to another city of the player, if there is room for it.</summary>
    public static bool Move(Player player, Army army, City city)
    {
        if (SlotCityOf(player, army) is not { } home || !HasRoom(player, army, city))
            return false;
        if (Forts.LivesInFort(army))
            Forts.MoveOut(player, army);
        if (home == city)
            return true;
        var emptySlot = Of(player, city).First(static slot => !IsLed(slot));
        if (home.Armies.Find(other => other.ArmyUid == army.Uid) is { } shown)
            home.Armies.Remove(shown);
        // The army and the empty slot swap their cities, and their numbers there.
        (army.CityUID, emptySlot.CityUID) = (city.Uid, home.Uid);
        (army.ContainerPos, emptySlot.ContainerPos) = (emptySlot.ContainerPos, army.ContainerPos);
        UpdateSlots(player, home);
        UpdateSlots(player, city);
        Lead(player, army, army.Formation);
        return true;
    }

    public static List<int> FormationsOf(Hero? hero) => Formations(hero?.FormationID ?? "");

    /// <param name="list">Formations as heroes and their cards store them.</param>
    public static List<int> Formations(string list) =>
        [.. list.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    /// <summary>
    /// Returns the row with the conditions under which heroes can replace another formation by this one. Null for a
    /// basic formation, which heroes know from their cards.
    /// </summary>
    public static FormationUpConfig? FormationUpgradeTo(int formation) =>
        GameTables
            .Get<FormationUpConfig>()
            .Rows.FirstOrDefault(upgrade => formation > 0 && upgrade.UpFormation == formation);

    /// <summary>
    /// Returns the basic formation from which a formation was developed, or the formation itself if it is a basic one.
    /// </summary>
    public static int KindOf(int formation) => FormationUpgradeTo(formation)?.BaseFormation ?? formation;

    /// <summary>Updates an army's soldiers and speed. Call it after one of its heroes has changed.</summary>
    public static void UpdateTotals(Player player, Army army)
    {
        var heroes = HeroesOf(player, army).ToList();
        army.SoldierCountMax = heroes.Sum(static hero => hero.SoldierCountMax);
        army.TotalCount = heroes.Sum(static hero => hero.SoldierCount);
        var slowest = heroes
            .Select(static hero => Soldiers.LevelOf(hero.SoldierLvType).SubSpeed)
            .DefaultIfEmpty()
            .Min();
        army.Speed = ArmyRules.Speed(slowest, Buffs.ArmySpeed(player));
        UpdateRest(player, army);
    }

    /// <summary>Updates the times until which an army is wounded and tired.</summary>
    public static void UpdateRest(Player player, Army army)
    {
        var heroes = HeroesOf(player, army).ToList();
        army.ArmyHurtTime = heroes.Select(static hero => hero.HurtTime).DefaultIfEmpty().Max();
        army.ArmyTiredToTime = heroes.Select(static hero => hero.TiredToTime).DefaultIfEmpty().Max();
        var state = army.Status & ~(ArmyStatusBits.Wounded | ArmyStatusBits.Tired);
        if (army.ArmyHurtTime > 0)
            state |= ArmyStatusBits.Wounded;
        if (army.ArmyTiredToTime > 0)
            state |= ArmyStatusBits.Tired;
        army.Status = state;
    }

    // ---------- questions

    public static Army? Of(Player player, string uid) => player.Own<Army>().FirstOrDefault(army => army.Uid == uid);

    /// <summary>Returns the armies that live in a city, including its empty slots.</summary>
    public static IEnumerable<Army> Of(Player player, City city) =>
        player.Own<Army>().Where(army => army.CityUID == city.Uid);

    /// <summary>Returns the armies that have their slots in a city, even if they live in a fort.</summary>
    public static IEnumerable<Army> WithSlotIn(Player player, City city) =>
        player.Own<Army>().Where(army => SlotCityOf(player, army) == city);

    /// <summary>Returns the city in which an army has its slot, even while the army lives in a fort.</summary>
    public static City? SlotCityOf(Player player, Army army) => player.City(army.CityUID) ?? player.City(army.HomeCity);

    /// <summary>Returns the armies that have a leader.</summary>
    public static IEnumerable<Army> Led(Player player) => player.Own<Army>().Where(IsLed);

    /// <summary>Returns how many more armies the player can have.</summary>
    public static int CountRemaining(Player player) =>
        Math.Max(0, player.Role.CreateArmyMaxCounts - Led(player).Count());

    public static bool IsLed(Army army) => army.ChiefUID != "";

    public static IEnumerable<Hero> HeroesOf(Player player, Army army) =>
        player.Own<Hero>().Where(hero => hero.ArmyUID == army.Uid).OrderBy(static hero => hero.ArmyPos);

    /// <summary>Returns a hero's position in a battle, from 0.</summary>
    public static int PlaceOf(Hero hero) => hero.ArmyPos - ArmyRules.Leader;

    /// <summary>Returns the classes of soldiers in an army, each once, as clients read them.</summary>
    public static string TypesOf(Player player, Army army) =>
        string.Join(',', HeroesOf(player, army).Select(static hero => (int)hero.SoldierType).Distinct());

    public static bool IsHome(Army army) => army.MoveStatus == ARMY_DYNAMIC_STATUS_NULL;

    /// <summary>
    /// Returns whether an army is fighting on the map now. One that waits for another fight after a draw isn't.
    /// </summary>
    public static bool IsFighting(Army army) => army.MoveStatus == ARMY_DYNAMIC_STATUS_FIGHT;

    /// <summary>
    /// Returns what an army does. It also counts as marching while it frees a part of its city's land.
    /// </summary>
    public static ARMY_DYNAMIC_STATUS StateOf(Army army) =>
        army.IsOnUnlock ? ARMY_DYNAMIC_STATUS_MARCH : army.MoveStatus;

    /// <summary>Returns whether an army is at home, and not busy in the city.</summary>
    public static bool IsIdle(Army army) => StateOf(army) == ARMY_DYNAMIC_STATUS_NULL;

    /// <summary>Returns whether an army can be sent out: it is idle and has soldiers.</summary>
    public static bool IsFree(Army army) => IsIdle(army) && army.TotalCount > 0;

    /// <summary>The text key of the message that an order names no army of the player.</summary>
    public const string NotChosen = "UIChooseArmy1"; // "Choose an army first."

    /// <summary>Returns why an army can't be used, as a text key, or null if it can.</summary>
    public static string? Obstacle(Army army)
    {
        if (!IsIdle(army))
            return ArmyRules.Busy;
        return IsFree(army) ? null : MarchRefusals.NoSoldiers;
    }

    /// <summary>Returns an army's stamina, which is that of its most tired hero.</summary>
    public static float StaminaOf(Player player, Army army) =>
        HeroesOf(player, army).Select(static hero => hero.Stamina).DefaultIfEmpty().Min();

    /// <summary>Returns the damage that an army does to a city's walls.</summary>
    public static int WallDamageOf(Player player, Army army) =>
        HeroesOf(player, army).Sum(static hero => SoldierRules.Total(hero.SiegeRatio, hero.SoldierCount));

    /// <summary>
    /// Returns how long building work still takes with the help of this army: half of the time, or less if one of its
    /// heroes is a good builder. Help never brings it below a tenth of the whole time.
    /// </summary>
    /// <param name="remainingSeconds">Seconds that are left without the army's help.</param>
    /// <param name="totalSeconds">Seconds that the whole work takes.</param>
    public static long HelpToBuild(Player player, Army army, long remainingSeconds, long totalSeconds)
    {
        var bestBuilder = HeroesOf(player, army).Select(HeroValues.Building).DefaultIfEmpty(1).Max();
        var secondsWithHelp = (long)(remainingSeconds / 2 / bestBuilder);
        return Math.Min(remainingSeconds, Math.Max(secondsWithHelp, totalSeconds / 10));
    }

    /// <summary>
    /// Returns whether a hero of the army is wounded. The army then can't set out, and doesn't defend its home.
    /// </summary>
    public static bool IsWounded(Army army, long now) => now < army.ArmyHurtTime;

    // ---------- losses

    /// <summary>
    /// Applies the losses of a fight to an army. Soldiers who are only wounded join the reserves of its city. Heroes
    /// who have lost all their soldiers are wounded themselves, and need some time to recover.
    /// </summary>
    public static void ApplyLosses(Player player, Army army, BattleOutcome battle, long now, bool isDefender = false)
    {
        foreach (var hero in HeroesOf(player, army))
        {
            // A hero without soldiers didn't fight, and so can't be wounded.
            var fought = hero.SoldierCount > 0;
            hero.SoldierCount = battle.Living(PlaceOf(hero), isDefender);
            if (SlotCityOf(player, army) is { } home)
                Reserves.Add(home, hero.SoldierType, battle.Wounded(PlaceOf(hero), isDefender));
            if (fought && hero.SoldierCount == 0)
                hero.HurtTime = now + BuildingEffects.WoundedSeconds(player);
        }
        UpdateTotals(player, army);
    }

    /// <summary>
    /// Takes some percent of each hero's soldiers away. Losses are rounded down, so small groups lose no soldiers.
    /// </summary>
    public static void LosePercent(Player player, Army army, int percent)
    {
        foreach (var hero in HeroesOf(player, army))
            hero.SoldierCount = Forecast.RemainingSoldiers(hero.SoldierCount, percent);
        UpdateTotals(player, army);
    }
}
