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
        var heroes = CompareHeroes(armyItem).ToList();
        if (heroes.Exists(static hero => hero.ExecuteCond))
            return null;
        return heroes.Exists(static hero => hero.PolicyCond)
            ? "ArmyDynamicStatus_IncongruentAssistSkill"
            : "ArmyDynamicStatus_IncongruentPolicy";
    }

    /// <summary>Compares each hero of the army with what the march needs.</summary>
    static IEnumerable<HeroManager.AssistJobSkillCond> CompareHeroes(ArmyItem armyItem)
    {
        var uid = armyItem.army.strUID;
        if (armyItem.MarchT == MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY)
        {
            var (x, y) = (armyItem.TargetPos.x, armyItem.TargetPos.y);
            HeroManager.Instance.CalculateArmyStudySingularitySkillCond(uid, x, y, out _, out var students);
            return students.Values;
        }
        var hasJob = false;
        HeroManager.Instance.CalculateAssistJobSkillCond(
            uid,
            armyItem.MarchT,
            out var searchers,
            out _,
            out _,
            ref hasJob
        );
        return searchers.Values;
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
        var level = CompareHeroes(armyItem)
            .Where(static hero => hero.ExecuteCond)
            .Select(static hero => hero.mMaxSkillLv)
            .DefaultIfEmpty()
            .Max();
        return Tables.Get<Dskill_marchSer>()?.GetRangeBySkillidAndSkillLv(Explorers.SkillOf(armyItem.MarchT), level)
            ?? 0;
    }
}
