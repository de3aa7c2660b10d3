namespace Common;

/// <summary>A tile of the map.</summary>
public sealed record MapPoint : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }
}

/// <summary>An order that sends an army out.</summary>
public sealed record SendArmy : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>Anything but <see cref="MarchType.PURPOSE_TYPE_RETURN"/>: see <see cref="CallArmyHome"/>.</summary>
    public required MarchType Purpose { get; init; }

    /// <summary>Whether to fill the army with soldiers first.</summary>
    public bool Refill { get; init; }

    public bool IsTraining => Purpose == MarchType.PURPOSE_TYPE_TRAIN;

    /// <summary>Always 1. The server doesn't use it.</summary>
    [OnlyIf(nameof(IsTraining))]
    public int TrainingKind { get; init; } = 1;

    /// <summary>The number of training rounds.</summary>
    [OnlyIf(nameof(IsTraining))]
    public int Rounds { get; init; }

    /// <inheritdoc cref="SendFortArmies.Way"/>
    [CountedByValues]
    public required List<MapPoint> Way { get; init; }
}

/// <summary>
/// An order that calls an army home. It has the same number as <see cref="SendArmy"/>, and the purpose tells them apart.
/// </summary>
public sealed record CallArmyHome : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }
    public MarchType Purpose { get; init; } = MarchType.PURPOSE_TYPE_RETURN;

    /// <summary>The army's position. The server uses neither of the two places, because it knows them itself.</summary>
    public required MapPoint From { get; init; }
    public required MapPoint Home { get; init; }
}

/// <summary>An order that sends out all armies that rest in a fort.</summary>
public sealed record SendFortArmies : IMessageValues
{
    /// <summary>An attack or a defence.</summary>
    public required MarchType Purpose { get; init; }
    public required MapPoint Fort { get; init; }

    /// <summary>
    /// The route that the client has found. The server finds its own, and only uses the last point, the target.
    /// </summary>
    [CountedByValues]
    public required List<MapPoint> Way { get; init; }
}

/// <summary>An order that sends an army out with goods.</summary>
public sealed record SendGoods : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    [CountedByValues]
    public required List<GoodsAmount> Goods { get; init; }

    /// <inheritdoc cref="SendFortArmies.Way"/>
    [CountedByValues]
    public required List<MapPoint> Way { get; init; }
}

public sealed record GoodsAmount : IMessageValues
{
    /// <summary>A resource from 1, or reserves from 101.</summary>
    public required long Kind { get; init; }
    public required long Amount { get; init; }
}
