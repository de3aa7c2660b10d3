namespace Ordovan.GameLogic.Net;

/// <summary>The player's progress in a hero task.</summary>
public sealed class HeroWelfareData : IRecordRow
{
    public int TaskID { get; set; }
    public int Progress { get; set; }
    public HeroWelfareState mHeroWelfareState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        TaskID = vStore.GetInt();
        Progress = vStore.GetInt();
        mHeroWelfareState = (HeroWelfareState)vStore.GetInt();
    }
}

/// <summary>The record of the player's progress in hero tasks.</summary>
public sealed class HeroWelfareRecord() : Record<HeroWelfareData>(RecordNameDefine.HEROW_TYPE_COUNT_REC)
{
    /// <summary>Returns the player's progress in a task, or null if the record has no row for it.</summary>
    public HeroWelfareData? GetHeroWelfareDataByID(int ID) => m_data.Find(task => task.TaskID == ID);
}
