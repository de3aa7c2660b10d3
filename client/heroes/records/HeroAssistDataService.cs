namespace Ordovan.GameLogic.Service;

/// <summary>The jobs of heroes in the city, the work that they are offered, and who holds which office.</summary>
public sealed class HeroAssistDataService : HeroRecordService
{
    readonly HeroRecords<AssistSkillRecord, AssistSkillRecordInfo> skills = new(static hero => new(hero));
    readonly HeroRecords<AssistEventRecord, AssistEventRecordInfo> events = new(static hero => new(hero));

    public HeroOfficerRecord mHeroOfficerRecord { get; } = new();
    public Dictionary<int, AssistSkillRecord> AssistSkillRecordDic => skills.All;
    public Dictionary<int, AssistEventRecord> AssistEventRecordDic => events.All;

    /// <summary>An open office without an officer.</summary>
    public bool NotAppoint => mHeroOfficerRecord.Data.Exists(static post => post is { IsOpen: 1, HeroPos: 0 });
    /// <summary>An officer has brought something back.</summary>
    public bool NotObtainGift => API.DataService.Running<GeneralInfoService>()?.GetGeneralAll()
        .Exists(static hero => hero is { AJState: General.AJStateEnum.AJS_OVER_WAITGIFT, AJGiftInfo.Length: > 0 }) == true;

    public void QueryAllHeroAJRecordData()
    {
        skills.QueryAll();
        events.QueryAll();
    }
    public void QueryHeroAJRecordData(int objIndex) => Query(objIndex);
    public List<AssistSkillRecordInfo>? GetAssistSkillData(int objIndex) => skills.RowsOf(objIndex);
    public List<AssistEventRecordInfo>? GetAssistEventData(int objIndex) => events.RowsOf(objIndex);
    public Dictionary<int, AssistSkillRecordInfo>? GetAssistSkillDataDic(int objIndex) => skills.RowsOf(objIndex)?.ToDictionary(static skill => skill.skillId);

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Keep(mHeroOfficerRecord);
        return true;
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
}
