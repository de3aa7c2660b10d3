using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rewards for logging in. Each day brings a gift, and the first seven days have rewards of their own.
/// </summary>
sealed class LoginGiftFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => CountLogin(player));
        router.EveryDay(player =>
        {
            if (server.Sessions.ContainsKey(player))
                CountLogin(player);
        });
        router.On(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_LIST, static (session, _) => SendFirstDays(session));
        router.On<int>(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_GET, GiveRewardOfDay);
        router.On(CS_LOGIN_REWARD.CS_LOGIN_REWARD_LIST, static (session, _) => SendGifts(session));
        router.On<int>(CS_LOGIN_REWARD.CS_LOGIN_REWARD_GET, GiveGift);
    }

    void CountLogin(Player player)
    {
        if (player.Role.LoginDay == server.World.Day)
            return;
        player.Role.LoginDay = server.World.Day;
        var days = player.Role.MonthlyLoginCount + 1;
        if (LoginGifts.NumberOf(days, Gifts.Count) == 1 && days > 1)
        {
            Mails.SendUnclaimed(
                player,
                "UI_LoginActivity_01", // "Daily gift"
                Gifts
                    .Where(gift => StateOf(player, gift) == GetAwardState.ACT_AWARD_STATE_CAN)
                    .Select(static gift => gift.RewardID),
                server.Clock.Now
            );
            player.Role.TakenDailyGifts.Clear();
        }
        player.Role.MonthlyLoginCount = days;
        server.Events.Tell(player, GameEvent.DayBegun, "", days);
    }

    /// <summary>Returns how many rewards of the first week the player can take now.</summary>
    public static int CountWaitingWeekRewards(Player player) =>
        Enumerable.Range(1, LoginWeek.Days).Count(day => StateOf(player, day) == GetAwardState.ACT_AWARD_STATE_CAN);

    /// <summary>Returns the ids of the rewards of the first week that the player hasn't taken yet.</summary>
    public static IEnumerable<int> WeekRewardsToCome(Player player) =>
        Enumerable
            .Range(1, LoginWeek.Days)
            .Where(day => StateOf(player, day) != GetAwardState.ACT_AWARD_STATE_GOT)
            .Select(RewardOf);

    // ---------- daily gifts

    static List<LoginRewardConfig> Gifts =>
        [.. GameTables.Rewards<LoginRewardConfig>().Rows.Where(static reward => reward.IsDailyGift)];

    static GetAwardState StateOf(Player player, LoginRewardConfig gift)
    {
        var id = gift.ID;
        if (player.Role.TakenDailyGifts.Exists(taken => taken.Id == id))
            return GetAwardState.ACT_AWARD_STATE_GOT;
        return gift.Day <= LoginGifts.NumberOf(player.Role.MonthlyLoginCount, Gifts.Count)
            ? GetAwardState.ACT_AWARD_STATE_CAN
            : GetAwardState.ACT_AWARD_STATE_CANNOT;
    }

    static void SendGifts(Session session) =>
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_REWARD_LIST,
            new MonthGifts
            {
                Logins = session.Role.MonthlyLoginCount,
                Gifts = Gifts.ConvertAll(gift => new ListedReward { Id = gift.ID, State = StateOf(session.Me, gift) }),
            }
        );

    /// <summary>Gives a gift if the player can have it now. The answer always contains its current state.</summary>
    static void GiveGift(Session session, int id)
    {
        if (Gifts.Find(gift => gift.ID == id) is not { } gift)
            return;
        var isReady = StateOf(session.Me, gift) == GetAwardState.ACT_AWARD_STATE_CAN;
        if (isReady)
        {
            session.Role.TakenDailyGifts.Add(new() { Id = id });
            Rewards.Give(session.Me, Rewards.Of(gift.RewardID));
        }
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_REWARD_GET,
            new CollectedReward
            {
                Id = id,
                IsGiven = isReady,
                State = StateOf(session.Me, gift),
            }
        );
    }

    // ---------- the first week

    static int RewardOf(int day) =>
        GameTables.Rewards<LoginRewardConfig>().Find(LoginWeek.RewardOf(day))?.RewardID ?? 0;

    static GetAwardState StateOf(Player player, int day)
    {
        if (player.Role.TakenWeekRewards.Exists(taken => taken.Day == day))
            return GetAwardState.ACT_AWARD_STATE_GOT;
        return day <= player.Role.MonthlyLoginCount
            ? GetAwardState.ACT_AWARD_STATE_CAN
            : GetAwardState.ACT_AWARD_STATE_CANNOT;
    }

    static void SendFirstDays(Session session) =>
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_LIST,
            new FirstDays
            {
                Days =
                [
                    .. Enumerable
                        .Range(1, LoginWeek.Days)
                        .Select(day => new FirstDay
                        {
                            Day = day,
                            Award = RewardOf(day),
                            State = StateOf(session.Me, day),
                        }),
                ],
            }
        );

    /// <summary>
    /// Gives the reward of a day if the player can have it now. The answer always contains its current state.
    /// </summary>
    static void GiveRewardOfDay(Session session, int day)
    {
        if (day is < 1 or > LoginWeek.Days)
            return;
        var isReady = StateOf(session.Me, day) == GetAwardState.ACT_AWARD_STATE_CAN;
        if (isReady)
        {
            session.Role.TakenWeekRewards.Add(new() { Day = day });
            Rewards.Give(session.Me, Rewards.Of(RewardOf(day)));
        }
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_GET,
            new CollectedReward
            {
                Id = day,
                IsGiven = isReady,
                State = StateOf(session.Me, day),
            }
        );
    }
}
