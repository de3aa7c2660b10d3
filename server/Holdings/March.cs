namespace Server.Holdings;

/// <summary>The purposes of marches and the states of armies, as clients number them.</summary>
public static class March
{
    public const int Fight = 0, GoHome = 1, Defend = 2, Move = 3, Carry = 4, Build = 5, Sweep = 6, Storm = 9,
        AutoDefend = 10, AutoSweep = 11, Collect = 12, Search = 13, Train = 14, Salvage = 15, AutoFight = 30;
    /// <summary>Purposes of explorers. While they are at work, their army's state has the same number.</summary>
    public const int Study = 21, Hunt = 22, Secrets = 23, Survey = 24, Probe = 25;

    /// <summary>A duel without any prize, and guarding a part of the sea.</summary>
    public const int Duel = 16, GuardSea = 20;

    /// <summary>Purposes of voyages: to a trade house, from there to buy goods and back with them, and on errands of the house.</summary>
    public const int ToHouse = 17, ToBuy = 18, WithGoods = 19, WithWord = 26, WithAnswer = 27;

    /// <summary>States of an army.</summary>
    public const int Idle = 0, Out = 1, Returning = 2, Defending = 4, Building = 5, WaitsToFight = 9, Fighting = 10;

    /// <summary>Returns whether a march wants to take something from whoever holds the place.</summary>
    public static bool IsAttack(int purpose) => purpose is Fight or Storm;
}

/// <summary>Work that an army does on a tile for some time.</summary>
/// <param name="Kind">The row in the table "CollectConfig".</param>
/// <param name="OnTile">The army's state on the tile.</param>
/// <param name="Status">The army's own state.</param>
public sealed record Errand(int Purpose, int Kind, int OnTile, int Status)
{
    static readonly Errand[] all = [new(March.Collect, 1, 4, 12), new(March.Train, 3, 5, 13), new(March.Search, 2, 6, 14), new(March.Salvage, 4, 7, 15)];

    public static Errand? Of(int purpose) => Array.Find(all, errand => errand.Purpose == purpose);
}

/// <summary>A part of a voyage that begins and ends at a trade house. The army stays where it ends.</summary>
/// <param name="OnTile">The army's state on the tile.</param>
/// <param name="Status">The army's own state, both at sea and in the port.</param>
public sealed record Voyage(int Purpose, int OnTile, int Status)
{
    static readonly Voyage[] all = [new(March.ToHouse, 8, 16), new(March.ToBuy, 8, 17), new(March.WithGoods, 8, 18), new(March.WithWord, 15, 26),
        new(March.WithAnswer, 15, 27)];

    public static Voyage? Of(int purpose) => Array.Find(all, voyage => voyage.Purpose == purpose);
}
