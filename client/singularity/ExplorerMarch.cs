namespace Ordovan.GameLogic.UI;

/// <summary>
/// Rules for marches that take explorers: which armies qualify, how many searches are left today, and how far they
/// reach.
/// </summary>
public static class ExplorerMarch
{
    public static bool IsExplorerMarch(MarchType march) =>
        march is >= MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY and <= MarchType.PURPOSE_TYPE_SINGULARITY_PROBE;

    /// <summary>
    /// Returns the text key of what every hero of the army lacks for the march, or null when one of them qualifies.
    /// </summary>
    public static string? Lacking(ArmyItem row)
    {
        var hasJob = false;
        var heroes = HeroManager.Instance;
        var uid = row.army.strUID;
        var place = row.TargetPos;
        var fit =
            row.MarchT == MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY
                ? heroes.CalculateArmyStudySingularitySkillCond(uid, place.x, place.y, out var policy, out _)
                : heroes.CalculateAssistJobSkillCond(uid, row.MarchT, out _, out _, out policy, ref hasJob);
        return fit ? null
            : policy ? "ArmyDynamicStatus_IncongruentAssistSkill"
            : "ArmyDynamicStatus_IncongruentPolicy";
    }

    /// <summary>Returns the text key of the message that no idle army qualifies for the march.</summary>
    public static string GetNoArmyMessage(MarchType march) =>
        march switch
        {
            MarchType.PURPOSE_TYPE_SINGULARITY_HUNT => "tips_singularity_error_15",
            MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS => "tips_singularity_error_11",
            MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING => "tips_singularity_error_19",
            MarchType.PURPOSE_TYPE_SINGULARITY_PROBE => "tips_singularity_error_26",
            _ => "tips_singularity_error_100",
        };

    /// <summary>
    /// How many more searches explorers can start today. Those on their way count already, although the server counts
    /// them only on arrival.
    /// </summary>
    public static int SearchesLeftToday =>
        Math.Max(
            0,
            Explorers.ADay
                - API.Role.SingularityCount
                - (
                    API.DataService.Running<MarchingRecordService>()
                        ?.MineArmy.Count(static march =>
                            march.eventType
                                is >= MarchType.PURPOSE_TYPE_SINGULARITY_HUNT
                                    and <= MarchType.PURPOSE_TYPE_SINGULARITY_PROBE
                        )
                    ?? 0
                )
        );

    /// <summary>
    /// Returns how far the army's best qualified explorer searches, in tiles. For a march that looks for secrets, it is
    /// their number.
    /// </summary>
    public static int RangeOf(ArmyItem row)
    {
        var hasJob = false;
        HeroManager.Instance.CalculateAssistJobSkillCond(
            row.army.strUID,
            row.MarchT,
            out var heroes,
            out _,
            out _,
            ref hasJob
        );
        var level = heroes
            .Values.Where(static hero => hero.ExecuteCond)
            .Select(static hero => hero.mMaxSkillLv)
            .DefaultIfEmpty()
            .Max();
        return Tables.Get<Dskill_marchSer>()?.GetRangeBySkillidAndSkillLv(Explorers.SkillOf((int)row.MarchT), level)
            ?? 0;
    }
}
