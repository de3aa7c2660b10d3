/*
 * Fills one list row from an ArmyItemCellData and turns clicks on it into events or a jump on the
 * map. SetData does the drawing: it borrows a hero item from API.CommonUI on first use, keeps it
 * for later calls, and Destroy hands it back. The click handlers are attached once in Init and
 * read m_data when they run, so they act on the row's current data. A cell without an army is a
 * saved army, and several parts of the row are chosen by that difference.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The row of an army or of a saved army.</summary>
[Layout("ArmyItemCell")]
public class ArmyItemCell : ScrollCellBase
{
    static readonly Color unavailableColor = new(0.5f, 0.5f, 0.5f);
    static readonly Color availableColor = Colors.White;

    [Child("Open")]
    CButton mOpen = null!;

    [Child("BaseHero")]
    SceneObject mHeroPlace = null!;

    [Child("imgSelected")]
    SceneObject mSelectGo = null!;

    [Child("Layout/imgPosBg")]
    SceneObject mCityNameGo = null!;

    [Child("Layout/imgPosBg/btnGoTo")]
    CButton mGoto = null!;

    [Child("Layout/imgPosBg/btnGoTo/txtCityName")]
    CText CityName = null!;

    [Child("Layout/imgPosBg/btnGoTo/ImgCityIconBg")]
    CImage mImgCityIconBg = null!;

    [Child("Layout/imgPosBg/btnGoTo/ImgCityIcon")]
    CImage mImgCityIcon = null!;

    [Child("Layout/imgPosBg/txtPosiiton")]
    CText mPosition = null!;

    [Child("Layout/SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("Layout/SliderTroops/SliderText")]
    CText mNum = null!;

    [Child("Layout/SliderPhyPower")]
    Slider mSliderPhyPower = null!;

    [Child("Layout/SliderPhyPower/SliderText")]
    CText mSliderPhyPowerText = null!;

    [Child("Layout/Formaiton")]
    SceneObject mFormationNameGo = null!;

    [Child("Layout/Formaiton/F/FormationName")]
    CText mFormationNameTxt = null!;

    HeroItem? mHeroItem;

    public override void Init()
    {
        base.Init();
        mOpen.Clicked.Add(OnArmyClickHandler);
        mGoto.Clicked.Add(GotoTargetHandler);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Without a leader nothing below runs, so the row keeps what it showed before.
        if (value is not ArmyItemCellData { mGeneral: { } hero } cell)
            return;
        mHeroItem ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        mHeroItem?.Init(OnArmyClickHandler);
        mHeroItem?.SetData(hero, showPhotoByGained: true);
        mSelectGo.SetActive(Selected);
        ShowCurrent(cell);
        // A saved army has no soldiers of its own, so its troop bar is hidden even if its leader
        // has a maximum above 0.
        mSliderTroops.Owner.SetActive(hero.nMaxSoldiers > 0 && cell.army is not null);
        PhyPowerItem.Fill(mSliderTroops, mNum, hero.nCurSoldiers, hero.nMaxSoldiers);
        mSliderPhyPower.Owner.SetActive(hero.nMaxStamina > 0);
        PhyPowerItem.Fill(mSliderPhyPower, mSliderPhyPowerText, hero);
        var (state, until) = GetState(cell, hero);
        mHeroItem?.SetTextGeneralState(state);
        mHeroItem?.SetHeroIconColor(state.Length > 0 ? unavailableColor : availableColor);
        // The second argument is false only for an army away from home; a saved army gives null,
        // and null != false is true. The callback reads m_data when it runs, not the value passed
        // to this call.
        mHeroItem?.SetTime(until - GameTime.GetServerTimestamp, cell.army?.IsAtHome != false, () => SetData(m_data));
        mOpen.Interactable = !cell.bIsLoadFormationData;
    }

    /// <summary>
    /// Returns the state that the row shows, such as "Wounded", and the server time when it ends. The text is empty if
    /// there is nothing to show, and the time is 0 or in the past if it is unknown.
    /// </summary>
    static (string Text, long Until) GetState(ArmyItemCellData cell, General hero)
    {
        // An army's own state takes precedence; only saved armies get as far as the loading text
        // or the leader's reason.
        if (cell.army is { } army)
            return (army.StateText, army.StateEnds);
        if (cell.bIsLoadFormationData)
            return (API.Text.GetUIString("UI_LoadingArmy"), 0);
        return GeneralInfoService.GetUnavailableReason(hero);
    }

    void ShowCurrent(ArmyItemCellData cell)
    {
        // The position text and the go-to button are children of this object, so an empty city
        // name hides them too.
        mCityNameGo.SetActive(cell.mCityName.Length > 0);
        CityName.text = cell.mCityName;
        mPosition.text = cell.army?.HomePlace ?? "";
        mFormationNameGo.SetActive(cell.mFormationName.Length > 0);
        mFormationNameTxt.text = cell.mFormationName;
        ShowHome(cell, mImgCityIconBg, mImgCityIcon);
    }

    /// <summary>Shows the icon of the place where an army lives.</summary>
    public static void ShowHome(ArmyItemCellData cell, CImage background, CImage icon)
    {
        // A saved army has no ArmyPos, so CITY_PRESIDENT stands in and leads to the default case,
        // where CityUID picks the main or auxiliary city icon.
        var (backgroundSprite, iconSprite) = (cell.army?.ArmyPos ?? ARMY_POS.CITY_PRESIDENT) switch
        {
            ARMY_POS.GUILD_FORT => ("UI_FuncBtn_4", "UI_BuildFunc_Fortess"),
            ARMY_POS.GUILD_BARRACKS => ("UI_FuncBtn_4", "UI_BuildFunc_AllianceBarracks"),
            _ => (
                "UI_FuncBtn_1",
                cell.CityUID == API.Role.MainCityUID ? "UI_BuildFunc_SetMain" : "UI_BuildFunc_Auxiliary"
            ),
        };
        background.ChangeSprite(backgroundSprite);
        icon.ChangeSprite(iconSprite);
    }

    void OnArmyClickHandler()
    {
        if (m_data is ArmyItemCellData { mGeneral: not null } cell)
            Raise(ArmyPanel.QUERYARMYINFO, cell);
    }

    /// <summary>
    /// Shows the army's home on the map. Outside the world map, and for a saved army, the click counts as one on
    /// the row.
    /// </summary>
    void GotoTargetHandler()
    {
        if (m_data is not ArmyItemCellData { army: { } army } || API.Scene.CurSceneType != SceneType.MainScene)
        {
            // This is a separate button, so it must check for itself that the row isn't locked by
            // loading.
            if (mOpen.Interactable)
                OnArmyClickHandler();
            return;
        }
        API.UIService.Close<ArmyPanelService>();
        ArmyPanelService.ShowHome(army);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        // Clearing the field makes a later SetData borrow a new item instead of using the returned
        // one.
        mHeroItem = null;
        base.Destroy();
    }
}
