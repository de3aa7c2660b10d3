namespace Ordovan.GameLogic.Net;

/// <summary>The soldiers whom a camp is training.</summary>
public sealed class BuildingRecruitData : IRecordRow
{
    /// <summary>The type of the camp.</summary>
    public int RedifType { get; set; }

    /// <summary>The number of soldiers in training, or 0 if there are none.</summary>
    public int RedifNum { get; set; }

    /// <summary>The server time at which the training began, or 0 if there is none.</summary>
    public long RecruitStartTime { get; set; }

    /// <summary>The server time at which the training ends, or 0 if there is none.</summary>
    public long RecruitEndTime { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        RedifType = vStore.GetInt();
        RedifNum = vStore.GetInt();
        RecruitStartTime = vStore.GetInt64();
        RecruitEndTime = vStore.GetInt64();
        RecruitEndFreshTime = vStore.GetInt64();
    }

    /// <summary>
    /// The remaining seconds of the training, or 0 if there is none. Negative if the time is over but the server hasn't
    /// confirmed it yet.
    /// </summary>
    public int Timer => RecruitEndTime <= 0 ? 0 : int.CreateSaturating(RecruitEndTime - GameTime.GetServerTimestamp);

    /// <summary>The length of the whole training in seconds, or 0 if there is none.</summary>
    public int TotalTime => RecruitEndTime <= 0 ? 0 : int.CreateSaturating(RecruitEndTime - RecruitStartTime);

    // ---------- not in use

    /// <summary>The server always sends 0.</summary>
    public long RecruitEndFreshTime { get; set; }
}

/// <summary>The record of the soldiers whom a city's camps are training.</summary>
public sealed class BuildingRecruitRecord()
    : VirtualObjectRecord<BuildingRecruitData>(RecordNameDefine.BUILDING_RECRUIT_RECORD)
{
    /// <summary>Returns whom a type of camp is training, or null if the record has no row for it.</summary>
    public BuildingRecruitData? GetData(int BuildType) => m_data.Find(recruit => recruit.RedifType == BuildType);

    // ---------- not in use

    public BuildingRecruitData? InTimerCountDown(int BuildType) =>
        m_data.Find(recruit => recruit.RedifType == BuildType && recruit.RecruitEndTime > 0);
}
