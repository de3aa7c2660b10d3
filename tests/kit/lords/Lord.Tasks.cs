/*
 * Chooses what a lord does with the time of a visit. FollowTask answers the current main task with
 * one fitting activity, while DoTheRest walks through a fixed round of them. Both live on the
 * shared seconds: each order sent through Do lowers them, which ends the round and tells
 * FollowTask that something was tried.
 */
using Common;

namespace TestKit.Lords;

public sealed partial class Lord
{
    /// <summary>Does what the current main task asks for.</summary>
    /// <returns>Whether there was anything that the lord could do for the task.</returns>
    public bool FollowTask()
    {
        // A task whose id has no row in TaskMain counts as nothing to do, like a finished one.
        if (
            !HasTime
            || MainTask is not { } task
            || task.Int("state") == TaskDone
            || Table("TaskMain").Find("ID", task.Int("task id")) is not { } row
        )
            return false;
        var secondsBefore = seconds;
        switch (row.Int("CriteriaType"))
        {
            case TaskCriteria.Build:
                var details = new TaskDetails(TaskCriteria.Build, row["CriteriaInfo"]);
                RaiseTowards(details.Number("building"), details.Number("level"));
                break;
            case TaskCriteria.TakeField:
                TakeLand();
                break;
            case TaskCriteria.FreeRegion:
                FreeRegions();
                break;
            case TaskCriteria.HeroLevel or TaskCriteria.GainStar:
                RaiseHeroes();
                break;
            case TaskCriteria.Recruit:
                Invite();
                break;
            case TaskCriteria.Train:
                Train();
                break;
            case TaskCriteria.Tax:
                CollectTaxes();
                break;
            case TaskCriteria.HeroesOfArmy:
                FormArmies();
                break;
            case TaskCriteria.BuyInMarket:
                Buy();
                break;
        }
        // Do takes time even if the order is refused, and Ask takes none. A criteria type without
        // a case above leaves the seconds alone and gives false.
        return seconds < secondsBefore;
    }

    /// <summary>
    /// Filled on the first call, because a field initializer can't refer to methods of the
    /// instance.
    /// </summary>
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
        // One round at most, so a lord with nothing to do doesn't loop forever. The index also
        // moves past the activity that used up the time: after Shop at 17 it is 18, and the next
        // call begins with Exchange.
        for (
            var done = 0;
            done < activities.Length && HasTime;
            done++, nextActivity = (nextActivity + 1) % activities.Length
        )
            activities[nextActivity]();
    }
}
