namespace Ordovan.GameLogic.UI;

/// <summary>The list of the alliance's forts, nearest first.</summary>
[Layout("ChooseFortPanel")]
public sealed class ChooseFortPanel : IPanel
{
    const int MostInSight = 3;
    const int CellStep = 364;

    [Child("UI/BGMask")]
    CButton mBtnCloseBG = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Text (1)")]
    CText mTitleTxt = null!;

    [Child("UI/Warning")]
    CText mWarningTxt = null!;

    [Child("UI/FortScroll")]
    LoopHorizontalScrollRect FortScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnCloseBG.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        FortScroll.SetCellClass<FortItemCell>();
        foreach (var tap in new int[] { FortItemCell.OnClickFortItemEvent, FortItemCell.OnClickFortCityEvent })
            Forward(FortScroll, tap);
    }

    public override void OnShow(VarStore? varStore)
    {
        mWarningTxt.Owner.SetActive(false);
        var isDefence = varStore?.Get<ChooseFortPanelService.Arguments>()?.Purpose == MarchType.PURPOSE_TYPE_Defend;
        mTitleTxt.text = API.Text.GetUIString(isDefence ? "UIRedeploy63" : "UIRedeploy62");
        base.OnShow(varStore);
    }

    /// <summary>Fills the list of forts.</summary>
    /// <param name="ofOthers">Whether the target belongs to somebody outside the alliance.</param>
    public void UpdateFort(List<FortItemCellData> forts, bool ofOthers)
    {
        // Make the list only as wide as the forts need, so that a few forts are centred.
        if (FortScroll.Transform is CanvasRect box)
            box.Size = box.Size with { X = Math.Clamp(forts.Count, 1, MostInSight) * CellStep };
        FortScroll.SetObjectsToFill(forts);
        FortScroll.RefillCells();
        mWarningTxt.Owner.SetActive(forts.Count == 0);
        mWarningTxt.text = API.Text.GetUIString(ofOthers ? "UI_NoneFort" : "UI_NoneFort2");
    }
}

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

    const int FullStamina = 100;

    [Child("BaseFort/Fort/Component/Mask/Icon")]
    CRawImage mImageBuild = null!;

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

    /// <summary>The reason why no army can march from this fort, or empty.</summary>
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
        API.UITools.SetRawImage(mImageBuild, ResourceDefine.AllianceBuildPath, fort.Picture, "default");
        mCityNameTxt.text = fort.mCityName;
        PhyPowerItem.Fill(mTroopsSlider, mTroopsCountTxt, fort.mUseableTroopsCount, fort.mTroopsCountLimit);
        if (fort.mUseableTroopsCount == 0)
            mTroopsCountTxt.text = API.Text.GetUIString("StaticsFontColorRed2", mTroopsCountTxt.text);
        PhyPowerItem.Fill(mPhySlider, mPhyTxt, fort.mTroopsPhy, FullStamina);
        mDistanceTxt.text = fort.Distance.ToString();
        ShowWay(fort);
    }

    void ShowWay(FortItemCellData fort)
    {
        var tooLow = fort.nBuildLevel < fort.NeededLevel;
        var time = "UI_QuestionMask";
        var isInReach = true;
        if (!fort.InReach)
        {
            time = "ChooseArmyPanel_CantReach";
            isInReach = false;
        }
        else if (index < RowsWithTime && fort.mTroopsSpeed > 0)
        {
            isInReach = fort.Reach(out var seconds, out _) == FighterHelper.Reachable;
            mMovTimeTxt.text = Countdown.Write(seconds);
            time = isInReach ? "" : "ChooseArmyPanel_CantReach";
        }
        if (time.Length > 0)
            mMovTimeTxt.text = API.Text.GetUIString(time);
        // A fort whose armies aren't ready can still be opened, because the player can refill their soldiers there.
        obstacle = "";
        if (tooLow)
            obstacle = API.Text.GetUIString("UI_WarSelPanel11", fort.NeededLevel);
        else if (fort.mTroopsCountLimit == 0)
            obstacle = API.Text.GetUIString("Fort_None");
        else if (!isInReach)
            obstacle = API.Text.GetUIString("ChooseArmyPanel_CantReach");
        mItemBtn.LooksDisabled = obstacle.Length > 0;
        mStateObj.SetActive(tooLow);
        mStateTxt.text = obstacle;
    }
}
