namespace Ordovan.GameLogic.Service;

/// <summary>
/// The skills of heroes in their profession, the work that officers offer to do, and the posts in the city.
/// </summary>
public sealed class HeroAssistDataService : HeroRecordService
{
    readonly RecordsByHero<AssistSkillRecord, AssistSkillRecordInfo> skills = new(static hero => new(hero));
    readonly RecordsByHero<AssistEventRecord, AssistEventRecordInfo> events = new(static hero => new(hero));

    public HeroOfficerRecord mHeroOfficerRecord { get; } = new();

    /// <summary>Whether there is an open post without an officer.</summary>
    public bool NotAppoint =>
        mHeroOfficerRecord.Data.Exists(static post => post is { IsOpen: TableFlag.Yes, HeroPos: 0 });

    /// <summary>The number of officers whose reward the player can take.</summary>
    public int NotObtainGift =>
        API.DataService.Running<GeneralInfoService>()
            ?.GetGenerals()
            .Count(static hero => hero is { AJState: AJStateEnum.AJS_OVER_WAITGIFT, AJGiftInfo.Length: > 0 })
        ?? 0;

    /// <summary>Reads the skills and the offered work of all heroes.</summary>
    public void QueryAllHeroAJRecordData()
    {
        skills.QueryAll();
        events.QueryAll();
    }

    /// <summary>Reads the skills and the offered work of the hero in this slot.</summary>
    public void QueryHeroAJRecordData(int objIndex) => Query(objIndex);

    /// <summary>Returns a hero's skills, or null if they haven't been read yet.</summary>
    public List<AssistSkillRecordInfo>? GetAssistSkillData(int objIndex) => skills.GetRows(objIndex);

    /// <summary>Returns the work that an officer offers to do, or null if it hasn't been read yet.</summary>
    public List<AssistEventRecordInfo>? GetAssistEventData(int objIndex) => events.GetRows(objIndex);

    /// <summary>
    /// Returns the level of a hero's skill in their profession; 0 if the hero doesn't have it, or the skills haven't
    /// been read yet.
    /// </summary>
    public int GetLevel(General hero, int skill) =>
        GetAssistSkillData(hero.objIndex)?.Find(ownSkill => ownSkill.skillId == skill)?.level ?? 0;

    /// <summary>
    /// Returns how strong a hero's skill is in a post; 0 if the hero doesn't have it, or the skills haven't been read
    /// yet.
    /// </summary>
    public int GetStrength(General hero, int skill, HeroAssistDef.OfficerType post) =>
        GetAssistSkillData(hero.objIndex)?.Find(ownSkill => ownSkill.skillId == skill) is { } ownSkill
            ? OfficerSkills.Strength(ownSkill.level, AssistSkillItemData.Suits(skill, hero.AssistJob, post))
            : 0;

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        Keep(mHeroOfficerRecord);
        Receive<int>(ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SEL_JOB_SUCCEED, OnNewProfession);
        Receive<int>(ServerMsgDefine.SERVER_CUSTOMMSG_CHANGE_JOB_SUCCEED, OnNewProfession);
        Receive<RaisedProfessionSkill>(ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SKILL_UPDATE, static raised =>
            Announce(AssistInfoPanelService.ShowType.ShowUpgradeEffect, raised.HeroSlot, raised.Skill)
        );
    }

    static void OnNewProfession(int heroSlot) =>
        Announce(AssistInfoPanelService.ShowType.ShowSelJobEffect, heroSlot, AssistSkillItemData.NoSkill);

    /// <summary>
    /// Shows a hero's new profession or skill after a short delay, because the hero's records arrive later. Each hero
    /// has a timer of their own: all merchants of a fleet can learn something at the same time.
    /// </summary>
    static void Announce(AssistInfoPanelService.ShowType news, int heroSlot, int skill)
    {
        const float delaySeconds = 0.4f;
        Helper.Timer.CreateNormalTimer($"DelayHeroAJ{news}{heroSlot}_{skill}", delaySeconds, _ =>
        {
            if (API.DataService.Running<GeneralInfoService>()?.GetGeneralByPos(heroSlot) is { } hero)
                CelebrationService.Show(
                    () =>
                        API.UIService.Open<AssistInfoPanelService>(
                            new AssistInfoPanelService.Arguments(hero, news, skill)
                        ),
                    isRequested: news == AssistInfoPanelService.ShowType.ShowSelJobEffect
                );
        });
    }

    protected override void Query(int objIndex)
    {
        skills.Query(objIndex);
        events.Query(objIndex);
    }

    protected override void Clear()
    {
        skills.Clear();
        events.Clear();
    }

    // ---------- not in use

    /// <summary>The skills of heroes in their profession, by the hero's slot.</summary>
    public Dictionary<int, AssistSkillRecord> AssistSkillRecordDic => skills.All;

    /// <summary>The work that officers offer to do, by the hero's slot.</summary>
    public Dictionary<int, AssistEventRecord> AssistEventRecordDic => events.All;

    /// <summary>Returns a hero's skills by their IDs, or null if they haven't been read yet.</summary>
    public Dictionary<int, AssistSkillRecordInfo>? GetAssistSkillDataDic(int objIndex) =>
        skills.GetRows(objIndex)?.ToDictionary(static skill => skill.skillId);
}
