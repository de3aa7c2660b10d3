namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for players who have lost their main city but still have others. They choose one of these as their main
/// city, or a new place for it. The window opens by itself after the loss.
/// </summary>
public sealed class CityPanleService : WindowService<CityPanle>
{
    static CityInfoService? Cities => API.DataService.Running<CityInfoService>();

    /// <summary>Shows the window in front of all ordinary windows.</summary>
    protected override CityPanle? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigher<CityPanle>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        Receive<NewCityPlace>(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE, OnMigrateHandler);
        Follow(RolePropertyManager.ISMAINCITYEXIST, Update);
        Listen(EventDefine.CityRecord_Change, _ => Update());
        Listen(EventDefine.ExtraCityRecord_Change, _ => Update());
    }

    protected override void OnPanel(CityPanle panel)
    {
        panel.On<CityItemCellData>(CityItemCell.JumpTo, static row => GoTo(row.City.Position));
        panel.On<CityItemCellData>(CityItemCell.SetMainCity, static row =>
        {
            CityConvertService.FollowMainCity();
            API.DataService.Running<CityConvertService>()?.MakeMainCity(row.City.Uid);
        });
        panel.On(CityPanle.AnotherRegion, static () =>
        {
            if (API.DataService.Running<CityConvertService>()?.CheckCanMove() != true)
                return;
            CityConvertService.FollowMainCity();
            API.UIService.Open<ReSelectRegionPanelService>();
        });
        panel.On(CityPanle.Vargant, static () =>
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString(CityConvertService.WanderQuestion),
                MessageBoxType.OK_CANCEL,
                static _ => CityConvertService.Wander(),
                titleContent: "UIMyCity_Wander"
            )
        );
    }

    protected override void OnShown(CityPanle panel) => Update();

    void Update() => Shown?.UpdateCityView(GetCityData());

    public static List<CityItemCellData> GetCityData() =>
        Cities is { } cities ? [.. cities.All.Select(static city => new CityItemCellData(city))] : [];

    /// <summary>Shows a place on the map. If the player is in a city, they leave it.</summary>
    static void GoTo(IntVector2 place)
    {
        if (API.Scene.CurSceneType == SceneType.MainScene)
            WorldMapManager.Instance.MoveTo(place.x, place.y, openCard: false);
        else
            Unsaved.Leave(() => API.CommonUI.GotoWorldScene(place.x, place.y));
    }

    /// <summary>
    /// Closes this window and shows the main city's new place. <see cref="CityConvertService.FollowMainCity"/> does
    /// this if the window has already been closed, but only on the map.
    /// </summary>
    void OnMigrateHandler(NewCityPlace place)
    {
        API.UIService.Close(this);
        GoTo(new(place.X, place.Y));
    }
}
