namespace Common;

/// <summary>
/// What fragments have become. Sent as <see cref="ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT"/>.
/// </summary>
public sealed record CombinedFragments : IMessageValues
{
    /// <summary>0 for success, which is the only result that the server sends.</summary>
    public int Result { get; init; }

    /// <summary>The id of the hero or card.</summary>
    public required string Card { get; init; }
    public required int Amount { get; init; }

    /// <summary>The hero's level, or 1 if the fragments became no hero.</summary>
    public required int Level { get; init; }

    /// <summary>The id of the hero's soldiers in the table "SoldierSubTypeLv", or 0.</summary>
    public required int Soldiers { get; init; }
}

/// <summary>
/// A hero or card that the player has gained. Sent as <see cref="ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_INFO"/>.
/// </summary>
public sealed record GainedCard : IMessageValues
{
    public required LOG_ITEM_TYPE Reason { get; init; }

    /// <summary>The id of the hero's card.</summary>
    public required string Card { get; init; }
}
