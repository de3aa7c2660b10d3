using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The values of a hero, which follow from everything that the hero has learned, wears and leads.</summary>
public static class HeroValues
{
    const string Attack = "Atk";
    const string Defence = "Def";
    const string Develop = "Develop";
    const string Policy = "Policy";

    // The hero's own values. Each is calculated from other properties, such as "Atk" from "AtkInit" and "AtkAdd".
    static readonly string[] values = [Attack, Defence, Develop, Policy];

    // What the hero adds to the values of the soldiers.
    static readonly string[] strengths = ["SubAttackAdd", "SubDefAdd"];
    static readonly string[] chances = ["SubHitAdd", "SubDodgeAdd", "SubCritAdd", "SubCritDefAdd"];

    /// <summary>
    /// Computes a hero's values again. Call it after a change of anything that the hero has learned, wears or leads.
    /// </summary>
    public static void Recalculate(Player player, Hero hero)
    {
        var packs = BonusPacksOf(hero).ToList();
        UpdateOwnValues(hero, packs);
        UpdateSoldierValues(hero, packs);
        hero.SoldierCountMax = MaxSoldiers(player, hero);
        hero.MaxExp = GameTables.Get<HeroLevelConfig>().Find(hero.Level)?.Exp ?? 0;
        if (Armies.Of(player, hero.ArmyUID) is { } army)
            Armies.UpdateTotals(player, army);
    }

    static void UpdateOwnValues(Hero hero, List<Dictionary<string, float>> packs)
    {
        const float tenThousandths = 10_000; // the unit of "AtkMul" and "DefMul"
        var growth = ReadBonuses(hero.GrowthAddID);
        foreach (var value in values)
        {
            var initial = (float)hero[value + "Init"];
            var added =
                growth.GetValueOrDefault(value + "Add") * (hero.Level - 1)
                + packs.Sum(pack => pack.GetValueOrDefault(value + "Add"))
                + (float)hero[value + "ResAdd"];
            var share = value is Attack or Defence ? initial * (float)hero[value + "Mul"] / tenThousandths : 0;
            hero[value + "Add"] = added;
            hero[value] = initial + added + share;
        }
    }

    /// <summary>Updates those values of the hero that are about the soldiers.</summary>
    static void UpdateSoldierValues(Hero hero, List<Dictionary<string, float>> packs)
    {
        // Chances are stored as fractions of 1, but the bonuses for them are in percent.
        const int percent = 100;
        foreach (var strength in strengths)
            hero[strength] = packs.Sum(pack => pack.GetValueOrDefault(strength));
        foreach (var chance in chances)
            hero[chance] = packs.Sum(pack => pack.GetValueOrDefault(chance)) / percent;
        var soldiers = Soldiers.LevelOf(hero.SoldierLvType);
        hero.SiegeRatio = soldiers.SiegeRatio * Building(hero);
        hero.SubCritDefInit = soldiers.SubCritDefInit;
        hero.SubCritDef = soldiers.SubCritDefInit + hero.SubCritDefAdd;
    }

    /// <summary>
    /// Returns the factor by which the hero makes soldiers faster at building, and stronger against walls.
    /// </summary>
    public static float Building(Hero hero) => 1 + hero.Develop / 1000;

    /// <summary>
    /// Returns how many soldiers the hero can lead. It is fewer for expensive soldiers, each of whom counts as more
    /// than one.
    /// </summary>
    public static int MaxSoldiers(Player player, Hero hero) =>
        (int)(
            (
                (GameTables.Get<HeroLevelConfig>().Find(hero.Level)?.SoliderCountMax ?? 0)
                + BuildingEffects.ExtraSoldiers(player)
            ) / Soldiers.LevelOf(hero.SoldierLvType).SubCost
        );

    /// <summary>Returns all packs of bonuses for the hero. A pack that the hero has twice is returned twice.</summary>
    static IEnumerable<Dictionary<string, float>> BonusPacksOf(Hero hero)
    {
        for (var star = 1; star <= hero.Stage; star++)
            if (FindStar(hero, star) is { } row)
                yield return ReadBonuses(row.AddPropsID);
        foreach (var bond in hero.Bonds)
        {
            var row = GameTables
                .Get<HeroBondLevelConfig>()
                .Rows.FirstOrDefault(level => level.BindID == bond.BondId && level.Level == bond.BondLevel);
            if (row is not null)
                yield return ReadBonuses(row.PackID);
        }
        foreach (var talent in hero.Talents)
        {
            var row = GameTables
                .Get<PointPropConfig>()
                .Rows.FirstOrDefault(level => level.PointID == talent.NodeId && level.CurLevel == talent.NodeLevel);
            if (row is not null)
                yield return ReadBonuses(row.Effect);
        }
        foreach (var book in hero.TalentBooks)
            if (GameTables.Get<TalentBookEffectConfig>().Find(book.TalentBookId) is { } row)
                yield return ReadBonuses(row.TalentEffect);
        foreach (var piece in hero.Equipment)
            if (GameTables.Get<EquipmentEffectConfig>().Find(piece.EquipmentId) is { } row)
                yield return ReadBonuses(row.Packages);
    }

    /// <summary>Returns whether a talent book has an effect in battles.</summary>
    public static bool IsForBattles(string book) =>
        GameTables.Get<TalentBookEffectConfig>().Find(book) is { } row
        && ReadBonuses(row.TalentEffect).Keys.Any(static bonus => bonus is not (Develop + "Add" or Policy + "Add"));

    /// <summary>Returns the price and bonuses of one of the hero's stars, or null if the hero can't have it.</summary>
    public static HeroStageConfig? FindStar(Hero hero, int star) =>
        GameTables
            .Get<HeroStageConfig>()
            .Rows.FirstOrDefault(row => row.ConfigID == hero.Config && row.TargetStage == star);

    static Dictionary<string, float> ReadBonuses(int pack) =>
        GameTables.Get<HeroPropPackConfig>().Find(pack) is not { } row
            ? []
            : row
                .PropList.GroupBy(static bonus => TalentRules.GetBonusName(bonus.Name))
                .ToDictionary(static same => same.Key, static same => (float)same.Sum(static bonus => bonus.Value));
}
