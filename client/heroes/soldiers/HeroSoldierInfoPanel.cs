namespace Ordovan.GameLogic.UI;

/// <summary>Describes soldiers, also as those that they can be promoted to.</summary>
[Layout("HeroSoldierInfoPanel")]
public sealed class HeroSoldierInfoPanel() : IPanel("HeroSoldierInfoPanel")
{
    const int Levels = 100, PromotedLevel = 7, PromotingColor = 4;

    [Child("Mask")] CButton mBtnMask = null!;
    [Child("UI/BtnClose")] CButton mBtnClose = null!;
    [Child("UI/tips/Btn")] CButton mBtnAcquire = null!;
    [Child("UI/btnEvoReview")] CButton mBtnEvoReview = null!;
    [Child("UI/SubUI")] SceneObject mSubUI = null!;

    HeroSoldierSubInfoPanel mInfo = null!;
    General? mGeneral;
    int mSoldierLvType;
    bool mIsEvoState;

    static DSoldierEvoInfo? Evolution(int soldierLvType) => API.Serial.GetXmlSerializer<DSoldierEvoSer>()?.GetUpgradeBySoldierLvType(soldierLvType);

    public override void OnStart()
    {
        base.OnStart();
        mInfo = new(mSubUI);
        mBtnMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnEvoReview.Clicked.Add(OnEvoReview);
        mBtnAcquire.Clicked.Add(() => API.UIService.Open<AcquiringWayPanelService>(VarStores.Of(0, mSoldierLvType, mGeneral)));
    }

    /// <param name="varStore">The level type, and the hero who leads them or nothing.</param>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.GetCount() > 1 ? varStore.GetObject(1) as General : null;
        UpdateUI(varStore?.GetInt(0) ?? 0);
    }

    public override void OnDestroy()
    {
        if (UIPrefab is not null) mInfo.OnDestroy();
        base.OnDestroy();
    }

    void UpdateUI(int soldierLvType)
    {
        if (API.Serial.GetSerializer<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(soldierLvType) is not { } row)
        {
            Close();
            return;
        }
        mSoldierLvType = soldierLvType;
        mInfo.Open(VarStores.Of(soldierLvType, mGeneral));
        mBtnAcquire.Owner.SetActive(mGeneral is null && ShellService.Replaced<AcquiringWayPanelService>());
        mBtnEvoReview.Owner.SetActive(!mIsEvoState && API.Role.IsNewWorld2 && row.Color >= PromotingColor && Evolution(soldierLvType) is not null);
    }

    void OnEvoReview()
    {
        if (Evolution(mSoldierLvType) is not { } evolution) return;
        mIsEvoState = true;
        UpdateUI(evolution.TargetSoldierLvType / Levels * Levels + Math.Max(mSoldierLvType % Levels, PromotedLevel));
    }
}
