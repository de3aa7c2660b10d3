using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Passage through a province for some days, which alliances can buy while another one holds the famous city there.
/// </summary>
sealed class PassageFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.NeedsRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP, AllianceOrders.CS_GUILD_BUY_PASS_RIGHT);
        router.On<int>(AllianceOrders.CS_GUILD_QUERY_PASS_RIGHT, (session, province) =>
            SendOffer(session, AllianceAnswers.SC_GUILD_QUERY_PASS_RIGHT, province)
        );
        router.On<BuyPassage>(AllianceOrders.CS_GUILD_BUY_PASS_RIGHT, OnBuy);
        router.EverySecond(_ => EndPassages());
    }

    /// <summary>The price in copper. The alliance that sells the passage gets nothing of it.</summary>
    static int Price => GameTables.Setting("PassagePrice");

    /// <summary>Returns whether an alliance can buy passage through a province.</summary>
    PassageOffer OfferTo(Alliance alliance, int province)
    {
        var bought = Passages.BoughtBy(server, alliance);
        if (bought?.Province == province)
            return PassageOffer.Held;
        if (server.Roads.IsOpenByEra(province) || Passages.SellerOf(server, province) is not { } seller)
            return PassageOffer.NotSold;
        if (seller == alliance || Alliances.RelationBetween(alliance, seller) == eGuideRelation.GUILD_RELATION_ENEMY)
            return PassageOffer.NotSold;
        return bought is null ? PassageOffer.ForSale : PassageOffer.InPlaceOfAnother;
    }

    void SendOffer(Session session, AllianceAnswers answer, int province)
    {
        var alliance = Alliances.Of(session.Me);
        var offer = alliance is null ? PassageOffer.NotSold : OfferTo(alliance, province);
        session.Reply(
            answer,
            new PassageState
            {
                Province = province,
                Offer = offer,
                Seller = Passages.SellerOf(server, province)?.Name ?? "",
                Price = Price,
                SecondsLeft =
                    offer == PassageOffer.Held ? Passages.BoughtBy(server, alliance!)!.Until - session.Clock.Now : 0,
            }
        );
    }

    void OnBuy(Session session, BuyPassage order)
    {
        var province = order.Province;
        if (Alliances.Of(session.Me) is not { } alliance)
        {
            session.Refuse("AllianceBuildPanel7"); // "Join an alliance first."
            return;
        }
        var offer = OfferTo(alliance, province);
        if (offer == PassageOffer.NotSold)
            session.Refuse("March_NoPassage");
        // Another officer may have bought the passage first. The player should see the current offer before they pay.
        else if (offer != order.Offer || offer == PassageOffer.Held)
            SendOffer(session, AllianceAnswers.SC_GUILD_BUY_PASS_RIGHT, province);
        else if (Passages.SellerOf(server, province) is { } seller && Costs.Pay(session, (Currencies.Copper, Price)))
        {
            Passages.Buy(alliance, province, session.Clock.Now + GameTables.Setting("PassageHours") * 3600L);
            SendOffer(session, AllianceAnswers.SC_GUILD_BUY_PASS_RIGHT, province);
            Announce(alliance, seller, "UIAlliance_PassageBought", province);
        }
    }

    /// <summary>
    /// Tells members of both alliances who are online, and sends letters to their other diplomats, because foreign
    /// armies will cross the land.
    /// </summary>
    /// <param name="seller">Null for a passage that has ended, which concerns only the buyer.</param>
    void Announce(Alliance buyer, Alliance? seller, string text, int province)
    {
        var members = Alliances.MembersOf(server.World, buyer);
        if (seller is not null)
            members = members.Concat(Alliances.MembersOf(server.World, seller));
        foreach (var (member, _) in members)
            if (
                server.Sessions.ContainsKey(member)
                || Alliances.HasRight(member, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
            )
                News.Tell(server, member, text, buyer.Name, News.Text(PlaceNames.Province(province)));
    }

    void EndPassages()
    {
        foreach (var alliance in server.World.All<Alliance>().ToList())
            if (Passages.RemoveEnded(server, alliance) is { } province)
                Announce(alliance, seller: null, "UIAlliance_PassageEnded", province);
    }
}
