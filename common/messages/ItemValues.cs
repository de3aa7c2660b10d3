namespace Common;

/// <summary>An order that uses items of one kind.</summary>
public sealed record UseItem : IMessageValues
{
    /// <summary>The item's id.</summary>
    public required string Item { get; init; }

    /// <summary>How often the item is used. Some items, such as fragments, are used several at a time.</summary>
    public required int Amount { get; init; }

    /// <summary>The player's choice for an item that offers several things; otherwise empty.</summary>
    public required string Choice { get; init; }
}

/// <summary>The result of using an item, turning a wheel of fortune or combining equipment.</summary>
public sealed record UsedItem : IMessageValues
{
    public required bool Succeeded { get; init; }

    /// <summary>
    /// The id of the item that the player wanted to use. For a wheel it is the ticket, for equipment the first part.
    /// </summary>
    public required string Item { get; init; }

    /// <summary>The id of what the player has got, or empty if they got nothing.</summary>
    public string Gained { get; init; } = "";

    /// <summary>How many of the gained thing the player has got, or 0 if they got nothing.</summary>
    public int Count { get; init; }

    /// <summary>
    /// The id of the field at which a wheel of fortune stops. It only has a meaning if <see cref="Item"/> is the ticket
    /// of a wheel, because 0 is also the id of a field.
    /// </summary>
    public int WheelField { get; init; }
}

/// <summary>The result of using an item that brought several kinds of things, or nothing.</summary>
public sealed record UsedItemForMany : IMessageValues
{
    /// <summary>Always true, because failures are sent as <see cref="UsedItem"/>.</summary>
    public bool Succeeded { get; init; } = true;

    /// <summary>The id of the item that was used.</summary>
    public required string Item { get; init; }

    /// <summary>Always 0.</summary>
    public int Unused { get; init; }

    /// <summary>Always 0.</summary>
    public long Unused2 { get; init; }

    [Uncounted]
    public required List<GainedItem> Gained { get; init; }
}

/// <summary>Something that the player has got by using an item.</summary>
public sealed record GainedItem : IMessageValues
{
    /// <summary>The id of an item, hero, currency or resource, for example.</summary>
    public required string Item { get; init; }
    public required int Count { get; init; }
}

/// <summary>
/// Rewards that the player has received. Sent as <see cref="ServerMsgDefine.SERVER_CUSTOMMSG_DROP_ITEM"/>.
/// </summary>
public sealed record ReceivedItems : IMessageValues
{
    /// <summary>Always true.</summary>
    public bool IsShown { get; init; } = true;

    /// <summary>The source of the rewards.</summary>
    public required DROP_SOURCE DropSource { get; init; }
    public required List<ReceivedItem> Items { get; init; }
}

/// <summary>A reward that the player has received.</summary>
public sealed record ReceivedItem : IMessageValues
{
    /// <summary>The kind of the reward. Clients use only the id.</summary>
    public required DropKind Kind { get; init; }

    /// <summary>The id of an item, hero, currency, resource or buff, for example.</summary>
    public required string Id { get; init; }

    /// <summary>The amount, or the duration of a buff in hours.</summary>
    public required int Count { get; init; }
}

/// <summary>
/// The hero or card that the player got for fragments. Sent as
/// <see cref="ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT"/>.
/// </summary>
public sealed record CombinedFragments : IMessageValues
{
    /// <summary>0 for success, which is the only result that the server sends.</summary>
    public int Result { get; init; }

    /// <summary>The id of the hero or card.</summary>
    public required string Card { get; init; }

    /// <summary>The number of heroes or cards. This server sends the message only for a single one.</summary>
    public required int Amount { get; init; }

    /// <summary>The hero's level, or 1 if the player got no hero.</summary>
    public required int Level { get; init; }

    /// <summary>
    /// The id of the hero's soldiers in the table "SoldierSubTypeLv", or 0 if the player got no hero.
    /// </summary>
    public required int Soldiers { get; init; }
}

/// <summary>
/// A hero whom the player has won in the pub. Sent as <see cref="ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_INFO"/>.
/// </summary>
public sealed record GainedCard : IMessageValues
{
    /// <summary>How the player got the card.</summary>
    public required LOG_ITEM_TYPE Reason { get; init; }

    /// <summary>The id of the hero's card.</summary>
    public required string Card { get; init; }
}

/// <summary>An order that gives medals to the alliance.</summary>
public sealed record DonateMedals : IMessageValues
{
    /// <summary>The medal's item id.</summary>
    public required string Medal { get; init; }

    public required int Amount { get; init; }
}

/// <summary>Items that the player has received, with a text. This server doesn't send it.</summary>
public sealed record GiftLetter : IMessageValues
{
    [Wide]
    public required string Text { get; init; }

    [Wide]
    public required string Gifts { get; init; }
}
