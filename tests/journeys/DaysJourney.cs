/*
 * Plays the features that follow the calendar as a new player would, by tapping through the
 * windows, and compares the outcome with the server's or the client's data. One test lets midnight
 * pass while two windows stay open. The other runs four steps on a single role, and their order
 * matters: the events reported for the vitality box also complete the tasks that the achievement
 * step needs. Each step before the last closes its windows, so that the next one can start from
 * the main screen. The server's state is read and changed inside Server.Loop.Ask.
 */
using Ordovan.GameLogic.Chat;

/// <summary>
/// The rewards for the first seven days, for vitality and for achievements, and the tasks of the day.
/// </summary>
public sealed class DaysJourney : ServerJourney
{
    /// <summary>
    /// Neither window is opened again after the day has been skipped, so the test passes only if
    /// both refresh themselves while they are showing.
    /// </summary>
    [Fact]
    public void An_open_window_shows_the_new_day()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        API.UIService.Open<SeaborneTradePanelService>();
        var trade = API.DataService.Running<VivuzovedTradeDataService>()!;
        Player.Until(() => trade.mInnerTradeData is not null, "The trade orders did not arrive");
        var yesterday = trade.mInnerTradeData;
        // The message goes straight into the client's chat history, so no second player has to be
        // online. It carries the current server time and therefore counts as today's until the day
        // is skipped.
        ChatHistoryDataManager.Add(
            new(
                (int)ChatTypeData.CHATROOMTYPE_WORLD,
                "Bert",
                "Good night",
                GameTime.GetServerTimestamp * 1000,
                self: false,
                senderdecs: ""
            )
        );
        API.UIService.Open<ChatPanelService>();
        Player.Until(static () => ChatWindowJourney.Reads("Today"), "The message does not show");
        Player.SkipTime(TimeSpan.FromDays(1));
        Player.Until(() => trade.mInnerTradeData != yesterday, "Yesterday's trade orders were not replaced");
        Player.Until(
            static () => ChatWindowJourney.Reads("Yesterday"),
            "Yesterday's message still seems to be from today"
        );
    }

    [Fact]
    public void The_seven_day_rewards_give_a_hero_and_open_boxes()
    {
        BeginNewRole();
        TakeTheHeroOfTheFirstDay();
        OpenABoxForVitality();
        TakeTheRewardOfAnAchievement();
        FollowTasksOfTheDay();
    }

    void TakeTheHeroOfTheFirstDay()
    {
        Player.Until("SenvenLoginButton/RedPoint");
        Player.Tap("SenvenLoginButton");
        Player.Until("TaskScrollRectCell/Get");
        Picture("seven-days");
        // The count is taken before the tap, because a new role may own heroes already: with 3
        // before, the wait ends at exactly 4.
        var heroes = Server.Loop.Ask(() => Anna.Own<Hero>().Count);
        Player.TapCell("SevenDayTaskPanel/UI/LoopVerticalScrollRect", 0, "Get");
        Player.Until(
            () => Server.Loop.Ask(() => Anna.Own<Hero>().Count) == heroes + 1,
            "The player did not get the hero"
        );
        Player.CloseAllWindows();
    }

    void OpenABoxForVitality()
    {
        // Reports ten finished buildings as events instead of constructing them, which would take
        // far more steps. The red point on the button then shows that the client has heard of the
        // progress.
        Server.Loop.Ask(() =>
        {
            for (var i = 0; i < 10; i++)
                Server.Events.Tell(Anna, GameEvent.Built, 1);
            Anna.Role.MainCityLevel = 3;
        });
        Player.Until("ActivityButton/RedPoint");
        Player.Tap("ActivityButton");
        Player.Until("OperationActivityPanel/Vitality/Get");
        Picture("vitality");
        Player.Tap("Vitality/Boxes/Box0");
        Player.Until(() => Server.Loop.Ask(() => Anna.Role.VitalityRecv) == 1, "No box was opened");
        Picture("vitality-opened");
        Player.UntilGone("RewardPanel");
        // The first tap took the box, so a second tap on it leads to a review of the reward. The
        // reward window has to be gone before that.
        Player.Tap("Vitality/Boxes/Box0");
        Player.Until("Vitality/RewardReview/Frame/Scroll");
        Player.CloseAllWindows();
    }

    void TakeTheRewardOfAnAchievement()
    {
        // The player has now completed enough tasks for an achievement.
        API.UIService.Open<AchievementPanelService>();
        Player.Until("AchievementLoopScrollItem/Get");
        Picture("achievements");
        // Any rise above this amount counts as success, so the test doesn't depend on how much
        // silver the achievement gives.
        var silver = Server.Money("Anna", Purse.Silver);
        Player.TapCell("AchievementPanel/Frame/LoopVerticalScrollRect", 0, "Get");
        Player.Until(() => Server.Money("Anna", Purse.Silver) > silver, "The achievement's reward did not arrive");
        Picture("achievement-taken");
        Player.CloseAllWindows();
    }

    void FollowTasksOfTheDay()
    {
        Player.Tap("ActivityButton");
        Player.Until("VitalityPartScoll/Go");
        Go("Collect taxes");
        Player.Until("MainCityPanel");
        Picture("vitality-there");

        // The task to win a fight leads to the hero challenge.
        Player.CloseAllWindows();
        Player.Tap("ActivityButton");
        Player.Until("VitalityPartScoll/Go");
        var rows = SceneView.Find("OperationActivityPanel/Vitality/Tasks")!.Get<LoopVerticalScrollRect>()!;
        // Go only finds buttons that exist in the list at that moment, so the list is first moved
        // to the third row from the end. With 12 rows that is index 9.
        rows.GoTo(rows.totalCount - 3);
        Player.Wait(0.5);
        Go("Win a fight");
        Player.Until("NewGeneralChallengePanel");
    }

    /// <summary>Taps the button that leads to a task of the day.</summary>
    static void Go(string task)
    {
        // Each row has a button "Go" next to its "Title". The name is checked first, so that no
        // title is looked up for other buttons. The title only has to start with the task, in the
        // same case, and may go on after it. First throws if no row matches, so the row must
        // already be in the list.
        var parts = PartsOf<CButton>("OperationActivityPanel/Vitality/Tasks");
        Hand.Tap(
            parts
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
