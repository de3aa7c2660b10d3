namespace Ordovan.GameLogic.UI;

/// <summary>The row of a fort from which the player can send armies, with its distance.</summary>
[Layout("FortItemCell")]
public sealed class FortItemCell : ScrollCellBase
{
    /// <summary>Raised when the player chooses the fort, with its <see cref="FortItemCellData"/>.</summary>
    public const int OnClickFortItemEvent = 1001;

    /// <summary>
    /// Raised when the player wants to see the fort on the map, with its <see cref="FortItemCellData"/>.
    /// </summary>
    public const int OnClickFortCityEvent = 1002;

    /// <summary>
    /// The number of rows that show a marching time. For forts further away, the path is searched only when the player
    /// chooses them.
    /// </summary>
    const int RowsWithTime = 3;

    [Child("BaseFort/Fort/Component/Mask/Icon")]
    CRawImage mImageBuild = null!;

    [Child("BaseFort/Fort/Component/Mask/Land")]
    CRawImage mLand = null!;

    [Child("BaseFort/Fort/Component/imgFrame")]
    CButton mItemBtn = null!;

    [Child("BaseFort/state")]
    SceneObject mStateObj = null!;

    [Child("BaseFort/state/Text")]
    CText mStateTxt = null!;

    [Child("CityBtn")]
    CButton mCityBtn = null!;

    [Child("CityBtn/txtCityName")]
    CText mCityNameTxt = null!;

    [Child("Time/txtTime")]
    CText mMovTimeTxt = null!;

    [Child("Distance/txtDistance")]
    CText mDistanceTxt = null!;

    [Child("SliderTroops")]
    Slider mTroopsSlider = null!;

    [Child("SliderTroops/SliderText")]
    CText mTroopsCountTxt = null!;

    [Child("SliderPhyPower")]
    Slider mPhySlider = null!;

    [Child("SliderPhyPower/SliderText")]
    CText mPhyTxt = null!;

    /// <summary>The reason why the player can't choose this fort, or empty.</summary>
    string obstacle = "";

    public override void Init()
    {
        base.Init();
        mItemBtn.Clicked.Add(() =>
        {
            if (obstacle.Length > 0)
                API.CommonUI.ShowSystemText(obstacle);
            else
                Raise(OnClickFortItemEvent, m_data);
        });
        mCityBtn.Clicked.Add(() => Raise(OnClickFortCityEvent, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FortItemCellData fort)
            return;
        FortPicture.Show(fort.Building, mImageBuild, mLand);
        mCityNameTxt.text = fort.mCityName;
        PhyPowerItem.Fill(mTroopsSlider, mTroopsCountTxt, fort.mUseableTroopsCount, fort.mTroopsCountLimit);
        if (fort.mUseableTroopsCount == 0)
            mTroopsCountTxt.text = API.Text.GetUIString("StaticsFontColorRed2", mTroopsCountTxt.text);
        PhyPowerItem.Fill(mPhySlider, mPhyTxt, fort.mTroopsPhy, MarchPrice.FullStamina);
        mDistanceTxt.text = fort.Distance.ToString();
        ShowReachability(fort);
    }

    void ShowReachability(FortItemCellData fort)
    {
        var isLevelTooLow = fort.nBuildLevel < fort.NeededLevel;
        var isInReach = fort.InReach;
        var time = API.Text.GetUIString("UI_QuestionMask");
        if (isInReach && index < RowsWithTime && fort.mTroopsSpeed > 0)
        {
            var way = fort.FindWay();
            isInReach = way.IsOpen;
            time = Countdown.Write(way.Seconds);
        }
        mMovTimeTxt.text = isInReach ? time : API.Text.GetUIString("ChooseArmyPanel_CantReach");
        // A fort whose armies aren't ready can still be opened, because the player can fill them up with soldiers
        // there.
        obstacle = "";
        if (isLevelTooLow)
            obstacle = API.Text.GetUIString("UI_WarSelPanel11", fort.NeededLevel); // "Needs level {0}"
        else if (fort.mTroopsCountLimit == 0)
            obstacle = API.Text.GetUIString("Fort_None");
        else if (!isInReach)
            obstacle = API.Text.GetUIString("ChooseArmyPanel_CantReach");
        mItemBtn.LooksDisabled = obstacle.Length > 0;
        mStateObj.SetActive(isLevelTooLow);
        mStateTxt.text = obstacle;
    }
}
