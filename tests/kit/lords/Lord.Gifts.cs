using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

public sealed partial class Lord
{
    const int TaskDone = 2, MainTask = 1;

    KnownRow? Main => Role.Table("TaskRecord").By("type", MainTask);

    /// <summary>Whatever he has earned.</summary>
    public void TakeRewards()
    {
        foreach (var task in Role.Table("TaskRecord").Where(static task => task.Int("state") == TaskDone && task.Int("type") != 7).ToList())
            if (HasTime) Do(CLIENT_CUSTOMMSG_TASK_MSG, 2, task.Int("task id"));
        foreach (var row in Role.Table("AchievementRec").Where(static row => row.Int("state") == 2).ToList())
            if (HasTime) Do(CLIENT_CUSTOMMSG_RECEIVE_AWARD, row.Int("achievement id"));
        foreach (var row in Role.Table("WorldTrendRewardRec").Where(static row => row.Int("state") == 0).ToList())
            if (HasTime) Do(CLIENT_CUSTOMMSG_WORLD_TREND, 2, row.Int("era"));
        foreach (var row in Role.Table("herow_type_count_rec").Where(static row => row.Int("state") == 2).ToList())
            if (HasTime) Do(CLIENT_CUSTOMMSG_HERO_WELFARE, 1, row.Int("task id"));
        for (var box = 0; box < 8 && HasTime; box++)
            if ((Role.Int("VitalityRecv") & 1 << box) == 0 && Table("VitalityReward").Rows.FirstOrDefault(row => row.Int("Index") == box) is { } row
                && Role.Int("VitalityValue") >= row.Int("VitalityCount"))
                Do(CLIENT_CUSTOMMSG_DAILY_VITALITY, 1, box);
    }

    int giftsOfDay;

    /// <summary>Once a day: what waits behind the buttons of the main screen.</summary>
    public void TakeDailyGifts()
    {
        if (giftsOfDay == Diary.Day || !HasTime) return;
        giftsOfDay = Diary.Day;
        const int ready = 3;
        Ask(CLIENT_CUSTOMMSG_LOGIN_REWARD, 2);
        foreach (var day in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, 2, 1, 3))
            if ((int)day[2] == ready) Do(CLIENT_CUSTOMMSG_LOGIN_REWARD, 3, day[0]);
        Ask(CLIENT_CUSTOMMSG_LOGIN_REWARD, 0);
        foreach (var gift in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, 0, 1, 3))
            if ((int)gift[1] == ready) Do(CLIENT_CUSTOMMSG_LOGIN_REWARD, 1, gift[0]);
        Ask(CLIENT_CUSTOMMSG_ARMY_CAPACITY_REWARD, 0);
        foreach (var stage in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_ARMY_CAPACITY_REWARD, 0, 1, 3))
            if ((int)stage[1] == ready) Do(CLIENT_CUSTOMMSG_ARMY_CAPACITY_REWARD, 1, stage[0]);
        Ask(CLIENT_CUSTOMMSG_GENERAL_REWARD, 2);
        foreach (var round in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_GENERAL_REWARD, 2, 0, 3))
            if ((int)round[1] == 2) Do(CLIENT_CUSTOMMSG_GENERAL_REWARD, 1, round[0], round[2]);
        Ask(CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY, 0);
        foreach (var activity in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_ACTIVITY, 0, 1, 4))
        {
            Ask(CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY, 1, activity[0]);
            Ask(CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY, 2, activity[0]);
            foreach (var step in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_ACTIVITY, 2, 2, 7))
                if ((int)step[5] == ready) Do(CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY, 3, activity[0], step[0]);
            Ask(CLIENT_CUSTOMMSG_CANCEL_NEWNOTIFY, 2, activity[0]);
        }
        Do(CLIENT_CUSTOMMSG_SYSTEM_MAIL, 4);
        Ask(CLIENT_CUSTOMMSG_BATTLE_FIELD, 0);
        Do(CLIENT_CUSTOMMSG_BATTLE_FIELD, 1);
    }

    /// <summary>The rows of an answer: behind a few values their count, and then so many values for each.</summary>
    IEnumerable<object[]> Listed(int command, int sub, int before, int columns) =>
        Told.Answer(command, sub) is { } answer && answer.Count > before
            ? answer.Skip(before + 1).Chunk(columns).Take(Convert.ToInt32(answer[before])).ToList() : [];

    /// <summary>Chests and packets, and what he is to choose from.</summary>
    public void OpenBoxes()
    {
        foreach (var card in Told.CardsOwned.ToList())
        {
            var id = card.Text("Config");
            if (Table("Hero").Find("ID", id) is not { } row || row.Int("DropGroupID") == 0 || !HasTime || IsStore(id)) continue;
            var target = row.Int("CanSelect") == 0 ? "" : Server.Holdings.Rewards.Choices(row.Int("DropGroupID")).First().Id;
            Do(CLIENT_CUSTOMMSG_ITEM_CONTAINER, 1, id, row.Int("MaxGain") == 1 ? 1 : card.Int("Amount") / Math.Max(1, row.Int("ComNeedCount")), target);
        }
    }

    /// <summary>Carts of resources wait until he needs them.</summary>
    static bool IsStore(string id) => id.StartsWith("Resources", StringComparison.Ordinal);

    /// <summary>As many as he needs now.</summary>
    void OpenCarts(int resource, long missing)
    {
        const int load = 1000;
        string[] carts = ["ResourcesCrop1", "ResourcesWood1", "ResourcesMetal1", "ResourcesStone1"];
        var count = (int)Math.Min(Told.CardCount(carts[resource - 1]), (missing + load - 1) / load);
        if (count > 0 && HasTime) Do(CLIENT_CUSTOMMSG_ITEM_CONTAINER, 1, carts[resource - 1], count, "");
    }

    /// <summary>Some tasks take one thing for another.</summary>
    public void Barter()
    {
        foreach (var task in Role.Table("TaskRecord").ToList())
            if (HasTime && Table("TaskMain").Find("ID", task.Int("task id")) is { } row && row.Int("CriteriaType") == ExchangeTask.Criteria
                && ExchangeTask.Read(row["CriteriaInfo"]) is { } offer && Held(offer.Good) >= offer.Count)
                Do(CLIENT_CUSTOMMSG_TASK_MSG, 3, task.Int("task id"));
    }

    public void DecideAffairs()
    {
        for (var row = 0; row < Role.Table("DailyAffairsRec").Count && HasTime; row++)
        {
            for (var depth = 0; depth < 5 && Role.Table("DailyAffairsRec")[row] is var affair && affair.Int("can choose") == 0; depth++)
            {
                Ask(CLIENT_CUSTOMMSG_DAILY_AFFAIRS, 2, affair.Int("affair id"));
                var last = affair.Text("history").Split(',', StringSplitOptions.RemoveEmptyEntries).LastOrDefault();
                var options = last is null ? Told.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_AFFAIRS, 1).Skip(1)
                    : Table("AffairsOption").Find("ID", last)!.List("Option").Select(static id => (object)int.Parse(id));
                if (options.FirstOrDefault() is not int option) break;
                Do(CLIENT_CUSTOMMSG_DAILY_AFFAIRS, 1, row, option);
            }
        }
    }
}
