namespace Common;

/// <summary>A hero's new form. Sent as <see cref="ServerMsgDefine.SERVER_CUSTOMMSG_HERO_EVOLUTION"/>.</summary>
public sealed record EvolvedHero : IMessageValues
{
    /// <summary>0 for success, which is the only result that the server sends.</summary>
    public int Result { get; init; }

    /// <summary>The id of the card of the new form.</summary>
    public required string Card { get; init; }
    public required int Level { get; init; }

    /// <summary>The id of the hero's soldiers in the table "SoldierSubTypeLv".</summary>
    public required int Soldiers { get; init; }
}
