using static Common.GetAwardState;

namespace Ordovan.GameLogic.Service;

// What the server sends about the activities that it lists, and about their prizes.
public sealed partial class OperationActivityService
{
    void OnDescription(ActivityDescription activity)
    {
        if (chosen.IsListed && chosen.ActivityID == activity.Id)
            Shown?.InitActivityDetail(
                new(activity.Id, Translate(activity.Name), Translate(activity.Text), activity.Start, activity.End)
            );
    }

    /// <summary>
    /// Returns a text from the server in the player's language. It is either a text key or holds several languages.
    /// </summary>
    static string Translate(string text) =>
        API.Text.GetStringPlus(API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, text));

    /// <summary>
    /// Rebuilds the menu after the server has sent its list of activities, and selects one of the entries.
    /// </summary>
    void OnActivityEventHandler(ActivityList list)
    {
        mActivityMenuData = [.. AvailableEntries];
        foreach (var activity in list.Activities)
        {
            var type = activity.Type;
            if (!IsOffered(activity.Id, type))
                continue;
            var entry = new ActivityIndex(activity.Id, type, Translate(activity.Name)) { BeOpenRed = activity.IsNew };
            mActivityMenuData.Add(entry);
            RequestProgress(entry);
        }
        // Keep the activity that the player has selected, if it is still listed. When the window has just been opened,
        // an activity with a red point is selected instead.
        var listedEntry = mActivityMenuData.Find(entry =>
            entry.ActivityID == chosen.ActivityID && entry.ActivityType == chosen.ActivityType
        );
        var selectedEntry = isChosenOnPurpose ? listedEntry : null;
        selectedEntry ??= mActivityMenuData.Find(static entry => entry.BeRed) ?? listedEntry ?? mActivityMenuData[0];
        Choose(selectedEntry);
        isChosenOnPurpose = true;
    }

    void OnPrizes(ActivityPrizes list)
    {
        var activity = list.Activity;
        var awards = new List<ActivityAward>();
        foreach (var prize in list.Prizes)
            awards.Add(
                new(
                    awards.Count,
                    activity,
                    prize.Id,
                    Translate(prize.Title),
                    ReadItems(prize.Reward),
                    ActivityPrize.ReadCount(prize.Goal),
                    ActivityPrize.ReadCount(prize.Progress),
                    prize.State
                )
            );
        mActivityAwardData[activity] = awards;
        if (activity == OneTimeGift && awards.Exists(static award => award.GState == ACT_AWARD_STATE_GOT))
            RemoveOneTimeGift();
        ShowProgress(activity);
    }

    static List<AwardItemData> ReadItems(string reward)
    {
        var (money, resources, itemsInReward) = ActivityPrize.ReadReward(reward);
        return RewardItems.Of(new DRewardInfo(Capital: money, Resource: resources, Item: itemsInReward));
    }

    void OnCollected(CollectedPrize collected)
    {
        var activity = collected.Activity;
        if (mActivityAwardData.GetValueOrDefault(activity) is not { } awards)
            return;
        var index = awards.FindIndex(award => award.AwardID == collected.Prize.Id);
        if (index < 0)
            return;
        awards[index] = awards[index] with { GState = collected.Prize.State };
        ShowProgress(activity);
        if (collected.Prize.IsGiven)
            API.CommonUI.ShowAwardPanel(
                awards[index]
                    .AwardContent.Select(static item => new AwardItemCellData(item.ItemID, item.ItemCount))
                    .ToList()
            );
    }

    void ShowProgress(int activity)
    {
        if (mActivityMenuData.Find(entry => entry.ActivityID == activity) is not { } entry)
            return;
        entry.HasReward = mActivityAwardData[activity].Exists(static award => award.GState == ACT_AWARD_STATE_CAN);
        ShowMenu();
        ShowAwards(activity);
    }

    // ---------- activities for some players only

    // This game's own server lists no activities with the following ids.

    /// <summary>The id of a gift that each player can collect only once.</summary>
    const int OneTimeGift = 999;

    // Activities with ids in this range are only for some editions of the program.
    const int FirstHallActivity = 501;
    const int LastHallActivity = 899;

    // The partners through which players come to the game, see RolePropertyManager.ClientType.
    const int NoPartner = 0;
    const int PartnerWithHallActivities = 2;

    /// <summary>
    /// Returns whether a listed activity is offered in this edition of the game. The activity for renaming must also be
    /// switched on by the server.
    /// </summary>
    public static bool IsOffered(int activity, ActivityKind type) =>
        (type != ActivityKind.Rename || IsAvailable(ActivityKind.Rename))
        && activity switch
        {
            OneTimeGift => !LaunchInfo.bInternet && API.Role.ClientType == NoPartner,
            >= FirstHallActivity and <= LastHallActivity => LaunchInfo.bInternet
                || LaunchInfo.bSteam
                || API.Role.ClientType is NoPartner or PartnerWithHallActivities,
            _ => true,
        };

    /// <summary>Removes the gift from the menu after the player has collected it.</summary>
    void RemoveOneTimeGift()
    {
        if (mActivityMenuData.RemoveAll(static entry => entry.ActivityID == OneTimeGift) > 0)
            Choose(chosen.ActivityID == OneTimeGift ? mActivityMenuData[0] : chosen);
    }
}
