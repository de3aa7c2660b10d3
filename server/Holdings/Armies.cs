using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Heroes who march together. Each city has places for a few armies; one without a leader waits for him. Its heroes stand at the
/// positions 1 to 5 of its formation, and the first of them leads.
/// </summary>
public static class Armies
{
    public const int PlacesOfCity = 5, Chief = 1, LastPosition = 5;

    const int Idle = 0, InCity = 1;
    /// <summary>In an army's state: it has marched too much; or it lost a fight, and its heroes are wounded.</summary>
    const int Tired = 2, Hurt = 4;

    // ---------- places and heroes

    /// <summary>A city that was founded, moved or renamed: its armies are at home there, and it has all their places.</summary>
    public static void Settle(Player player, Thing city)
    {
        for (var place = Raised(player, city).Count(); place < PlacesOfCity; place++)
            player.World.Give(player, Schema.ArmyOwner, army =>
                (army["UniqueID"], army["CityUID"], army["ContainerPos"], army["ArmyPos"]) = (army.Uid, city.Uid, place, InCity));
        if (player.Thing.Table("city_rec").RowBy("city uid", city.Uid) is not { } known) return;
        foreach (var army in Of(player, city))
        {
            army["PosCityName"] = known.Text("name");
            (army["ReturnX"], army["ReturnZ"]) = (known.Int("x"), known.Int("y"));
            if (IsHome(army)) (army["CurPosX"], army["CurPosZ"]) = (known.Int("x"), known.Int("y"));
        }
    }

    /// <summary>An army at home, each of its heroes with all the soldiers that he can lead.</summary>
    public static void Form(Player player, Thing city, IReadOnlyList<Thing> heroes)
    {
        var army = Of(player, city).First(static army => !IsLed(army));
        for (var i = 0; i < heroes.Count; i++)
        {
            heroes[i]["SoldierCount"] = heroes[i].Int("SoldierCountMax");
            Join(player, army, heroes[i], Chief + i);
        }
    }

    /// <summary>A hero takes a position. He changes places with who stands there, or sends him home when he is new himself.</summary>
    /// <param name="formation">One that the leader knows; any other becomes his first.</param>
    public static void Join(Player player, Thing army, Thing hero, int position, int formation = 0)
    {
        var there = HeroesOf(player, army).FirstOrDefault(other => other.Int("ArmyPos") == position);
        if (there == hero) return;
        if (there is not null && hero.Text("ArmyUID") == army.Uid) there["ArmyPos"] = hero.Int("ArmyPos");
        else if (there is not null) Leave(player, there);
        (hero["ArmyUID"], hero["ArmyPos"]) = (army.Uid, position);
        Lead(player, army, formation == 0 ? army.Int("Formation") : formation);
    }

    /// <summary>A hero goes home, his soldiers to the reserves. When the leader goes, all go.</summary>
    /// <returns>Everybody who left.</returns>
    public static List<Thing> Leave(Player player, Thing army, int position)
    {
        var leaving = HeroesOf(player, army).Where(hero => position == Chief || hero.Int("ArmyPos") == position).ToList();
        foreach (var hero in leaving) Leave(player, hero);
        Lead(player, army, army.Int("Formation"));
        return leaving;
    }

    static void Leave(Player player, Thing hero)
    {
        Discharge(player, hero);
        (hero["ArmyUID"], hero["ArmyPos"]) = ("", 0);
    }

    /// <summary>A hero's soldiers go to the reserves of the city where his army has its place.</summary>
    public static void Discharge(Player player, Thing hero)
    {
        var home = Of(player, hero.Text("ArmyUID")) is { } army ? HomeOf(player, army) : null;
        Reserves.Add(home ?? player.City(player.Thing.Text("MainCityUID"))!, hero.Int("SoldierType"), hero.Int("SoldierCount"));
        hero["SoldierCount"] = 0;
    }

    /// <summary>Whoever stands first leads, in a formation that he knows: if he can, in one of the same kind.</summary>
    public static void Lead(Player player, Thing army, int formation)
    {
        var chief = HeroesOf(player, army).FirstOrDefault();
        chief?["ArmyPos"] = Chief;
        var known = FormationsOf(chief);
        army["Formation"] = known.Contains(formation) ? formation
            : known.OrderBy(one => KindOf(one) != KindOf(formation)).FirstOrDefault();
        (army["ChiefUID"], army["Config"]) = (chief?.Uid ?? "", chief?.Text("Config") ?? "");
        Recount(player, army);
        player.World.Events.Tell(player, GameEvent.HeroesMoved);
        // The city shows the leaders of its armies.
        if (player.City(army.Text("CityUID"))?.Table("city_army_rec") is not { } shown) return;
        var row = shown.RowBy("army uid", army.Uid);
        if (chief is null) { if (row is not null) shown.Remove(row); }
        else if (row is null) shown.Add(("army uid", army.Uid), ("hero uid", chief.Text("Config")));
        else row["hero uid"] = chief.Text("Config");
    }

    /// <summary>An empty place, or its own one, which waits for it while it lives in a fort.</summary>
    public static bool HasRoom(Player player, Thing army, Thing city) =>
        HomeOf(player, army) == city || Of(player, city).Any(static place => !IsLed(place));

    /// <summary>From then on it lives in another city of the player's, as long as that has a place for it.</summary>
    public static bool Move(Player player, Thing army, Thing city)
    {
        if (HomeOf(player, army) is not { } home || !HasRoom(player, army, city)) return false;
        if (Forts.LivesInFort(army)) Forts.MoveOut(player, army);
        if (home == city) return true;
        var free = Of(player, city).First(static place => !IsLed(place));
        if (home.Table("city_army_rec").RowBy("army uid", army.Uid) is { } shown) home.Table("city_army_rec").Remove(shown);
        (army["CityUID"], free["CityUID"], army["ContainerPos"], free["ContainerPos"]) = (city.Uid, home.Uid, free["ContainerPos"], army["ContainerPos"]);
        foreach (var both in (Thing[])[home, city]) Settle(player, both);
        Lead(player, army, army.Int("Formation"));
        return true;
    }

    public static List<int> FormationsOf(Thing? hero) => Formations(hero?.Text("FormationID") ?? "");
    /// <param name="list">As heroes and their cards write it.</param>
    public static List<int> Formations(string list) => [.. list.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    /// <summary>The row of a formation that old heroes can change another of its kind for; null for one that a card teaches.</summary>
    public static PlainRow? Change(int formation) =>
        GameTables.Get("FormationUp").Rows.FirstOrDefault(row => formation > 0 && row.Int("UpFormation") == formation);
    /// <summary>Its kind, by the formation that cards teach of it.</summary>
    public static int KindOf(int formation) => Change(formation)?.Int("BaseFormation") ?? formation;

    /// <summary>After a hero of it has changed.</summary>
    public static void Recount(Player player, Thing army)
    {
        var heroes = HeroesOf(player, army).ToList();
        army["SoldierCountMax"] = heroes.Sum(static hero => hero.Int("SoldierCountMax"));
        army["TotalCount"] = heroes.Sum(static hero => hero.Int("SoldierCount"));
        var slowest = heroes.Select(static hero => Soldiers.LevelOf(hero.Int("SoldierLvType")).Float("SubSpeed")).DefaultIfEmpty().Min();
        army["Speed"] = slowest * (1 + Buffs.Pace(player));
        CountRest(player, army);
    }

    /// <summary>How long its heroes still need for their wounds, or because they have marched too much.</summary>
    public static void CountRest(Player player, Thing army)
    {
        var (hurt, tired) = (Last("HurtTime"), Last("TiredToTime"));
        (army["ArmyHurtTime"], army["ArmyTiredToTime"]) = (hurt, tired);
        army["Status"] = army.Int("Status") & ~(Hurt | Tired) | (hurt > 0 ? Hurt : 0) | (tired > 0 ? Tired : 0);

        long Last(string end) => HeroesOf(player, army).Select(hero => hero.Long(end)).DefaultIfEmpty().Max();
    }

    // ---------- questions

    public static Thing? Of(Player player, string uid) => player.Own(Schema.ArmyOwner).FirstOrDefault(army => army.Uid == uid);
    /// <summary>Those of a city, with its empty places.</summary>
    public static IEnumerable<Thing> Of(Player player, Thing city) => player.Own(Schema.ArmyOwner).Where(army => army.Text("CityUID") == city.Uid);
    /// <summary>Those that have their places in a city, also while they live in a fort.</summary>
    public static IEnumerable<Thing> Raised(Player player, Thing city) => player.Own(Schema.ArmyOwner).Where(army => HomeOf(player, army) == city);
    /// <summary>The city that its reserves come from.</summary>
    public static Thing? HomeOf(Player player, Thing army) => player.City(army.Text("CityUID")) ?? player.City(army.Text("home city"));
    /// <summary>Those that somebody leads.</summary>
    public static IEnumerable<Thing> Led(Player player) => player.Own(Schema.ArmyOwner).Where(IsLed);
    public static bool IsLed(Thing army) => army.Text("ChiefUID") != "";

    public static IEnumerable<Thing> HeroesOf(Player player, Thing army) =>
        player.Own(Schema.HeroOwner).Where(hero => hero.Text("ArmyUID") == army.Uid).OrderBy(static hero => hero.Int("ArmyPos"));
    /// <summary>The hero's place in a battle, from 0.</summary>
    public static int PlaceOf(Thing hero) => hero.Int("ArmyPos") - Chief;
    /// <summary>The kinds of its soldiers, each once, as clients read them.</summary>
    public static string TypesOf(Player player, Thing army) =>
        string.Join(',', HeroesOf(player, army).Select(static hero => hero.Int("SoldierType")).Distinct());

    public static bool IsHome(Thing army) => army.Int("MoveStatus") == Idle;
    /// <summary>What it does. One that opens an area of its city counts as marching.</summary>
    public static int StateOf(Thing army) => army.Int("IsOnUnlock") != 0 ? March.Out : army.Int("MoveStatus");
    /// <summary>At home, and not at work in the city either.</summary>
    public static bool IsIdle(Thing army) => StateOf(army) == Idle;
    public static bool IsFree(Thing army) => IsIdle(army) && army.Int("TotalCount") > 0;

    /// <summary>Why it is not free, as a text key; null when it is.</summary>
    public static string? Obstacle(Thing army) => !IsIdle(army) ? "UIArmyInBusy" : IsFree(army) ? null : "March_NoSoldiers";

    /// <summary>Its weakest hero decides how far it goes.</summary>
    public static float StaminaOf(Player player, Thing army) => HeroesOf(player, army).Select(static hero => (float)hero["Stamina"]).DefaultIfEmpty().Min();

    /// <summary>What it breaks of a city's walls.</summary>
    public static int SiegeOf(Player player, Thing army) =>
        HeroesOf(player, army).Sum(static hero => (int)MathF.Ceiling((float)hero["SiegeRatio"] * hero.Int("SoldierCount")));

    /// <summary>
    /// How long a building still takes once this army helps: half of the time, or less where a good builder leads it. However many help, a tenth
    /// of the whole work remains.
    /// </summary>
    /// <param name="left">In seconds, without its help.</param>
    /// <param name="whole">What all of it takes.</param>
    public static long HelpToBuild(Player player, Thing army, long left, long whole)
    {
        const int leastPart = 10;
        var helped = (long)(left / 2 / HeroesOf(player, army).Select(HeroValues.Building).DefaultIfEmpty(1).Max());
        return Math.Min(left, Math.Max(helped, whole / leastPart));
    }

    public static bool IsHurt(Thing army, long now) => (army.Int("Status") & Hurt) != 0 && now < army.Long("ArmyHurtTime");

    // ---------- losses

    /// <summary>After a fight: who fell is gone. The wounded are brought home, and wait in the city until an army needs them.</summary>
    /// <param name="hurtUntil">The end of the wounds of those heroes who lost all their soldiers.</param>
    public static void Suffer(Player player, Thing army, BattleOutcome battle, long hurtUntil, bool defended = false)
    {
        foreach (var hero in HeroesOf(player, army))
        {
            // Who led nobody stood aside, and nobody wounds him.
            var fought = hero.Int("SoldierCount") > 0;
            hero["SoldierCount"] = battle.Living(PlaceOf(hero), defended);
            if (HomeOf(player, army) is { } home) Reserves.Add(home, Soldiers.ClassOf(hero.Int("SoldierLvType")), battle.Wounded(PlaceOf(hero), defended));
            if (fought && hero.Int("SoldierCount") == 0) hero["HurtTime"] = hurtUntil;
        }
        Recount(player, army);
    }

    /// <summary>So many percent of its soldiers are lost; of a few, nobody.</summary>
    public static void Lose(Player player, Thing army, int percent)
    {
        foreach (var hero in HeroesOf(player, army)) hero["SoldierCount"] = Forecast.Left(hero.Int("SoldierCount"), percent);
        Recount(player, army);
    }
}
