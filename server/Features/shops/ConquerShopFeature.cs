using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A shop with a few fixed goods, mostly for points that players get for breaking walls. Each good is limited, and sold
/// once a day.
/// </summary>
sealed class ConquerShopFeature : IFeature
{
    const string Bought = "CSShopRec";

    /// <summary>The currencies, in the order of <see cref="CSType"/>.</summary>
    static readonly string[] currencies = ["CurAtkCityValue", "ExploitCur", "Copper", "Silver"];

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY, OnBuy);
        router.EveryDay(static player =>
        {
            player.Thing["CS_CurBuyCount"] = 0;
            if (GameTables.Get("ConquerShop").Rows.Any(offer => CanBuy(player, offer)))
                Marks.Set(player, Marks.ConquestShop);
        });
    }

    /// <summary>Returns whether the player has the points for a good, and hasn't bought it too often yet.</summary>
    static bool CanBuy(Player player, PlainRow offer) =>
        offer.Int("CSType") == (int)CSType.CST_ATKCITY
        && player.Thing.Int(currencies[(int)CSType.CST_ATKCITY]) >= offer.Int("NeedAmount")
        && !(
            player.Thing.Table(Bought).RowBy("good id", offer.Int("ID"))?.Int("times bought") >= offer.Int("MaxCount")
        );

    static void OnBuy(Session session, Args args)
    {
        if (GameTables.Get("ConquerShop").Find("ID", args.Int()) is not { } offer)
            return;
        var id = offer.Int("ID");
        var now = session.Clock.Now;
        var row = session.Role.Table(Bought).RowBy("good id", id);
        if (session.Role.Int("CS_CurBuyCount") >= GameTables.Setting("ConquerShopTimes"))
            session.Refuse("sys_weekmonty_reward_num_error");
        else if (
            row is not null
            && (
                row.Int("times bought") >= offer.Int("MaxCount")
                || Clock.DayOf(row.Long("last purchase")) == session.Clock.Day
            )
        )
            session.Refuse("CountryShopPanel011");
        else if (Costs.Pay(session, (currencies[offer.Int("CSType")], offer.Int("NeedAmount"))))
        {
            row ??= session.Role.Table(Bought).Add(("good id", id));
            (row["times bought"], row["last purchase"]) = (row.Int("times bought") + 1, now);
            session.Role["CS_CurBuyCount"] = session.Role.Int("CS_CurBuyCount") + 1;
            Rewards.Give(session.Me, Rewards.Of(offer.Int("RewardId")));
            session.Server.Events.Tell(session.Me, GameEvent.Bought, "ConquerShop");
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CSSHOP_BUY_SUCCEED, id);
        }
    }
}
