namespace Ordovan.GameLogic.UI;

/// <summary>
/// The base of windows that compare a hero's soldiers with others that the hero could lead, and show the price.
/// </summary>
public abstract class HeroSoldierChangeBase : IPanel, IFollowsPurse
{
    /// <summary>The number of lines for cards in the price.</summary>
    const int MaxPricedCards = 2;

    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Info0")]
    SceneObject mInfo0 = null!;

    [Child("UI/Arrow")]
    SceneObject mArrow = null!;

    [Child("UI/Info1")]
    SceneObject mInfo1 = null!;

    [Child("UI/btnUnLock")]
    protected CButton mBtnAct = null!;

    [Child("UI/Expend", Optional = true)]
    Transform? mExpend;

    HeroSoldierSubInfoPanel mBefore = null!;
    HeroSoldierSubInfoPanel mAfter = null!;

    protected General? mGeneral { get; private set; }
    protected int mSoldierLvType { get; set; }

    protected static SoldierLvTypeInfo? FindRow(int soldierLvType) =>
        Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(soldierLvType);

    public override void OnStart()
    {
        base.OnStart();
        mBefore = new(mInfo0, Deep);
        mAfter = new(mInfo1, Deep);
        mBtnMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnAct.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                Act(hero);
        });
        OpenSourcesOnClick("BtnGetWay", () => PricedSoldiers);
        OpenSourcesOnClick("BtnGetWay2", () => mSoldierLvType);
    }

    void OpenSourcesOnClick(string button, Func<int> soldiers) =>
        mExpend
            ?.Find(button)
            ?.Owner.Get<CButton>()
            ?.Clicked.Add(() => AcquiringWayPanelService.OpenForSoldiers(soldiers()));

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var soldiers = varStore?.Get<SoldiersOfHero>();
        mGeneral = soldiers?.Hero;
        mSoldierLvType = soldiers?.Soldiers ?? 0;
        Refresh();
    }

    public void Refresh()
    {
        mGeneral = GeneralInfoService.GetLatest(mGeneral);
        if (mGeneral is { } hero)
            Fill(hero);
        else
            Close();
    }

    public override void OnDestroy()
    {
        mBefore.OnDestroy();
        mAfter.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>
    /// The soldiers whose card comes first in the price. The second card always belongs to the current soldiers.
    /// </summary>
    protected virtual int PricedSoldiers => mSoldierLvType;

    protected abstract void Fill(General hero);
    protected abstract void Act(General hero);

    protected void SetSoldierInfo(int oldSoldiers, int newSoldiers)
    {
        mBefore.Show(oldSoldiers, mGeneral);
        mAfter.Show(newSoldiers, mGeneral);
        mAfter.CompareWith(mBefore);
        // At the highest level there are no better soldiers to compare with, so hide that side.
        var hasNewSoldiers = FindRow(newSoldiers) is not null;
        mArrow.SetActive(hasNewSoldiers);
        mInfo1.SetActive(hasNewSoldiers);
    }

    /// <summary>
    /// Shows the price, which consists of one or two kinds of cards and money. Returns whether the player can pay it.
    /// </summary>
    protected bool ShowPrice(IReadOnlyList<SI_ItemInfo> cards, II_ItemInfo? money)
    {
        var canPay = HeroCosts.CanPay(money);
        FindText("CostName").text = money is null ? "" : HeroCosts.FormatPrice(money);
        for (var i = 0; i < MaxPricedCards; i++)
        {
            var card = cards.ElementAtOrDefault(i);
            var suffix = i == 0 ? "" : "2";
            var owned = MaterialInfoService.Count(card?.ItemName);
            FindText("MatCardName" + suffix).text = card is null ? "" : HeroManager.GetName(card.ItemName);
            FindText("MatCardNum" + suffix).text = card is null ? "" : Wording.Cost(owned, card.ItemVaule);
            canPay &= card is null || owned >= card.ItemVaule;
        }
        return canPay;
    }

    CText FindText(string name) => mExpend!.Find(name)!.Owner.Get<CText>()!;
}
