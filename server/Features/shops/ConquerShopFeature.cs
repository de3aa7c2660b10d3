using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The conquerors' shop. It has a few fixed goods, mostly for points that players get for breaking walls. A player can
/// buy each good once a day, and only a few times in all.
/// </summary>
sealed class ConquerShopFeature : IFeature
{
    /// <summary>The ids of the currencies, by the numbers of <see cref="CSType"/>.</summary>
    static readonly string[] currencies = ["CurAtkCityValue", "ExploitCur", "Copper", "Silver"];

    public void Register(Router router)
    {
        router.On<int>(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY, OnBuy);
        router.EveryDay(static player =>
        {
            player.Role.CSCurBuyCount = 0;
            if (GameTables.Get<ConquerShopConfig>().Rows.Any(offer => CanBuyForPoints(player, offer)))
                Marks.Set(player, RedNoteType.RNT_CONQUER_SHOP);
        });
    }

    /// <summary>
    /// Returns whether the player can buy a good for the points from breaking walls. It is false for goods that cost
    /// something else.
    /// </summary>
    static bool CanBuyForPoints(Player player, ConquerShopConfig offer)
    {
        if (offer.CSType != CSType.CST_ATKCITY)
            return false;
        var id = offer.ID;
        var timesBought = player.Role.ConquerGoods.Find(good => good.GoodId == id)?.TimesBought ?? 0;
        return player.Role.CurAtkCityValue >= offer.NeedAmount && timesBought < offer.MaxCount;
    }

    static void OnBuy(Session session, int offerId)
    {
        if (GameTables.Get<ConquerShopConfig>().Find(offerId) is not { } offer)
            return;
        var id = offer.ID;
        var now = session.Clock.Now;
        var boughtGood = session.Role.ConquerGoods.Find(good => good.GoodId == id);
        if (session.Role.CSCurBuyCount >= GameTables.Setting("ConquerShopTimes"))
            session.Refuse("sys_weekmonty_reward_num_error");
        else if (
            boughtGood is not null
            && (boughtGood.TimesBought >= offer.MaxCount || Clock.DayOf(boughtGood.LastPurchase) == session.Clock.Day)
        )
            session.Refuse("CountryShopPanel011"); // "This is sold out."
        else if (Costs.Pay(session, (currencies[(int)offer.CSType], offer.NeedAmount)))
        {
            boughtGood ??= session.Role.ConquerGoods.Add(new() { GoodId = id });
            boughtGood.TimesBought += 1;
            boughtGood.LastPurchase = now;
            session.Role.CSCurBuyCount += 1;
            Rewards.Give(session.Me, Rewards.Of(offer.RewardId));
            session.Server.Events.Tell(session.Me, GameEvent.Bought, "ConquerShop");
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CSSHOP_BUY_SUCCEED, new ConquerShopPurchase { Offer = id });
        }
    }
}
