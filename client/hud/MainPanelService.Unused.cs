namespace Ordovan.GameLogic.Service;

// Buttons that the main screen doesn't have, and answers that this server doesn't send.
public sealed partial class MainPanelService
{
    static void AddUnusedButtons(MainPanel panel)
    {
        panel.On(MainPanel.CLICK_LOGIN_ACTIVITY, ClickLoginActivity);
        panel.On(MainPanel.CLICK_AMERICA_TREASURE, OnClickAmericaTreasure);
        panel.On(MainPanel.CLICK_OCEANIA_TREASURE, OnClickOceaniaTreasure);
    }

    /// <summary>
    /// Opens the daily gifts in a window of their own. Players find them among the activities, in
    /// <see cref="LoginActivityPart"/>.
    /// </summary>
    static void ClickLoginActivity() => Open<LoginActivityPanelService>();

    static void OnClickAmericaTreasure() => ScoutHunts.AskToGoWest();

    static void OnClickOceaniaTreasure() => ScoutHunts.AskToGoSouth();

    void ReceiveUnusedAnswers()
    {
        Receive<CollectedReward>(SC_LOGIN_REWARD.SC_ONE_WEEK_REWARD_GET, OnLoginRewardHandler);
        Receive<CollectedReward>(SC_LOGIN_REWARD.SC_ONE_MONTY_REWARD_GET, OnLoginRewardHandler);
        Receive<CollectedReward>(SC_LOGIN_REWARD.SC_LEVELUP_REWARD_GET, OnLoginRewardHandler);
    }

    /// <summary>Shows the contents of a pack that the player has collected.</summary>
    static void OnLoginRewardHandler(CollectedReward pack)
    {
        if (pack.IsGiven && Tables.Get<DLoginRewardSerializer>()?.GetLoginRewardByID(pack.Id) is { } reward)
            API.CommonUI.ShowAwardPanel([reward.RewardID]);
    }
}
