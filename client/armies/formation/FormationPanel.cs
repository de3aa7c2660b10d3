namespace Ordovan.GameLogic.UI;

/// <summary>
/// The editor for the armies of the player's cities, where new armies are created and armies can be saved.
/// </summary>
[Layout("FormationPanel")]
public sealed class FormationPanel : FormationEditorPanel
{
    /// <summary>Not in use: the event that asks for the number of cities.</summary>
    public const int QUERY_CITY_COUNT = 1014;

    /// <summary>Raised when the player opens the saved armies, with the UID of the city.</summary>
    public const int OPEN_SAVEFORMATION = 1016;

    /// <summary>
    /// Raised when a city is chosen, by the player or when the panel opens, with its index in the list.
    /// </summary>
    public const int SELECT_CITY = 1020;

    [Child("UI/CreatPanel/CityDropdown")]
    CButton mCityButton = null!;

    [Child("UI/CreatPanel/CityDropdown/Label")]
    CText mCityLabel = null!;

    [Child("UI/CreatPanel/CityDropdown/CityList")]
    SceneObject mCityList = null!;

    [Child("UI/CreatPanel/CityDropdown/CityList/CloseCityList")]
    CButton mCloseCityList = null!;

    [Child("UI/CreatPanel/CityDropdown/CityList/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mCityScroll = null!;

    [Child("UI/CreatPanel/btnReadFormation")]
    CButton mReadFormation = null!;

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
        mCityScroll.On<int>(CityArmyInfoCell.OnSelect, ChooseCity);
        mReadFormation.Clicked.Add(() => Raise(OPEN_SAVEFORMATION, mStrCityID));
    }

    /// <summary>Hides the button for saved armies once a leader is chosen, because they include a leader.</summary>
    protected override void ShowLeader(bool isChosen)
    {
        base.ShowLeader(isChosen);
        mReadFormation.Owner.SetActive(!isChosen);
    }

    // ---------- city

    /// <summary>
    /// Shows the cities. If none is selected, it selects the main city, or the first city with room if the main city is
    /// full.
    /// </summary>
    public void FreshCityArmyInfo(List<CityArmyInfo> cities)
    {
        mCityArmyList = cities;
        if (cities.Count == 0)
            return;
        mCitySelectIndex =
            mStrCityID.Length > 0 ? cities.FindIndex(city => city.CityUID == mStrCityID) : FindDefaultIndex(cities);
        if (City is not { } chosenCity)
            return;
        foreach (var city in cities)
            city.bSelect = city == chosenCity;
        SetArmyMax(chosenCity.CityArmyMaxCount);
        mCityLabel.text = chosenCity.CityName;
        mCityScroll.Fill(cities);
        if (mStrCityID.Length > 0)
            return;
        mStrCityID = chosenCity.CityUID;
        Raise(SELECT_CITY, mCitySelectIndex);
    }

    static int FindDefaultIndex(List<CityArmyInfo> cities)
    {
        var index = cities.FindIndex(static city => city is { IsMainCity: true, LeftArmyCount: > 0 });
        if (index < 0)
            index = cities.FindIndex(static city => city.LeftArmyCount > 0);
        return Math.Max(0, index);
    }

    void ChooseCity(int index)
    {
        if (index != mCitySelectIndex)
        {
            if (mCityArmyList.ElementAtOrDefault(index) is not { LeftArmyCount: > 0 } city)
                return;
            mStrCityID = city.CityUID;
            FreshCityArmyInfo(mCityArmyList);
        }
        mCityList.SetActive(false);
        Raise(SELECT_CITY, mCitySelectIndex);
    }

    /// <summary>
    /// Shows an empty army of the selected city, or the city's first army when it has no room for another one.
    /// </summary>
    public void ShowEmptyArmy()
    {
        var army = GetEmptyArmy(out _);
        ShowEmptyArmy(army.Length > 0 ? army : mArmyList.FirstOrDefault()?.strUID ?? "");
    }

    /// <summary>
    /// Returns the UID of an empty army in the city, preferably the one that is shown; an empty string when there is
    /// none.
    /// </summary>
    /// <param name="remainingArmies">How many more armies the player can create there.</param>
    public string GetEmptyArmy(out int remainingArmies)
    {
        remainingArmies = City is null ? 0 : RemainingArmies;
        if (remainingArmies == 0)
            return "";
        var emptyArmy = mArmyList
            .Where(static army => !army.HasLeader)
            .OrderByDescending(army => army.strUID == mStrArmyID)
            .FirstOrDefault();
        return emptyArmy?.strUID ?? "";
    }

    // ---------- disbanding

    /// <summary>
    /// Asks the player to confirm that the army is disbanded. If several armies of the city are idle, the player can
    /// also disband all of these.
    /// </summary>
    protected override void AskToDisband()
    {
        var idleArmies = mArmyList.Where(static army => army is { HasLeader: true, IsAtHome: true }).ToList();
        if (idleArmies.Count < 2)
            ConfirmDisband();
        else
            API.CommonUI.UISelPanelSvr?.ShowSelPanel(
                [
                    new(API.Text.GetUIString("UI_DismissOne"), () => SendRemove(mStrArmyID, ArmyRules.Leader)),
                    new(API.Text.GetUIString("UI_DismissAll"), () =>
                    {
                        foreach (var army in idleArmies)
                            SendRemove(army.strUID, ArmyRules.Leader);
                    }),
                ],
                API.Text.GetUIString("Army_Disbanded")
            );
    }
}
