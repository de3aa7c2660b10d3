namespace Ordovan.GameLogic.Net;

/// <summary>Not in use: the player's progress towards a skill.</summary>
public sealed class SkillStorage : IRecordRow
{
    public int nSkillProc { get; set; }
    public int nUsed { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nSkillProc = vStore.GetInt();
        nUsed = vStore.GetInt();
    }
}

/// <summary>Not in use: the player's progress towards skills.</summary>
public sealed class SkillStorageRecord() : Record<SkillStorage>(RecordNameDefine.RECORDNAME_SKILL_STORAGE);
