namespace Ordovan.GameLogic.Service;

/// <summary>The window with offers for real money. It marks what the player already has.</summary>
public sealed partial class ShopPanelService : WindowService<ShopPanel>
{
    static readonly CardTime noCard = new() { IsValid = false, DaysLeft = 0 };

    readonly ChargeRecord chargeRecord = new();

    /// <summary>
    /// The days left of the player's monthly and quarterly card, which only the shop shows. Both count as expired until
    /// the server has answered.
    /// </summary>
    CardTimes cardTimes = new() { Month = noCard, Quarter = noCard };

    protected override void OnStart(VarStore? varStore)
    {
        Keep(chargeRecord, Fill);
        Follow(RolePropertyManager.INVEST_CARD_STATE, Fill);
        Receive<CardTimes>(PayShopCallBack.SC_QUERY_CARD_LEFT_DAY, OnCardTimes);
        // The server ignores the "1".
        Request(static () => Helper.Net.Send(ChargeNetStateType.CS_QUERY_CARD_LEFT_DAY, "1"));
    }

    protected override void OnPanel(ShopPanel panel) => panel.On<PaymentConfigData>(ShopPanel.Buy, Buy);

    protected override void OnShown(ShopPanel panel) => Fill();

    void Fill() => Shown?.FreshShop(ListOffers());

    /// <summary>
    /// Returns the offers, sorted by kind and then by price, the most expensive first. Players who already have a plan
    /// see no plans, and players who have a fund see no funds.
    /// </summary>
    List<PaymentConfigData> ListOffers()
    {
        var offers = Helper
            .shopHelper.Offers.Where(static product => product.PayType <= PayType.Fund && IsSwitchedOn(product))
            .ToList();
        foreach (var offer in offers)
        {
            offer.IsBuy = chargeRecord.Data.Any(bought => bought.ProductID == offer.ProductID);
            var card = offer.ID switch
            {
                PayCards.Month => cardTimes.Month,
                PayCards.Quarter => cardTimes.Quarter,
                _ => null,
            };
            if (card is null)
                continue;
            offer.IsBuy = card.IsValid;
            offer.LeftDay = card.DaysLeft;
        }
        if (!API.Role.CanBuyPlan)
            offers.RemoveAll(static offer => offer.PayType == PayType.Plan);
        if (offers.Exists(static offer => offer is { PayType: PayType.Fund, IsBuy: true }))
            offers.RemoveAll(static offer => offer.PayType == PayType.Fund);
        return
        [
            .. offers
                .OrderByDescending(static offer => offer.PayType)
                .ThenByDescending(static offer => Tolerant.Int(offer.MoneyCost)),
        ];
    }

    static bool IsSwitchedOn(PaymentConfigData product) =>
        API.GameFunc.GetGameFuncSate(
            product switch
            {
                { ID: PayCards.Month or PayCards.Quarter } => SWITCH_FUNCTION.SWITCH_FUNCTION_MONTH_CARD,
                { PayType: PayType.Fund } => SWITCH_FUNCTION.SWITCH_FUNCTION_FOUNDATION,
                { PayType: PayType.Plan } => SWITCH_FUNCTION.SWITCH_FUNCTION_INVEST,
                _ => SWITCH_FUNCTION.SWITCH_FUNCTION_SHOP_PAY,
            }
        );

    void OnCardTimes(CardTimes times)
    {
        cardTimes = times;
        Fill();
    }

    /// <summary>Buys a product. Plans and funds have their own page, which opens instead.</summary>
    void Buy(PaymentConfigData product)
    {
        if (product.PayType is not (PayType.Plan or PayType.Fund))
        {
            Helper.Sdk.Gamepay.Pay(product);
            return;
        }
        var page = product.PayType == PayType.Plan ? WelfarePage.SavingsPlans : WelfarePage.GrowthFund;
        API.UIService.Open<WelfarePanelService>(new WelfarePanelService.Arguments(page, product.ID));
        API.UIService.Close(this);
    }
}
