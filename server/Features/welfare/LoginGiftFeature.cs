/*
 * Counts the days on which a player logs in and hands out two series of gifts that both depend on
 * this count. CountLogin runs when a player enters and at the change of day, and raises the count
 * at most once per day. Daily gifts repeat in rounds, and their collected ids are cleared when a
 * new round starts. Welcome gifts run once, so their collected days stay. The two StateOf methods
 * derive a gift's state from the count and these lists, both for showing gifts and for collecting
 * them.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Gifts for logging in: a daily gift, and a welcome gift on each of the first seven days on which a player logs in.
/// Players can still collect the gifts of earlier days.
/// </summary>
sealed class LoginGiftFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => CountLogin(player));
        router.EveryDay(player =>
        {
            // Players who stay online over the change of day get the new day counted here. The
            // others are counted when they next enter.
            if (server.Sessions.ContainsKey(player))
                CountLogin(player);
        });
        router.On(CS_LOGIN_REWARD.CS_LOGIN_REWARD_LIST, static (session, _) => SendDailyGifts(session));
        router.On<int>(CS_LOGIN_REWARD.CS_LOGIN_REWARD_GET, GiveDailyGift);
        router.On(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_LIST, static (session, _) => SendWelcomeGifts(session));
        router.On<int>(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_GET, GiveWelcomeGift);
    }

    /// <summary>
    /// Does nothing if today is already counted, so entering several times a day is harmless.
    /// </summary>
    void CountLogin(Player player)
    {
        if (player.Role.LoginDay == server.World.Day)
            return;
        player.Role.LoginDay = server.World.Day;
        // Despite the name of the property, the count isn't reset here when a round or month ends,
        // because the welcome gifts compare their days with it as well.
        var days = player.Role.MonthlyLoginCount + 1;
        // After the last daily gift, the list starts again. Gifts that the player hasn't collected come by mail.
        if (LoginGifts.NumberOf(days, DailyGiftRows.Count) == 1 && days > 1)
        {
            // This must run while MonthlyLoginCount still has the old value and the collected ids
            // are still there. With 30 gifts, login 31 starts a new round, but StateOf still sees
            // 30 and finds the whole old round earned. With 31 it would find only the first gift,
            // and without the ids it would mail collected gifts again.
            Mails.SendUnclaimed(
                player,
                "UI_LoginActivity_01", // "Daily gift"
                DailyGiftRows
                    .Where(gift => StateOf(player, gift) == GetAwardState.ACT_AWARD_STATE_CAN)
                    .Select(static gift => gift.RewardID),
                server.Clock.Now
            );
            player.Role.TakenDailyGifts.Clear();
        }
        player.Role.MonthlyLoginCount = days;
        // Told last, so that listeners already see the new count.
        server.Events.Tell(player, GameEvent.DayBegun, id: "", days);
    }

    // ---------- daily gifts

    static List<LoginRewardConfig> DailyGiftRows =>
        [.. GameTables.Rewards<LoginRewardConfig>().Rows.Where(static gift => gift.IsDailyGift)];

    /// <summary>
    /// A gift is earned once its day is reached within the current round, so the total count is
    /// first turned into a position in the list.
    /// </summary>
    static GetAwardState StateOf(Player player, LoginRewardConfig gift)
    {
        var id = gift.ID;
        return RewardStates.Of(
            isCollected: player.Role.TakenDailyGifts.Exists(taken => taken.Id == id),
            isEarned: gift.Day <= LoginGifts.NumberOf(player.Role.MonthlyLoginCount, DailyGiftRows.Count)
        );
    }

    static void SendDailyGifts(Session session) =>
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_REWARD_LIST,
            new DailyGifts
            {
                Logins = session.Role.MonthlyLoginCount,
                Gifts = DailyGiftRows.ConvertAll(gift => new ListedReward
                {
                    Id = gift.ID,
                    State = StateOf(session.Me, gift),
                }),
            }
        );

    static void GiveDailyGift(Session session, int id)
    {
        // The id comes from the client. Ids of other rows in the same table are ignored without an
        // answer.
        if (DailyGiftRows.Find(gift => gift.ID == id) is { } gift)
            session.Reply(
                SC_LOGIN_REWARD.SC_LOGIN_REWARD_GET,
                Rewards.Collect(session.Me, id, gift.RewardID, StateOf(session.Me, gift), () =>
                    session.Role.TakenDailyGifts.Add(new() { Id = id })
                )
            );
    }

    // ---------- welcome gifts

    static IEnumerable<int> WelcomeDays => Enumerable.Range(1, LoginGifts.WelcomeDays);

    /// <summary>Returns how many welcome gifts the player can collect now.</summary>
    public static int CountReadyWelcomeGifts(Player player) =>
        WelcomeDays.Count(day => StateOf(player, day) == GetAwardState.ACT_AWARD_STATE_CAN);

    /// <summary>
    /// Returns the welcome gifts that the player hasn't collected yet, as rows of the table "Reward".
    /// </summary>
    public static IEnumerable<int> ListWelcomeGiftsToCome(Player player) =>
        WelcomeDays.Where(day => StateOf(player, day) != GetAwardState.ACT_AWARD_STATE_GOT).Select(RewardOf);

    /// <summary>
    /// Gives 0 if the table has no row for that day.
    /// </summary>
    static int RewardOf(int day) =>
        GameTables.Rewards<LoginRewardConfig>().Find(LoginGifts.WelcomeGiftOf(day))?.RewardID ?? 0;

    /// <summary>
    /// Compares with the total count, not with a position in a round. After three logins days 1 to
    /// 3 are earned, and they stay so until collected.
    /// </summary>
    static GetAwardState StateOf(Player player, int day) =>
        RewardStates.Of(
            isCollected: player.Role.TakenWelcomeGifts.Exists(taken => taken.Day == day),
            isEarned: day <= player.Role.MonthlyLoginCount
        );

    static void SendWelcomeGifts(Session session) =>
        session.Reply(
            SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_LIST,
            new WelcomeGifts
            {
                Gifts =
                [
                    .. WelcomeDays.Select(day => new WelcomeGift
                    {
                        Day = day,
                        Award = RewardOf(day),
                        State = StateOf(session.Me, day),
                    }),
                ],
            }
        );

    static void GiveWelcomeGift(Session session, int day)
    {
        // Without this check, day 0 or a negative day would count as earned, since it is below any
        // login count.
        if (WelcomeDays.Contains(day))
            session.Reply(
                SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_GET,
                Rewards.Collect(session.Me, day, RewardOf(day), StateOf(session.Me, day), () =>
                    session.Role.TakenWelcomeGifts.Add(new() { Day = day })
                )
            );
    }
}
