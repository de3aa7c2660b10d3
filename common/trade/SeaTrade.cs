namespace Common;

/// <summary>Rules and prices of the sea trade and the exchange, for client and server alike.</summary>
public static class SeaTrade
{
    /// <summary>How many heroes a fleet needs.</summary>
    public const int HeroesAboard = 5;

    /// <summary>The number of the merchants' job. One hero of the fleet must have it, and enough policy.</summary>
    public const int MerchantJob = 2;

    public const float MerchantsPolicy = 100;

    const int OpenSea = 2;
    const int LevelsOfFleet = 3;
    const int MoreCharts = 1;

    /// <summary>Returns how many fleets a shipyard of this level can have at sea at the same time.</summary>
    public static int FleetsOf(int shipyard) => shipyard < OpenSea ? 0 : 1 + shipyard / LevelsOfFleet;

    /// <summary>
    /// Returns how many harbours the captains of a shipyard of this level know. These are the nearest ones.
    /// </summary>
    public static int HarboursOf(int shipyard) => shipyard < OpenSea ? 0 : shipyard + MoreCharts;

    /// <summary>The load of the ships from the smallest shipyard that builds for the open sea.</summary>
    public const int LeastLoad = 300;

    /// <summary>Voyages that a player can make each day. Each valid card adds one.</summary>
    public const int TradesADay = 3;

    public const int ExchangesADay = 3;

    /// <summary>Boxes at the end of a voyage, of which the player opens some.</summary>
    public const int Boxes = 8;

    /// <summary>Returns the profit of a voyage.</summary>
    /// <param name="pays">What the house that ordered the goods pays for one of them.</param>
    /// <param name="costs">What one of them costs where it is bought.</param>
    public static int Gain(int load, int pays, int costs) => load * (pays - costs);

    /// <summary>Returns why a fleet at a trade house can't go home yet, as a text key, or null if it can.</summary>
    /// <param name="lacksCopper">Whether the player lacks the copper to buy the goods.</param>
    /// <param name="boxes">Boxes that the player can still open for free.</param>
    public static string? ReasonToStay(bool lacksCopper, bool sold, int boxes) =>
        lacksCopper ? "Trade_Waits"
        : !sold ? "Trade_Unsold"
        : boxes > 0 ? "Trade_BoxesLeft"
        : null;

    public static bool IsMerchant(int job, float policy) => job == MerchantJob && policy >= MerchantsPolicy;

    /// <summary>Returns how much the market gives for an amount of another resource.</summary>
    /// <param name="rate">Exchange rate in percent.</param>
    public static long Exchanged(long given, int rate) => given * rate / 100;

    /// <summary>
    /// Returns the most that can be given, when the store for the wanted resource has only this much room.
    /// </summary>
    public static long MostFor(long room, int rate) => room <= 0 || rate <= 0 ? 0 : ((room + 1) * 100 - 1) / rate;
}
