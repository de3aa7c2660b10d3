namespace Common;

/// <summary>The stage of a trade, in which a fleet brings goods to a trade house.</summary>
public enum TradeStage
{
    /// <summary>The fleet has no trade. This server never sends this stage.</summary>
    None = 0,

    /// <summary>The fleet sails to the house that sells the goods.</summary>
    SailingOut = 1,

    /// <summary>The fleet waits at the house that sells the goods, until the player can pay for them.</summary>
    LacksCopper = 2,

    /// <summary>
    /// The goods are bought. This server never sends this stage, because the fleet sails back immediately.
    /// </summary>
    Bought = 3,

    /// <summary>The fleet brings the goods back.</summary>
    SailingBack = 4,

    /// <summary>The fleet is back with the goods, which can be sold.</summary>
    Returned = 5,

    /// <summary>The goods are sold, and the player can open boxes.</summary>
    Sold = 6,

    /// <summary>The player has opened all free boxes.</summary>
    FreeBoxesOpen = 7,

    /// <summary>The trade is over. This server removes the trade instead of sending this stage.</summary>
    Over = 8,
}

/// <summary>The answer of a trade house when the player asks it for an errand.</summary>
public enum ErrandOffer
{
    /// <summary>The player can accept a new errand.</summary>
    New,

    /// <summary>The player has another errand of a trade house, and can't have two.</summary>
    OnlyOneAtATime,

    /// <summary>The house has no more errands for the player.</summary>
    AllDone,
}
