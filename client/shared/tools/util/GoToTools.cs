namespace Ordovan.GameLogic.Tools;

/// <summary>Takes the player to a tile, a building or a panel, from anywhere in the game.</summary>
public sealed partial class GoToTools
{
    static bool OnWorldMap => API.Scene.CurSceneType == SceneType.MainScene;

    /// <summary>
    /// Closes all panels and shows a tile on the world map. If it is the position of a lost main city, the player can
    /// replace the city instead.
    /// </summary>
    /// <param name="touch">Whether to also show the possible actions on the tile.</param>
    /// <param name="then">Called when the map is visible.</param>
    public void GoToTile(int x, int y, bool touch = false, Action? then = null)
    {
        Leave(() =>
        {
            if (IsNowhere(new(x, y)))
                API.UIService.Open<CityPanleService>();
            else if (OnWorldMap)
                ShowTile();
            else
                API.CommonUI.GotoWorldScene(x, y, touch || then is not null ? ShowTile : null);
        });

        void ShowTile(VarStore? _ = null)
        {
            WorldMapManager.Instance.MoveTo(x, y, openCard: touch);
            then?.Invoke();
        }
    }

    public void GoToTile(IntVector2 tile, bool touch = false) => GoToTile(tile.x, tile.y, touch);

    /// <summary>
    /// Shows the building on a plot of a city, or the castle if there is no such plot. If the main city is lost, the
    /// player can replace it instead.
    /// </summary>
    /// <param name="then">Called when the city is visible.</param>
    /// <param name="touch">Whether to also show the possible actions of the building. While a guide is running, the
    /// player has to click it.</param>
    /// <param name="city">The id of the city, or null for the main city.</param>
    public void GoToBuilding(int plot = 0, Action? then = null, bool touch = false, string? city = null)
    {
        if (touch && API.DataService.Running<GuideDataService>()?.HasGuide() != true)
            then += () => RtsCameraControl.Tap(MainCitySceneService.Shown?.buildingHelper.FindClickable(plot));
        var isMainCity = city is null || city == API.Role.MainCityUID;
        if (isMainCity && !API.Role.IsMainCityExist)
        {
            API.UIService.Open<CityPanleService>();
            return;
        }
        city ??= API.Role.MainCityUID;
        Leave(() => ShowBuilding(plot, then, city, isMainCity));
    }

    static void ShowBuilding(int plot, Action? then, string city, bool isMainCity)
    {
        var position = API.Serial.GetCityStyleSerializer<InnerCityChunkSerializer>()
            ?.GetInnerCityChunkInfo(plot, BuildingKinds.CityType(inBranch: !isMainCity))
            ?.Position
            ?? MainCityScene.GetCastlePosition(isMainCity);
        if (BuildingWindows.Data?.strCityUID != city || MainCitySceneService.Shown is null)
            API.CommonUI.GotoCityScene(city, isMainCity, position, _ => then?.Invoke());
        else
        {
            MainCitySceneService.Control?.JumpTo(position with { Z = 0 }, snap: false);
            then?.Invoke();
        }
    }

    /// <summary>
    /// Opens a panel and closes all others. After a battle, the player first returns from the battlefield, because the
    /// report that leads back is among the closed panels.
    /// </summary>
    public void GoToWindow<T>(VarStore? arguments = null)
        where T : BaseService
    {
        Leave(() =>
        {
            if (API.Scene.CurSceneType == SceneType.FightScene)
                FightSceneService.Leave(Open);
            else
                Open();
        });

        void Open() => API.UIService.Open<T>(arguments);
    }

    /// <summary>
    /// Closes all panels and continues. If one of them has unsaved changes, the player is asked first.
    /// </summary>
    public void Leave(Action next) =>
        Unsaved.Leave(() =>
        {
            API.UIService.CloseAllNormalUI();
            next();
        });

    /// <summary>
    /// Returns whether this is the position of a lost main city. For players with a main city, 0,0 is a normal tile.
    /// </summary>
    static bool IsNowhere(IntVector2 tile) => tile == default && !API.Role.IsMainCityExist || tile.IsNull();
}
