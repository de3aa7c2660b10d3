namespace Ordovan.GameLogic.UI;

/// <summary>The decrees that the window offers.</summary>
/// <param name="AverageTax">The average amount of a tax collection, or 0 until the server has sent it.</param>
public sealed record DecreeList(int AverageTax, IReadOnlyList<CostTaxationConfigInfo> Decrees);

/// <summary>
/// The window that sells copper for silver, in the form of three decrees. Each can be bought once a day.
/// </summary>
[Layout("CostTaxationPanel")]
public sealed class CostTaxationPanel : IPanel
{
    const int DecreeCount = 3;

    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/Items/Item{0}", From = 1, To = DecreeCount)]
    SceneObject[] mRoots = null!;

    [Child("Item")]
    EffectWatcher mItem = null!;

    [Child("Item/NumText")]
    NumText mNumText = null!;

    readonly Dictionary<int, TaxationItem> items = [];
    int averageTax;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mItem.Owner.SetActive(false);
        for (var number = 1; number <= DecreeCount; number++)
        {
            var item = new TaxationItem(mRoots[number - 1], number);
            items[number] = item;
            Forward(item, TaxationItem.OnClickTaxation);
        }
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<DecreeList>() is { } list)
            Fill(list);
    }

    public void Fill(DecreeList list)
    {
        averageTax = list.AverageTax;
        foreach (var (item, row) in items.Values.Zip(list.Decrees))
            item.OnShow(row, averageTax);
    }

    public SceneObject? BuyButton(int index) => items.GetValueOrDefault(index)?.Button;

    /// <summary>
    /// Shows the new state of a decree, and lets its copper fly to the player's money on the main screen.
    /// </summary>
    public void FreshItem(int index, CostTaxationConfigInfo row)
    {
        if (!items.TryGetValue(index, out var item))
            return;
        item.OnShow(row, averageTax);
        new FlyingAmount(mItem, mNumText).Play(row.Money, item.MoneyItemPosition(), FlyingAmount.Copper, "UI_Taxation");
    }

    public override void OnDestroy()
    {
        foreach (var item in items.Values)
            item.Destroy();
        items.Clear();
        base.OnDestroy();
    }
}

/// <summary>A decree in the window, with the button that buys it.</summary>
public sealed class TaxationItem : EventDispatcher
{
    /// <summary>Raised when the player confirms the purchase of the decree, with its index.</summary>
    public const int OnClickTaxation = 20001;

    [Child("desc")]
    CText mDesc = null!;

    [Child("Title/txtTitle")]
    CText mTitle = null!;

    [Child("Get/CText")]
    CText mGet = null!;

    [Child("Get/LessCText")]
    CText mAmount = null!;

    [Child("Text")]
    CText mBought = null!;

    [Child("CButton")]
    CButton mButton = null!;

    [Child("CButton/Cost/CText")]
    CText mPrice = null!;

    [Child("CImage")]
    CImage mPicture = null!;

    /// <summary>The number of the decree, from 1.</summary>
    public int Index { get; }

    /// <summary>Whether the player has bought this decree today.</summary>
    public bool State { get; private set; }

    public SceneObject Button => mButton.Owner;
    int mCostMoney;

    public TaxationItem(SceneObject mRoot, int index)
    {
        Index = index;
        Layouts.Bind(this, mRoot);
        mButton.Clicked.Add(OnClickTaxationHandler);
    }

    public void OnShow(CostTaxationConfigInfo row, int averageTax)
    {
        mCostMoney = row.Cost;
        State = row.State;
        mDesc.text = API.Text.GetUIString(row.Desc);
        mTitle.text = API.Text.GetUIString(row.TaxTile);
        mPicture.ChangeSprite(row.IconPath);
        mGet.text = API.Text.GetUIString(State ? "UITaxHasGet" : "UITaxLessGet");
        if (State)
            mAmount.text = Wording.FullAmount(row.Money);
        else
            mAmount.text =
                averageTax > 0 ? Wording.FullAmount(TaxRules.CopperOfDecree(averageTax, row.CPolicyRatio)) : "";
        mPrice.text = Wording.FullAmount(row.Cost);
        mBought.text = API.Text.GetUIString("UITaxation011"); // "In force"
        mBought.Owner.SetActive(State);
        mButton.Owner.SetActive(!State);
    }

    public Vector3 MoneyItemPosition() => mPicture.Transform.Position;

    void OnClickTaxationHandler()
    {
        if (State)
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(TaxRules.HasDecree));
        else
            CapitalService.PaySilver(mCostMoney, () =>
                SingleRequest.Ask(
                    "UITaxDecrees",
                    API.Text.GetUIString("UITaxation018", mCostMoney), // "Buy this decree for {0} silver?"
                    () => State,
                    () => Raise(OnClickTaxation, Index)
                )
            );
    }
}
