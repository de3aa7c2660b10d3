namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player shorten the work on one building. Arguments: the kind of building, and its plot.
/// </summary>
public sealed class BuildSpeedUpPanelService : WindowService<BuildSpeedUpPanel>
{
    int mBuildType;
    int mBuildID;

    protected override BuildSpeedUpPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<BuildSpeedUpPanel>(InitPanelVar());

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 1)
        {
            mBuildType = varStore.GetInt(0);
            mBuildID = varStore.GetInt(1);
        }
        Receive(SCBuildConstuct.Hurried, OnServer);
        Receive(SCBuildConstuct.CardUsed, OnServer);
        Listen(EventDefine.BuildingRecord_Change, OnBuilding);
        Listen(EventDefine.MaterialInfoDataView_Change, _ => API.NextFrame.Next(ShowWork));
        AtEnd(() => API.NextFrame?.Remove(ShowWork));
    }

    protected override void OnPanel(BuildSpeedUpPanel panel)
    {
        panel.On(BuildSpeedUpPanel.OnItemSpeedUp, args =>
            Ask(args, city =>
                BuildingWindows.Send(BuildOperteType.CS_BUILD_QUICK, mBuildType, mBuildID, args.GetInt(0), city)
            )
        );
        panel.On(BuildSpeedUpPanel.OnUseCard, args =>
            Ask(args, city =>
                BuildingWindows.Send(BuildOperteType.UseCard, mBuildType, mBuildID, city, args.GetString(0), 1)
            )
        );
        panel.On(BuildSpeedUpPanel.OnFreeSpeedUp, () =>
        {
            API.DataService.Get<FreeSpeedUpService>()?.OnClickFreeSpeedUp(VarStores.Of(mBuildType, mBuildID));
            API.UIService.Close(this);
        });
    }

    /// <summary>Sends the order. The window closes if no time is left after it.</summary>
    void Ask(VarStore args, Action<string> send)
    {
        Spending.Send(
            mPanel?.Options,
            () => BuildingWindows.Data?.GetSBuildingInfo(mBuildID)?.mTimer,
            () => send(BuildingWindows.CityUID)
        );
        if (args.GetInt64(1) <= 0)
            API.UIService.Close(this);
    }

    /// <summary>Returns the values for the panel, or an empty store when no work is going on there.</summary>
    VarStore InitPanelVar()
    {
        if (BuildingWindows.Data is not { } data || data.GetSBuildingInfo(mBuildID) is not { } building)
            return VarStore.CreateVarStore();
        if (data.GetBuildInfo(building.mBuildType) is not { } info)
            return VarStore.CreateVarStore();
        if (data.GetInnercityLevelupInfo(building.mBuildType, building.mBuildLevel + 1) is not { } next)
            return VarStore.CreateVarStore();
        return VarStores.Of(
            info.BuildName,
            building.mBuildLevel,
            building.mTimer,
            data.WorkTime(next.Time),
            building.mChunkID,
            building.mBuildType
        );
    }

    void OnServer(VarStore args)
    {
        if (args.GetCount() < 4 || args.GetInt(3) != mBuildID || Shown is not { } panel)
            return;
        panel.FreshPanel(InitPanelVar());
    }

    /// <summary>
    /// Updates the window when a building has changed. After a reconnect, the buildings arrive one by one.
    /// </summary>
    void OnBuilding(ObjectEvent e)
    {
        if (MainCityDataService.IsShown(e))
            API.NextFrame.Next(ShowWork);
    }

    /// <summary>
    /// Updates the remaining time, or closes the window. The work can have been finished or shortened elsewhere.
    /// </summary>
    void ShowWork(VarStore? _)
    {
        if (BuildingWindows.Data?.GetSBuildingInfo(mBuildID) is not { mTimer: > 0 })
            API.UIService.Close(this);
        else
            Shown?.FreshPanel(InitPanelVar());
    }
}
