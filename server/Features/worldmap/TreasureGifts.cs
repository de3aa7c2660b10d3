using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The effects of treasures on the heroes who take them. A treasure can restore stamina, give experience, or improve
/// one of a hero's values.
/// </summary>
static class TreasureGifts
{
    static bool IsSpring(ResourcesBlockConfig treasure) =>
        Rewards.Choices(treasure.DropID).Any(static drop => drop.Kind == DropKind.Stamina);

    /// <summary>
    /// Returns the reason why a treasure does nothing for the player's heroes today, as a text key, or null.
    /// </summary>
    public static string? Refusal(Player player, ResourcesBlockConfig treasure) =>
        player.Role.FountainCount >= GameTables.Setting(SmallTreasures.SpringsSetting) && IsSpring(treasure)
            ? "UI_WorldTreasure_12" // "Nothing is left for you today."
            : null;

    /// <summary>Gives stamina or experience to the heroes of an army.</summary>
    public static void Give(Player player, Army army, Treasure treasure, Drop drop, long now)
    {
        if (drop.Kind == DropKind.Stamina)
        {
            player.Role.FountainCount += 1;
            StaminaFeature.Refresh(player, army, drop.Count, now);
            return;
        }
        // Some treasures teach only heroes up to a certain level.
        var limit = GameTables
            .Get<ResMaxLevelConfig>()
            .Rows.FirstOrDefault(row => row.ResType == treasure.Kind && row.ResLevel == treasure.Level);
        var maxLevel = limit?.MaxLevel ?? int.MaxValue;
        foreach (var hero in Armies.HeroesOf(player, army).Where(hero => hero.Level < maxLevel))
            Heroes.GainExperience(player, hero, drop.Count);
    }

    /// <summary>Lets a master teach one hero, the first in the army who can still learn from them.</summary>
    /// <returns>The hero and the text for the report, or null if there is no master or nobody can learn any
    /// more.</returns>
    public static (Hero Pupil, string Story)? Teach(Player player, Army army, ResourcesBlockConfig treasure)
    {
        var kind = treasure.ResType;
        var level = treasure.ResLevel;
        if (GameTables.Get<DynamicResHeroConfig>().Find("ResType", kind) is not { } lesson)
            return null;
        var limits = GameTables.Get<PropLimitByLevelConfig>().Rows;
        var limitOfLevel = limits.FirstOrDefault(row => row.Level == level) ?? limits.LastOrDefault();
        var limitOfEra = GameTables
            .Get<PropTopLimitConfig>()
            .Rows.FirstOrDefault(row => row.Era == Eras.Now(player.World))
            ?.PropLimit
            ?? 0;
        var limit = MasterLessons.Limit(kind, limitOfEra, limitOfLevel?.PropLimit);
        var value = lesson.ResProp;
        if (Armies.HeroesOf(player, army).FirstOrDefault(hero => (float)hero[value] < limit) is not { } pupil)
            return null;
        pupil[value] = Math.Min(limit, (float)pupil[value] + lesson.AddValue);
        HeroValues.Recalculate(player, pupil);
        player.World.Events.Tell(player, GameEvent.LessonTaken, value, lesson.AddValue);
        return (pupil, BattleStory.Learned(pupil.Config, lesson.AddValue, value));
    }
}
