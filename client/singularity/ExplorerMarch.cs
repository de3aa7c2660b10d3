namespace Ordovan.GameLogic.UI;

/// <summary>Marches that take explorers: who can lead them, and how far around they search.</summary>
public static class ExplorerMarch
{
    public static bool Leads(MarchType march) => march is >= MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY and <= MarchType.PURPOSE_TYPE_SINGULARITY_PROBE;

    /// <summary>What all heroes of an army lack, as a text key; null when one of them is fit for it.</summary>
    public static string? Lacking(ArmyItem row)
    {
        var (hasJob, heroes) = (false, HeroManager.Instance);
        var (uid, place) = (row.army.strUID, row.TargetPos);
        var fit = row.MarchT == MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY
            ? heroes.CalculateArmyStudySingularitySkillCond(uid, place.x, place.y, out var policy, out _)
            : heroes.CalculateAssistJobSkillCond(uid, row.MarchT, out _, out _, out policy, ref hasJob);
        return fit ? null : policy ? "ArmyDynamicStatus_IncongruentAssistSkill" : "ArmyDynamicStatus_IncongruentPolicy";
    }

    /// <summary>That no idle army can do it, as a text key.</summary>
    public static string NobodyFor(MarchType march) => march switch
    {
        MarchType.PURPOSE_TYPE_SINGULARITY_HUNT => "tips_singularity_error_15",
        MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS => "tips_singularity_error_11",
        MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING => "tips_singularity_error_19",
        MarchType.PURPOSE_TYPE_SINGULARITY_PROBE => "tips_singularity_error_26",
        _ => "tips_singularity_error_100",
    };

    /// <summary>How often explorers may still set out today to look for something: those who are on their way use it up when they arrive.</summary>
    public static int LeftToday => Math.Max(0, Explorers.ADay - API.Role.SingularityCount
        - (API.DataService.Running<MarchingRecordService>()?.MineArmy.Count(static march =>
            march.eventType is >= MarchType.PURPOSE_TYPE_SINGULARITY_HUNT and <= MarchType.PURPOSE_TYPE_SINGULARITY_PROBE) ?? 0));

    /// <summary>In tiles, or in secrets where it looks for these, by the best of its explorers who are fit for it.</summary>
    public static int RangeOf(ArmyItem row)
    {
        var hasJob = false;
        HeroManager.Instance.CalculateAssistJobSkillCond(row.army.strUID, row.MarchT, out var heroes, out _, out _, ref hasJob);
        var level = heroes.Values.Where(static hero => hero.ExecuteCond).Select(static hero => hero.mMaxSkillLv).DefaultIfEmpty().Max();
        return API.Serial.GetXmlSerializer<Dskill_marchSer>()?.GetRangeBySkillidAndSkillLv(Explorers.SkillOf((int)row.MarchT), level) ?? 0;
    }
}
