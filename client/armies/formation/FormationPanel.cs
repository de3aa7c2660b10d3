namespace Ordovan.GameLogic.UI;

/// <summary>The armies of the player's cities: they are raised here, and what they are like can be kept for later.</summary>
[Layout("FormationPanel")]
public sealed class FormationPanel() : FormationEditorPanel("FormationPanel")
{
    public const int QUERY_CITY_COUNT = 1014, OPEN_SAVEFORMATION = 1016, SELECT_CITY = 1020;

    [Child("UI/CreatPanel/CityDropdown")] CButton mCityButton = null!;
    [Child("UI/CreatPanel/CityDropdown/Label")] CText mCityLabel = null!;
    [Child("UI/CreatPanel/CityDropdown/CityList")] SceneObject mCityList = null!;
    [Child("UI/CreatPanel/CityDropdown/CityList/CloseCityList")] CButton mCloseCityList = null!;
    [Child("UI/CreatPanel/CityDropdown/CityList/LoopVerticalScrollRect")] LoopVerticalScrollRect mCityScroll = null!;
    [Child("UI/CreatPanel/btnReadFormation")] CButton mReadFormation = null!;

    List<CityArmyInfo> mCityArmyList = [];
    int mCitySelectIndex = -1;

    protected override bool CanAdd => true;
    CityArmyInfo? City => mCityArmyList.ElementAtOrDefault(mCitySelectIndex);

    public override void OnStart()
    {
        base.OnStart();
        mCityButton.Clicked.Add(() => mCityList.SetActive(true));
        mCloseCityList.Clicked.Add(() => mCityList.SetActive(false));
        mCityScroll.SetCellClass<CityArmyInfoCell>();
        mCityScroll.On(CityArmyInfoCell.OnSelect, data => Choose(data.GetInt(0)));
        mReadFormation.Clicked.Add(() => DispatchEvent(new BubbleEvent(OPEN_SAVEFORMATION, VarStores.Of(mStrCityID))));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mSaveFormation.Owner.SetActive(mGoto.Owner.ActiveSelf);
    }

    /// <summary>A saved formation brings its own leader.</summary>
    protected override void ShowLeader(bool chosen)
    {
        base.ShowLeader(chosen);
        mReadFormation.Owner.SetActive(!chosen);
    }

    // ---------- the city

    /// <summary>Without a wish the main city is taken when it has room, else the first that has.</summary>
    public void FreshCityArmyInfo(List<CityArmyInfo> cities)
    {
        mCityArmyList = cities;
        if (cities.Count == 0) return;
        mCitySelectIndex = mStrCityID.Length > 0 ? cities.FindIndex(city => city.CityUID == mStrCityID)
            : Math.Max(0, cities.FindIndex(static city => city is { IsMainCity: true, LeftArmyCount: > 0 }) is >= 0 and var main ? main
                : cities.FindIndex(static city => city.LeftArmyCount > 0));
        if (City is not { } chosen) return;
        foreach (var city in cities) city.bSelect = city == chosen;
        SetArmyMax(chosen.CityArmyMaxCount);
        mCityLabel.text = chosen.CityName;
        mCityScroll.SetObjectsToFill(cities);
        mCityScroll.RefillCells();
        if (mStrCityID.Length > 0) return;
        mStrCityID = chosen.CityUID;
        DispatchEvent(new BubbleEvent(SELECT_CITY, VarStores.Of(mCitySelectIndex)));
    }

    void Choose(int index)
    {
        if (index != mCitySelectIndex)
        {
            if (mCityArmyList.ElementAtOrDefault(index) is not { LeftArmyCount: > 0 } city) return;
            mStrCityID = city.CityUID;
            FreshCityArmyInfo(mCityArmyList);
        }
        mCityList.SetActive(false);
        DispatchEvent(new BubbleEvent(SELECT_CITY, VarStores.Of(mCitySelectIndex)));
    }

    /// <summary>Another city was chosen for the new army. One that holds no more shows what it has.</summary>
    public void ShowEmptyArmy() => ShowEmptyArmy(GetEmptyArmy(out _) is { Length: > 0 } empty ? empty : mArmyList.FirstOrDefault()?.strUID ?? "");

    /// <summary>
    /// An army of the city that nobody leads, the one in sight before others, and how many more the player may raise there; empty when there is none.
    /// </summary>
    public string GetEmptyArmy(out int left)
    {
        left = City is null ? 0 : LeftToRaise;
        return left > 0 ? mArmyList.Where(static army => army.generalUID.Length == 0).OrderByDescending(army => army.strUID == mStrArmyID)
            .FirstOrDefault()?.strUID ?? "" : "";
    }

    // ---------- going

    /// <summary>Where several armies are at home, all of them can go at once.</summary>
    protected override void AskToDissolve()
    {
        var idle = mArmyList.Where(static army => army.generalUID.Length > 0 && army.GetMoveStatus() == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL).ToList();
        if (idle.Count < 2) AskToDissolveThis();
        else
            API.CommonUI.UISelPanelSvr?.ShowSelPanel(VarStores.Of(
                API.Text.GetUIString("UI_DismissOne"), (Action)(() => SendRemove(mStrArmyID, Leader)), false,
                API.Text.GetUIString("UI_DismissAll"), (Action)(() => { foreach (var army in idle) SendRemove(army.strUID, Leader); }), false),
                API.Text.GetUIString("Army_Disbanded"));
    }
}
