using Common;
using Server.World;

namespace Server.Features;

/// <summary>Gifts of the partner's game hall. Who is a member there, the partner says: where there is none, nobody is.</summary>
sealed class HallFeature(LocalServer server) : IFeature
{
    const string Refused = "UI_NothingSold", NewGift = "BJ_IsDrawNewGift", Normal = "BJ_CurDrawTime";
    const string Kind = "BJ_Type", Level = "BJ_Level", Yearly = "BJ_IsYear";
    const int Usual = 1, Luxury = 2, LongestLogin = 4096;

    /// <summary>What the hall told their games, until the day after they left.</summary>
    readonly Dictionary<Player, HallLogin> logins = [];
    /// <summary>One question at a time.</summary>
    readonly HashSet<Player> asked = [];

    static IReadOnlyList<PlainRow> Rows => GameTables.Get("BlueJewelModule").Rows;
    static PlainRow Table => Rows[0];
    static PlainRow? LevelOf(Player player) => Rows[^1].Inner.FirstOrDefault(row => row.Int("BJLevel") == player.Thing.Int(Level));

    public void Register(Router router)
    {
        router.On(ChargeNetStateType.CS_GET_QQ_LANZUAN, (session, args) =>
        {
            var login = new HallLogin(args.Text(), args.Text(), args.Text());
            // It is kept, and without a partner nobody would ever ask for it.
            if (server.Partner is null || login.Id.Length + login.Key.Length + login.Pay.Length > LongestLogin) return;
            logins[session.Me] = login;
            AskForMembership(session.Me);
        });
        // Whoever was a member may be none any more, and would not say so himself.
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            if (logins.ContainsKey(player)) AskForMembership(player);
            else Note(player, null);
        });
        router.EveryDay(AskForMembership);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW, (session, _) => Once(session, NewGift, IsMember(session), Table["NewHandAwardId"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ,
            (session, _) => Once(session, NewGift + "ForQQ", server.InHall, Table["NewHandAwardIdForQQ"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_EVERYDAY_FORQQ,
            (session, _) => Daily(session, Normal + "ForQQ", server.InHall, Table["EverydayIdForQQ"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT,
            (session, _) => Daily(session, Normal, IsMember(session), LevelOf(session.Me)?["NormalId"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT, (session, _) =>
            Daily(session, Normal + "1", IsMember(session) && session.Role.Int(Kind) == Luxury, LevelOf(session.Me)?["LuxuryId"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT, (session, _) =>
            Daily(session, Normal + "2", IsMember(session) && session.Role.Int(Yearly) == 1, LevelOf(session.Me)?["YearCardId"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT,
            (session, args) => ForLevel(session, args.Int(), "BJ_NoteLevelRec", IsMember(session), "PlayerLevelGift"));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ,
            (session, args) => ForLevel(session, args.Int(), "BJ_NoteLevelRecForQQ", server.InHall, "PlayerLevelGiftForQQ"));
    }

    /// <summary>The partner knows who logged in here: whatever id the game tells, nobody gets another's membership.</summary>
    void AskForMembership(Player player)
    {
        if (server.Partner is not { } partner || !logins.TryGetValue(player, out var login)) return;
        if (!server.Sessions.ContainsKey(player)) logins.Remove(player);
        else if (asked.Add(player)) partner.Ask(player, (hall, account) => hall.Member(account, login), member =>
        {
            asked.Remove(player);
            Note(player, member);
            // He has bought something meanwhile.
            if (logins.TryGetValue(player, out var newer) && !ReferenceEquals(newer, login)) AskForMembership(player);
        });
    }

    /// <summary>Above the highest level that has gifts, these go on.</summary>
    static void Note(Player player, HallMember? member) => (player.Thing[Kind], player.Thing[Level], player.Thing[Yearly]) =
        member is null ? (0, 0, 0) : (member.Luxury ? Luxury : Usual, Math.Min(member.Level, Rows[^1].Inner.Count), member.Yearly ? 1 : 0);

    static bool IsMember(Session session) => session.Role.Int(Kind) > 0 && session.Role.Int(Level) > 0;

    static void Once(Session session, string taken, bool may, string reward)
    {
        if (!may || session.Role.Int(taken) == 1)
        {
            session.Refuse(Refused);
            return;
        }
        session.Role[taken] = 1;
        Give(session, reward);
    }

    void Daily(Session session, string last, bool may, string? reward)
    {
        if (!may || reward is null || !HallDays.IsNew(session.Role.Long(last), server.Clock.Now))
        {
            session.Refuse(Refused);
            return;
        }
        session.Role[last] = server.Clock.Now;
        Give(session, reward);
    }

    static void ForLevel(Session session, int level, string record, bool may, string column)
    {
        var taken = session.Role.Table(record);
        var gift = Table.Pairs(column).FirstOrDefault(gift => gift.Name == level.ToString());
        if (!may || gift.Name is null || session.Role.Int("Level") < level || taken.RowBy("level", level) is not null)
        {
            session.Refuse(Refused);
            return;
        }
        taken.Add(("level", level));
        Give(session, gift.Value.ToString());
    }

    static void Give(Session session, string reward) => Rewards.Show(session, Rewards.Give(session.Me, Rewards.Of(int.Parse(reward))));
}
