namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part with the number of the player's tiles and cities, and the switch between cities. Above the world map, it
/// also shows the score of the alliance's war, and alarms about attacks on the alliance.
/// </summary>
[Layout("MainPanel", "MidTopPart")]
public sealed partial class MidTopMainPart : BaseMainPart
{
    [Child("Statics/tile/txtSubCityNum")]
    CText mSubCityNum = null!;

    [Child("Statics/tile/TileCount", Optional = true)]
    CText? mTileCount;

    [Child("Statics/tile/btnClick")]
    CButton mBtnTile = null!;

    [Child("Statics/ChangeCity")]
    SceneObject mChangeCity = null!;

    [Child("Statics/ChangeCity/imgCityName/btnGoLeftCity")]
    CButton mBtnLeft = null!;

    [Child("Statics/ChangeCity/imgCityName/btnGoRightCity")]
    CButton mBtnRight = null!;

    [Child("Statics/ChangeCity/imgCityName/CityDropdown")]
    Dropdown mCityDropdown = null!;

    /// <summary>The IDs of the player's cities, as keys and as values, in the order of the list.</summary>
    readonly DictionaryEx<string, string> DropInfoDic = [];

    int CurrentIndex;

    static CityInfoService? Cities => API.DataService.Running<CityInfoService>();

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        Click(mBtnTile, MainPanel.CLICK_LandInfo);
        Click(mBtnLeft, OnClickPrev);
        Click(mBtnRight, OnClickNext);
        Listen(mCityDropdown.Changed, OnSelectCity);
        StartWar();
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        ShowCityCount();
        InitCity();
        Follow(RolePropertyManager.SUBCITYCOUNT, ShowCityCount, now: true);
        Follow(RolePropertyManager.PARTCITYMAXCOUNTS, ShowCityCount, now: true);
        Follow(RolePropertyManager.EXTRACITYCOUNT, ShowCityCount, now: true);
        Follow(RolePropertyManager.EXTRACITYMAXCOUNTS, ShowCityCount, now: true);
        Follow(RolePropertyManager.GRIDAMOUNT, ShowTileCount, now: true);
        Follow(RolePropertyManager.GRIDMAXAMOUNT, ShowTileCount, now: true);
        Listen<RecordMode, City?>(EventDefine.CityRecord_Change, OnCityChange);
        // If the chosen city couldn't be opened, the clouds open on the previous one, so select that again.
        Listen(EventDefine.OnEffectPlayCompleteReverse, _ => InitCity());
    }

    // ---------- land and cities

    public void ShowTileCount()
    {
        if (mTileCount is not null)
            mTileCount.text = $"{API.Role.GridAmount}/{API.Role.GridMaxAmount}";
    }

    /// <summary>
    /// Shows how many cities of each kind the player has. Kinds that aren't available yet are left out.
    /// </summary>
    public void SetCityCount(int count, int countMax, int ExtraCount, int ExtraMax) =>
        mSubCityNum.text = (count + countMax, ExtraCount + ExtraMax) switch
        {
            (0, 0) => "-",
            (0, _) => $"{ExtraCount}/{ExtraMax}",
            (_, 0) => $"{count}/{countMax}",
            _ => $"{count}/{countMax},{ExtraCount}/{ExtraMax}",
        };

    void ShowCityCount()
    {
        if (Cities is { } cities)
            SetCityCount(
                cities.SubCityCount,
                API.Role.PartCityMaxCount,
                API.Role.ExtraCityCount,
                API.Role.ExtraCityMaxCount
            );
    }

    // ---------- switching cities

    /// <summary>
    /// Lists the player's cities, and selects the one on the screen. Outside the city scene, hides the list.
    /// </summary>
    void InitCity()
    {
        DropInfoDic.Clear();
        mCityDropdown.Options = [];
        mChangeCity.SetActive(false);
        CurrentIndex = 0;
        if (!InCity || Cities is not { } cities || API.DataService.Running<MainCityDataService>() is not { } cityData)
            return;
        foreach (var city in cities.CityList)
        {
            if (DropInfoDic.ContainsKey(city.strUID))
                continue;
            if (city.strUID == cityData.strCityUID)
                CurrentIndex = DropInfoDic.Count;
            DropInfoDic.Add(city.strUID, city.strUID);
            mCityDropdown.Options.Add(city.strName);
        }
        mCityDropdown.Value = CurrentIndex;
        mCityDropdown.Refresh();
        // Hide the switch if the player has only one city, or has just lost the shown one.
        mChangeCity.SetActive(DropInfoDic.Count > 1 && DropInfoDic.ContainsKey(cityData.strCityUID));
    }

    void OnCityChange(RecordMode change, City? city)
    {
        ShowCityCount();
        if (InCity && (change is RecordMode.ADD or RecordMode.REMOVE || IsRenamed()))
            InitCity();

        bool IsRenamed() =>
            city is not null && DropInfoDic.ContainsKey(city.strUID) && !mCityDropdown.Options.Contains(city.strName);
    }

    void OnClickPrev() => SwitchCity(-1);

    void OnClickNext() => SwitchCity(1);

    void SwitchCity(int step)
    {
        if (DropInfoDic.Count < 2)
            return;
        CurrentIndex = (CurrentIndex + step + DropInfoDic.Count) % DropInfoDic.Count;
        mCityDropdown.Value = CurrentIndex;
        mCityDropdown.Refresh();
        OnSwichScene();
    }

    /// <summary>Opens the city with this index in the list, unless it is already selected.</summary>
    void OnSelectCity(int index)
    {
        if (index == CurrentIndex)
            return;
        CurrentIndex = index;
        OnSwichScene();
    }

    void OnSwichScene()
    {
        if (
            mCityDropdown.Value != CurrentIndex
            || DropInfoDic.Keys.ElementAtOrDefault(CurrentIndex) is not { Length: > 0 } city
        )
            return;
        var isMainCity = city == API.Role.MainCityUID;
        API.CommonUI.GotoCityScene(city, isMainCity, MainCityScene.GetCastlePosition(isMainCity));
    }
}
