namespace Common;

// In all of these records, a seat is a place at the table, counted from 0, and trust is how much the guest likes the
// player.

// ---------- orders

/// <summary>The player's answer to a guest who asks for an errand.</summary>
public sealed record AnswerErrand : IMessageValues
{
    public required int Seat { get; init; }

    /// <summary>
    /// The topic of the talk in which the guest asked for the errand. This is always <see cref="PubRules.Errand"/>.
    /// </summary>
    public required int Topic { get; init; }

    /// <summary>Whether the player accepts or refuses the errand.</summary>
    public required INTERACT_STATE Answer { get; init; }
}

/// <summary>
/// The request for other guests. It is sent under the same number as <see cref="AnswerErrand"/>, and recognised by its
/// <see cref="ValueCount"/>.
/// </summary>
public sealed record ChangeGuests : IMessageValues
{
    /// <summary>The number of values in the message, by which the server recognises it.</summary>
    public const int ValueCount = 2;

    /// <summary>Always 0.</summary>
    public int Unused { get; init; }

    public required GuestChangePrice Price { get; init; }
}

/// <summary>An order that plays a game with a guest of the pub.</summary>
public sealed record PlayWithGuest : IMessageValues
{
    public required int Seat { get; init; }

    /// <summary>The game that the guest has offered, by the ids of the table "InteractiveType".</summary>
    public required int Game { get; init; }

    /// <summary>The stake that the player has chosen, by the ids of the table "InteractiveType".</summary>
    public required int Stake { get; init; }
}

/// <summary>An order that talks to a guest of the pub or gives them something.</summary>
public sealed record TalkToGuest : IMessageValues
{
    public required int Seat { get; init; }

    /// <summary>What the player says or gives, by the ids of the table "InteractiveType".</summary>
    public required int Topic { get; init; }
}

/// <summary>An order that sends a letter, which brings new guests.</summary>
public sealed record SendPubLetter : IMessageValues
{
    public required CARD_PACK_SOURCE Place { get; init; }

    /// <summary>The letter, as an id of the table "PubCardPackConf".</summary>
    public required int Letter { get; init; }
}

// ---------- answers

/// <summary>The reaction of a guest to what the player has said or given.</summary>
public sealed record GuestReaction : IMessageValues
{
    /// <summary>Always true, because the server sends this answer only if the order succeeded.</summary>
    public bool Succeeded { get; init; } = true;

    public required int Seat { get; init; }
    public required int Trust { get; init; }

    /// <summary>Whether the guest stays, leaves or joins the player.</summary>
    public required CARD_MISS_TYPE Outcome { get; init; }

    /// <summary>The id of the hero or card that the player got because the guest has joined, or empty.</summary>
    public required string Card { get; init; }
}

/// <summary>The result of a game with a guest of the pub.</summary>
public sealed record FinishedGame : IMessageValues
{
    /// <summary>Always true, because the server sends this answer only if the order succeeded.</summary>
    public bool Succeeded { get; init; } = true;

    public required int Seat { get; init; }
    public required int Trust { get; init; }

    /// <summary>Whether the guest stays or leaves after the game.</summary>
    public required CARD_MISS_TYPE Outcome { get; init; }
}

/// <summary>Whether a guest stays in the pub after the player has answered their request for an errand.</summary>
public sealed record AnsweredErrand : IMessageValues
{
    /// <summary>Always true, because the server sends this answer only if the order succeeded.</summary>
    public bool Succeeded { get; init; } = true;

    public required int Seat { get; init; }

    /// <summary>Whether the guest stays or leaves.</summary>
    public required CARD_MISS_TYPE Outcome { get; init; }
}

/// <summary>The answer to a player who has sent a letter to invite guests to the pub.</summary>
public sealed record SentLetter : IMessageValues
{
    /// <summary>Always true, because the server sends this answer only if the order succeeded.</summary>
    public bool Succeeded { get; init; } = true;

    /// <summary>The id of the letter in the table "PubCardPackConf".</summary>
    public required int Letter { get; init; }

    /// <summary>How often the player has sent this letter today, free or paid.</summary>
    public required int SentToday { get; init; }

    /// <summary>How often the player has sent this letter for free today.</summary>
    public required int FreeToday { get; init; }

    /// <summary>
    /// The time at which the letter's cooldown began, in seconds since 1970; 0 if it isn't cooling down.
    /// </summary>
    public required long CooldownStart { get; init; }

    public required CARD_PACK_SOURCE Place { get; init; }
    public required CardState State { get; init; }

    /// <summary>The length of the letter's cooldown in seconds.</summary>
    public required long Cooldown { get; init; }

    /// <summary>Always empty.</summary>
    public string Unused { get; init; } = "";
}

/// <summary>A letter whose cooldown is over, so that it can be free again.</summary>
public sealed record LetterCooledDown : IMessageValues
{
    public required CARD_PACK_SOURCE Place { get; init; }

    /// <summary>The id of the letter in the table "PubCardPackConf".</summary>
    public required int Letter { get; init; }

    /// <summary>Always 0, because the letter's cooldown is over.</summary>
    public long CooldownStart { get; init; }
}

/// <summary>A guest trusts the player more, because the player has done their errand.</summary>
public sealed record GuestTrusts : IMessageValues
{
    public TIP_SUB_TYPE Kind { get; init; } = TIP_SUB_TYPE.INTERACT_TIP_FAVOR;

    /// <summary>The id of the guest's card.</summary>
    public required string Guest { get; init; }

    public required int Trust { get; init; }
}

/// <summary>A guest gives the player something for having done their errand.</summary>
public sealed record GuestThanks : IMessageValues
{
    public TIP_SUB_TYPE Kind { get; init; } = TIP_SUB_TYPE.INTERACT_TIP_PRESENT;

    /// <summary>The id of the guest's card.</summary>
    public required string Guest { get; init; }

    /// <summary>The id of what the guest gives.</summary>
    public required string Gift { get; init; }
    public required int GiftCount { get; init; }
}

/// <summary>
/// A guest joins the player, because the player has done their errand. This server doesn't send it, but shows the
/// player the new hero or card.
/// </summary>
public sealed record GuestJoins : IMessageValues
{
    public TIP_SUB_TYPE Kind { get; init; } = TIP_SUB_TYPE.INTERACT_TIP_GET;

    /// <summary>The id of the guest's card.</summary>
    public required string Guest { get; init; }
}

/// <summary>The guests that a letter can bring to the pub, and how likely each is.</summary>
public sealed record GuestChances : IMessageValues
{
    /// <summary>The id of the letter in the table "PubCardPackConf".</summary>
    public required int Letter { get; init; }

    [Uncounted]
    public required List<GuestChance> Guests { get; init; }
}

/// <summary>A guest that a letter can bring to the pub, and how likely this is.</summary>
public sealed record GuestChance : IMessageValues
{
    /// <summary>The id of the guest's card.</summary>
    public required string Guest { get; init; }

    /// <summary>The chance that the letter brings this guest, from 0 to 1.</summary>
    public required float Chance { get; init; }
}
