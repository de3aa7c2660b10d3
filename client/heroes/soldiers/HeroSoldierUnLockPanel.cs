namespace Ordovan.GameLogic.UI;

/// <summary>The window for unlocking soldiers from a hero's card, with the cards that it costs.</summary>
[Layout("HeroSoldierUnLockPanel")]
public sealed class HeroSoldierUnLockPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player unlocks soldiers. Values: the hero and the soldiers' SoldierLvType.</summary>
    public const int SOLDIER_UNLOCK = 1001;

    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Info")]
    SceneObject mInfoGo = null!;

    [Child("UI/Desc")]
    CText mDesc = null!;

    [Child("UI/Consume")]
    SceneObject mConsume = null!;

    [Child("UI/Consume/ExpendName")]
    CText mExpendName = null!;

    [Child("UI/Consume/ExpendNum")]
    CText mExpendNum = null!;

    [Child("UI/Consume/BtnGetWay")]
    CButton mBtnGetWay = null!;

    [Child("UI/btnUnLock")]
    CButton mBtnUnlock = null!;

    HeroSoldierSubInfoPanel mInfo = null!;
    General? mGeneral;
    int mSoldierLvType;

    /// <summary>
    /// Whether the hero couldn't lead the soldiers yet when the window opened. The window closes once the hero can,
    /// even if the answer was lost with the connection.
    /// </summary>
    bool wasLocked;

    bool CanLead =>
        mGeneral is { } hero
        && API.DataService.Running<HeroSoldierDataService>()
            ?.GetSoldierTypeByHeropos(hero.objIndex)
            .Exists(type => SoldierRules.LineOf(type) == SoldierRules.LineOf(mSoldierLvType)) == true;

    public override void OnStart()
    {
        base.OnStart();
        mInfo = new(mInfoGo, Deep);
        mBtnMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnGetWay.Clicked.Add(() => AcquiringWayPanelService.OpenForSoldiers(mSoldierLvType));
        mBtnUnlock.Clicked.Add(() =>
            SingleRequest.Send(
                mBtnUnlock.Owner,
                () => mSoldierLvType,
                () => Raise(SOLDIER_UNLOCK, mGeneral, mSoldierLvType)
            )
        );
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var soldiers = varStore?.Get<SoldiersOfHero>();
        mGeneral = soldiers?.Hero;
        mSoldierLvType = soldiers?.Soldiers ?? 0;
        wasLocked = !CanLead;
        Refresh();
    }

    public void Refresh()
    {
        if (
            wasLocked && CanLead
            || Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(mSoldierLvType) is not { } row
        )
        {
            Close();
            return;
        }
        mInfo.Show(mSoldierLvType, mGeneral);
        mDesc.text = API.Text.GetUIString("SoldierSubType_Desc" + row.SubType);
        var owned = MaterialInfoService.Count(row.UnlockConsume);
        mConsume.SetActive(row.UnlockConsume.Length > 0);
        mExpendName.text = HeroManager.GetName(row.UnlockConsume);
        mExpendNum.text = Wording.Cost(owned, row.UnlockConsumeValue);
        mBtnUnlock.Interactable = row.UnlockConsume.Length == 0 || owned >= row.UnlockConsumeValue;
    }

    public override void OnDestroy()
    {
        mInfo.OnDestroy();
        base.OnDestroy();
    }
}
