using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Gifts of the partner's game hall. The partner decides who is a member, so without a partner nobody is.
/// </summary>
sealed class HallFeature(LocalServer server) : IFeature
{
    const string Refused = "Arena_NoPrize";

    // Names of the player's properties.
    const string HasWelcomeGift = "BJ_IsDrawNewGift";
    const string LastDailyGift = "BJ_CurDrawTime";
    const string Level = "BJ_Level";
    const string Yearly = "BJ_IsYear";

    const int LongestLogin = 4096;

    /// <summary>
    /// The login data that players' games received from the hall, kept until the day after the player has left.
    /// </summary>
    readonly Dictionary<Player, HallLogin> logins = [];

    /// <summary>
    /// Players about whom the partner is being asked. There is only one question per player at a time.
    /// </summary>
    readonly HashSet<Player> waitingPlayers = [];

    static IReadOnlyList<BlueJewelModuleConfig> Rows => GameTables.Get<BlueJewelModuleConfig>().Rows;
    static BlueJewelModuleConfig Table => Rows[0];

    static PlainRow? LevelOf(Player player) =>
        Rows[^1].Inner.FirstOrDefault(row => row.Int("BJLevel") == player.Role.BJLevel);

    public void Register(Router router)
    {
        router.On<HallAccount>(ChargeNetStateType.CS_GET_QQ_LANZUAN, (session, account) =>
        {
            var login = new HallLogin(account.Id, account.Key, account.PaymentKey);
            // Without a partner this data is never needed, and would be kept for ever.
            if (server.Partner is null || login.Id.Length + login.Key.Length + login.Pay.Length > LongestLogin)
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
                SaveMembership(player, null);
        });
        router.EveryDay(AskForMembership);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW, (session, _) =>
            GiveOnce(session, HasWelcomeGift, IsMember(session), Table.NewHandAwardId)
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ, (session, _) =>
            GiveOnce(session, HasWelcomeGift + "ForQQ", server.InHall, Table.NewHandAwardIdForQQ)
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_EVERYDAY_FORQQ, (session, _) =>
            GiveDaily(session, LastDailyGift + "ForQQ", server.InHall, Table.EverydayIdForQQ)
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT, (session, _) =>
            GiveDaily(session, LastDailyGift, IsMember(session), LevelOf(session.Me)?["NormalId"])
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT, (session, _) =>
            GiveDaily(
                session,
                LastDailyGift + "1",
                IsMember(session) && session.Role.BJType == BJType.BJ_LUXURY,
                LevelOf(session.Me)?["LuxuryId"]
            )
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT, (session, _) =>
            GiveDaily(
                session,
                LastDailyGift + "2",
                IsMember(session) && session.Role.BJIsYear == 1,
                LevelOf(session.Me)?["YearCardId"]
            )
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT, (session, args) =>
            GiveForLevel(
                session,
                args.Int(),
                RecordNameDefine.RECORDNAME_BJ_NoteLevelRec,
                IsMember(session),
                "PlayerLevelGift"
            )
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ, (session, args) =>
            GiveForLevel(
                session,
                args.Int(),
                RecordNameDefine.RECORDNAME_BJ_NoteLevelRecForQQ,
                server.InHall,
                "PlayerLevelGiftForQQ"
            )
        );
    }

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
                    // The client has sent new data since, because the player has bought something.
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
        var kind =
            member is null ? BJType.BJ_NONE
            : member.Luxury ? BJType.BJ_LUXURY
            : BJType.BJ_NORMAL;
        player.Role.BJType = kind;
        player.Role.BJLevel = member is null ? 0 : Math.Min(member.Level, Rows[^1].Inner.Count);
        player.Role.BJIsYear = member is { Yearly: true } ? 1 : 0;
    }

    static bool IsMember(Session session) => (int)session.Role.BJType > 0 && session.Role.BJLevel > 0;

    /// <param name="taken">The property that is 1 when the player has taken the gift.</param>
    static void GiveOnce(Session session, string taken, bool isAllowed, string reward)
    {
        if (!isAllowed || session.Role.GetInt(taken) == 1)
        {
            session.Refuse(Refused);
            return;
        }
        session.Role[taken] = 1;
        Give(session, reward);
    }

    /// <param name="last">The property with the time when the player took the last gift.</param>
    void GiveDaily(Session session, string last, bool isAllowed, string? reward)
    {
        if (!isAllowed || reward is null || !HallDays.IsNew(session.Role.GetLong(last), server.Clock.Now))
        {
            session.Refuse(Refused);
            return;
        }
        session.Role[last] = server.Clock.Now;
        Give(session, reward);
    }

    static void GiveForLevel(Session session, int level, string record, bool isAllowed, string column)
    {
        var taken = session.Role.Table(record);
        var gift = Table.Pairs(column).FirstOrDefault(gift => gift.Name == level.ToString());
        if (!isAllowed || gift.Name is null || session.Role.Level < level || taken.RowBy("level", level) is not null)
        {
            session.Refuse(Refused);
            return;
        }
        taken.Add(("level", level));
        Give(session, gift.Value.ToString());
    }

    static void Give(Session session, string reward) =>
        Rewards.Show(session, Rewards.Give(session.Me, Rewards.Of(int.Parse(reward))));
}
