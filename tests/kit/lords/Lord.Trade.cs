using Common;
using Server.Holdings;

namespace TestKit.Lords;

public sealed partial class Lord
{
    /// <summary>Buys goods from the market that cost less than a third of what the lord has.</summary>
    public void Buy()
    {
        if (LevelOf(Market) == 0)
            return;
        for (var row = 0; row < City.Table("MarketRec").Count && HasTime; row++)
        {
            var place = City.Table("MarketRec")[row];
            if (IsSold(place) || Table("MarketGoods").Find("ID", place.Int("index")) is not { } offer)
                continue;
            var (currency, price) = Shops.PriceOf(offer);
            if (Held(currency) > 3L * price)
                Do(MarketOrders.C2S_SUB_MSG_MARKET_BUY, new BuyMarketGoods { City = MainCity, Row = row });
        }
    }

    /// <summary>Returns whether the lord has already bought the goods in this place of a shop.</summary>
    static bool IsSold(KnownRow place) => place.Int("state") != 0;

    /// <summary>
    /// Buys from the goods that the mall always sells: first seals that raise heroes' level caps, then carts of the
    /// resource that the lord lacks, then books that give heroes experience.
    /// </summary>
    public void Shop()
    {
        if (!HasTime || DidToday())
            return;
        NoteToday();
        Do(ShopOrders.AskMall);
        const string seal = "GradeBreakthrough1";
        const string book = "Exp1003";
        var lacking = lackingResource > 0 ? resources[lackingResource - 1]["Res".Length..] : "";
        BuyInMall(seal, minPurse: 1);
        BuyInMall($"Resources{lacking}1", minPurse: 3);
        BuyInMall(book, minPurse: 3);
    }

    /// <summary>Buys as much of a good as the mall sells in a day, while the lord is rich enough.</summary>
    /// <param name="minPurse">How many times the price the lord must have.</param>
    void BuyInMall(string item, int minPurse)
    {
        if (server.MallGoods.FirstOrDefault(good => good.Item == item) is not { } good)
            return;
        var currency = Currencies.IdOf(good.Currency);
        foreach (var price in good.Prices.Take(good.Limit))
            if (HasTime && Held(currency) > (long)price * minPurse)
                Do(ShopOrders.BuyInMall, good.Id);
    }

    /// <summary>Spends silver that is left over on letters that invite guests from the whole realm.</summary>
    public void SpendSilver()
    {
        const CARD_PACK_SOURCE realm = CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE;
        const int letter = 120;
        const int kept = 300;
        while (
            HasTime
            && Money(Silver) > kept + letter
            && Role.Table("pub_cardpack_refresh_rec").By("source slot", (int)realm) is { } pack
        )
        {
            if (!Do(PubOrders.C2S_SUB_MSG_REFRESH, new SendPubLetter { Place = realm, Letter = pack.Int("pack id") }))
                return;
            Invite();
        }
    }

    /// <summary>Exchanges a resource that the lord has too much of for the one that is lacking.</summary>
    public void Exchange()
    {
        if (LevelOf(Market) == 0 || lackingResource == 0 || !HasTime)
            return;
        var most = Enumerable.Range(1, resources.Length).MaxBy(Stock);
        if (
            most != lackingResource
            && Stock(most) > Capacity(most) * 3 / 4
            && Stock(lackingResource) < Capacity(lackingResource) / 2
        )
            Do(
                MarketOrders.C2S_SUB_MSG_MARKET_EXCHANGE,
                new ResourceExchange
                {
                    Given = (ResType)most,
                    Amount = Stock(most) / 4,
                    Wanted = (ResType)lackingResource,
                }
            );
    }
}
