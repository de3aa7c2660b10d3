namespace Ordovan.GameLogic.UI;

/// <summary>
/// A list of the alliance's holdings with a filter for each kind, and details about the selected one.
/// </summary>
[Layout("AllianceCityPanel")]
public sealed class AllianceCityPanel : IPanel, IFollowsRights
{
    /// <summary>Raised with the holding that the player has selected.</summary>
    public const int ON_CLICK_CITYNAME = 2001;

    /// <summary>Raised when the player wants to see a holding on the map. Values: its x and y.</summary>
    public const int ON_CLICK_MAINPOS = 2003;

    /// <summary>Raised when the player has confirmed that a building is pulled down. Values: its x and y.</summary>
    public const int ON_CLICK_DELETE = 2004;

    // The numbers that AllianceService.CityFilter contains while these filters are switched off. The filter for ordinary
    // cities isn't saved.
    const int FamousOff = 0;
    const int FortOff = 2;
    const int WallOff = 3;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("CityList/CityFilter/Famous")]
    CToggle mFamous = null!;

    [Child("CityList/CityFilter/City")]
    CToggle mCity = null!;

    [Child("CityList/CityFilter/Fort")]
    CToggle mFort = null!;

    /// <summary>The filter for all other holdings, such as land and wonders.</summary>
    [Child("CityList/CityFilter/Wall")]
    CToggle mWall = null!;

    [Child("CityList/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("CityList/None")]
    SceneObject mNone = null!;

    [Child("CityDecs")]
    SceneObject mCityDecs = null!;

    [Child("CityDecs/Icon")]
    CImage mIcon = null!;

    [Child("CityDecs/Name")]
    CText mName = null!;

    [Child("CityDecs/Desc/Desc")]
    CText mDesc = null!;

    [Child("CityDecs/Buff/Desc")]
    CText mBuff = null!;

    [Child("CityDecs/BtnRaise")]
    CButton mRaise = null!;

    List<AllianceCityInfo> holdings = [];
    AllianceCityInfo? selectedCity;

    /// <summary>The position of the holding that was selected last, kept while the game runs.</summary>
    static (int X, int Y) mScrollSelIndex;

    static AllianceCityPanel() => StaticState.OnReset(static () => mScrollSelIndex = default);

    static HashSet<int>? SwitchedOffFilters => API.DataService.Running<AllianceService>()?.CityFilter;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mRaise.Clicked.Add(() =>
        {
            if (selectedCity is { } fort)
                API.UIService.Open<FortUpgradePanelService>(
                    new FortUpgradePanelService.Arguments(new(fort.CoordX, fort.CorrdY), AllianceCityCell.GetName(fort))
                );
        });
        mScroll.SetCellClass<AllianceCityCell>();
        mScroll.On<AllianceCityInfo>(ON_CLICK_CITYNAME, SelectCityCell);
        mScroll.On<int, int>(ON_CLICK_MAINPOS, OnClickMainPos);
        Forward(mScroll, ON_CLICK_DELETE);
        if (SwitchedOffFilters is { Count: > 0 } switchedOff)
        {
            mFamous.isOn = !switchedOff.Contains(FamousOff);
            mFort.isOn = !switchedOff.Contains(FortOff);
            mWall.isOn = !switchedOff.Contains(WallOff);
        }
        foreach (var toggle in new CToggle[] { mFamous, mCity, mFort, mWall })
            toggle.onValueChanged.Add(_ => OnFilter());
    }

    // ---------- list

    public void Show(List<AllianceCityInfo> newHoldings)
    {
        holdings = newHoldings;
        ShowCities();
    }

    public void ScrollToSelected()
    {
        if (mScroll.SelectedIndex > 0)
            mScroll.GoTo(mScroll.SelectedIndex);
    }

    void OnFilter()
    {
        SaveToggleState();
        ShowCities();
    }

    /// <summary>Keeps the filters that are switched off for the next time that the list is opened.</summary>
    public void SaveToggleState()
    {
        if (SwitchedOffFilters is not { } switchedOff)
            return;
        foreach (
            var (filter, toggle) in new (int, CToggle)[] { (WallOff, mWall), (FortOff, mFort), (FamousOff, mFamous) }
        )
            if (toggle.isOn)
                switchedOff.Remove(filter);
            else
                switchedOff.Add(filter);
    }

    static bool IsCity(AllianceCityInfo holding) =>
        holding.Kind is >= CityType.CONF_CITY_TYPE_C_0 and < CityType.CONF_CITY_TYPE_S;

    /// <summary>Returns the holdings that pass the filters.</summary>
    public List<AllianceCityInfo> CityListFilter() =>
        holdings.FindAll(city =>
            city switch
            {
                { isBuilding: false } => mWall.isOn,
                { IsFort: true } => mFort.isOn,
                _ when IsCity(city) => mCity.isOn,
                { Kind: CityType.CONF_CITY_TYPE_S } => mFamous.isOn,
                _ => mWall.isOn,
            }
        );

    public void ShowCities()
    {
        // Hide this filter if there is nothing to filter.
        mCity.Owner.SetActive(holdings.Exists(IsCity));
        var cities = CityListFilter();
        mScroll.Fill(cities);
        mCityDecs.SetActive(cities.Count > 0);
        mNone.SetActive(cities.Count == 0);
        if (cities.Count > 0)
            SelectCityCell(cities.Find(static city => (city.CoordX, city.CorrdY) == mScrollSelIndex) ?? cities[0]);
    }

    void SelectCityCell(AllianceCityInfo city)
    {
        mScrollSelIndex = (city.CoordX, city.CorrdY);
        mScroll.SelectedIndex = mScroll.ObjectData?.IndexOf(city) ?? -1;
        mScroll.RefreshCells();
        OnClickCityName(city);
    }

    void OnClickMainPos(int x, int y) =>
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("UIAlliance_GoThere", x, y),
            MessageBoxType.OK_CANCEL,
            _ => Raise(ON_CLICK_MAINPOS, x, y),
            titleContent: "MainPanel_GoThere"
        );

    public void ShowRights() => ShowCities();

    // ---------- details

    void OnClickCityName(AllianceCityInfo city)
    {
        mName.text = AllianceCityCell.GetName(city);
        mIcon.OverrideSprite = city.isBuilding
            ? MapSprites.GetBuilding(city.Kind)
            : MapSprites.GetLand(city.Type, city.Level);
        var (description, bonus) = AllianceCityTexts.GetTexts(city);
        mDesc.text = description;
        mBuff.text = bonus == description ? "" : bonus;
        selectedCity = city;
        mRaise.Owner.SetActive(
            city is { IsFort: true, Level: > 0 } && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD)
        );
    }
}
