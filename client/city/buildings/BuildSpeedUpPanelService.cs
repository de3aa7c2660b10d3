namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player shorten the work on one building. Argument: the <see cref="BuildingOnPlot"/>.
/// </summary>
public sealed class BuildSpeedUpPanelService : WindowService<BuildSpeedUpPanel>
{
    int mBuildType;
    int mBuildID;

    protected override BuildSpeedUpPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<BuildSpeedUpPanel>(VarStores.Of(InitPanelVar()));

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<BuildingOnPlot>() is { } building)
            (mBuildType, mBuildID) = building;
        Receive<int>(SCBuildConstuct.Hurried, OnServer);
        Receive<int>(SCBuildConstuct.CardUsed, OnServer);
        // After a reconnect, the buildings arrive one by one.
        var updateWork = OncePerFrame(UpdateWork);
        Listen(EventDefine.BuildingRecord_Change, e =>
        {
            if (MainCityDataService.IsShown(e))
                updateWork();
        });
        Listen(EventDefine.MaterialInfoDataView_Change, _ => updateWork());
    }

    protected override void OnPanel(BuildSpeedUpPanel panel)
    {
        panel.On<int, long>(BuildSpeedUpPanel.OnItemSpeedUp, PayToHurry);
        panel.On<string, long>(BuildSpeedUpPanel.OnUseCard, UseCard);
        panel.On(BuildSpeedUpPanel.OnFreeSpeedUp, () =>
        {
            BuildingWindows.FinishForFree(mBuildType, mBuildID);
            API.UIService.Close(this);
        });
    }

    void PayToHurry(int option, long secondsLeft)
    {
        var order = new HurryBuilding
        {
            Kind = (BuildType)mBuildType,
            Plot = mBuildID,
            Option = option,
            City = BuildingWindows.CityUID,
        };
        SendOnce(secondsLeft, () => Helper.Net.Send(BuildOperteType.CS_BUILD_QUICK, order));
    }

    void UseCard(string card, long secondsLeft)
    {
        var order = new UseBuildingCard
        {
            Kind = (BuildType)mBuildType,
            Plot = mBuildID,
            City = BuildingWindows.CityUID,
            Card = card,
        };
        SendOnce(secondsLeft, () => Helper.Net.Send(BuildOperteType.UseCard, order));
    }

    /// <summary>
    /// Sends an order, and blocks the buttons until the end of the work has changed. Closes the window if no time is
    /// left after the order.
    /// </summary>
    void SendOnce(long secondsLeft, Action send)
    {
        SingleRequest.Send(Shown?.Options, () => BuildingWindows.Data?.GetSBuildingInfo(mBuildID)?.EndTime, send);
        if (secondsLeft <= 0)
            API.UIService.Close(this);
    }

    /// <summary>
    /// Returns what the panel shows, or null if it isn't known, for example because the building no longer exists.
    /// </summary>
    BuildingWork? InitPanelVar()
    {
        if (BuildingWindows.Data is not { } data || data.GetSBuildingInfo(mBuildID) is not { } building)
            return null;
        if (data.GetBuildInfo(building.mBuildType) is not { } kind)
            return null;
        if (data.GetInnercityLevelupInfo(building.mBuildType, building.mBuildLevel + 1) is not { } next)
            return null;
        return new(kind.BuildName, building.mBuildLevel, building.EndTime, data.WorkTime(next.Time), building.mChunkID);
    }

    void OnServer(int plot)
    {
        if (plot == mBuildID)
            Shown?.FreshPanel(InitPanelVar());
    }

    /// <summary>
    /// Updates the remaining time, or closes the window. The work can have been finished or shortened elsewhere.
    /// </summary>
    void UpdateWork()
    {
        if (BuildingWindows.Data?.GetSBuildingInfo(mBuildID) is not { IsInWork: true })
            API.UIService.Close(this);
        else
            Shown?.FreshPanel(InitPanelVar());
    }
}
