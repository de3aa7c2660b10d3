using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Gifts of the partner's game hall. The partner decides who is a member, so without a partner there are no members.
/// </summary>
sealed class HallFeature(LocalServer server) : IFeature
{
    const int MaxLoginLength = 4096;

    /// <summary>
    /// The login data that players' games received from the hall, kept until the day after the player has left.
    /// </summary>
    readonly Dictionary<Player, HallLogin> logins = [];

    /// <summary>
    /// Players about whom the partner is being asked. There is only one question per player at a time.
    /// </summary>
    readonly HashSet<Player> waitingPlayers = [];

    // The table has two rows: one with the gifts that don't depend on the level of membership, and one with the daily
    // gifts for each level of membership.
    static BlueJewelModuleConfig Gifts => GameTables.Get<BlueJewelModuleConfig>().Rows[0];
    static IReadOnlyList<PlainRow> GiftsByLevel => GameTables.Get<BlueJewelModuleConfig>().Rows[^1].Inner;

    /// <summary>Returns the gifts for the level of the player's membership, or null for players without one.</summary>
    static PlainRow? MemberGiftsOf(Player player) =>
        GiftsByLevel.FirstOrDefault(gifts => gifts.Int("BJLevel") == player.Role.BJLevel);

    public void Register(Router router)
    {
        router.On<HallAccount>(ChargeNetStateType.CS_GET_QQ_LANZUAN, (session, account) =>
        {
            var login = new HallLogin(account.Id, account.Key, account.PaymentKey);
            // Without a partner this data is never needed, and would be kept for ever.
            if (server.Partner is null || login.Id.Length + login.Key.Length + login.Pay.Length > MaxLoginLength)
                return;
            logins[session.Me] = login;
            AskForMembership(session.Me);
        });
        // A membership may have ended since the last visit, and a client wouldn't report that.
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            if (logins.ContainsKey(player))
                AskForMembership(player);
            else
                SaveMembership(player, member: null);
        });
        router.EveryDay(AskForMembership);
        router.AtStart(CorrectTakenGifts);
        RegisterWelcomeGifts(router);
        RegisterDailyGifts(router);
        router.On<int>(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT, (session, level) =>
            GiveForLevel(session, level, session.Role.HallMemberGifts, IsMember(session.Role), Gifts.PlayerLevelGift)
        );
        router.On<int>(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ, (session, level) =>
            GiveForLevel(session, level, session.Role.HallUserGifts, server.InHall, Gifts.PlayerLevelGiftForQQ)
        );
    }

    /// <summary>
    /// Corrects worlds from older versions, in which the gifts for levels 15 and 30 came at levels 5 and 10. Players
    /// could otherwise take them again.
    /// </summary>
    void CorrectTakenGifts()
    {
        foreach (var player in server.World.Players)
        foreach (var taken in player.Role.HallMemberGifts.Concat(player.Role.HallUserGifts))
            if (taken.Level is 5 or 10)
                taken.Level *= 3;
    }

    void RegisterWelcomeGifts(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW, (session, _) =>
            Give(session, IsMember(session.Role) && !session.Role.BJIsDrawNewGift, Gifts.NewHandAwardId, static role =>
                role.BJIsDrawNewGift = true
            )
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ, (session, _) =>
            Give(session, server.InHall && !session.Role.BJIsDrawNewGiftForQQ, Gifts.NewHandAwardIdForQQ, static role =>
                role.BJIsDrawNewGiftForQQ = true
            )
        );
    }

    void RegisterDailyGifts(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_EVERYDAY_FORQQ, (session, _) =>
            Give(session, server.InHall && IsNewDay(session.Role.BJCurDrawTimeForQQ), Gifts.EverydayIdForQQ, role =>
                role.BJCurDrawTimeForQQ = server.Clock.Now
            )
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT, (session, _) =>
            Give(
                session,
                IsMember(session.Role) && IsNewDay(session.Role.BJCurDrawTime),
                MemberGiftsOf(session.Me)?.Int("NormalId"),
                role => role.BJCurDrawTime = server.Clock.Now
            )
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT, (session, _) =>
        {
            var isLuxuryMember = IsMember(session.Role) && session.Role.BJType == BJType.BJ_LUXURY;
            Give(
                session,
                isLuxuryMember && IsNewDay(session.Role.BJCurDrawTime1),
                MemberGiftsOf(session.Me)?.Int("LuxuryId"),
                role => role.BJCurDrawTime1 = server.Clock.Now
            );
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT, (session, _) =>
        {
            var isYearlyMember = IsMember(session.Role) && session.Role.BJIsYear;
            Give(
                session,
                isYearlyMember && IsNewDay(session.Role.BJCurDrawTime2),
                MemberGiftsOf(session.Me)?.Int("YearCardId"),
                role => role.BJCurDrawTime2 = server.Clock.Now
            );
        });
    }

    /// <param name="lastGift">The time at which the player took the last gift, in seconds.</param>
    bool IsNewDay(long lastGift) => HallDays.IsNew(lastGift, server.Clock.Now);

    /// <summary>
    /// Asks the partner whether the player is a member. The partner knows the account that has logged in here, so a
    /// client can't get somebody else's membership by sending another id.
    /// </summary>
    void AskForMembership(Player player)
    {
        if (server.Partner is not { } partner || !logins.TryGetValue(player, out var login))
            return;
        if (!server.Sessions.ContainsKey(player))
            logins.Remove(player);
        else if (waitingPlayers.Add(player))
            partner.Ask(
                player,
                (hall, account) => hall.Member(account, login),
                member =>
                {
                    waitingPlayers.Remove(player);
                    SaveMembership(player, member);
                    // The client has sent new data since, for example because the player has bought something.
                    if (logins.TryGetValue(player, out var newer) && !ReferenceEquals(newer, login))
                        AskForMembership(player);
                }
            );
    }

    /// <summary>
    /// Saves the player's membership. Levels above the highest one with gifts of its own get the gifts of that one.
    /// </summary>
    static void SaveMembership(Player player, HallMember? member)
    {
        var role = player.Role;
        if (member is null)
        {
            role.BJType = BJType.BJ_NONE;
            role.BJLevel = 0;
            role.BJIsYear = false;
            return;
        }
        role.BJType = member.Luxury ? BJType.BJ_LUXURY : BJType.BJ_NORMAL;
        role.BJLevel = Math.Min(member.Level, GiftsByLevel.Count);
        role.BJIsYear = member.Yearly;
    }

    static bool IsMember(Role role) => HallMembership.IsMember(role.BJType, role.BJLevel);

    /// <summary>Gives the player a gift, or tells them that they can't have it.</summary>
    /// <param name="reward">The id of the reward, or null if there is none for this player.</param>
    /// <param name="markTaken">Saves that the player has taken the gift.</param>
    static void Give(Session session, bool isAllowed, int? reward, Action<Role> markTaken)
    {
        if (!isAllowed || reward is not { } id)
        {
            session.Refuse(Rewards.NothingToCollect);
            return;
        }
        markTaken(session.Role);
        Rewards.Show(session, Rewards.Give(session.Me, Rewards.Of(id)));
    }

    /// <summary>Gives the player the gift for a level that they have reached.</summary>
    /// <param name="takenLevels">The levels whose gifts the player has taken.</param>
    /// <param name="gifts">The levels with a gift, and the reward for each.</param>
    static void GiveForLevel(
        Session session,
        int level,
        Table<HallLevelGift> takenLevels,
        bool isAllowed,
        IEnumerable<(string Name, long Value)> gifts
    )
    {
        var levelText = level.ToString();
        var (levelWithGift, reward) = gifts.FirstOrDefault(gift => gift.Name == levelText);
        var canTake =
            isAllowed
            && levelWithGift is not null
            && session.Role.Level >= level
            && !takenLevels.Exists(taken => taken.Level == level);
        Give(session, canTake, (int)reward, _ => takenLevels.Add(new() { Level = level }));
    }
}
