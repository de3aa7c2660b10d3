namespace Ordovan.GameLogic.UI;

/// <summary>The panel that confirms a group march: which armies can go, how long it takes, and what it costs.</summary>
[Layout("ChooseFortSurePanel")]
public sealed class ChooseFortSurePanel : IPanel
{
    /// <summary>Raised when the player sends the fort's armies on the group march.</summary>
    public const int OnClickFunHandler = 2001;

    /// <summary>Raised when the player wants to fill the fort's armies with soldiers.</summary>
    public const int OnClickReinforce = 2002;

    /// <summary>The number of alliance orders before the server has sent it.</summary>
    public const int UnknownOrders = -1;

    const string Info = "UI/SurePanel/CityInfoRight/InfoLayout/";

    [Child("UI/BGMask")]
    CButton mMask = null!;

    [Child("UI/SurePanel/CloseBtn")]
    CButton mBtnClose = null!;

    [Child("UI/SurePanel/Title")]
    CText mTitle = null!;

    [Child("UI/SurePanel/Icon")]
    CRawImage mIcon = null!;

    [Child("UI/SurePanel/View/Land")]
    CRawImage mLand = null!;

    [Child("UI/SurePanel/CityInfoRight/EndPoint/EndPoint")]
    CText mTargetPos = null!;

    [Child(Info + "ArmySpeed/Value")]
    CText ArmySpeed = null!;

    [Child(Info + "PowerCost/Value")]
    CText PowerCost = null!;

    [Child(Info + "CostTime/Value")]
    CText mArmyCostTime = null!;

    [Child(Info + "ReachTime/Value")]
    CText mArmyReachTime = null!;

    [Child(Info + "TiredArmies/Value")]
    CText mTiredArmiesTxt = null!;

    [Child(Info + "MovingArmies/Value")]
    CText mMovingArmiesTxt = null!;

    [Child(Info + "HurtArmies/Value")]
    CText mHurtArmiesTxt = null!;

    [Child(Info + "FullSupArmies/Value")]
    CText mFullSupArmiesTxt = null!;

    [Child(Info + "NotFullSoldiersArmies/Value")]
    CText mNotFullSoldiersTxt = null!;

    [Child(Info + "AllianceOrder/Value")]
    CText mAllianceOrderTxt = null!;

    [Child("UI/SurePanel/BtnSureChuZheng")]
    CButton mBtnFun = null!;

    [Child("UI/SurePanel/BtnSureChuZheng/Text")]
    CText mTextFun = null!;

    [Child("UI/SurePanel/BtnReinforcement")]
    CButton mReinforceBtn = null!;

    [Child("UI/SurePanel/NotCloseChooseArmyPanelToggle/Toggle")]
    CToggle mNotCloseChooseArmyPanelToggle = null!;

    /// <summary>The text key of the reason why the armies can't march, or null.</summary>
    string? obstacleKey;

    public SceneObject SendButton => mBtnFun.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnFun.Clicked.Add(() =>
        {
            if (obstacleKey is not null)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(obstacleKey));
            else
                Raise(OnClickFunHandler);
        });
        mReinforceBtn.Clicked.Add(() =>
        {
            if (mReinforceBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetSysString(Recruits.RanksAreFull));
            else
                Raise(OnClickReinforce);
        });
        mNotCloseChooseArmyPanelToggle.Set(API.Setting.NotCloseChoArmyPanel);
        mNotCloseChooseArmyPanelToggle.onValueChanged.Add(static toggle =>
            API.Setting.NotCloseChoArmyPanel = toggle.isOn
        );
    }

    /// <summary>Shows the group march from a fort to the target, with its duration and price.</summary>
    /// <param name="orders">How much the alliance has of the currency "alliance orders", or <see
    /// cref="UnknownOrders"/>.</param>
    public void UpdateUI(FortItemCellData fort, string target, int orders)
    {
        var way = fort.FindWay();
        mTitle.text = fort.mCityName;
        FortPicture.Show(fort.Building, mIcon, mLand);
        mTargetPos.text = Island.WritePlace(target, fort.DesPos.x, fort.DesPos.y);
        mTextFun.text = API.Text.GetUIString(
            fort.marchType == MarchType.PURPOSE_TYPE_Defend ? "Redeploy_ZhuJun" : "UIChooseArmy6" // "March"
        );
        ArmySpeed.text = Wording.Decimal(fort.mTroopsSpeed);
        PowerCost.text = $"{MarchKind.GetStaminaCost(fort.marchType)}";
        ShowTime(fort, way);
        mMovingArmiesTxt.text = $"{fort.movingArmyAmount}";
        mTiredArmiesTxt.text = $"{fort.tiredArmyAmount}";
        mHurtArmiesTxt.text = $"{fort.hurtArmyAmount}";
        mNotFullSoldiersTxt.text = $"{fort.soldiersNotFullAmount}";
        mFullSupArmiesTxt.text =
            fort.mUseableTroopsCount > 0
                ? $"{fort.mUseableTroopsCount}"
                : API.Text.GetUIString("StaticsFontColorRed2", fort.mUseableTroopsCount);
        mAllianceOrderTxt.text =
            orders == UnknownOrders
                ? API.Text.GetUIString("UI_QuestionMask")
                : Wording.Cost(orders, FortRules.OrdersPerAction);
        obstacleKey = FindObstacle(fort, way, orders);
        mBtnFun.Interactable = orders != UnknownOrders;
        mBtnFun.LooksDisabled = obstacleKey is not null;
        mReinforceBtn.LooksDisabled = fort.soldiersNotFullAmount == 0;
    }

    /// <summary>Shows how long the armies march, and when they arrive.</summary>
    void ShowTime(FortItemCellData fort, MarchWay way)
    {
        if (way.IsOpen)
        {
            mArmyCostTime.text = Countdown.Write(way.Seconds);
            mArmyReachTime.text = Wording.Clock(GameTime.GetServerTimestamp + way.Seconds);
            return;
        }
        // Without armies that are ready, their speed isn't known.
        var reason = API.Text.GetUIString(fort.mTroopsSpeed > 0 ? "ChooseArmyPanel_CantReach" : "UI_QuestionMask");
        mArmyCostTime.text = reason;
        mArmyReachTime.text = reason;
    }

    /// <summary>Returns the text key of the reason why the armies can't march, or null if they can.</summary>
    static string? FindObstacle(FortItemCellData fort, MarchWay way, int orders)
    {
        if (fort.mUseableTroopsCount == 0)
            return FortRules.NobodyReady;
        if (!way.IsOpen)
            return MarchRefusals.NoRoute;
        return orders < FortRules.OrdersPerAction ? OrderStock.TooSmall : null;
    }
}
