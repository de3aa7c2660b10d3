namespace Ordovan.GameLogic.Net;

/// <summary>A contest that is taking place, between alliances or players.</summary>
public sealed class AllianceActivity : IRecordRow
{
    public int nID { get; set; }
    public long EndTime { get; set; }

    /// <summary>1 while the contest has a red point, because the player hasn't looked at it yet.</summary>
    public int bRed { get; set; }

    public bool IsNew => bRed == TableFlag.Yes;

    public void SetData(VarStore vStore, int row)
    {
        nID = vStore.GetInt();
        EndTime = vStore.GetInt64();
        bRed = vStore.GetInt();
    }
}

/// <summary>The record of the contests that are taking place, between alliances or players.</summary>
public sealed class AllianceActivityRecord() : Record<AllianceActivity>(RecordNameDefine.DYNAMICACTIVITYREC)
{
    /// <summary>Returns whether there is a contest that the player hasn't looked at yet.</summary>
    public bool HasRedPoint() => m_data.Exists(contest => contest.IsNew);

    // ---------- not in use

    /// <summary>Returns whether this contest has a red point, because the player hasn't looked at it yet.</summary>
    public bool IsRedPoint(int id) => m_data.Exists(contest => contest.nID == id && contest.IsNew);

    public List<AllianceActivity> GetAllActivity(int id) => m_data.FindAll(contest => contest.nID == id);

    public AllianceActivity? GetActivityByID(int id) => m_data.Find(contest => contest.nID == id);
}
