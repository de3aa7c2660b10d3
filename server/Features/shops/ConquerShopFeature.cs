using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The conquerors' shop. It has a few fixed offers, mostly for points that players get for breaking walls. A player can
/// buy each of them once a day, and only a few times in all.
/// </summary>
sealed class ConquerShopFeature : IFeature
{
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

    static ConquerPurchases? FindPurchases(Player player, ConquerShopConfig offer)
    {
        var id = offer.ID;
        return player.Role.ConquerPurchases.Find(purchases => purchases.GoodId == id);
    }

    static string? WhyNotBuy(Player player, ConquerShopConfig offer)
    {
        var purchases = FindPurchases(player, offer);
        return ConquerShopRules.WhyNotBuy(
            purchases?.TimesBought ?? 0,
            offer.MaxCount,
            hasBoughtToday: purchases is not null && Clock.DayOf(purchases.LastPurchase) == player.World.Day,
            remainingPurchases: GameTables.Setting(ConquerShopRules.LimitSetting) - player.Role.CSCurBuyCount
        );
    }

    /// <summary>
    /// Returns whether the player can buy an offer for the points from breaking walls. It is false for offers that cost
    /// something else.
    /// </summary>
    static bool CanBuyForPoints(Player player, ConquerShopConfig offer) =>
        offer.CSType == CSType.CST_ATKCITY
        && player.Role.CurAtkCityValue >= offer.NeedAmount
        && WhyNotBuy(player, offer) is null;

    static void OnBuy(Session session, int offerId)
    {
        if (GameTables.Get<ConquerShopConfig>().Find(offerId) is not { } offer)
            return;
        if (WhyNotBuy(session.Me, offer) is { } refusal)
        {
            session.Refuse(refusal);
            return;
        }
        if (!Costs.Pay(session, (Currencies.IdOf(offer.CSType), offer.NeedAmount)))
            return;
        var purchases = FindPurchases(session.Me, offer)
            ?? session.Role.ConquerPurchases.Add(new() { GoodId = offerId });
        purchases.TimesBought += 1;
        // The clock can fall behind the beginning of the day, but the purchase still counts for this day.
        purchases.LastPurchase = Math.Max(session.Clock.Now, Clock.StartOf(session.World.Day));
        session.Role.CSCurBuyCount += 1;
        Rewards.Give(session.Me, Rewards.Of(offer.RewardId));
        session.Server.Events.Tell(session.Me, GameEvent.Bought, Shops.ConquerGoods);
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CSSHOP_BUY_SUCCEED, new ConquerShopPurchase { Offer = offerId });
    }
}
