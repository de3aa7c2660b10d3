using Job = Common.HeroAssistDef.AssistJobType;

namespace Ordovan.GameLogic.Manager;

// Another way to ask whether heroes can march as explorers or merchants. Windows use Explorer and FleetCrew.
public sealed partial class HeroManager
{
    const int FullArmy = SeaTrade.HeroesAboard;

    static HeroAssistDataService? Jobs => API.DataService.Running<HeroAssistDataService>();
    static SingularityDataService? Singularities => API.DataService.Running<SingularityDataService>();

    /// <summary>A skill that a march needs: the hero's level in it, and the level needed.</summary>
    public sealed class PerSingularitySkillData(int heroAssistLv, int condAssistLv)
    {
        /// <summary>The hero's level in the skill.</summary>
        public int HeroAssistLv { get; } = heroAssistLv;

        /// <summary>The lowest level that the march needs.</summary>
        public int CondAssistLv { get; } = condAssistLv;
    }

    /// <summary>A hero's profession, politics and skills, compared with what a march needs.</summary>
    public class AssistJobSkillCond
    {
        public General? gen { get; }
        public MarchType mMarchType { get; }

        /// <summary>The politics that a hero needs for the march.</summary>
        public float mExecutePolicyCond { get; }

        /// <summary>The needed skills in which the hero is good enough, by their ids.</summary>
        public Dictionary<int, PerSingularitySkillData> mQualifyDic { get; } = [];

        /// <summary>The needed skills in which the hero isn't good enough, by their ids.</summary>
        public Dictionary<int, PerSingularitySkillData> mUnqualifyDic { get; } = [];
        public int mMaxSkillLv { get; }

        public AssistJobSkillCond(General? g, MarchType marchType)
            : this(g, marchType, Explorers.SearchPolicy, new() { [GetSkill(marchType)] = 1 }) =>
            mMaxSkillLv = mQualifyDic.Values.Select(static skillsOfHero => skillsOfHero.HeroAssistLv).Append(0).Max();

        /// <summary>Compares a hero's profession, politics and skills with what a march needs.</summary>
        /// <param name="skills">The required skills, each with the lowest level that is enough.</param>
        protected AssistJobSkillCond(General? g, MarchType marchType, float policy, Dictionary<int, int> skills)
        {
            gen = g;
            mMarchType = marchType;
            mExecutePolicyCond = policy;
            if (g is null)
                return;
            var skillsOfHero = g.AssistJob == JobCond ? Jobs?.GetAssistSkillDataDic(g.objIndex) : null;
            foreach (var (skill, neededLevel) in skills)
            {
                var level = skillsOfHero?.GetValueOrDefault(skill)?.level ?? 0;
                (level >= neededLevel ? mQualifyDic : mUnqualifyDic)[skill] = new(level, neededLevel);
            }
        }

        /// <summary>The profession that a hero needs for the march.</summary>
        public Job JobCond =>
            mMarchType.IsVoyage() ? Job.AJT_MERCHANT
            : mMarchType.IsExplorerMarch() ? Job.AJT_EXPLORER
            : Job.AJT_NONE;

        /// <summary>Not in use. The id of the skill that every march of this kind needs; 0 for none.</summary>
        public int SkillID => GetSkill(mMarchType);

        /// <summary>Whether the hero has the needed profession.</summary>
        public bool AJCond => gen is not null && gen.AssistJob == JobCond;

        /// <summary>Whether the hero has enough politics.</summary>
        public bool PolicyCond => gen?.Policy >= mExecutePolicyCond;

        /// <summary>Whether the hero is good enough in all needed skills.</summary>
        public bool SkillCond => gen is not null && mUnqualifyDic.Count == 0;

        /// <summary>Whether the hero meets all conditions for the march.</summary>
        public virtual bool ExecuteCond =>
            gen is not null && Explorers.IsQualified(gen.AssistJob, gen.Policy, mExecutePolicyCond, SkillCond);

        /// <summary>Returns the explorers' skill that every march of this kind needs, or 0 for none.</summary>
        static int GetSkill(MarchType march) => march.IsExplorerSearch() ? Explorers.SkillOf(march) : 0;
    }

    /// <summary>The conditions for merchants, who need no skills.</summary>
    public sealed class TradeSkillCond(General? g, MarchType marchType)
        : AssistJobSkillCond(g, marchType, SeaTrade.MerchantsPolicy, [])
    {
        public override bool ExecuteCond => gen is not null && SeaTrade.IsMerchant(gen.AssistJob, gen.Policy);

        /// <summary>Not in use. Whether the hero has as many soldiers as possible.</summary>
        public bool SoldierAmountCond => gen is not null && gen.nCurSoldiers >= gen.nMaxSoldiers;
    }

    /// <summary>
    /// The conditions that an explorer must meet to study a place. Each place has its own conditions.
    /// </summary>
    public sealed class SingularitySkillCond(General? g, SingularityDataService.SingularityInfo? s)
        : AssistJobSkillCond(
            g,
            MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY,
            s?.policy ?? Explorers.SearchPolicy,
            s?.skillIDList ?? []
        )
    {
        /// <summary>Not in use. The place that the explorer wants to study.</summary>
        public SingularityDataService.SingularityInfo? singularityInfo { get; } = s;
    }

    /// <summary>Returns whether the army has as many heroes as a trade march needs.</summary>
    /// <param name="bHeroAmountCondResult">The same value as the result.</param>
    public bool CalculateSearchEtcCond(List<General>? generalList, out bool bHeroAmountCondResult) =>
        bHeroAmountCondResult = generalList?.Count >= FullArmy;

    /// <summary>
    /// Returns whether the army is full, and at least one of its heroes meets the conditions for a trade march.
    /// </summary>
    /// <param name="skillCondDic">How each hero meets the conditions, by card ID. Empty if the army isn't full.</param>
    /// <param name="bHeroAmountCondResult">Whether the army is full.</param>
    public bool CalculateTradeSkillCond(
        List<General>? generalList,
        MarchType marchType,
        out Dictionary<string, AssistJobSkillCond> skillCondDic,
        out bool bHeroAmountCondResult
    )
    {
        skillCondDic = [];
        if (!CalculateSearchEtcCond(generalList, out bHeroAmountCondResult))
            return false;
        foreach (var hero in generalList!)
            skillCondDic[hero.strID] = new TradeSkillCond(hero, marchType);
        return skillCondDic.Values.Any(static hero => hero.ExecuteCond);
    }

    /// <summary>
    /// Returns whether the army is full, and at least one of its heroes meets the conditions for a trade march.
    /// </summary>
    /// <param name="skillCondDic">How each hero meets the conditions, by card ID. Empty if the army isn't full.</param>
    /// <param name="bHeroAmountCondResult">Whether the army is full.</param>
    public bool CalculateTradeSkillCond(
        string armyUID,
        MarchType marchType,
        out Dictionary<string, AssistJobSkillCond> skillCondDic,
        out bool bHeroAmountCondResult
    ) => CalculateTradeSkillCond(GetArmy(armyUID), marchType, out skillCondDic, out bHeroAmountCondResult);

    /// <summary>Returns whether at least one of the heroes meets all conditions of a march.</summary>
    /// <param name="bAJCond">Whether any of the heroes has the profession that the march needs.</param>
    public bool CalculateAssistJobSkillCond(
        List<General>? generalList,
        MarchType marchType,
        out Dictionary<string, AssistJobSkillCond> skillCondDic,
        out int maxSkillLv,
        out bool bPolicyCond,
        ref bool bAJCond
    )
    {
        skillCondDic = (generalList ?? []).ToDictionary(
            static hero => hero.strID,
            hero => new AssistJobSkillCond(hero, marchType)
        );
        maxSkillLv = skillCondDic.Values.Select(static hero => hero.mMaxSkillLv).Append(0).Max();
        bPolicyCond = skillCondDic.Values.Any(static hero => hero.PolicyCond);
        bAJCond = skillCondDic.Values.Any(static hero => hero.AJCond);
        return skillCondDic.Values.Any(static hero => hero.ExecuteCond);
    }

    /// <summary>Returns whether at least one hero of the army meets all conditions of a march.</summary>
    /// <param name="bAJCond">Whether any of the heroes has the profession that the march needs.</param>
    public bool CalculateAssistJobSkillCond(
        string armyUID,
        MarchType marchType,
        out Dictionary<string, AssistJobSkillCond> skillCondDic,
        out int maxSkillLv,
        out bool bPolicyCond,
        ref bool bAJCond
    ) =>
        CalculateAssistJobSkillCond(
            GetArmy(armyUID),
            marchType,
            out skillCondDic,
            out maxSkillLv,
            out bPolicyCond,
            ref bAJCond
        );

    /// <summary>Returns whether at least one of the heroes meets all conditions for studying this place.</summary>
    /// <param name="policyCond">Whether any of the heroes has enough politics.</param>
    public bool CalculateArmyStudySingularitySkillCond(
        List<General>? generalList,
        int singularityX,
        int singularityY,
        out bool policyCond,
        out Dictionary<string, SingularitySkillCond> skillCondDic
    )
    {
        var singularity = Singularities?.GetSingularityInfo(singularityX, singularityY);
        skillCondDic = singularity is null
            ? []
            : (generalList ?? []).ToDictionary(
                static hero => hero.strID,
                hero => new SingularitySkillCond(hero, singularity)
            );
        policyCond = skillCondDic.Values.Any(static hero => hero.PolicyCond);
        return skillCondDic.Values.Any(static hero => hero.ExecuteCond);
    }

    /// <summary>Returns whether at least one hero of the army meets all conditions for studying this place.</summary>
    /// <param name="policyCond">Whether any of the heroes has enough politics.</param>
    public bool CalculateArmyStudySingularitySkillCond(
        string armyUID,
        int singularityX,
        int singularityY,
        out bool policyCond,
        out Dictionary<string, SingularitySkillCond> skillCondDic
    ) =>
        CalculateArmyStudySingularitySkillCond(
            GetArmy(armyUID),
            singularityX,
            singularityY,
            out policyCond,
            out skillCondDic
        );

    /// <summary>
    /// Returns how fast an army studies a place. Each explorer with the required skills adds their politics, and more
    /// with the skill "focus".
    /// </summary>
    public float CalculateArmyStudySingularityValuePerMinute(string armyUID, int singularityX, int singularityY)
    {
        if (Singularities?.GetSingularityInfo(singularityX, singularityY) is not { } singularity)
            return 0;
        return GetArmy(armyUID)
            .Where(hero =>
                Explorers.CanHelpToStudy(hero.AssistJob, new SingularitySkillCond(hero, singularity).SkillCond)
            )
            .Sum(static hero =>
            {
                var focus = Jobs?.GetLevel(hero, Explorers.StudySkill) ?? 0;
                return Explorers.StudyPerMinute(
                    hero.Policy,
                    Tables.Get<Dskill_focusSer>()?.GetByLevel(focus)?.Add ?? 0
                );
            });
    }

    static List<General> GetArmy(string uid) =>
        API.DataService.Running<GeneralInfoService>()?.GetGeneralByArmyUID(uid) ?? [];

    public bool CalculateSearchEtcCond(string armyUID, out bool bHeroAmountCondResult) =>
        CalculateSearchEtcCond(GetArmy(armyUID), out bHeroAmountCondResult);
}
