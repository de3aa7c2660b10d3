using Common;
using Server.World;

namespace Server.Features;

/// <summary>Gifts of the partner's game hall. Who is a member there, the hall says: this server has none, so nobody is.</summary>
sealed class HallFeature(LocalServer server) : IFeature
{
    const string Refused = "UI_NothingSold", NewGift = "BJ_IsDrawNewGift", Normal = "BJ_CurDrawTime";
    const int Luxury = 2;

    static IReadOnlyList<PlainRow> Rows => GameTables.Get("BlueJewelModule").Rows;
    static PlainRow Table => Rows[0];
    static PlainRow? LevelOf(Player player) => Rows[^1].Inner.FirstOrDefault(row => row.Int("BJLevel") == player.Thing.Int("BJ_Level"));

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW, (session, _) => Once(session, NewGift, IsMember(session), Table["NewHandAwardId"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ,
            (session, _) => Once(session, NewGift + "ForQQ", server.InHall, Table["NewHandAwardIdForQQ"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_EVERYDAY_FORQQ,
            (session, _) => Daily(session, Normal + "ForQQ", server.InHall, Table["EverydayIdForQQ"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT,
            (session, _) => Daily(session, Normal, IsMember(session), LevelOf(session.Me)?["NormalId"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT, (session, _) =>
            Daily(session, Normal + "1", IsMember(session) && session.Role.Int("BJ_Type") == Luxury, LevelOf(session.Me)?["LuxuryId"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT, (session, _) =>
            Daily(session, Normal + "2", IsMember(session) && session.Role.Int("BJ_IsYear") == 1, LevelOf(session.Me)?["YearCardId"]));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT,
            (session, args) => ForLevel(session, args.Int(), "BJ_NoteLevelRec", IsMember(session), "PlayerLevelGift"));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ,
            (session, args) => ForLevel(session, args.Int(), "BJ_NoteLevelRecForQQ", server.InHall, "PlayerLevelGiftForQQ"));
    }

    static bool IsMember(Session session) => session.Role.Int("BJ_Type") > 0 && session.Role.Int("BJ_Level") > 0;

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
