using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>What a hero is worth: one function over all that he learned, wears and shares. It runs after each change of one of these.</summary>
public static class HeroValues
{
    const string Attack = "Atk", Defence = "Def", Develop = "Develop", Policy = "Policy";
    static readonly string[] values = [Attack, Defence, Develop, Policy], 
        strengths = ["SubAttackAdd", "SubDefAdd"], chances = ["SubHitAdd", "SubDodgeAdd", "SubCritAdd", "SubCritDefAdd"];

    public static void Reckon(Player player, Thing hero)
    {
        var packs = Packs(hero).ToList();
        var growth = Bonuses(hero.Int("GrowthAddID"));
        foreach (var value in values)
        {
            var added = growth.GetValueOrDefault(value + "Add") * (hero.Int("Level") - 1) + packs.Sum(pack => pack.GetValueOrDefault(value + "Add"))
                + (float)hero[value + "ResAdd"];
            // Talent books call attack by its full name.
            if (value == Attack) added += packs.Sum(static pack => pack.GetValueOrDefault("AttackAdd"));
            hero[value + "Add"] = added;
            var share = value is Attack or Defence ? (float)hero[value + "Init"] * (float)hero[value + "Mul"] / 10_000 : 0;
            hero[value] = (float)hero[value + "Init"] + added + share;
        }
        // What he does for his soldiers. Their chances are parts of one; what adds to them is in percent.
        foreach (var strength in strengths) hero[strength] = packs.Sum(pack => pack.GetValueOrDefault(strength));
        foreach (var chance in chances) hero[chance] = packs.Sum(pack => pack.GetValueOrDefault(chance)) / 100;
        var level = GameTables.Get("HeroLevel").Find("ID", hero.Int("Level"));
        var soldiers = Soldiers.LevelOf(hero.Int("SoldierLvType"));
        hero["SiegeRatio"] = soldiers.Float("SiegeRatio") * Building(hero);
        hero["SubCritDefInit"] = soldiers.Float("SubCritDefInit");
        hero["SubCritDef"] = soldiers.Float("SubCritDefInit") + (float)hero["SubCritDefAdd"];
        (hero["SoldierCountMax"], hero["MaxExp"]) = (MostSoldiers(player, hero), level?.Long("Exp") ?? 0);
        if (Armies.Of(player, hero.Text("ArmyUID")) is { } army) Armies.Recount(player, army);
    }

    /// <summary>How many times as much his soldiers build, and break of a wall, as they would without him.</summary>
    public static float Building(Thing hero) => 1 + (float)hero[Develop] / 1000;

    /// <summary>How many he can lead: costly ones take the room of several.</summary>
    public static int MostSoldiers(Player player, Thing hero) =>
        (int)(((GameTables.Get("HeroLevel").Find("ID", hero.Int("Level"))?.Int("SoliderCountMax") ?? 0) + BuildingEffects.MoreSoldiers(player))
            / Soldiers.LevelOf(hero.Int("SoldierLvType")).Float("SubCost"));

    /// <summary>All property packs that add to this hero, one that he has twice twice.</summary>
    static IEnumerable<Dictionary<string, float>> Packs(Thing hero)
    {
        for (var stage = 1; stage <= hero.Int("Stage"); stage++)
            if (Stage(hero, stage) is { } row) yield return Bonuses(row.Int("AddPropsID"));
        foreach (var bond in hero.Table("bond_rec").Rows)
            if (First("HeroBondLevel", row => row.Int("BindID") == bond.Int("bond id") && row.Int("Level") == bond.Int("bond level")) is { } row)
                yield return Bonuses(row.Int("PackID"));
        foreach (var point in hero.Table("TalentTreeRec").Rows)
            if (First("PointProp", row => row.Int("PointID") == point.Int("node id") && row.Int("CurLevel") == point.Int("node level")) is { } row)
                yield return Bonuses(row.Int("Effect"));
        foreach (var book in hero.Table("TalentBookRec").Rows)
            if (GameTables.Get("TalentBookEffect").Find("ID", book.Text("talent book id")) is { } row) yield return Bonuses(row.Int("TalentEffect"));
        foreach (var piece in hero.Table("equipment_rec").Rows)
            if (GameTables.Get("EquipmentEffect").Find("ID", piece.Text("equipment id")) is { } row)
                foreach (var pack in row.List("Packages")) yield return Bonuses(int.Parse(pack));
    }

    /// <summary>Whether a talent book helps in battle.</summary>
    public static bool Fights(string book) => GameTables.Get("TalentBookEffect").Find("ID", book) is { } row
        && Bonuses(row.Int("TalentEffect")).Keys.Any(static bonus => bonus is not (Develop + "Add" or Policy + "Add"));

    /// <summary>The row that a star of this hero reads.</summary>
    public static PlainRow? Stage(Thing hero, int stage) =>
        First("HeroStage", row => row["ConfigID"] == hero.Text("Config") && row.Int("TargetStage") == stage);

    /// <summary>What a kind of work costs for a hero of this colour.</summary>
    public static (string Id, long Count) Price(int moneyId, int color)
    {
        var column = color switch { <= 3 => "ThreeColorMoney", 4 => "FourColorMoney", 5 => "FiveColorMoney", _ => "SixColorMoney" };
        var (kind, amount) = GameTables.Get("HeroMoney").Find("MoneyID", moneyId)!.Pairs(column).First();
        return (Purse.MoneyIds[int.Parse(kind) - 1], amount);
    }

    static Dictionary<string, float> Bonuses(int pack) => GameTables.Get("HeroPropPack").Find("ID", pack) is not { } row ? []
        : row.Bonuses("PropList").GroupBy(static bonus => bonus.Name)
            .ToDictionary(static same => same.Key, static same => (float)same.Sum(static bonus => bonus.Value));

    static PlainRow? First(string table, Func<PlainRow, bool> wanted) => GameTables.Get(table).Rows.FirstOrDefault(wanted);
}
