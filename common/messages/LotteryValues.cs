namespace Common;

/// <summary>An order that asks what a field of a wheel can bring.</summary>
public sealed record AskWheelChances : IMessageValues
{
    /// <summary>The item id of the ticket, which tells the wheels apart.</summary>
    public required string Ticket { get; init; }

    /// <summary>The field, as an id of the table "DrawRollsMain".</summary>
    public required int Field { get; init; }
}

/// <summary>The prizes that a field of a wheel of fortune can bring, and how likely each of them is.</summary>
public sealed record WheelFieldChances : IMessageValues
{
    /// <summary>The field, as an id of the table "DrawRollsMain".</summary>
    public required int Field { get; init; }

    [Uncounted]
    public required List<ItemChance> Items { get; init; }
}

/// <summary>A prize that a field of a wheel of fortune can bring, and how likely it is.</summary>
public sealed record ItemChance : IMessageValues
{
    /// <summary>The id of an item, hero or currency.</summary>
    public required string Item { get; init; }

    /// <summary>The chance that the wheel stops at the field and brings this prize, from 0 to 1.</summary>
    public required float Chance { get; init; }
}
