using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.UI;

// The minimap, and the list of the player's cities to jump to.
public sealed partial class RightTopMainPart
{
    static readonly Vector3 foldedAngles = new(0, 0, -90);

    [Child("worldnode/MinMap/Buttons/btnOpenWorldMap")]
    CButton mBtnOpenWorldMap = null!;

    [Child("worldnode/GotoCityButton")]
    CButton mBtnGotoCity = null!;

    [Child("worldnode/CollectButton")]
    CButton mBtnCollect = null!;

    [Child("worldnode/MinMap/Map")]
    SceneObject mMap = null!;

    [Child("worldnode/MinMap/Map")]
    CButton mBtnMap = null!;

    [Child("worldnode/MinMap/Text")]
    CText mPlace = null!;

    [Child("worldnode/MinMap/Buttons/Image")]
    CButton mBtnCityList = null!;

    [Child("worldnode/Bg/province", Optional = true)]
    CText? mProvince;

    [Child("worldnode/MinMap/Buttons/btnSwitchDisplay")]
    CButton mBtnSwitch = null!;

    [Child("worldnode/MinMap/Buttons/btnSwitchDisplay/Icon")]
    SceneObject mSwitchArrow = null!;

    [Child("worldnode/MinMap/Buttons/btnSearch")]
    CButton mBtnSearch = null!;

    [Child("worldnode/MinMap/Fav/CityList")]
    LoopVerticalScrollRect mCityList = null!;

    [Child("worldnode/MinMap/Fav", Optional = true)]
    TweenScale? mCityTween;

    MiniMapUI? mMiniMapUI;
    bool isCityListOpen;
    (int X, int Y) shownPlace = (-1, -1);

    void StartMap()
    {
        Click(mBtnOpenWorldMap, MainPanel.CLICK_MIP_MAP);
        Click(mBtnMap, MainPanel.CLICK_MIP_MAP);
        Click(mBtnGotoCity, static () =>
        {
            if (!API.UIService.StateRunning<LocalPostionPanelService>())
                API.UIService.Open<LocalPostionPanelService>();
        });
        Click(mBtnCollect, static () => API.UIService.Open<CollectPosPanelService>());
        Click(mBtnCityList, OnClickShowCityList);
        Click(mBtnSwitch, OnClickMipMap);
        Click(mBtnSearch, MainPanel.CLICK_SEARCH);
        mCityList.SetCellClass<CityScrollCell>();
        ListenTo(mCityList, CityScrollCell.CitySelected, OnSelectedCityHandler);
        Listen(EventDefine.CityRecord_Change, _ =>
        {
            if (isCityListOpen)
                ShowCityList();
        });
        isCityListOpen = false;
        mMap.Transform.LocalRotation = Quaternion.Identity;
        if (mCityTween is not null)
        {
            mCityTween.Enabled = false;
            // Don't use ToBeginning: once the list has been closed, that would be its open state.
            mCityTween.Factor = 0;
            mCityTween.Sample(0, finished: false);
        }
        InitMiniMap();
    }

    void InitMiniMap()
    {
        if (!OnWorldMap)
            return;
        var mainCity = API.Role.MainCityPos;
        var mapCenter = WorldMapManager.Instance.CurDataCoord;
        UpdateMiniMap(mainCity.x, mainCity.y);
        mMiniMapUI = new(mMap);
        mMiniMapUI.Show(mapCenter);
        // The minimap shows the same place as the map. After a search from inside the city, this is the found place,
        // not the player's city.
        ShowMapUnlessOnIsland();
        UpdateMiniMap(mapCenter.x, mapCenter.y);
    }

    public void UpdateMiniMap(int dataX, int dataY)
    {
        // The map also reports its centre if it was merely redrawn.
        if ((dataX, dataY) == shownPlace)
            return;
        if (mProvince is not null)
            mProvince.text = WorldMapManager.ProvinceNameAt(dataX, dataY);
        if (mMiniMapUI is null)
            return;
        ShowPlace(dataX, dataY);
        mMiniMapUI.UpdatePosition(dataX, dataY);
    }

    void ShowPlace(int x, int y)
    {
        shownPlace = (x, y);
        mPlace.text = Wording.Place(x, y);
    }

    /// <summary>Draws all of the minimap again around this place.</summary>
    public void ForcedUpdateMap(int dataX, int dataY)
    {
        if (mMiniMapUI is null)
            return;
        ShowPlace(dataX, dataY);
        mMiniMapUI.ForcedUpdateMiniMap(dataX, dataY);
    }

    /// <summary>Draws the minimap again, even though its position hasn't changed.</summary>
    public void ForcedUpdateMap() => mMiniMapUI?.ForcedUpdateMiniMap();

    void OnClickMipMap()
    {
        // If the list of cities covers the minimap, show the minimap in any case.
        ShowMap(isCityListOpen || !mMap.ActiveSelf);
        if (isCityListOpen)
            OnClickShowCityList();
    }

    /// <summary>Shows or hides the minimap, and turns the arrow beside it.</summary>
    void ShowMap(bool isVisible)
    {
        mMap.SetActive(isVisible);
        mSwitchArrow.Transform.LocalAngles = isVisible ? Vector3.Zero : foldedAngles;
    }

    // ---------- the player's cities

    void OnClickShowCityList()
    {
        if (mCityTween is null)
            return;
        isCityListOpen = !isCityListOpen;
        if (isCityListOpen)
            ShowCityList();
        mCityTween.Play(isCityListOpen);
    }

    void ShowCityList() =>
        mCityList.Fill(API.DataService.Running<CityInfoService>() is { } cities ? new List<City>(cities.CityList) : []);

    void OnSelectedCityHandler(VarStore? place) => Raise(MainPanel.GOTO_CITY_POS, place?.Clone());

    // ---------- not in use: the minimap reads the colours of regions itself

    public void SetMapRegionState(RegionState? info) => mMiniMapUI?.OnRegionStateChange(info);

    public void SetMapRegionStates() => mMiniMapUI?.OnRegionStatesChange();
}
