namespace Ordovan.GameLogic.Net;

/// <summary>A skill that a hero has in their profession.</summary>
public sealed class AssistSkillRecordInfo : IRecordRow
{
    public int skillId { get; set; }
    public int level { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        skillId = vStore.GetInt();
        level = vStore.GetInt();
    }
}

/// <summary>The record of the skills that a hero has in their profession.</summary>
public sealed class AssistSkillRecord(int serial)
    : HeroRecord<AssistSkillRecordInfo>(serial, ItemRecordNameDef.AssistSkillRec)
{
    protected override void OnRecordChange(RecordMode mode, AssistSkillRecordInfo? item, int row) =>
        API.Event.Send(EventDefine.AssistEvent_Change);
}
