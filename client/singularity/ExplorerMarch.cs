namespace Ordovan.GameLogic.UI;

/// <summary>
/// Rules for marches that take explorers: which armies qualify, how many searches are left today, and how far they
/// reach.
/// </summary>
public static class ExplorerMarch
{
    /// <summary>
    /// Returns the text key of the reason why no hero of the army qualifies for the march, or null when one does.
    /// </summary>
    public static string? GetObstacle(ArmyItem armyItem)
    {
        var heroes = CompareHeroes(armyItem);
        if (heroes.Exists(static hero => hero.IsQualified))
            return null;
        return heroes.Exists(static hero => hero.HasPolitics)
            ? "ArmyDynamicStatus_IncongruentAssistSkill"
            : "ArmyDynamicStatus_IncongruentPolicy";
    }

    /// <summary>Compares each hero of the army with what the march needs.</summary>
    static List<Explorer> CompareHeroes(ArmyItem armyItem)
    {
        if (armyItem.MarchT != MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY)
            return armyItem.Heroes.ConvertAll(hero => new Explorer(hero, armyItem.MarchT));
        return
            API
                .DataService.Running<SingularityDataService>()
                ?.GetSingularityInfo(armyItem.TargetPos.x, armyItem.TargetPos.y)
                is { } singularity
            ? armyItem.Heroes.ConvertAll(hero => new Explorer(hero, singularity))
            : [];
    }

    /// <summary>Returns the text key of the message that no idle army qualifies for the march.</summary>
    public static string GetNoArmyMessage(MarchType march) =>
        march switch
        {
            MarchType.PURPOSE_TYPE_SINGULARITY_HUNT => "tips_singularity_error_15", // "No idle army has an explorer…"
            MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS => "tips_singularity_error_11", // "No idle army has an…"
            MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING => "tips_singularity_error_19", // "No idle army has an…"
            MarchType.PURPOSE_TYPE_SINGULARITY_PROBE => "tips_singularity_error_26", // "No idle army has an explorer…"
            _ => "tips_singularity_error_100", // "None of your idle armies can study this."
        };

    /// <summary>The number of searches that explorers can still start today.</summary>
    public static int SearchesLeftToday =>
        Explorers.SearchesLeft(
            API.Role.SingularityCount,
            API.DataService.Running<MarchingRecordService>()
                ?.MineArmy.Count(static march => march.eventType.IsExplorerSearch())
                ?? 0
        );

    /// <summary>
    /// Returns the range of the army's best qualified explorer, in tiles. For a search for secrets, it is the number of
    /// secrets.
    /// </summary>
    public static int GetRange(ArmyItem armyItem)
    {
        var skill = Explorers.SkillOf(armyItem.MarchT);
        var level = CompareHeroes(armyItem)
            .Where(static hero => hero.IsQualified)
            .Select(hero => hero.GetLevel(skill))
            .DefaultIfEmpty()
            .Max();
        return Tables.Get<Dskill_marchSer>()?.GetRangeBySkillidAndSkillLv(skill, level) ?? 0;
    }
}
