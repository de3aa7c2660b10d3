/// <summary>
/// Home editions sell nothing in the game. Silver comes back there for what was bought in other editions.
/// </summary>
public sealed class RebateJourney : ServerJourney
{
    /// <summary>
    /// Ends with a slash, so a control's name can be appended directly.
    /// </summary>
    const string Page = "OperationActivityPanel/FanliPart/";

    /// <summary>
    /// The server gets a shop list and a fixed time, and the client starts as the home edition. The
    /// store is replaced in the constructor's body because it needs the Server that the base
    /// constructor sets up; it wraps the previous Kit.
    /// </summary>
    public RebateJourney()
        : base(
            new LocalServer(
                new()
                {
                    Places = Game.RunningGame.CreatePlaces(),
                    FixedTime = Noon,
                    ShopList = GameData.ExampleShopList,
                }
            ),
            "--edition",
            "Android-home"
        ) => AndroidJavaBridge.Kit = new StandInStore(AndroidJavaBridge.Kit, Server);

    /// <summary>
    /// First shows that buying at home only brings up a message. Then a payment from another client
    /// creates the rebate, which the player collects once.
    /// </summary>
    [Fact]
    public void A_rebate_on_earlier_payments_is_paid_once()
    {
        BeginNewRole();
        Helper.Sdk.Gamepay.Pay(Helper.shopHelper.FindProduct("Silver1"));
        Player.Until("MessagePanel");
        Picture("pay-at-home");
        Player.CloseAllWindows();

        // Saves order A1 through a second client, which is closed before the payment is confirmed.
        // Server.Paid then refers to that order by the same id.
        using (var elsewhere = TestClient.Back(Server))
            elsewhere.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver2", "A1"));
        Assert.True(Server.Paid("A1", "silver.2"));
        Newcomer.Arrive(Player);
        API.UIService.Open<OperationActivityService>();
        Player.Until("OperationActivityPanel");
        API.UIService.Running<OperationActivityService>()!.Select(ActivityKind.Rebate);
        Player.Tap(Page + "BtnCheck");
        Player.Until(static () => TextOf(Page + "Amount") == "240", "The amount does not show");
        Picture("rebate");
        Player.Tap(Page + "BtnGet");
        Player.Until(static () => !API.Role.HasRebate, "The silver did not come back");
        Player.UntilGone("RewardPanel");
        Picture("rebate-taken");
        // With the rebate taken, the button must be dead, which is what keeps the player from
        // collecting the 240 again.
        Assert.False(CanPress(Page + "BtnGet"));
    }
}
