/*
 * Collects what the game offers a simulated lord for free and spends items that are only worth
 * something once used. The public methods are separate passes: each goes through rows or cards,
 * picks those that are ready, and sends one order for each with Do. Where the role's tables don't
 * show an offer, the code first requests a list with Ask and then reads the reply from State, so
 * these two steps must keep their order. TakeDailyGifts runs the private Take methods at most once
 * a day. OpenBoxes leaves out the carts of resources, which OpenCarts uses.
 */
using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

public sealed partial class Lord
{
    const int TaskDone = (int)TaskStatusTypes.TASK_STATUS_CANSUBMIT;

    /// <summary>
    /// Searches the table on each access and is null while the role has no row of this type.
    /// </summary>
    KnownRow? MainTask => Role.Table("TaskRecord").By("type", (int)TaskKind.Main);

    /// <summary>Takes the rewards that the lord has earned, for example with tasks and achievements.</summary>
    public void TakeRewards()
    {
        foreach (var task in RowsWithState("TaskRecord", TaskDone))
            // Trade houses give the rewards of their own tasks, see Lord.Sea.cs.
            if (HasTime && task.Int("type") != (int)TaskKind.TradeHouse)
                Do(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, task.Int("task id"));
        foreach (var achievement in RowsWithState("AchievementRec", (int)AchievementState.ACHIEVEMENT_STATE_DONE))
            if (HasTime)
                Do(CLIENT_CUSTOMMSG_RECEIVE_AWARD, achievement.Int("achievement id"));
        foreach (var era in RowsWithState("WorldTrendRewardRec", (int)TrendAwardState.ERA_REWARD_NOT_RECEIVE))
            if (HasTime)
                Do(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, era.Int("era"));
        const int heroTaskDone = (int)HeroWelfareState.HERO_WELFARE_STATE_CAN_GET;
        foreach (var task in RowsWithState("herow_type_count_rec", heroTaskDone))
            if (HasTime)
                Do(HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_GET_REWARD, task.Int("task id"));
        // These boxes have no state column to filter by, so StateOf works it out from the role's
        // VitalityRecv and VitalityValue and the row's VitalityCount. Rows that share an Index
        // count as one box, and the first of them supplies the VitalityCount.
        foreach (var box in Table("VitalityReward").Rows.DistinctBy(static row => row["Index"]))
            if (
                HasTime
                && VitalityBoxes.StateOf(
                    box.Int("Index"),
                    Role.Int("VitalityRecv"),
                    Role.Int("VitalityValue"),
                    box.Int("VitalityCount")
                ) == GetAwardState.ACT_AWARD_STATE_CAN
            )
                Do(VitalityOrders.Open, box.Int("Index"));
    }

    /// <summary>
    /// FindAll builds a new list, so callers can send orders that change the table while they loop
    /// over the result.
    /// </summary>
    List<KnownRow> RowsWithState(string table, int state) =>
        Role.Table(table).FindAll(row => row.Int("state") == state);

    /// <summary>Once a day, takes the gifts and prizes that windows such as those of the activities offer.</summary>
    public void TakeDailyGifts()
    {
        // Without time the method leaves before it notes the day, so a later call on the same day
        // can still take the gifts.
        if (DidToday() || !HasTime)
            return;
        // Noting the day first means that a refused order further down doesn't start the whole
        // round again today.
        NoteToday();
        TakeLoginGifts();
        TakeArmyRewards();
        TakeChallengeRewards();
        TakeActivityPrizes();
        Do(SystemMailSubMsg.MAIL_SUB_MSG_PICK_ALL);
        Ask(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM);
        Do(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_GET_REWARD);
    }

    const GetAwardState Ready = GetAwardState.ACT_AWARD_STATE_CAN;

    void TakeLoginGifts()
    {
        Ask(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_LIST);
        // A missing answer counts as an empty list, here and in the methods below, so no order is
        // sent.
        foreach (var gift in State.Answer<WelcomeGifts>(SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_LIST)?.Gifts ?? [])
            if (gift.State == Ready)
                Do(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_GET, gift.Day);
        Ask(CS_LOGIN_REWARD.CS_LOGIN_REWARD_LIST);
        foreach (var gift in State.Answer<DailyGifts>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_LIST)?.Gifts ?? [])
            if (gift.State == Ready)
                Do(CS_LOGIN_REWARD.CS_LOGIN_REWARD_GET, gift.Id);
    }

    void TakeArmyRewards()
    {
        Ask(CS_ARMY_REWARD.CS_ARMY_REWARD_LIST);
        foreach (var stage in State.Answer<ArmyRewards>(SC_ARMY_REWARD.SC_ARMY_REWARD_LIST)?.Rewards ?? [])
            if (stage.State == Ready)
                Do(CS_ARMY_REWARD.CS_ARMY_REWARD_GET, stage.Id);
    }

    void TakeChallengeRewards()
    {
        Ask(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD);
        var answer = State.Answer<ChallengeRewards>(ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD);
        foreach (var reward in answer?.Rewards ?? [])
            if (reward.Status == GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET)
                Do(
                    ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD,
                    new TakeStageReward { Award = reward.Award, Stage = reward.Stage }
                );
    }

    void TakeActivityPrizes()
    {
        Ask(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_LIST);
        foreach (var activity in State.Answer<ActivityList>(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_LIST)?.Activities ?? [])
        {
            Ask(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_INFO, activity.Id);
            Ask(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_SUB_INFO, activity.Id);
            // The answer is found by its message alone, not by activity. It must be read before
            // the next activity is asked about, or prizes would be claimed under the wrong id.
            foreach (var prize in State.Answer<ActivityPrizes>(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_SUB_INFO)?.Prizes ?? [])
                if (prize.State == Ready)
                    Do(
                        CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_GET_AWARD,
                        new CollectPrize { Activity = activity.Id, Prize = prize.Id }
                    );
            Ask(NoticeSeenOrders.Activity, activity.Id);
        }
    }

    /// <summary>Opens chests and packets, and chooses from those that offer a choice.</summary>
    public void OpenBoxes()
    {
        // Using an item can change the cards owned, so the loop runs over a copy.
        foreach (var card in State.CardsOwned.ToList())
        {
            var id = card.Text("Config");
            if (Table("Hero").Find("ID", id) is not { } row || row.Int("DropGroupID") == 0 || !HasTime || IsCart(id))
                continue;
            // An item without a choice sends an empty text. Otherwise the first reward of the drop
            // group is taken, and First throws if the group has none.
            var target =
                row.Int("CanSelect") == 0 ? "" : Server.Holdings.Rewards.Choices(row.Int("DropGroupID")).First().Id;
            // Items with a MaxGain of 1 are used singly. For others the stack is divided by the
            // cards needed per use and rounded down: 7 cards at 3 each give 2. Math.Max keeps a
            // need of 0 from dividing by zero.
            Do(
                CS_ITEM.CS_SUB_MSG_USE_ITEM,
                new UseItem
                {
                    Item = id,
                    Amount = row.Int("MaxGain") == 1 ? 1 : card.Int("Amount") / Math.Max(1, row.Int("ComNeedCount")),
                    Choice = target,
                }
            );
        }
    }

    /// <summary>
    /// Returns whether the item is a cart of resources. Carts are kept until the resources are needed.
    /// </summary>
    static bool IsCart(string id) => id.StartsWith("Resources", StringComparison.Ordinal);

    /// <summary>Opens as many carts as are needed now.</summary>
    void OpenCarts(int resource, long missing)
    {
        const int load = 1000; // the amount in one cart
        // The order matters: resource is a number from 1 to 4, and resource - 1 is the index here.
        string[] carts = ["ResourcesCrop1", "ResourcesWood1", "ResourcesMetal1", "ResourcesStone1"];
        // Rounds up to whole carts, but not beyond those owned: 2500 missing gives 3499 / 1000 = 3
        // carts, and 0 missing gives 999 / 1000 = 0.
        var count = (int)Math.Min(State.CardCount(carts[resource - 1]), (missing + load - 1) / load);
        if (count > 0 && HasTime)
            Do(
                CS_ITEM.CS_SUB_MSG_USE_ITEM,
                new UseItem
                {
                    Item = carts[resource - 1],
                    Amount = count,
                    Choice = "",
                }
            );
    }

    /// <summary>Completes tasks that ask for items, if the lord has these items.</summary>
    public void Barter()
    {
        // Works on a copy, because an exchange can change the table of tasks. The goods held are
        // checked for each task at its turn.
        foreach (var task in Role.Table("TaskRecord").ToList())
            if (
                HasTime
                && Table("TaskMain").Find("ID", task.Int("task id")) is { } row
                && row.Int("CriteriaType") == TaskCriteria.GiveItems
                && ExchangeTask.Read(row["CriteriaInfo"]) is { } offer
                && Held(offer.Good) >= offer.Count
            )
                Do(CS_TaskSubMsg.CS_TASK_SUB_EXCHANGE, task.Int("task id"));
    }

    /// <summary>Decides all affairs of the city. Each decision can lead to another one.</summary>
    public void DecideAffairs()
    {
        const int maxDecisions = 5;
        // DecideAffair does its work inside the loop condition, so the body is empty. The limit
        // ends the loop for an affair that stays open. Time is checked only between affairs.
        for (var row = 0; row < Role.Table("DailyAffairsRec").Count && HasTime; row++)
        for (var decisions = 0; decisions < maxDecisions && DecideAffair(row); decisions++) { }
    }

    /// <summary>Takes the next decision of an affair. Returns false if there is none to take.</summary>
    bool DecideAffair(int row)
    {
        // The row is read again on each call, so that the state and history after the previous
        // decision count.
        var affair = Role.Table("DailyAffairsRec")[row];
        if (affair.Int("can choose") != (int)AffairsChooseState.AFFAIRS_CAN_CHOOSE)
            return false;
        Ask(CS_Affairs_Sub_Msg.CS_AFFAIRS_GET_CHOOSE, affair.Int("affair id"));
        var last = affair.Text("history").Split(',', StringSplitOptions.RemoveEmptyEntries).LastOrDefault();
        // A history such as "12,34" continues with the options of row 34 in AffairsOption. Only an
        // affair without history uses the server's answer.
        var options = last is null
            ? State.Answer<AffairOptions>(SC_Affairs_Sub_Msg.SC_AFFAIRS_GET_CHOOSE)?.Options ?? []
            : [.. Table("AffairsOption").Find("ID", last)!.List("Option").Select(int.Parse)];
        if (options is not [var option, ..])
            return false;
        Do(CS_Affairs_Sub_Msg.CS_AFFAIRS_CHOOSE, new DecideAffair { Row = row, Option = option });
        // This reports that a decision was sent, whatever Do returned.
        return true;
    }
}
