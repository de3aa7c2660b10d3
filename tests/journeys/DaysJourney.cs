using Server.Features;

/// <summary>The rewards of each day: for the first seven days, and from the boxes that vitality opens.</summary>
public sealed class DaysJourney : ServerJourney
{
    const int Silver = 2;

    T Ask<T>(Func<Server.World.Player, T> question) => Server.Loop.Ask(() => question(Server.World.Players.Single()));

    void Ask(Action<Server.World.Player> change) => Server.Loop.Ask(() => change(Server.World.Players.Single()));

    [Fact]
    public void An_open_window_shows_the_new_day()
    {
        const int day = 86400;
        BeginNewRole();
        Player.Until("MainPanel");
        API.UIService.Open<SeaborneTradePanelService>();
        var trade = API.DataService.Get<VivuzovedTradeDataService>()!;
        Player.Until(() => trade.mInnerTradeData is not null, "The trade orders did not arrive");
        Player.Wait(2);
        var yesterday = trade.mInnerTradeData;
        Player.SkipTime(day);
        Player.Until(() => trade.mInnerTradeData != yesterday, "Yesterday's trade orders were not replaced");
    }

    [Fact]
    public void The_seven_day_rewards_give_a_hero_and_open_boxes()
    {
        BeginNewRole();
        Player.Until("SenvenLoginButton/RedPoint");
        Player.Wait(2);
        Player.Tap("SenvenLoginButton");
        Player.Until("SevenItemCell/Get");
        Player.Wait(1);
        Picture("seven-days");
        var heroes = Ask(static player => player.Own(Common.Schema.HeroOwner).Count);
        Player.Tap("1160,284");
        Player.Until(
            () => Ask(static player => player.Own(Common.Schema.HeroOwner).Count) == heroes + 1,
            "The player did not get the hero"
        );
        Player.Wait(2);
        while (API.UIService.Back())
            Player.Wait(0.5);

        Ask(player =>
        {
            for (var i = 0; i < 10; i++)
                Server.Events.Tell(player, global::Server.GameEvent.Built, 1);
            player.Thing["MainCityLevel"] = 3;
        });
        Player.Until("ActivityButton/RedPoint");
        Player.Tap("ActivityButton");
        Player.Until("OperationActivityPanel/Vitality/Get");
        Player.Wait(1);
        Picture("vitality");
        Player.Tap("Vitality/Boxes/Box0");
        Player.Until(() => Ask(static player => player.Thing.Int("VitalityRecv")) == 1, "No box was opened");
        Player.Wait(2);
        Picture("vitality-opened");
        Player.Until(() => SceneView.Find("RewardPanel") is null, "The reward window did not close");
        Player.Tap("Vitality/Boxes/Box0");
        Player.Until("Vitality/RewardReview/Frame/Scroll");
        while (API.UIService.Back())
            Player.Wait(0.5);

        // The player has now completed enough tasks for an achievement.
        API.UIService.Open<AchievementPanelService>();
        Player.Until("AchievementLoopScrollItem/Get");
        Player.Wait(1);
        Picture("achievements");
        var silver = Ask(static player => Purse.Money(player, Silver).Long("value"));
        Player.Tap("1064,222");
        Player.Until(
            () => Ask(static player => Purse.Money(player, Silver).Long("value")) > silver,
            "The achievement's reward did not arrive"
        );
        Player.Wait(2);
        Picture("achievement-taken");
        while (API.UIService.Back())
            Player.Wait(0.5);

        Player.Tap("ActivityButton");
        Player.Until("VitalityPartScoll/Go");
        Player.Wait(0.5);
        Go("Collect taxes");
        Player.Until("MainCityPanel");
        Player.Wait(2);
        Picture("vitality-there");

        // The task to win a fight leads to the hero challenge.
        while (API.UIService.Back())
            Player.Wait(0.5);
        Player.Tap("ActivityButton");
        Player.Until("VitalityPartScoll/Go");
        Player.Wait(0.5);
        var rows = SceneView.Find("OperationActivityPanel/Vitality/Tasks")!.Get<LoopVerticalScrollRect>()!;
        rows.GoTo(rows.totalCount - 3);
        Player.Wait(0.5);
        Go("Win a fight");
        Player.Until("NewGeneralChallengePanel");
    }

    /// <summary>Taps the button that leads to a task of the day.</summary>
    static void Go(string task)
    {
        var parts = new List<Component>();
        SceneView.Find("OperationActivityPanel/Vitality/Tasks")!.ListBelow(parts, inactiveToo: false);
        Hand.Tap(
            parts
                .OfType<CButton>()
                .First(button =>
                    button.Name == "Go"
                    && button
                        .Owner.Transform.Parent!.Find("Title")!
                        .Owner.Get<CText>()!
                        .text.StartsWith(task, StringComparison.Ordinal)
                )
                .Owner
        );
    }
}
