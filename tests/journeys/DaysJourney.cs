using Server.Features;

/// <summary>What each day brings: the first seven days, and the boxes that vitality opens.</summary>
public sealed class DaysJourney : ServerJourney
{
    const int Silver = 2;

    T Ask<T>(Func<Server.World.Player, T> question) => Server.Loop.Ask(() => question(Server.World.Players.Single()));

    [Fact]
    public void An_open_window_shows_the_new_day()
    {
        const int day = 86400;
        BeginNewRole();
        Player.Until("MainPanel");
        API.UIService.Open<SeaborneTradePanelService>();
        var trade = API.DataService.Get<VivuzovedTradeDataService>()!;
        Player.Until(() => trade.mInnerTradeData is not null, "The harbours tell nothing");
        Player.Wait(2);
        var yesterday = trade.mInnerTradeData;
        Player.Later(day);
        Player.Until(() => trade.mInnerTradeData != yesterday, "Yesterday's orders stay");
    }

    [Fact]
    public void A_day_gives_a_hero_and_opens_boxes()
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
        Player.Until(() => Ask(static player => player.Own(Common.Schema.HeroOwner).Count) == heroes + 1, "No hero came");
        Player.Wait(2);
        while (API.UIService.Back()) Player.Wait(0.5);

        Ask(player =>
        {
            for (var i = 0; i < 10; i++) Server.Events.Tell(player, global::Server.GameEvent.Built, 1);
            player.Thing["MainCityLevel"] = 3;
            return 0;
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
        Player.Until(() => SceneView.Find("RewardPanel") is null, "The reward stays");
        Player.Tap("Vitality/Boxes/Box0");
        Player.Until("Vitality/RewardReview/Frame/Scroll");
        while (API.UIService.Back()) Player.Wait(0.5);

        // So many works are an achievement as well.
        API.UIService.Open<AchievementPanelService>();
        Player.Until("AchievementLoopScrollItem/Get");
        Player.Wait(1);
        Picture("achievements");
        var silver = Ask(static player => Purse.Money(player, Silver).Long("value"));
        Player.Tap("1064,222");
        Player.Until(() => Ask(static player => Purse.Money(player, Silver).Long("value")) > silver, "No reward came");
        Player.Wait(2);
        Picture("achievement-taken");
        while (API.UIService.Back()) Player.Wait(0.5);

        Player.Tap("ActivityButton");
        Player.Until("VitalityPartScoll/Go");
        Player.Wait(0.5);
        Go("Collect taxes");
        Player.Until("MainCityPanel");
        Player.Wait(2);
        Picture("vitality-there");

        // A fight to win leads to the hero challenge.
        while (API.UIService.Back()) Player.Wait(0.5);
        Player.Tap("ActivityButton");
        Player.Until("VitalityPartScoll/Go");
        Player.Wait(0.5);
        var rows = SceneView.Find("OperationActivityPanel/Vitality/Tasks")!.Get<LoopVerticalScrollRect>()!;
        rows.GoTo(rows.totalCount - 3);
        Player.Wait(0.5);
        Go("Win a fight");
        Player.Until("NewGeneralChallengePanel");
    }

    /// <summary>Follows the way that a task of the day shows.</summary>
    static void Go(string task)
    {
        var parts = new List<Component>();
        SceneView.Find("OperationActivityPanel/Vitality/Tasks")!.ListBelow(parts, inactiveToo: false);
        Hand.Tap(parts.OfType<CButton>().First(button => button.Name == "Go"
            && button.Owner.Transform.Parent!.Find("Title")!.Owner.Get<CText>()!.text.StartsWith(task, StringComparison.Ordinal)).Owner);
    }
}
