namespace Ordovan.GameLogic.Service;

/// <summary>Shortens the work on one building.</summary>
public sealed class BuildSpeedUpPanelService : WindowService<BuildSpeedUpPanel>
{

    int mBuildType, mBuildID;

    protected override BuildSpeedUpPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanel<BuildSpeedUpPanel>(InitPanelVar());

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 1) (mBuildType, mBuildID) = (varStore.GetInt(0), varStore.GetInt(1));
        Receive(SCBuildConstuct.Hurried, OnServer);
        Receive(SCBuildConstuct.CardUsed, OnServer);
        Listen(EventDefine.BuildingRecord_Change, OnBuilding);
        Listen(EventDefine.MaterialInfoDataView_Change, _ => API.NextFrame.Next(ShowWork));
        AtEnd(() => API.NextFrame?.Remove(ShowWork));
    }

    protected override void OnPanel(BuildSpeedUpPanel panel)
    {
        panel.On(BuildSpeedUpPanel.OnItemSpeedUp, args =>
            Ask(args, city => BuildingWindows.Send(BuildOperteType.CS_BUILD_QUICK, mBuildType, mBuildID, args.GetInt(0), city)));
        panel.On(BuildSpeedUpPanel.OnUseCard, args =>
            Ask(args, city => BuildingWindows.Send(BuildOperteType.UseCard, mBuildType, mBuildID, city, args.GetString(0), 1)));
        panel.AddEventListener(BuildSpeedUpPanel.OnFreeSpeedUp, _ =>
        {
            API.DataService.Get<FreeSpeedUpService>()?.OnClickFreeSpeedUp(VarStores.Of(mBuildType, mBuildID));
            API.UIService.Close(this);
        });
    }

    /// <summary>The window stays while there will be time left.</summary>
    void Ask(VarStore args, Action<string> send)
    {
        Spending.Send(mPanel?.Options, () => BuildingWindows.Data?.GetSBuildingInfo(mBuildID)?.mTimer, () => send(BuildingWindows.CityUID));
        if (args.GetInt64(1) <= 0) API.UIService.Close(this);
    }

    /// <summary>Empty when nothing is being built there.</summary>
    VarStore InitPanelVar()
    {
        if (BuildingWindows.Data is not { } data || data.GetSBuildingInfo(mBuildID) is not { } building) return VarStore.CreateVarStore();
        if (data.GetBuildInfo(building.mBuildType) is not { } info) return VarStore.CreateVarStore();
        if (data.GetInnercityLevelupInfo(building.mBuildType, building.mBuildLevel + 1) is not { } next) return VarStore.CreateVarStore();
        return VarStores.Of(info.BuildName, building.mBuildLevel, building.mTimer, data.WorkTime(next.Time), building.mChunkID, building.mBuildType);
    }

    void OnServer(VarStore args)
    {
        if (args.GetCount() < 4 || args.GetInt(3) != mBuildID || Shown is not { } panel) return;
        panel.FreshPanel(InitPanelVar());
    }

    /// <summary>After a lost connection the buildings arrive one by one.</summary>
    void OnBuilding(ObjectEvent e)
    {
        if (MainCityDataService.IsShown(e)) API.NextFrame.Next(ShowWork);
    }

    /// <summary>The work may have ended, or become shorter, some other way.</summary>
    void ShowWork(VarStore? _)
    {
        if (BuildingWindows.Data?.GetSBuildingInfo(mBuildID) is not { mTimer: > 0 }) API.UIService.Close(this);
        else Shown?.FreshPanel(InitPanelVar());
    }
}
