using Outside.Sdk;

/// <summary>Purchases for real money from a made-up store.</summary>
public sealed class PaymentJourney : ServerJourney
{
    // The positions of the offers in the list.
    const int MonthsPass = 1;
    const int CartOfSilver = 2;
    /// <summary>
    /// Positions count from zero in the order that the test asserts: growth fund 0, pass 1, cart 2,
    /// chest 3. The product "Point" is in the price list but not among the offers, so it takes no
    /// position.
    /// </summary>
    const int ChestOfSilver = 3;

    const string List = "ShopPanel/FF/LoopVerticalScrollRect/Content";
    /// <summary>
    /// QuorlCoin is the whole amount delivered, with the gift inside it: the cart adds 2400 silver,
    /// not 2400 + 400. Its ShowPrice of €19.99 differs on purpose from the €21.50 that the test
    /// expects from the store.
    /// </summary>
    const string Sold = """
        <Object>
          <Pay_rule>
            <Property ID="Silver1" Name="Chest of silver" ProductID="ordovan.silver.1" PayType="1" MoneyCost="5" ShowPrice="€4.99"
                      Icon="Shop_Silver" QuorlCoin="500" TotalGift="0" />
            <Property ID="Silver2" Name="Cart of silver" ProductID="ordovan.silver.2" PayType="1" MoneyCost="20" ShowPrice="€19.99"
                      Icon="Shop_Diamond" Background="Shop_Marked" QuorlCoin="2400" TotalGift="400" Recommond="1" />
            <Property ID="MonthCard" Name="A month's pass" ProductID="ordovan.month" PayType="2" MoneyCost="10" ShowPrice="€9.99" Icon="Shop_Card" TotalGift="-1" />
            <Property ID="Point" Name="A few points" ProductID="product_point.level1" PayType="5" MoneyCost="3" ShowPrice="€2.99" />
            <Property ID="GrowingCard" Name="Growth fund" ProductID="ordovan.fund" PayType="4" MoneyCost="15" ShowPrice="€14.99" Icon="Shop_Fund" TotalGift="-1" />
          </Pay_rule>
        </Object>
        """;

    readonly StandInStore store;

    /// <summary>
    /// The old kit is read as an argument before the assignment replaces it, so the new store
    /// receives the kit that was in place until then.
    /// </summary>
    public PaymentJourney()
        : base(
            new LocalServer(
                new()
                {
                    Places = Game.RunningGame.CreatePlaces(),
                    FixedTime = Noon,
                    ShopList = Sold,
                }
            )
        ) => AndroidJavaBridge.Kit = store = new(AndroidJavaBridge.Kit, Server);

    [Fact]
    public void A_purchase_is_delivered_once()
    {
        BeginNewRole();
        API.UIService.Open<ShopPanelService>();
        Player.Until(List + "/ShopItemCell");
        Picture("payments");
        // The store's own price replaces the one in the file.
        Assert.Equal(
            [
                "Growth fund Buy it once, and it pays as your level rises. €14.99",
                "A month's pass For 30 days your heroes gain more while you are away, and armies march by themselves. €9.99",
                "Cart of silver +400 2400 silver in all €21.50",
                "Chest of silver 500 silver in all €4.99",
            ],
            Offers()
        );

        BuySilverOnce();
        BuyMonthsPass();
        BuyInStoreWithLongOrders();
        CheckMessagesToStores();
        BuyWithoutStore();
    }

    void BuySilverOnce()
    {
        var silverBefore = Silver();
        Buy(CartOfSilver);
        Player.Until(() => store.Paid == 1, "The store did not ask for the money");
        // Wait a moment, so that the test also fails if the silver is delivered a second time.
        Player.Wait(1);
        Assert.Equal(silverBefore + 2400, Silver());
        // Reports the payment after the silver has arrived. The balance must stay at 2400 above
        // the start and not rise to 4800.
        store.ReportPayment();
        Player.Wait(1);
        Assert.Equal(silverBefore + 2400, Silver());
        Player.Until(static () => SceneView.Find("RewardPanel") is null, "the reward does not fly away");
    }

    void BuyMonthsPass()
    {
        Buy(MonthsPass);
        Player.Until(
            () => Offers()[MonthsPass].EndsWith("Days left: 30", StringComparison.Ordinal),
            "The month's pass does not show"
        );
        Assert.True(API.Role.HasMonthCard);
        Picture("payments-bought");
        Player.CloseAllWindows();
        StaysTrue("ShopPanel", static () => API.UIService.Open<ShopPanelService>());
        // Leaves the shop open with its list filled, because BuyWithoutStore later taps a cell in
        // it.
        API.UIService.Open<ShopPanelService>();
        Player.Until(List + "/ShopItemCell");
    }

    void BuyInStoreWithLongOrders()
    {
        var silverBefore = Silver();
        var paidBefore = store.Paid;
        // The orders of this store consist of three texts, separated by "|".
        new MeiZuChannelPay().Pay(Helper.shopHelper.FindProduct("Silver1")!);
        Player.Until(() => store.Paid > paidBefore, "The other store did not ask for the money");
        // Wait a moment, so that the test also fails if the silver is delivered a second time.
        Player.Wait(1);
        Assert.Equal(silverBefore + 500, Silver());
    }

    void CheckMessagesToStores()
    {
        // The positions in the recorded calls. The arguments come after the name of the method.
        const int method = 0;
        // Positions 1 and 2 are skipped. A call recorded as createOrderNew, two account values, 3,
        // product_point.level1 is thus compared as "createOrderNew 3 product_point.level1".
        const int afterAccount = 3;
        const int product = 2;
        // Positions 3 to 10 of the payment call are not compared, so a change in them goes
        // unnoticed here. What starts at 11 is joined to the product with spaces, and an empty
        // argument shows up as a double space.
        const int storeNumber = 11;

        // The messages that each store gets about an order, and then about its payment. The latter usually contains the
        // product, the order and a signature.
        foreach (
            var (pay, order, money) in new (AndroidPay, string, string)[]
            {
                (new CommonChannelPay(), "createOrder product_point.level1", "product_point.level1 ORDER SIGN"),
                (new VivoChannelPay(), "createOrder product_point.level1", "product_point.level1 ORDER SIGN"),
                (new MeiZuChannelPay(), "createOrder product_point.level1", "money.1 ORDER SIGN"),
                (new UCChannelPay(), "createOrderNew 3 product_point.level1", "product_point.level1  ORDER SIGN"),
                (new AliChannelPay(), "createOrderNew 3 product_point.level1", "product_point.level1 ORDER SIGN"),
                (new QuorlChannelPay(), "createOrderNew 3 product_point.level1", "product_point.level1 ORDER SIGN"),
                (
                    new OfficalChannelPay(),
                    "createOrderOffical 3 A few points product_point.level1",
                    "product_point.level1 ORDER SIGN"
                ),
                (new XiaoQiChannelPay(), "createOrder product_point.level1", "product_point.level1 ORDER SIGN"),
                (new SharkChannelPay(), "createOrder product_point.level1", "product_point.level1  ORDER"),
                (
                    new YueYouChannelPay(),
                    "createOrder product_point.level1",
                    $$"""product_point.level1 ORDER SIGN  {"server_id":"{{API.Role.ServerID}}"}"""
                ),
            }
        )
        {
            // A fresh recorder for each store keeps the indexes 0 and 1 below valid. It answers
            // nothing, so the test itself has to call OnOrderRecorded to make the store go on to
            // the payment.
            var kit = new RecordingKit();
            AndroidJavaBridge.Kit = kit;
            pay.Pay(Helper.shopHelper.FindProduct("Point")!);
            pay.OnOrderRecorded(
                new()
                {
                    Number = "SERIAL",
                    ProductOrPage = "Point",
                    StoreNumber = "ORDER",
                    Signature = "SIGN",
                }
            );
            // Pay must make the first call, and OnOrderRecorded the second. The type of the
            // payment class stands on both sides of the comparison, so it cannot fail by itself
            // but names the store when a text differs.
            var createOrder = kit.Calls[0];
            var doPay = kit.Calls[1];
            // Leave out what is the same for all stores, such as the player's account.
            Assert.Equal(
                (pay.GetType(), order, money),
                (
                    pay.GetType(),
                    string.Join(' ', [createOrder[method], .. createOrder[afterAccount..]]),
                    string.Join(' ', [doPay[product], .. doPay[storeNumber..]]).TrimEnd()
                )
            );
        }
    }

    /// <summary>
    /// Must run last: it replaces the kit for good, and it needs the shop that BuyMonthsPass left
    /// open.
    /// </summary>
    void BuyWithoutStore()
    {
        var silverBefore = Silver();
        // The store of this machine sells nothing, and must say so.
        AndroidJavaBridge.Kit = store.Real;
        Buy(ChestOfSilver);
        Player.Until(
            () => SceneView.Tree().Contains("Purchases are not available", StringComparison.Ordinal),
            "The player was not told that purchases are not available"
        );
        Assert.Equal(silverBefore, Silver());
    }

    long Silver() => Server.Money("Anna", Purse.Silver);

    /// <summary>
    /// Inactive cells are left out, so positions count visible offers and not children of the list.
    /// The list is looked up anew on each call, and must exist.
    /// </summary>
    static List<SceneObject> Cells() =>
        [
            .. Enumerable
                .Range(0, SceneView.Find(List)!.Transform.Count)
                .Select(static index => SceneView.Find(List)!.Transform[index].Owner)
                .Where(static cell => cell.Active),
        ];

    static List<string> Offers()
    {
        var labels = new List<Label>();
        return Cells()
            .ConvertAll(cell =>
            {
                // One list serves all cells, so it is emptied before the next cell's labels are
                // gathered. The text is joined before that happens.
                labels.Clear();
                cell.ListBelow(labels);
                return string.Join(
                    ' ',
                    labels.Select(static label => label.Text).Where(static text => text.Length > 0)
                );
            });
    }

    /// <summary>
    /// Taps the first button below the cell and returns after a short wait, without checking any
    /// result. Callers wait for the outcome themselves.
    /// </summary>
    void Buy(int offer)
    {
        var buttons = new List<CButton>();
        Cells()[offer].ListBelow(buttons);
        Hand.Tap(buttons[0].Owner);
        Player.Wait(0.3);
    }

    /// <summary>A kit that records each call as the method's name and its arguments, and never answers.</summary>
    sealed class RecordingKit : IPlatformKit
    {
        public List<string[]> Calls { get; } = [];

        public object? Call(string className, string method, IReadOnlyList<object?> arguments)
        {
            // A null argument becomes an empty text instead of being dropped, so later arguments
            // keep their positions.
            Calls.Add([method, .. arguments.Select(static value => $"{value}")]);
            return null;
        }
    }
}
