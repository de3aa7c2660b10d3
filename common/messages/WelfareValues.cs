namespace Common;

/// <summary>A reward in a list, and whether the player can collect it or has collected it.</summary>
public sealed record ListedReward : IMessageValues
{
    public required int Id { get; init; }
    public required GetAwardState State { get; init; }

    /// <summary>Always empty.</summary>
    public string Unused { get; init; } = "";
}

/// <summary>The answer to an order to collect a reward.</summary>
public sealed record CollectedReward : IMessageValues
{
    /// <summary>The reward's id. For a welcome gift it is the day.</summary>
    public required int Id { get; init; }

    /// <summary>Whether the player has got the reward by this order.</summary>
    public required bool IsGiven { get; init; }

    /// <summary>The state of the reward after the order.</summary>
    public required GetAwardState State { get; init; }
}

/// <summary>The daily gifts, which players get for logging in.</summary>
public sealed record DailyGifts : IMessageValues
{
    /// <summary>The number of days on which the player has logged in so far.</summary>
    public required int Logins { get; init; }

    public required List<ListedReward> Gifts { get; init; }
}

/// <summary>The welcome gifts, which players get on the first seven days on which they log in.</summary>
public sealed record WelcomeGifts : IMessageValues
{
    /// <summary>Always 0.</summary>
    public int Unused { get; init; }

    public required List<WelcomeGift> Gifts { get; init; }
}

/// <summary>A welcome gift.</summary>
public sealed record WelcomeGift : IMessageValues
{
    /// <summary>The day on which the player gets the gift, from 1. Only days with a login count.</summary>
    public required int Day { get; init; }

    /// <summary>The gift's content, as an id of the table "Reward".</summary>
    public required int Award { get; init; }

    public required GetAwardState State { get; init; }
}

/// <summary>The answer to the order to collect the gift for followers.</summary>
public sealed record FollowerGift : IMessageValues
{
    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused1 { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused2 { get; init; }

    public required bool IsGiven { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused3 { get; init; }
}

// ---------- purchases

/// <summary>The payouts of the growth fund, the savings plans and the first purchase.</summary>
public sealed record PayoutList : IMessageValues
{
    /// <summary>Whether the player has ever paid for anything.</summary>
    public required bool HasPaid { get; init; }

    // Whether the player has bought the growth fund, the small savings plan and the great one.
    public required bool HasFund { get; init; }
    public required bool HasSmallPlan { get; init; }
    public required bool HasGreatPlan { get; init; }

    /// <summary>The payout of the first purchase. Its id is 0 if there is none.</summary>
    public required Payout FirstGift { get; init; }

    /// <summary>
    /// The payouts of the growth fund, one for each of certain levels of the player. Empty if nothing is sold here and
    /// the player hasn't bought the fund.
    /// </summary>
    public required List<Payout> Fund { get; init; }

    /// <summary>The daily payouts of the savings plans that the player has bought.</summary>
    public required List<Payout> Plans { get; init; }
}

/// <summary>
/// One of the rewards that a purchase pays out, and whether the player can collect it or has collected it.
/// </summary>
public sealed record Payout : IMessageValues
{
    public required int Id { get; init; }
    public required GetAwardState State { get; init; }
}

/// <summary>The answer to an order to collect a payout.</summary>
public sealed record CollectedPayout : IMessageValues
{
    public required PayoutKind Purchase { get; init; }
    public required CollectedReward Payout { get; init; }
}

/// <summary>Packs that each player can buy a limited number of times.</summary>
public sealed record PackOffers : IMessageValues
{
    public required List<PackOffer> Packs { get; init; }
}

/// <summary>A pack that each player can buy a limited number of times.</summary>
public sealed record PackOffer : IMessageValues
{
    /// <summary>The pack's content, as an id of the table "Reward".</summary>
    public required int Award { get; init; }

    /// <summary>The id of the product in shop_item_full.xml.</summary>
    public required string Product { get; init; }
    public required PackState State { get; init; }

    /// <summary>
    /// How often the player can still buy the pack. Weekly and monthly packs can be bought again in the next week or
    /// month.
    /// </summary>
    public required int Left { get; init; }
}

/// <summary>Whether a player can buy a pack.</summary>
public enum PackState
{
    /// <summary>None of the player's heroes has the level that opens the pack.</summary>
    Locked = 0,

    /// <summary>The player can buy the pack.</summary>
    OnSale = 1,

    /// <summary>The player has bought the pack as often as they can.</summary>
    SoldOut = 2,

    /// <summary>The player can buy the pack. This server sends <see cref="OnSale"/> instead.</summary>
    AlsoOnSale = 3,
}

/// <summary>The hero whose level a purchase would raise.</summary>
public sealed record HeroToRaise : IMessageValues
{
    public required int Level { get; init; }
    public required int NewLevel { get; init; }

    /// <summary>The number of the player's heroes below the new level.</summary>
    public required int Candidates { get; init; }

    /// <summary>The id of the hero's card. Empty if there is no hero below the new level.</summary>
    public required string Hero { get; init; }
}

// ---------- exchanges

/// <summary>An exchange of items that the server has carried out.</summary>
public sealed record CompletedExchange : IMessageValues
{
    /// <summary>The row of the offer in the player's table of exchanges, from 0.</summary>
    public required int Row { get; init; }
}
