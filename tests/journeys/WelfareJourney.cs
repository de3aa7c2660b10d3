/*
 * Plays through the window of gifts against a local server, with a store that takes the place of
 * the platform's kit and adds up what was paid. The first test sets the player's levels on the
 * server and then goes from page to page. Its steps run in a fixed order, because a reward can
 * only be taken after the purchase that brings it. The second test logs in several times to see
 * when the window opens by itself. The helpers open a page, tap a button and wait, so that each
 * step begins with a settled screen.
 */
using Page = Ordovan.GameLogic.UI.WelfarePage;

/// <summary>
/// The purchase of everything in the window of gifts, from a made-up store. The player then takes what it brings.
/// </summary>
public sealed class WelfareJourney : ServerJourney
{
    readonly StandInStore store;

    /// <summary>
    /// The store can only be made after the base constructor, since it needs the running server. It
    /// also receives the kit that it replaces.
    /// </summary>
    public WelfareJourney()
        : base(
            new LocalServer(
                new()
                {
                    Places = Game.RunningGame.CreatePlaces(),
                    FixedTime = Noon,
                    ShopList = GameData.ExampleShopList,
                }
            )
        ) => AndroidJavaBridge.Kit = store = new(AndroidJavaBridge.Kit, Server);

    long Silver() => Server.Money("Anna", Purse.Silver);

    void OpenPage(Page page)
    {
        // Without this, the wait below could be satisfied by the window of the page before.
        Player.CloseAllWindows();
        API.UIService.Open<WelfarePanelService>(new WelfarePanelService.Arguments(page));
        Player.Until("WelfarePanel");
    }

    /// <summary>Taps a button that buys something. The store takes the money immediately.</summary>
    void Buy(string button)
    {
        // Read before the tap, because the wait looks for a rise in the total. It ends when the
        // store has been paid, which says nothing yet about the delivery.
        var paidBefore = store.Paid;
        Player.Tap("WelfarePanel/" + button);
        Player.Until(() => store.Paid > paidBefore, $"{button}: the store was not asked for the money");
    }

    /// <summary>Taps the first button of a list that can be tapped.</summary>
    void TapIn(string list)
    {
        var buttons = PartsOf<CButton>("WelfarePanel/" + list);
        // A list holds other buttons too, so the name must begin with Btn, and buttons that can't
        // be pressed are passed over. First throws if nothing is left to tap.
        Hand.Tap(
            buttons
                .First(static button =>
                    button.Interactable && button.Owner.Name.StartsWith("Btn", StringComparison.Ordinal)
                )
                .Owner
        );
        // Gives the reward time to appear. WaitForRewards would otherwise find no reward yet and
        // return too early.
        Player.Wait(1);
    }

    /// <summary>Waits until no reward covers the window any more.</summary>
    void WaitForRewards() => Player.UntilGone("RewardPanel");

    [Fact]
    public void Purchases_are_delivered_at_once_or_in_steps()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            // Sets the levels directly on the server, which spares the test from playing up to
            // them. The pause after it gives the client time to learn of them.
            Heroes.RaiseLevel(Anna, Anna.Own<Hero>()[0], 20);
            Anna.Role.MainCityLevel = 10;
            Anna.Role.Level = 6;
        });
        Player.Wait(1);
        WatchSampleBattle();
        BuyGrowthPack();
        TakeFirstReward();
        BuyFundAndPlan();
        BuyOtherOffers();
    }

    void WatchSampleBattle()
    {
        OpenPage(Page.FirstPurchase);
        Picture("welfare-first");
        Player.Tap("WelfarePanel/FirstCharge/BtnFight");
        Player.Until("FightMainPanel/SubView/Back");
        Player.Wait(4);
        Picture("welfare-fight");
        Player.Tap("FightMainPanel/SubView/Back");
        Player.Wait(2);
        Player.Until(static () => In(SceneType.MainScene), "The player did not come back");
    }

    void BuyGrowthPack()
    {
        OpenPage(Page.GrowthPacks);
        Picture("welfare-growth");
        Buy("GrouthPack/BtnDefaultGet");
        WaitForRewards();
        Picture("welfare-growth-bought");
        // Exactly one, so a purchase that is delivered twice fails as well.
        Assert.Equal(1, Server.Loop.Ask(() => Anna.Own<Hero>().Count(static hero => hero.Config == "Hero4001")));
    }

    void TakeFirstReward()
    {
        // Pages with something to take come first.
        OpenPage(Page.None);
        Picture("welfare-first-ready");
        Player.Tap("WelfarePanel/FirstCharge/BtnGet");
        Player.Wait(1);
        WaitForRewards();
        Assert.True(Server.Loop.Ask(() => Heroes.HasHeroOf(Anna, "Hero5007")));
    }

    void BuyFundAndPlan()
    {
        OpenPage(Page.GrowthFund);
        Picture("welfare-fund");
        Buy("Foundation/BtnGoTo");
        Picture("welfare-fund-bought");
        // Read after the purchase and before the reward is taken, so the difference of 150 belongs
        // to the reward alone.
        var silverBefore = Silver();
        TapIn("Foundation/Scroll");
        WaitForRewards();
        Picture("welfare-fund-taken");
        Assert.Equal(silverBefore + 150, Silver());

        OpenPage(Page.SavingsPlans);
        Picture("welfare-plan");
        // The page has one part for the time before the purchase and another for the time after
        // it. The list in the second part is tapped next.
        Buy("Invest/Before/Buy");
        Picture("welfare-plan-bought");
        TapIn("Invest/After/Scroll");
        WaitForRewards();
        Picture("welfare-plan-taken");
    }

    void BuyOtherOffers()
    {
        OpenPage(Page.WeeklyPacks);
        Picture("welfare-week");
        TapIn("WeekReward/Scroll");
        WaitForRewards();
        Picture("welfare-week-bought");
        OpenPage(Page.MonthlyPacks);
        TapIn("MonthReward/Scroll");
        WaitForRewards();
        Picture("welfare-month-bought");
        OpenPage(Page.FastUpgrade);
        Picture("welfare-rise");
        Buy("FastUpgrade/BtnGet");
        Picture("welfare-rise-bought");
        OpenPage(Page.StandingOrders);
        Buy("AutoAssist/BtnGet");
        Picture("welfare-orders-bought");
    }

    [Fact]
    public void The_first_purchase_offer_shows_at_each_login_unless_turned_off_for_the_day()
    {
        BeginNewRole();
        Server.Loop.Ask(() => Anna.Role.Level = 16);
        LogIn();
        Player.Until("WelfarePanel/FirstCharge");
        // The switch hides the offer for the rest of the day. The next login must not show it, and
        // the one after a skipped day must show it again.
        Player.Tap("WelfarePanel/CToggle");
        LogIn();
        Assert.Null(SceneView.Find("WelfarePanel"));
        Player.SkipTime(TimeSpan.FromDays(1));
        LogIn();
        Player.Until("WelfarePanel/FirstCharge");

        void LogIn()
        {
            Newcomer.Arrive(Player);
            // Without this pause, the check that the window is absent could pass merely because it
            // had not opened yet.
            Player.Wait(3);
        }
    }
}
