using Page = Ordovan.GameLogic.UI.WelfarePanel.SubPanel;

/// <summary>Buys all that the window of gifts sells, from a store made up for it, and takes what it brings.</summary>
public sealed class WelfareJourney : ServerJourney
{
    readonly StandInStore store;

    public WelfareJourney() : base(new LocalServer(new() { Places = Game.RunningGame.Places(), StandingTime = Noon, ShopList = GameData.Sold })) =>
        AndroidJavaBridge.Kit = store = new(AndroidJavaBridge.Kit, Server);

    T Anna<T>(Func<Player, T> question) => Server.Loop.Ask(() => question(Server.World.PlayerNamed("Anna")!));
    long Silver() => Anna(static anna => Purse.Money(anna, Purse.Silver).Long("value"));

    void Open(Page page)
    {
        while (API.UIService.Back()) Player.Wait(0.3);
        API.UIService.Open<WelfarePanelService>(VarStores.Of((int)page, ""));
        Player.Until("WelfarePanel");
        Player.Wait(1.2);
    }

    /// <summary>A tap, and the store has the money.</summary>
    void Buy(string button)
    {
        var before = store.Paid;
        Player.Tap("WelfarePanel/" + button);
        Player.Until(() => store.Paid > before, $"{button}: nobody asks for money");
        Player.Wait(1.2);
    }

    /// <summary>The first one of a list that can be tapped.</summary>
    void TapIn(string list)
    {
        var buttons = new List<CButton>();
        SceneView.Find("WelfarePanel/" + list)!.ListBelow(buttons, inactiveToo: false);
        Hand.Tap(buttons.First(static button => button.Interactable && button.Owner.Name.StartsWith("Btn", StringComparison.Ordinal)).Owner);
        Player.Wait(1);
    }

    /// <summary>What flies by hides nothing behind it for long.</summary>
    void Settle() => Player.Until(static () => SceneView.Find("RewardPanel") is null, "the reward does not fly away");

    [Fact]
    public void What_is_bought_comes_at_once_or_step_by_step()
    {
        BeginNewRole();
        Anna(static anna =>
        {
            Heroes.Rise(anna, anna.Own(Schema.HeroOwner)[0], 20);
            anna.Thing["MainCityLevel"] = 10;
            return anna.Thing["Level"] = 6;
        });
        Player.Wait(1);
        Open(Page.FirstCharge);
        Picture("welfare-first");
        Player.Tap("WelfarePanel/FirstCharge/BtnFight");
        Player.Until("FightMainPanel/SubView/Back");
        Player.Wait(4);
        Picture("welfare-fight");
        Player.Tap("FightMainPanel/SubView/Back");
        Player.Wait(2);
        Player.Until(static () => In(SceneType.MainScene), "He does not come back");
        Player.Wait(2);
        Open(Page.GrouthReward);
        Picture("welfare-growth");
        Buy("GrouthPack/BtnDefaultGet");
        Settle();
        Picture("welfare-growth-bought");
        Assert.Equal(1, Anna(static anna => anna.Own(Schema.HeroOwner).Count(static hero => hero.Text("Config") == "Hero4001")));

        // What waits for him comes first.
        Open(Page.None);
        Picture("welfare-first-ready");
        Player.Tap("WelfarePanel/FirstCharge/BtnGet");
        Player.Wait(1);
        Settle();
        Assert.True(Anna(static anna => Heroes.Serves(anna, "Hero5007")));

        Open(Page.GrouthFoundation);
        Picture("welfare-fund");
        Buy("Foundation/BtnGoTo");
        Picture("welfare-fund-bought");
        var before = Silver();
        TapIn("Foundation/Scroll");
        Settle();
        Picture("welfare-fund-taken");
        Assert.Equal(before + 150, Silver());

        Open(Page.Invest);
        Picture("welfare-plan");
        Buy("Invest/Before/Buy");
        Picture("welfare-plan-bought");
        TapIn("Invest/After/Scroll");
        Settle();
        Picture("welfare-plan-taken");

        Open(Page.WeekReward);
        Picture("welfare-week");
        TapIn("WeekReward/Scroll");
        Settle();
        Picture("welfare-week-bought");
        Open(Page.MonthReward);
        TapIn("MonthReward/Scroll");
        Settle();
        Picture("welfare-month-bought");
        Open(Page.FastUpgrade);
        Picture("welfare-rise");
        Buy("FastUpgrade/BtnGet");
        Picture("welfare-rise-bought");
        Open(Page.AutoAssist);
        Buy("AutoAssist/BtnGet");
        Picture("welfare-orders-bought");
    }

    [Fact]
    public void Whoever_has_bought_nothing_is_reminded_each_day_unless_he_minds()
    {
        BeginNewRole();
        Anna(static anna => anna.Thing["Level"] = 16);
        Come();
        Player.Until("WelfarePanel/FirstCharge");
        Player.Wait(1);
        Player.Tap("WelfarePanel/CToggle");
        Come();
        Assert.Null(SceneView.Find("WelfarePanel"));
        Player.Later(24 * 3600);
        Come();
        Player.Until("WelfarePanel/FirstCharge");

        void Come()
        {
            Newcomer.Arrive(Player);
            Player.Wait(3);
        }
    }
}
