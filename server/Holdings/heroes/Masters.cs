using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>Masters, who raise a hero to what the era allows in a single lesson.</summary>
public static class Masters
{
    /// <summary>The properties that contain what masters have taught a hero.</summary>
    static readonly string[] taught = ["AtkResAdd", "DefResAdd", "DevelopResAdd"];

    static HeroTraining.MasterLimits LimitsOf(MasterTrainingConfig row) =>
        new(row.Level, row.ResProp, row.SoldierLevel, row.EvolveFlag);

    /// <summary>
    /// Returns the row for promoting the hero's soldiers from their present level, or null if they can't be promoted.
    /// </summary>
    static SoldierEvolutionConfig? Promotion(Hero hero) =>
        GameTables.Get<SoldierEvolutionConfig>().Find("SoldierLvType", hero.SoldierLvType);

    /// <summary>Returns whether a hero has learned everything that masters can teach in an era.</summary>
    /// <param name="row">The row for the era in the table "HeroTrain".</param>
    public static bool HaveTaughtAll(Hero hero, MasterTrainingConfig row) =>
        LimitsOf(row)
            .IsReached(
                hero.Level,
                taught.Min(value => (float)hero[value]),
                Soldiers.LevelOf(hero.SoldierLvType).Level,
                Promotion(hero) is not null
            );

    /// <summary>
    /// Raises a hero's level, values and soldiers to what masters can teach in an era. Anything that is higher already
    /// stays.
    /// </summary>
    /// <param name="row">The row for the era in the table "HeroTrain".</param>
    public static void Teach(Player player, Hero hero, MasterTrainingConfig row)
    {
        var limits = LimitsOf(row);
        var oldLevel = hero.Level;
        if (oldLevel < limits.Level)
        {
            hero.Level = limits.Level;
            hero.Exp = 0;
        }
        hero.BreachLevel = Math.Max(hero.BreachLevel, limits.Level);
        foreach (var value in taught)
            hero[value] = Math.Max((float)hero[value], limits.Values);
        var levelType = hero.SoldierLvType;
        var betterType = levelType - Soldiers.LevelOf(levelType).Level + limits.Soldiers;
        if (betterType > levelType && Soldiers.Find(betterType) is not null)
            Soldiers.Teach(player, hero, betterType, instead: levelType);
        if (limits.IncludesPromotion && Promotion(hero) is { } promotion)
            Soldiers.Teach(player, hero, promotion.TargetSoldierLvType, instead: hero.SoldierLvType);
        HeroValues.Recalculate(player, hero);
        Heroes.ReportLevels(player, hero, oldLevel);
        player.World.Events.Tell(player, GameEvent.HeroTaught, hero.Config);
    }
}
