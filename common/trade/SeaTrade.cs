namespace Common;

/// <summary>What client and server both reckon when goods change hands.</summary>
public static class SeaTrade
{
    /// <summary>A fleet needs so many heroes, and one of them has to be a merchant who knows how the world is run.</summary>
    public const int HeroesAboard = 5, MerchantJob = 2;
    public const float MerchantsPolicy = 100;

    /// <summary>The load of the smallest shipyard that builds ships for the open sea.</summary>
    public const int LeastLoad = 300;

    /// <summary>One more for each card that the player holds.</summary>
    public const int TradesADay = 3;
    public const int ExchangesADay = 3;

    /// <summary>Among so many a voyage ends.</summary>
    public const int Boxes = 8;

    /// <summary>What a voyage leaves to the player.</summary>
    /// <param name="pays">The house that ordered, for each of the goods.</param>
    /// <param name="costs">Each of them, where they are bought.</param>
    public static int Gain(int load, int pays, int costs) => load * (pays - costs);

    /// <summary>Why a fleet that lies at a trade house with an order can't go home, as a text key; null when nothing holds it.</summary>
    /// <param name="waits">Its lord lacks the copper for what it is to buy.</param>
    /// <param name="boxes">That are still free to open.</param>
    public static string? Holds(bool waits, bool sold, int boxes) =>
        waits ? "Trade_Waits" : !sold ? "Trade_Unsold" : boxes > 0 ? "Trade_BoxesLeft" : null;

    public static bool IsMerchant(int job, float policy) => job == MerchantJob && policy >= MerchantsPolicy;

    /// <summary>What the market gives for resources.</summary>
    /// <param name="rate">In percent.</param>
    public static long Exchanged(long given, int rate) => given * rate / 100;

    /// <summary>The most that one can give when the store of what comes for it has only so much room.</summary>
    public static long MostFor(long room, int rate) => room <= 0 || rate <= 0 ? 0 : ((room + 1) * 100 - 1) / rate;
}
