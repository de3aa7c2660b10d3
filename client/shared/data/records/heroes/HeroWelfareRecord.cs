/*
 * Keeps the progress and reward state of hero tasks as rows decoded from a VarStore, and finds one
 * by its task id.
 */
namespace Ordovan.GameLogic.Net;

public enum HeroWelfareState { HERO_WELFARE_STATE_NO_GET = 0, HERO_WELFARE_STATE_GET = 1, HERO_WELFARE_STATE_CAN_GET = 2 }

/// <summary>A task of the hero rewards.</summary>
public sealed class HeroWelfareData : IRecordRow
{
    public int TaskID { get; set; }
    public int Progress { get; set; }
    public HeroWelfareState mHeroWelfareState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        TaskID = vStore.GetInt();
        Progress = vStore.GetInt();
        // The cast isn't checked: a number outside 0 to 2 is stored as an unnamed enum value.
        mHeroWelfareState = (HeroWelfareState)vStore.GetInt();
    }
}

public sealed class HeroWelfareRecord() : Record<HeroWelfareData>(RecordNameDefine.HEROW_TYPE_COUNT_REC)
{
    /// <summary>
    /// Gives the first match in row order, or null.
    /// </summary>
    public HeroWelfareData? GetHeroWelfareDataByID(int ID) => m_data.Find(task => task.TaskID == ID);
}
