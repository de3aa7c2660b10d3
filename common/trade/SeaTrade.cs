namespace Common;

/// <summary>The rules of trades, in which a fleet buys goods at one trade house and sells them to another.</summary>
public static class SeaTrade
{
    /// <summary>The number of heroes that a fleet needs.</summary>
    public const int HeroesAboard = 5;

    /// <summary>The politics that a merchant needs to lead a fleet. Each fleet needs one such merchant.</summary>
    public const float MerchantsPolicy = 100;

    /// <summary>
    /// The number of units that the player's ships must be able to carry to sail the open sea. A shipyard of level 2
    /// is enough for it.
    /// </summary>
    public const int MinCapacity = 300;

    /// <summary>How many trades a player can begin each day. Each valid card adds one.</summary>
    public const int TradesADay = 3;

    /// <summary>How many exchanges a player can make in trade houses each day.</summary>
    public const int ExchangesADay = 3;

    /// <summary>The number of boxes that the player can choose from at the end of a trade.</summary>
    public const int Boxes = 8;

    /// <summary>The text key for players whose fleets are all at sea.</summary>
    public const string AllAtSea = "tips_trade_house_error_8"; // "All your fleets are at sea. The largest shipyard allows four."

    /// <summary>The text key for players who can't begin another trade today.</summary>
    public const string NoTradesLeft = "tips_trade_house_error_10"; // "No more trades today."

    /// <summary>The text key for an army that lacks heroes or a merchant.</summary>
    public const string NeedsMerchant = "tips_trade_house_error_100"; // "You need five heroes, one of them a merchant…"

    /// <summary>The text key for players who have no army at a trade house.</summary>
    public const string NobodyThere = "Trade_NobodyThere";

    /// <summary>The text key for a fleet that must sell its goods first.</summary>
    public const string Unsold = "Trade_Unsold";

    /// <summary>The text key for players who can't open any more boxes after a trade.</summary>
    public const string NoBoxesLeft = "UI_Trade24"; // "You can't open any more boxes."

    const string AlreadyTrading = "tips_trade_house_error_7"; // "One of your fleets is already trading there."

    const int MinLevelForSea = 2;
    const int LevelsOfFleet = 3;
    const int ExtraHouses = 1;

    /// <summary>Returns how many fleets a shipyard of this level can have at sea at the same time.</summary>
    public static int FleetsOf(int shipyard) => shipyard < MinLevelForSea ? 0 : 1 + shipyard / LevelsOfFleet;

    /// <summary>
    /// Returns how many trade houses the captains of a shipyard of this level know. These are the nearest ones.
    /// </summary>
    public static int HousesOf(int shipyard) => shipyard < MinLevelForSea ? 0 : shipyard + ExtraHouses;

    /// <summary>Returns the profit of a trade.</summary>
    /// <param name="load">The number of units that the fleet has bought.</param>
    /// <param name="buyPrice">The price at which the house that ordered the goods buys a unit.</param>
    /// <param name="salePrice">The price at which the other house sells a unit.</param>
    public static int Profit(int load, int buyPrice, int salePrice) => load * (buyPrice - salePrice);

    /// <summary>
    /// Returns why a player can't send a fleet to a trade house, as a text key, or null if they can. The server also
    /// checks the fleet's heroes.
    /// </summary>
    /// <param name="capacity">How much a ship can carry because of the shipyard's level.</param>
    /// <param name="isKnown">Whether the captains know the way to the house.</param>
    /// <param name="freeFleets">How many more of the player's fleets can trade at the same time.</param>
    /// <param name="isTaken">Whether one of the player's fleets is already trading for the house.</param>
    public static string? ReasonNotToSail(int capacity, bool isKnown, int freeFleets, bool isTaken)
    {
        if (capacity < MinCapacity)
            return "tips_trade_house_error_4"; // "You need a level 2 shipyard to sail the open sea."
        if (!isKnown)
            return "Trade_NoChart";
        if (freeFleets < 1)
            return AllAtSea;
        return isTaken ? AlreadyTrading : null;
    }

    /// <summary>
    /// Returns why the fleet at a trade house can't accept an offer of the house, as a text key, or null if it can.
    /// </summary>
    /// <param name="isTaken">Whether one of the player's fleets is already trading for the house.</param>
    /// <param name="freeFleets">How many more of the player's fleets can trade at the same time.</param>
    /// <param name="tradesLeft">How many more trades the player can begin today.</param>
    /// <param name="hasRoom">Whether the player's ships can carry the goods.</param>
    /// <param name="timesLeft">How often the player can still accept this offer today.</param>
    public static string? ReasonNotToAccept(bool isTaken, int freeFleets, int tradesLeft, bool hasRoom, int timesLeft)
    {
        if (isTaken)
            return AlreadyTrading;
        if (freeFleets < 1)
            return AllAtSea;
        if (tradesLeft < 1)
            return NoTradesLeft;
        if (!hasRoom)
            return "Trade_TooSmall";
        return timesLeft < 1 ? "Trade_OfferGone" : null;
    }

    /// <summary>Returns why a fleet at a trade house can't go home yet, as a text key, or null if it can.</summary>
    /// <param name="lacksCopper">Whether the player lacks the copper to buy the goods.</param>
    /// <param name="boxes">Boxes that the player can still open for free.</param>
    public static string? ReasonToStay(bool lacksCopper, bool sold, int boxes)
    {
        if (lacksCopper)
            return "Trade_Waits";
        if (!sold)
            return Unsold;
        return boxes > 0 ? "Trade_BoxesLeft" : null;
    }

    /// <summary>Returns how many more boxes the player can open for free after a trade.</summary>
    /// <param name="free">How many boxes are free in total.</param>
    /// <param name="open">How many boxes the player has already opened.</param>
    public static int FreeBoxesLeft(int free, int open) => Math.Max(0, free - open);

    /// <summary>
    /// Returns the number of the next box among those that cost silver. The table "TradeHouseDiamond" has their prices.
    /// </summary>
    /// <inheritdoc cref="FreeBoxesLeft"/>
    public static int NextPaidBox(int free, int open) => open - free + 1;

    /// <summary>Returns whether a hero can lead a fleet as its merchant.</summary>
    public static bool IsMerchant(HeroAssistDef.AssistJobType profession, float policy) =>
        profession == HeroAssistDef.AssistJobType.AJT_MERCHANT && policy >= MerchantsPolicy;
}

/// <summary>The kinds of special prices, of which one house has one each day.</summary>
public enum SpecialPrice
{
    /// <summary>The house pays more than usual.</summary>
    PaysMore = 1,

    /// <summary>The house sells its own goods for less.</summary>
    SellsForLess = 2,
}
