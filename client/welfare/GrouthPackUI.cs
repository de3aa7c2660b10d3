namespace Ordovan.GameLogic.UI;

/// <summary>The page with two growth packs, each of which opens when a hero reaches a certain level.</summary>
[Layout("WelfarePanel", "GrouthPack")]
public sealed class GrouthPackUI(SceneObject go) : HeroOfferPart(go)
{
    const int Packs = 2;

    [Child("Title")]
    CText mTitle = null!;

    [Child("PackToggleGroup")]
    CustomToggleGroup mPacks = null!;

    [Child("PackToggleGroup/Pack{0}/Text", From = 1, To = Packs)]
    CText[] mPackNames = null!;

    [Child("BtnDefaultGet")]
    CButton mBuy = null!;

    [Child("BtnDefaultGet/Text")]
    CText mBuyText = null!;

    List<WeekMonthReward> packs = [];

    protected override string FightsKey => "GrouthHero";
    protected override int Place => mPacks.CurentIndex;

    public override void OnStart()
    {
        base.OnStart();
        mPacks.Register(_ => ShowPack());
        mBuy.Clicked.Add(() =>
        {
            if (Chosen is { } pack)
                Raise(WelfarePanel.Buy, pack.shopItemID);
        });
    }

    WeekMonthReward? Chosen => packs.ElementAtOrDefault(mPacks.CurentIndex);

    /// <summary>Returns the pack's name in the shop, or null if the shop doesn't sell it.</summary>
    static string? NameOf(WeekMonthReward pack) => Helper.shopHelper.FindProduct(pack.shopItemID)?.NameNow;

    public override void Open(VarStore? store)
    {
        // Each answer from the server reopens the page. Keep the chosen pack unless its state has changed, for example
        // because it was bought.
        var previousStatus = Active ? Chosen?.status : null;
        base.Open(store);
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_OPENUI_SUPER_WELFARE);
        packs = store?.Get<WelfarePanelParams>() is { } state ? [.. state.GrouthReward.Take(Packs)] : [];
        // Leave out the part of a pack's name that is in brackets, because the tabs have no room for it.
        foreach (var (index, pack) in packs.Index())
            if (NameOf(pack) is { } name)
                mPackNames[index].text = Wording.BeforeBrackets(name);
        if (previousStatus is null || previousStatus != Chosen?.status)
            mPacks.SetIndex(Math.Max(0, packs.FindIndex(static pack => pack.statusOK)));
        ShowPack();
    }

    void ShowPack()
    {
        mBuy.Owner.SetActive(Chosen is not null);
        if (Chosen is not { } pack)
            return;
        if (NameOf(pack) is { } name)
            mTitle.text = name;
        ShowOffer(RewardItems.Of(pack.rewardID.ToString()));
        mBuy.Interactable = pack.statusOK;
        mBuyText.text = pack.status switch
        {
            PackState.SoldOut => API.Text.GetUIString("UI_Welfare_GrouthBuy2"), // "Bought"
            // "Opens when a hero reaches level {0}"
            PackState.Locked => API.Text.GetUIString("UI_Welfare_GrouthBuy1", PayOffers.LevelOfPack(pack.index)),
            _ => GamePay.PriceOf(pack.shopItemID),
        };
    }
}
