namespace Ordovan.GameLogic.Net;

/// <summary>A building. The timer is the server time at which its construction ends, 0 when nothing is built.</summary>
public sealed class SBuildingInfo : IRecordRow
{
    public int mChunkID { get; set; }
    public int mAreaID { get; set; }
    public int mBuildType { get; set; }
    public int mBuildLevel { get; set; }
    public long mTimer { get; set; }

    /// <summary>Below <see cref="mBuildLevel"/> only while everybody hears that it has just risen.</summary>
    public int LevelBefore { get; private set; }

    public void SetData(VarStore vStore, int row)
    {
        var known = mChunkID != 0;
        LevelBefore = mBuildLevel;
        mChunkID = vStore.GetInt();
        mAreaID = vStore.GetInt();
        mBuildType = vStore.GetInt();
        mBuildLevel = vStore.GetInt();
        mTimer = vStore.GetInt64();
        if (!known) LevelBefore = mBuildLevel;
    }

    /// <summary>Seconds until the construction ends.</summary>
    public int Timer
    {
        get
        {
            if (mTimer <= 0) return 0;
            var remaining = int.CreateSaturating(mTimer - GameTime.GetServerTimestamp);
            return Math.Clamp(remaining, 0, Math.Max(0, MaxTime(remaining)));
        }
    }

    /// <summary>How long the next level takes: a clock that runs ahead must not show more.</summary>
    public int MaxTime(int defaultTime) => API.DataService.StateRunning<MainCityDataService>()
        ? API.DataService.Get<MainCityDataService>()!.GetInnercityLevelupInfo(mBuildType, mBuildLevel + 1)?.Time ?? defaultTime
        : defaultTime;
}

public sealed class InnerCityBuildingRecord() : VirtualObjectRecord<SBuildingInfo>(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE)
{
    public SBuildingInfo? GetBuildInfoByType(int fBuildType) => m_data.Find(building => building.mBuildType == fBuildType);

    /// <summary>The building on that plot, while something is built there.</summary>
    public SBuildingInfo? InTimerCountDown(int mChunkID) => m_data.Find(building => building.mChunkID == mChunkID && building.Timer > 0);
}
