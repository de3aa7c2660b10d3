namespace Ordovan.GameLogic.Service;

/// <summary>The main screen of a city. It also opens what belongs to a clicked object in the city.</summary>
public sealed class MainCityPanelService : WindowService<MainCityPanel>
{
    static ScieTechInfo? Research =>
        API.DataService.Running<TechnologyDataService>()?.GetScieTechInfo(API.Role.ScieTechID);

    protected override MainCityPanel? ShowPanel(VarStore? varStore)
    {
        var buildings = new List<SBuildingInfo>();
        if (BuildingWindows.Data is { } data)
            foreach (var crew in data.GetCityBuildQueueRecord()?.Data ?? [])
                if (data.GetSBuildingInfo(crew.mBlankID) is { } building)
                    buildings.Add(building);
        return Helper.GUI.ShowPanelLow<MainCityPanel>(VarStores.Of(new WorkInCity(Research, buildings)));
    }

    protected override void OnStart(VarStore? varStore)
    {
        Listen<BuildUintType, object?>(EventDefine.BuildOnClick, (_, tapped) => OnBuildClickHandler(tapped));
        Listen(EventDefine.BuildBackGroudClick, _ => TryToCloseBuildFunc());
        Listen(EventDefine.BuildQueueRecord_Change, BuildQueueRecord_Change);
        Listen(EventDefine.BuildingRecord_Change, BuildingRecord_Change);
        Listen<bool>(EventDefine.ApplicationPause_Change, OnApplicationPause);
        // A new name of the player can change the shown name of every city: the main city may be named after the
        // player, and the names of the others begin with the player's name.
        Listen(EventDefine.CityRecord_Change, _ => Shown?.ShowName());
        Follow(RolePropertyManager.NAME, () => Shown?.ShowName());
        Follow(RolePropertyManager.SCIETECHID, ShowResearch);
        Follow(RolePropertyManager.STFINISHTIME, ShowResearch);

        void ShowResearch() => Shown?.ShowResearch(Research);
    }

    protected override void OnPanel(MainCityPanel panel)
    {
        panel.On<int, int>(BuildQueue.FreeSpeedUp, OnClickFreeSpeedUp);
        panel.On<int, int>(BuildQueue.LocalPosition, static (_, plot) => GoToBuilding(plot));
        panel.On(BuildQueue.Idle, static () => BuildingWindows.ShowUpgradableBuilding());
    }

    public void ShowAdvice(string text) => Shown?.ShowAdvice(text);

    public bool AdviceCovers(Rect sign) => Shown?.AdviceCovers(sign) == true;

    /// <summary>
    /// Closes the open menu of a building, if there is one, and moves the camera to another building.
    /// </summary>
    static void GoToBuilding(int plot)
    {
        TryToCloseBuildFunc();
        BuildingWindows.JumpToBuild(plot);
    }

    /// <summary>Closes the buttons below a building, if they are open.</summary>
    public static void TryToCloseBuildFunc()
    {
        if (API.UIService.StateRunning<BuildFunctionPanelService>())
            API.UIService.Close<BuildFunctionPanelService>();
    }

    /// <summary>Moves the camera to a building, and asks the server to finish the work on it for free.</summary>
    static void OnClickFreeSpeedUp(int kind, int plot)
    {
        GoToBuilding(plot);
        BuildingWindows.FinishForFree(kind, plot);
    }

    // ---------- building crews

    void BuildingRecord_Change(ObjectEvent e)
    {
        if (CityChange<SBuildingInfo>.Here(e) is not { } change)
            return;
        if (change.Row is { } building)
            Shown?.UpdateItem(building);
        else
            Shown?.FreeIdleCrews();
    }

    void BuildQueueRecord_Change(ObjectEvent e)
    {
        if (!MainCityDataService.IsShown(e))
            return;
        var plot = e.data!.Get<int>(1);
        if (BuildingWindows.Data?.GetSBuildingInfo(plot) is { } building)
            Shown?.UpdateItem(building);
    }

    void OnApplicationPause(bool isPaused)
    {
        if (!isPaused)
            Reset();
    }

    // ---------- clicks

    public void OnBuildClickHandler(object? tapped)
    {
        if (tapped is BuildUnit building)
        {
            OnClickBuildUnit(building);
            return;
        }
        TryToCloseBuildFunc();
        if (tapped is ChunkUnit plot)
            OnClickChunkUint(plot);
        else if (tapped is RegionUnit region)
            OnClickRegionUnit(region);
        else if (tapped is PathingObject walker)
            WalkerTaps.Open(walker);
    }

    /// <summary>
    /// Finishes the building's work if it is in its last, free minutes. Otherwise opens the building's menu.
    /// </summary>
    public void OnClickBuildUnit(BuildUnit? unit)
    {
        if (unit is null || BuildingWindows.Data is not { } data)
            return;
        if (
            data.GetSBuildingInfo(unit.GetBuildID()) is { SecondsLeft: > 0 } building
            && BuildingWindows.CanFinishForFree(building.SecondsLeft)
        )
        {
            TryToCloseBuildFunc();
            BuildingWindows.FinishForFree(building.mBuildType, building.mChunkID);
            return;
        }
        if (API.UIService.Running<BuildFunctionPanelService>()?.GetBuildID() == unit.GetBuildID())
            return;
        TryToCloseBuildFunc();
        API.UIService.Open<BuildFunctionPanelService>(unit);
    }

    /// <summary>
    /// Opens the window for a new building on a plot. If the plot allows several kinds, the player chooses one first.
    /// </summary>
    public void OnClickChunkUint(ChunkUnit? unit)
    {
        if (unit is null || !API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_LEVELUP))
            return;
        switch (BuildingWindows.Data?.GetInnerCityChunkInfo(unit.GetChunkID()))
        {
            case { BuildTypeList: [var onlyBuildType] } plot:
                BuildingWindows.OpenConstruction(onlyBuildType, plot.ChunkID);
                break;
            case { BuildTypeList.Count: > 1 } plot:
                API.UIService.Open<ConstructPanelService>(new ConstructPanelService.Arguments(plot.ChunkID));
                break;
        }
    }

    /// <summary>Opens the window about a region that the player can't attack yet.</summary>
    public void OnClickRegionUnit(RegionUnit? unit)
    {
        if (unit?.GetRegionState() == Common.RegionState.NOTUNLOCK)
            API.UIService.Open<UnLockRegionPanelService>(new UnLockRegionPanelService.Arguments(unit.GetRegionID()));
    }

    // ---------- not in use

    public static void JumpToBuild(int mBuildID) => BuildingWindows.JumpToBuild(mBuildID);
}
