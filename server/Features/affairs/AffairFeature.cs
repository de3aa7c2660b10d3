using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Affairs, in which people of the city ask the player to decide something. Each person has one affair at a time. The
/// next one comes on the day after the player's decision.
/// </summary>
sealed class AffairFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.EveryDay(ReplaceDecidedAffairs);
        router.On<int>(CS_Affairs_Sub_Msg.CS_AFFAIRS_GET_CHOOSE, SendOptions);
        router.On<DecideAffair>(CS_Affairs_Sub_Msg.CS_AFFAIRS_CHOOSE, OnChoose);
    }

    static DailyAffairsConfig? StoryOf(int id) => GameTables.Get<DailyAffairsConfig>().Find(id);

    /// <summary>
    /// Gives each person their next affair if the player has decided the previous one. After the last affair, the first
    /// one follows again.
    /// </summary>
    static void ReplaceDecidedAffairs(Player player)
    {
        var affairs = player.Role.Affairs;
        var stories = GameTables.Get<DailyAffairsConfig>().Rows;
        foreach (var storiesOfPerson in stories.GroupBy(static story => story.NpcType))
        {
            var person = storiesOfPerson.Key;
            if (affairs.Find(affair => StoryOf(affair.AffairId)?.NpcType == person) is not { } affair)
            {
                affairs.Add(
                    new() { AffairId = storiesOfPerson.First().ID, CanChoose = AffairsChooseState.AFFAIRS_CAN_CHOOSE }
                );
                continue;
            }
            if (affair.CanChoose == AffairsChooseState.AFFAIRS_CAN_CHOOSE)
                continue;
            var decidedStory = affair.AffairId;
            var nextStory = storiesOfPerson.SkipWhile(story => story.ID != decidedStory).Skip(1).FirstOrDefault()
                ?? storiesOfPerson.First();
            affair.History = "";
            affair.AffairId = nextStory.ID;
            affair.CanChoose = AffairsChooseState.AFFAIRS_CAN_CHOOSE;
        }
    }

    static void SendOptions(Session session, int affair) =>
        session.Reply(
            SC_Affairs_Sub_Msg.SC_AFFAIRS_GET_CHOOSE,
            new AffairOptions { Affair = affair, Options = [.. StoryOf(affair)?.Option ?? []] }
        );

    /// <summary>
    /// Applies the option that the player has chosen. Options that they have chosen before are ignored. Those that the
    /// affair doesn't offer are refused, for example if the daily change has just replaced the affair.
    /// </summary>
    void OnChoose(Session session, DecideAffair order)
    {
        var option = order.Option;
        if (session.Role.Affairs.ElementAtOrDefault(order.Row) is not { } affair)
            return;
        var chosenOptions = affair.ChosenOptions;
        if (chosenOptions.Contains(option))
            return;
        // Each option can lead to further options.
        var offeredOptions = chosenOptions is [.., var lastOption]
            ? OptionsAfter(lastOption)
            : StoryOf(affair.AffairId)?.Option ?? [];
        if (affair.CanChoose != AffairsChooseState.AFFAIRS_CAN_CHOOSE || !offeredOptions.Contains(option))
        {
            session.Refuse("UIAffair_Over");
            return;
        }
        affair.History = string.Join(',', [.. chosenOptions, option]);
        if (OptionsAfter(option).Length == 0)
        {
            affair.CanChoose = AffairsChooseState.AFFAIRS_CANNOT_CHOOSE;
            server.Events.Tell(session.Me, GameEvent.AffairDecided, affair.AffairId, option);
        }
        // The reward of an option has the same id as the option.
        Rewards.Give(session.Me, Rewards.Of(option));
        session.Reply(
            SC_Affairs_Sub_Msg.SC_AFFAIRS_CHOOSE_SUC,
            GameTables.Get<RewardConfig>().Find(option) is null ? 0 : option
        );
    }

    static int[] OptionsAfter(int option) => GameTables.Get<AffairsOptionConfig>().Find(option)?.Option ?? [];
}
