/*
 * Builds the offers that a player sees at a trade house and starts a trade when one is accepted.
 * OffersOf is the common source for the offer list, the overview of all houses and the check on
 * acceptance, so a house out of reach has no offers in any of them. OnAccept finds the fleet and
 * the offer again on the server, asks SeaTrade for an obstacle, and only then lets Begin record
 * the trade. Limits come from counters in the player's role: trades begun today, and how often
 * each offer was taken.
 */
using Common;
using Server.World;

namespace Server.Features;

// The offers of the trade houses, and the beginning of a trade.
sealed partial class TradeFeature
{
    /// <summary>
    /// The offers depend on the world's day, so an id that a client got earlier may no longer be
    /// found. Out of reach, the list is empty, which OnAccept treats like an unknown offer.
    /// </summary>
    List<TradeOffer> OffersOf(Player player, TradeHouseBaseDataConfig house)
    {
        var reachableHouses = server.Rules.Feature<ShipyardFeature>().FindReachable(player);
        return reachableHouses.Contains(house) ? TradeOffer.Of(player, house, reachableHouses, server.World.Day) : [];
    }

    /// <summary>
    /// With TimesADay 3 and an offer taken once, 2 are left. An offer that was never taken has no
    /// record and counts as zero.
    /// </summary>
    static int TimesLeft(Player player, TradeOffer offer) =>
        offer.TimesADay - (AcceptedOffer(player, offer.Uid)?.Times ?? 0);

    /// <summary>Returns how often the player has accepted an offer today, or null if they haven't.</summary>
    static TakenTradeOffer? AcceptedOffer(Player player, string uid) =>
        player.Role.TakenTradeOffers.Find(accepted => accepted.Offer == uid);

    /// <summary>
    /// Also called after a refused order, to replace what the client shows. Fleets has one entry at
    /// most, because only the player's trade for this house is described.
    /// </summary>
    void SendOffers(Session session, TradeHouseBaseDataConfig house)
    {
        var player = session.Me;
        var trade = Trades.At(player, house.TradeID);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO,
            new TradeHouseOffers
            {
                TradesToday = session.Role.TradeHouseTaskCompleteCount,
                MaxTradesADay = session.Role.TradeHouseTaskMaxCompleteCount,
                House = house.TradeID,
                OwnPrice = TradeHouses.PriceAt(house, server.World.Day),
                Offers = OffersOf(player, house).ConvertAll(offer => Describe(player, offer, trade)),
                Fleets = trade is null ? [] : [DescribeFleet(trade)],
            }
        );

        static TradeHouseFleet DescribeFleet(Trade trade) =>
            new()
            {
                Army = trade.ArmyUid,
                Begin = trade.BeginTime,
                State = trade.State,
            };
    }

    /// <param name="trade">The player's current trade for the house, or null.</param>
    static TradeHouseOffer Describe(Player player, TradeOffer offer, Trade? trade)
    {
        // Only the offer whose seller is the target of the current trade takes over that trade's
        // terms. Without a trade, the comparison is false and the result is null.
        var seller = offer.Target.TradeID;
        // If the player accepted the offer on an earlier day, that day's id and terms are still valid.
        var accepted = trade?.TargetTrade == seller ? trade : null;
        // The id and terms may come from the accepted trade, but both daily counts come from
        // today's offer. The two can therefore have different ids.
        return new()
        {
            Id = accepted?.TaskUid ?? offer.Uid,
            Seller = seller,
            BuyPrice = accepted?.BuyPrice ?? offer.BuyPrice,
            SalePrice = accepted?.SalePrice ?? offer.SalePrice,
            NeededCapacity = accepted?.Capacity ?? offer.NeededCapacity,
            TimesLeft = TimesLeft(player, offer),
            TimesADay = offer.TimesADay,
            Colour = accepted?.Colour ?? offer.Colour,
        };
    }

    /// <summary>
    /// The house is taken from the fleet's position and must match the one in the order, so a
    /// player can't accept an offer for a house where the named fleet isn't.
    /// </summary>
    void OnAccept(Session session, FleetOffer accepted)
    {
        var (player, role) = (session.Me, session.Role);
        if (
            Armies.Of(player, accepted.Army) is not { } army
            || FleetFeature.HouseOf(player, army) is not { } house
            || house.TradeID != accepted.House
        )
        {
            session.Refuse(SeaTrade.NobodyThere);
            return;
        }
        var offer = OffersOf(player, house).Find(offer => offer.Uid == accepted.Offer);
        // A house and a fleet can each have only one trade at a time. If the offer isn't found,
        // the needed capacity counts as 0 and timesLeft is 0, so the missing offer shows up as one
        // with no times left.
        var obstacle = SeaTrade.ReasonNotToAccept(
            isTaken: Trades.At(player, house.TradeID) is not null || Trades.With(player, army) is not null,
            freeFleets: Trades.FreeFleets(player),
            tradesLeft: role.TradeHouseTaskMaxCompleteCount - role.TradeHouseTaskCompleteCount,
            hasRoom: CapacityOf(player) >= (offer?.NeededCapacity ?? 0),
            timesLeft: offer is null ? 0 : TimesLeft(player, offer)
        );
        if (obstacle is not null)
        {
            session.Refuse(obstacle);
            // The player's window may still show the offers of yesterday.
            SendOffers(session, house);
            return;
        }
        // The offer is not null here only if ReasonNotToAccept returns an obstacle whenever
        // timesLeft is 0. Keep that rule when changing it.
        Begin(player, army, offer!);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_ACCECT_TASK,
            new FleetConfirmation { Offer = accepted.Offer, Army = army.Uid }
        );
    }

    /// <summary>
    /// Checks nothing itself, so the caller must have ruled out all obstacles. The terms are copied
    /// into the trade, which keeps them valid when the offers change on another day.
    /// </summary>
    void Begin(Player player, Army army, TradeOffer offer)
    {
        // The record is created at the first acceptance and then counted up, so a first trade
        // leaves Times at 1.
        var acceptedOffer = AcceptedOffer(player, offer.Uid)
            ?? player.Role.TakenTradeOffers.Add(new() { Offer = offer.Uid });
        acceptedOffer.Times += 1;
        // Count the trade now and not at its end, because the client shows how many more can begin today.
        player.Role.TradeHouseTaskCompleteCount += 1;
        // The merchant's skill is applied once, at the beginning, and the resulting number of free
        // boxes is stored with the trade.
        var contacts = ProfessionFeature.BestMerchant(player, army, MerchantSkills.Contacts);
        Trades
            .Of(player)
            .Add(
                new()
                {
                    TaskUid = offer.Uid,
                    SourceTrade = offer.Source.TradeID,
                    TargetTrade = offer.Target.TradeID,
                    ArmyUid = army.Uid,
                    State = TradeStage.SailingOut,
                    BeginTime = server.Clock.Now,
                    Capacity = offer.NeededCapacity,
                    BuyPrice = offer.BuyPrice,
                    SalePrice = offer.SalePrice,
                    FreeCount = MerchantSkills.FreeBoxes(offer.FreeBoxes, contacts),
                    DropId = offer.Source.DropID,
                    Colour = offer.Colour,
                }
            );
    }

    /// <summary>Returns the number of goods that each of the player's fleets can carry.</summary>
    static int CapacityOf(Player player) => player.Role.TradeShipyardLevelUpCap + player.Role.TradeBoatCap;

    // ---------- overview

    void SendOverview(Session session)
    {
        // The house with the special price depends only on the world's day, so it can be one that
        // the player can't reach.
        var (kind, hintedHouse) = TradeHouses.SpecialPriceOn(server.World.Day);
        var (x, y) = TradeHouses.PlaceOf(hintedHouse);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY_RET,
            new TradeOverview
            {
                TradesToday = session.Role.TradeHouseTaskCompleteCount,
                MaxTradesADay = session.Role.TradeHouseTaskMaxCompleteCount,
                CurrentTrades = Trades.Of(session.Me).Count,
                Houses = [.. TradeHouses.All.Select(house => SummaryOf(session.Me, house))],
                Hint = new()
                {
                    Kind = kind,
                    House = hintedHouse.TradeID,
                    Province = PlaceNames.Province(server.Places.AreaAt(x, y).Province),
                },
            }
        );
    }

    /// <summary>
    /// Adds up all offers of a house. Two offers with 2 of 3 and 1 of 1 times left give 3 of 4, and
    /// a house out of reach gives 0 of 0.
    /// </summary>
    TradeHouseSummary SummaryOf(Player player, TradeHouseBaseDataConfig house)
    {
        var offers = OffersOf(player, house);
        return new()
        {
            House = house.TradeID,
            TimesLeft = offers.Sum(offer => TimesLeft(player, offer)),
            TimesADay = offers.Sum(static offer => offer.TimesADay),
        };
    }
}
