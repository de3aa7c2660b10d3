namespace Ordovan.GameLogic.UI;

/// <summary>The window with the player's armies and their totals.</summary>
[Layout("ArmyPanel")]
public sealed class ArmyPanel : IPanel
{
    /// <summary>Raised when the player wants to create an army.</summary>
    public const int CREATARMY = 100001;

    /// <summary>
    /// Raised when the player clicks an army or a saved army, with its <see cref="ArmyItemCellData"/>.
    /// </summary>
    public const int QUERYARMYINFO = 100002;

    /// <summary>Raised when the player opens the list of reserves.</summary>
    public const int SHOWREDIFSOURCE = 100003;

    /// <summary>Raised when the player clicks their power, to see how it can be increased.</summary>
    public const int SHOWFORCEINCREASE = 100004;

    /// <summary>
    /// Raised when the player switches the automatic defence of their cities on or off, with whether it is on.
    /// </summary>
    public const int SetAutoDefence = 100005;

    [Child("Close")]
    CButton mClose = null!;

    [Child("BtnIncForce")]
    CButton mBtnIncForce = null!;

    [Child("BtnIncForce/txtForce")]
    CText mForce = null!;

    [Child("TopInfo")]
    CButton BtnBigCheckArmy = null!;

    [Child("TopInfo/BtnCheckArmy")]
    CButton BtnCheckArmy = null!;

    [Child("TopInfo/Corp/Btn")]
    CButton mCostCropTipBtn = null!;

    [Child("TopInfo")]
    SceneObject mTopInfo = null!;

    [Child("CreatArmy")]
    CButton mCreatArmy = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect armyScrollRect = null!;

    [Child("None")]
    SceneObject mNone = null!;

    [Child("AutoDefend/Troggle")]
    CToggle mAutoDefToggle = null!;

    [Child("AutoDefend/DesBtn")]
    CButton mAutoDefTipBtn = null!;

    [Child("AutoRecruit/Troggle")]
    CToggle mAutoRecruitWhenLoadArmy = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        foreach (
            var (button, eventId) in new (CButton, int)[]
            {
                (mBtnIncForce, SHOWFORCEINCREASE),
                (mCreatArmy, CREATARMY),
                (BtnCheckArmy, SHOWREDIFSOURCE),
                (BtnBigCheckArmy, SHOWREDIFSOURCE),
            }
        )
            button.Clicked.Add(() => Raise(eventId));
        mCostCropTipBtn.Clicked.Add(static () => API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_CosumingCropTip")));
        mAutoDefTipBtn.Clicked.Add(static () => API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_AutoDefendTip")));
        mAutoDefToggle.onValueChanged.Add(toggle => Raise(SetAutoDefence, toggle.isOn));
        mAutoRecruitWhenLoadArmy.onValueChanged.Add(static toggle => API.Setting.AutoRecruitWhenLoadArmy = toggle.isOn);
        armyScrollRect.SetCellClass<ArmyRowCell>();
        Forward(armyScrollRect, QUERYARMYINFO);
    }

    public void FreshPanel(ArmyTotals totals, List<ArmyItemCellData> armies)
    {
        totals.Show(mTopInfo);
        armyScrollRect.SetObjectsToFill(armies);
        armyScrollRect.RefreshCells();
        mNone.SetActive(armies.Count == 0);
        mCreatArmy.LooksDisabled = totals.Armies >= totals.MaxArmies;
        RefreshForce();
        // Set the toggles without raising their events, because the player hasn't changed them.
        mAutoDefToggle.Set(API.Role.ArmiesDefendCity);
        mAutoRecruitWhenLoadArmy.Set(API.Setting.AutoRecruitWhenLoadArmy);
    }

    /// <summary>Shows the player's current power.</summary>
    public void RefreshForce()
    {
        if (API.DataService.Running<ForceIncreaseDataService>() is { } power)
            // "Your power {0}"
            mForce.text = API.Text.GetUIString("UI_ForceInc_02", (int)power.GetFight(out _, out _));
    }
}
