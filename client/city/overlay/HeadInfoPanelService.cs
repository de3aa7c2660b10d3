namespace Ordovan.GameLogic.Service;

/// <summary>The service that keeps the signs over the city up to date with the server's tables.</summary>
public sealed class HeadInfoPanelService : WindowService<HeadInfoPanel>
{
    protected override HeadInfoPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelLowest<HeadInfoPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.BuildingRecord_Change, BuildingRecord_Change);
        Listen(EventDefine.BuildQueueRecord_Change, _ => UpdateBuildHeadInfo());
        // A new era can allow a higher level of the castle, so update the arrows above the buildings.
        Listen(EventDefine.OnWorldTrendChange, _ => UpdateBuildHeadInfo());
        Listen(EventDefine.BuildingRecruitRecord_Change, BuildingRecruitRecord_Change);
        Receive<TrainedSoldiers>(SCBuildConstuct.Trained, OnReciveAddRedifMsg);
        Listen(EventDefine.Tutorial_Change, _ => ShowAffairs());
    }

    protected override void OnPanel(HeadInfoPanel panel)
    {
        panel.On<int>(HeadInfoPanel.OnClickFree, OnClickFreeSpeedUp);
        panel.On<int>(HeadInfoPanel.OnClickSpeedUp, OnClickSpeedUp);
        panel.On<CharacterType, int>(HeadInfoPanel.OnClickCharacterHead, static (_, id) => OnClickCharacterHandler(id));
    }

    /// <summary>Creates the sign above a building, with its name, its level and the time of the current work.</summary>
    public void InitBuildHead(BuildUnit? unit, InnercityLevelupInfo? Info, InnerCityBuildInfo? BuildInfo)
    {
        if (unit is not { Alive: true } || Info is null || BuildInfo is null)
            return;
        var building = BuildingWindows.Data?.GetSBuildingInfo(unit.GetBuildID());
        Shown?.AddBuildHeadInfo(
            unit,
            new(
                BuildInfo.BuildName,
                building?.mBuildLevel ?? Info.Level,
                unit.GetBuildID(),
                CheckBuildState(building, BuildInfo.BuildType),
                CanLevelUpBuild(unit.GetBuildID())
            )
        );
    }

    /// <summary>Shows a person's sign, or updates it.</summary>
    public void InitCharacterHead(PathingObject? walker)
    {
        if (
            walker is not { Alive: true } or ChallengeObject { DisableChallenge: true }
            || walker is TaskObject && InTutorial
        )
            return;
        if (walker is not AssembleObject army)
            Shown?.AddCharacterHead(walker);
        else if (army.Shown is var (name, hero))
            Shown?.AddCharacterHead(walker, name, DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(hero)?.ImgBg ?? "");
    }

    /// <summary>
    /// Whether the player is in the tutorial. The signs of people who can have affairs aren't shown until it is over.
    /// </summary>
    public static bool InTutorial => API.DataService.Running<GuideDataService>()?.HasGuide() == true;

    void ShowAffairs()
    {
        Shown?.ShowWaiting();
        if (InTutorial || MainCitySceneService.Shown?.SceneHelper is not { } people)
            return;
        foreach (var walker in people.Walkers)
            if (walker is TaskObject)
                InitCharacterHead(walker);
    }

    public void RemoveHeadInfo(BuildUintType mType, int index) => Shown?.RemoveHeadInfo(mType, index);

    /// <summary>Returns what a building is busy with, and for how long.</summary>
    public static BuildingProgress CheckBuildState(SBuildingInfo? building, int type)
    {
        if (building is null || BuildingWindows.Data is not { } data)
            return default;
        if (building.IsInWork)
            return new(
                BuildState.Upgrading,
                building.SecondsLeft,
                data.WorkTime(data.GetInnercityLevelupInfo(type, building.mBuildLevel + 1)?.Time ?? 0)
            );
        return data.GetBuildingRecruitData(type) is { Timer: > 0 } recruits
            ? new(BuildState.Recruiting, recruits.Timer, recruits.TotalTime)
            : default;
    }

    // ---------- upgrade arrows

    /// <summary>Returns whether a building can be upgraded now, apart from missing resources.</summary>
    public static bool CanLevelUpBuild(int mBuildID) =>
        BuildingWindows.Data?.GetSBuildingInfo(mBuildID) is { IsInWork: false } building
        && UpgradeConditions.FindObstacle(building.mBuildType, building.mBuildLevel, includeResources: false) is null;

    /// <summary>Updates which buildings show that they can be upgraded.</summary>
    public void UpdateBuildHeadInfo()
    {
        foreach (var building in BuildingWindows.Data?.Buildings ?? [])
            Shown?.UpdateCanLevelUp(building.mChunkID, CanLevelUpBuild(building.mChunkID));
    }

    // ---------- messages from the server

    void BuildingRecord_Change(ObjectEvent e)
    {
        if (CityChange<SBuildingInfo>.Here(e) is not { } change)
            return;
        if (change.Row is { } building)
        {
            Shown?.UpdateBuildLevel(building.mChunkID, building.mBuildLevel);
            Shown?.ShowBuildTimer(
                building.LevelBefore < building.mBuildLevel,
                building.mChunkID,
                CheckBuildState(building, building.mBuildType)
            );
        }
        UpdateBuildHeadInfo();
    }

    void BuildingRecruitRecord_Change(ObjectEvent e)
    {
        if (CityChange<BuildingRecruitData>.Here(e)?.Row is not { } recruits)
            return;
        if (BuildingWindows.Data?.Buildings.Find(row => row.mBuildType == recruits.RedifType) is not { } building)
            return;
        Shown?.ShowBuildTimer(upgrade: false, building.mChunkID, CheckBuildState(building, building.mBuildType));
    }

    /// <summary>Lets the number of newly trained soldiers fly up over their camp.</summary>
    void OnReciveAddRedifMsg(TrainedSoldiers soldiers)
    {
        if (
            soldiers.City == BuildingWindows.CityUID
            && BuildingWindows.Data?.GetBuildMaxLevelDataByType((int)soldiers.Camp) is { } camp
        )
            Shown?.FlowText(BuildUintType.Build, camp.mChunkID, soldiers.Count);
    }

    // ---------- clicks

    static void OnClickFreeSpeedUp(int plot)
    {
        if (BuildingWindows.Data?.GetSBuildingInfo(plot) is { } building)
            BuildingWindows.FinishForFree(building.mBuildType, plot);
    }

    /// <summary>Treats a click on the sign above a person like a click on the person.</summary>
    static void OnClickCharacterHandler(int id)
    {
        var person = MainCitySceneService.Shown?.SceneHelper.Walkers.FirstOrDefault(walker => walker.GetNpcID() == id);
        if (person is not null)
            API.Event.Send(EventDefine.BuildOnClick, VarStores.Of(BuildUintType.Character, person));
    }

    static void OnClickSpeedUp(int plot)
    {
        if (BuildingWindows.Data?.GetSBuildingInfo(plot) is { } building)
            API.UIService.Open<BuildSpeedUpPanelService>(new BuildingOnPlot(building.mBuildType, plot));
    }
}
