using Common;
using Server.World;

namespace Server.Features;

/// <summary>Heroes who march together. The first of them leads.</summary>
public static class Armies
{
    const int Idle = 0;
    /// <summary>In an army's state: it lost a fight, and its heroes are wounded.</summary>
    const int Hurt = 4;

    /// <summary>An army at home, each of its heroes with all the soldiers that he can lead.</summary>
    public static void Form(Player player, Thing city, IReadOnlyList<Thing> heroes)
    {
        if (heroes.Count == 0) return;
        var chief = heroes[0];
        var known = player.Thing.Table("city_rec").RowBy("city uid", city.Uid);
        var army = player.World.Give(player, Schema.ArmyOwner, army =>
        {
            army["UniqueID"] = army.Uid;
            army["CityUID"] = city.Uid;
            army["ChiefUID"] = chief.Uid;
            army["Config"] = chief.Text("Config");
            army["Formation"] = int.Parse(chief.Text("FormationID").Split(',')[0]);
            army["Speed"] = heroes.Min(static hero => Soldiers.LevelOf(hero.Int("SoldierLvType")).Float("SubSpeed"));
            army["TotalCount"] = army["SoldierCountMax"] = heroes.Sum(static hero => hero.Int("SoldierCountMax"));
            if (known is null) return;
            army["PosCityName"] = known.Text("name");
            (army["ReturnX"], army["ReturnZ"]) = (army["CurPosX"], army["CurPosZ"]) = (known.Int("x"), known.Int("y"));
        });
        for (var place = 0; place < heroes.Count; place++)
        {
            var hero = heroes[place];
            hero["ArmyUID"] = army.Uid;
            hero["ArmyPos"] = place;
            hero["SoldierCount"] = hero.Int("SoldierCountMax");
        }
        city.Table("city_army_rec").Add(("army uid", army.Uid), ("hero uid", chief.Text("Config")));
    }

    /// <summary>After a hero of it has changed.</summary>
    public static void Recount(Player player, Thing army)
    {
        var heroes = HeroesOf(player, army).ToList();
        army["SoldierCountMax"] = heroes.Sum(static hero => hero.Int("SoldierCountMax"));
        army["TotalCount"] = heroes.Sum(static hero => hero.Int("SoldierCount"));
        if (heroes.Count > 0) army["Speed"] = heroes.Min(static hero => Soldiers.LevelOf(hero.Int("SoldierLvType")).Float("SubSpeed"));
    }

    public static Thing? Of(Player player, string uid) => player.Own(Schema.ArmyOwner).FirstOrDefault(army => army.Uid == uid);
    public static IEnumerable<Thing> HeroesOf(Player player, Thing army) =>
        player.Own(Schema.HeroOwner).Where(hero => hero.Text("ArmyUID") == army.Uid).OrderBy(static hero => hero.Int("ArmyPos"));
    /// <summary>The kinds of its soldiers, each once, as clients read them.</summary>
    public static string TypesOf(Player player, Thing army) => string.Join(',', HeroesOf(player, army).Select(static hero => hero.Int("SoldierType")).Distinct());

    public static bool IsHome(Thing army) => army.Int("MoveStatus") == Idle;
    public static bool IsFree(Thing army) => IsHome(army) && army.Int("IsOnUnlock") == 0 && army.Int("TotalCount") > 0;

    /// <summary>Its weakest hero decides how far it goes.</summary>
    public static float StaminaOf(Player player, Thing army) => HeroesOf(player, army).Select(static hero => (float)hero["Stamina"]).DefaultIfEmpty().Min();

    /// <summary>What it breaks of a city's walls.</summary>
    public static int SiegeOf(Player player, Thing army) =>
        HeroesOf(player, army).Sum(static hero => (int)Math.Ceiling(Soldiers.LevelOf(hero.Int("SoldierLvType")).Float("SiegeRatio") * hero.Int("SoldierCount")));

    public static bool IsHurt(Thing army, long now) => (army.Int("Status") & Hurt) != 0 && now < army.Long("ArmyHurtTime");

    /// <summary>After a fight: who fell is gone.</summary>
    /// <param name="hurtUntil">The end of the wounds of those heroes who lost all their soldiers.</param>
    public static void Suffer(Player player, Thing army, BattleOutcome battle, long hurtUntil, bool defended = false)
    {
        var hurt = false;
        foreach (var hero in HeroesOf(player, army))
        {
            hero["SoldierCount"] = battle.Living(hero.Int("ArmyPos"), defended);
            if (hero.Int("SoldierCount") > 0) continue;
            hero["HurtTime"] = hurtUntil;
            hurt = true;
        }
        Recount(player, army);
        if (hurt) (army["Status"], army["ArmyHurtTime"]) = (army.Int("Status") | Hurt, hurtUntil);
    }

    /// <summary>So many percent of its soldiers are lost.</summary>
    public static void Lose(Player player, Thing army, int percent)
    {
        const int all = 100;
        foreach (var hero in HeroesOf(player, army)) hero["SoldierCount"] = hero.Int("SoldierCount") * (all - percent) / all;
        Recount(player, army);
    }
}
