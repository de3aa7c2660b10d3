namespace Ordovan.GameLogic.Net;

/// <summary>A building in the city.</summary>
public sealed class SBuildingInfo : IRecordRow
{
    /// <summary>The id of the building's plot.</summary>
    public int mChunkID { get; set; }

    /// <summary>The kind of building, as a <see cref="BuildType"/>.</summary>
    public int mBuildType { get; set; }
    public int mBuildLevel { get; set; }

    /// <summary>The server time at which the work on the next level ends, or 0 if there is none.</summary>
    public long EndTime { get; private set; }

    /// <summary>Whether the building is being built or upgraded.</summary>
    public bool IsInWork => EndTime > 0;

    /// <summary>
    /// The building's level before the server's last update. It is lower than <see cref="mBuildLevel"/> if that update
    /// was an upgrade.
    /// </summary>
    public int LevelBefore { get; private set; }

    public void SetData(VarStore vStore, int row)
    {
        var wasReadBefore = mChunkID != 0;
        LevelBefore = mBuildLevel;
        mChunkID = vStore.GetInt();
        mAreaID = vStore.GetInt();
        mBuildType = vStore.GetInt();
        mBuildLevel = vStore.GetInt();
        EndTime = vStore.GetInt64();
        if (!wasReadBefore)
            LevelBefore = mBuildLevel;
    }

    /// <summary>The seconds until the work on the next level ends, or 0 if there is none.</summary>
    public int SecondsLeft
    {
        get
        {
            if (!IsInWork)
                return 0;
            var remaining = int.CreateSaturating(EndTime - GameTime.GetServerTimestamp);
            return Math.Clamp(remaining, 0, Math.Max(0, MaxTime(remaining)));
        }
    }

    /// <summary>
    /// Returns how long the next upgrade takes without bonuses, in seconds, or the default if that is unknown. The
    /// displayed time is never longer, even if the device's clock is wrong.
    /// </summary>
    public int MaxTime(int defaultTime) =>
        API.DataService.StateRunning<MainCityDataService>()
            ? API.DataService.Running<MainCityDataService>()!.GetInnercityLevelupInfo(mBuildType, mBuildLevel + 1)?.Time
                ?? defaultTime
            : defaultTime;

    // ---------- not in use

    /// <summary>The same as <see cref="EndTime"/>.</summary>
    public long mTimer => EndTime;

    /// <summary>The same as <see cref="SecondsLeft"/>.</summary>
    public int Timer => SecondsLeft;

    /// <summary>The id of the region of the city in which the plot is.</summary>
    public int mAreaID { get; set; }
}

/// <summary>The record of the buildings in a city.</summary>
public sealed class InnerCityBuildingRecord()
    : VirtualObjectRecord<SBuildingInfo>(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE)
{
    /// <summary>Returns the first building of this type, or null if the city has none.</summary>
    public SBuildingInfo? GetBuildInfoByType(int fBuildType) =>
        m_data.Find(building => building.mBuildType == fBuildType);

    // ---------- not in use

    /// <summary>Returns the building on this plot if its construction is in progress.</summary>
    public SBuildingInfo? InTimerCountDown(int mChunkID) =>
        m_data.Find(building => building.mChunkID == mChunkID && building.SecondsLeft > 0);
}
