namespace Ordovan.GameLogic.Service;

/// <summary>
/// The buildings of the city that the player is looking at, which can also be a branch city. This service follows the
/// city on the server.
/// </summary>
public sealed partial class MainCityDataService : BaseService
{
    const string TimeoutTimer = "MainCityDataService_OnTimeOut";
    const float TimeoutSeconds = 3;

    VirtualCityObject? mCityObject;

    /// <summary>The action that the current caller of <see cref="SetCityUID"/> is waiting for.</summary>
    Action<bool>? OnCreatAciton;

    /// <summary>Whether this action has already been called.</summary>
    bool HasCallBack;

    public BuildDetailFactory detailFactory { get; } = new();

    /// <summary>The id of the city that the player is looking at, or that is being loaded. Empty for none.</summary>
    public string strCityUID { get; set; } = "";

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mUnLockChunkRecord, OnUnLockChunkRecordChange); // Not in use: nothing reads this record.
        Receive(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_ARMY_BEGIN_SUC, static () =>
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIUnLockRegion_Marching"))
        );
    }

    protected override void OnStop()
    {
        Helper.Timer.DestroyTimer(TimeoutTimer);
        HasCallBack = false;
        OnCreatAciton = null;
        strCityUID = "";
    }

    protected override void OnDestroy()
    {
        detailFactory.Destroy();
        API.RedPoint.UnRegisterInnerCityRedPoint();
    }

    /// <summary>Does nothing after a reconnect, because the scene requests its city again.</summary>
    public override bool Reset() => true;

    // ---------- following a city

    /// <summary>
    /// Loads another city. The action is called with true when the city has arrived, or with false after a timeout.
    /// After a timeout the previous city stays. If it was the same city that was loaded again, and it arrives late, the
    /// action is called a second time.
    /// </summary>
    /// <returns>False if the client neither has the city nor can ask the server for it.</returns>
    public bool SetCityUID(string UID, Action<bool>? action)
    {
        OnCreatAciton = action;
        strCityUID = UID;
        HasCallBack = false;
        if (!API.Recived.CreateVirtualObject(UID, OnCityObjCreate))
            return HasCallBack;
        Helper.Timer.DestroyTimer(TimeoutTimer);
        if (!HasCallBack)
            Helper.Timer.CreateNormalTimer(TimeoutTimer, TimeoutSeconds, OnTimeOut);
        return true;
    }

    /// <summary>
    /// Loads the city again after a reconnect, which has deleted all objects. If an earlier caller is still waiting for
    /// the city, the earlier caller's action is called instead of this one.
    /// </summary>
    public bool ReloadCity(string UID, Action<bool> action) =>
        SetCityUID(UID, HasCallBack ? action : OnCreatAciton ?? action);

    /// <summary>Returns the server's data about the city on the screen, or null.</summary>
    public VirtualCityObject? GetVirtualCityObject() => mCityObject;

    /// <summary>Switches to a city whose data has arrived, or keeps the previous city if there is no data.</summary>
    void OnCityObjCreate(string strUID, VirtualObject? obj)
    {
        // The player may have asked for another city or left in the meantime.
        if (strUID != strCityUID || Status != ServiceBaseManager.Running)
            return;
        // After a reconnect the current object is empty, so accept a new one however late it arrives.
        if (HasCallBack && (obj is null || obj == mCityObject))
            return;
        HasCallBack = true;
        Helper.Timer.DestroyTimer(TimeoutTimer);
        if (obj is not VirtualCityObject city)
        {
            LogHelper.LogWarning("MainCityDataService OnCityObjCreate  VirtualCityObject is Null");
            KeepPreviousCity();
            return;
        }
        mCityObject = city;
        API.RedPoint.RegisterInnerCityRedPoint(city);
        detailFactory.Init(city.MainCity());
        OnCreatAciton?.Invoke(true);
        city.NotifyListeners();
    }

    /// <summary>Keeps the previous city if the server hasn't sent the new one in time.</summary>
    void OnTimeOut(VarStore? varStore)
    {
        LogHelper.LogWarning(
            "MainCityDataService::OnTimeOut CityUID=",
            strCityUID,
            "HasCallBack",
            OnCreatAciton is not null // Despite the label, this is whether the caller has passed an action.
        );
        if (HasCallBack)
            return;
        HasCallBack = true;
        KeepPreviousCity();
    }

    void KeepPreviousCity()
    {
        strCityUID = mCityObject?.GetUID() ?? "";
        OnCreatAciton?.Invoke(false);
    }

    // ---------- buildings and regions

    /// <summary>
    /// The buildings of the city, including new ones in work. Callers must not change the list, because it is that of
    /// the record.
    /// </summary>
    public List<SBuildingInfo> Buildings => mCityObject?.GetBuildingRecord?.Data ?? [];

    /// <summary>Returns the building on a plot, or null.</summary>
    public SBuildingInfo? GetSBuildingInfo(int mBlankID)
    {
        foreach (var building in Buildings)
            if (building.mChunkID == mBlankID)
                return building;
        return null;
    }

    /// <summary>
    /// Returns the building of this kind with the highest level, or null. New buildings in work don't count.
    /// </summary>
    public SBuildingInfo? GetBuildMaxLevelDataByType(int mBuildType) =>
        FindHighest(building => building.mBuildType == mBuildType);

    /// <summary>Returns the level of the city's best building of a kind, or 0 without one.</summary>
    public int LevelOf(int kind) => GetBuildMaxLevelDataByType(kind)?.mBuildLevel ?? 0;

    /// <summary>Returns how long the work on a building takes in this city, where the academy can shorten it.</summary>
    /// <param name="seconds">The usual duration.</param>
    public int WorkTime(int seconds)
    {
        var academyLevel = LevelOf((int)BuildType.BUILD_TYPE_TECHNOLOGY_CENTER);
        var academyRow = Array.Find(Table<TechnologyCenterDetialSerializer>()?.mArrays ?? [], row =>
            row.Level == academyLevel
        );
        return BuildingRules.WorkTime(seconds, Tolerant.Int(academyRow?.TechSpeedUp));
    }

    SBuildingInfo? FindHighest(Func<SBuildingInfo, bool> test) =>
        Buildings.Where(building => building.mBuildLevel > 0 && test(building)).MaxBy(building => building.mBuildLevel);

    public BuildingRecruitData? GetBuildingRecruitData(int BuildType) =>
        mCityObject?.GetBuildingRecruitRecord?.GetData(BuildType);

    public InnerCityBuildQueueRecord? GetCityBuildQueueRecord() => mCityObject?.GetInnerCityBuildQueueRecord;

    /// <summary>
    /// Returns the state of a region of the city. Regions that never had guards always belong to it.
    /// </summary>
    public Common.RegionState GetRegionState(int mRegionID)
    {
        if (GetRegionConfigInfo(mRegionID) is { NeedUnlock: false })
            return Common.RegionState.UNLOCKED;
        return mCityObject?.GetUnlockAreaRecord?.Data.Find(region => region.mRegionID == mRegionID)?.mRegionState
            ?? Common.RegionState.NOTUNLOCK;
    }

    /// <summary>
    /// Returns whether a change of a city's table is about the city on the screen. The client follows all of the
    /// player's cities.
    /// </summary>
    public static bool IsShown(ObjectEvent e) =>
        e.data is { } args
        && API.DataService.Running<MainCityDataService>()?.mCityObject is { } city
        && args.GetString(args.GetCount() - 1) == city.GetUID();
}
