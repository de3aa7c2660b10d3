namespace TestKit.Lords;

public sealed partial class Lord
{
    /// <summary>Does what the current main task asks for.</summary>
    /// <returns>Whether there was anything that the lord could do for the task.</returns>
    public bool FollowTask()
    {
        if (
            !HasTime
            || Main is not { } task
            || task.Int("state") == TaskDone
            || Table("TaskMain").Find("ID", task.Int("task id")) is not { } row
        )
            return false;
        var secondsBefore = seconds;
        const int build = 1;
        const int takeField = 3;
        const int freeRegion = 12;
        const int heroLevel = 14;
        const int recruit = 16;
        const int train = 18;
        const int tax = 19;
        const int heroesOfArmy = 31;
        const int buy = 39;
        const int star = 43;
        switch (row.Int("CriteriaType"))
        {
            case build when row["CriteriaInfo"].Split(':') is [var type, var level]:
                RaiseTowards(int.Parse(type), int.Parse(level));
                break;
            case takeField:
                TakeLand();
                break;
            case freeRegion:
                FreeRegions();
                break;
            case heroLevel or star:
                RaiseHeroes();
                break;
            case recruit:
                Invite();
                break;
            case train:
                Train();
                break;
            case tax:
                CollectTaxes();
                break;
            case heroesOfArmy:
                FormArmies();
                break;
            case buy:
                Buy();
                break;
        }
        return seconds < secondsBefore;
    }

    Action[]? activities;
    int nextActivity;

    /// <summary>
    /// Does all other things in the city and on the map, one after the other. When the time ends, the next call
    /// continues from there.
    /// </summary>
    public void DoTheRest()
    {
        activities ??=
        [
            TakeDailyGifts,
            OpenBoxes,
            DecideAffairs,
            Barter,
            CollectTaxes,
            Levy,
            Invite,
            FormArmies,
            Train,
            RaiseHeroes,
            PerfectHeroes,
            GivePosts,
            FreeRegions,
            TakeLand,
            Challenge,
            Drill,
            Buy,
            Shop,
            Exchange,
            SpendSilver,
            Donate,
            Arena,
            SpendGlory,
            SendToWork,
            Hunt,
            BuildOnLand,
            Trade,
            AnswerFriends,
            LookAround,
            TryRareThing,
        ];
        for (
            var done = 0;
            done < activities.Length && HasTime;
            done++, nextActivity = (nextActivity + 1) % activities.Length
        )
            activities[nextActivity]();
    }
}
