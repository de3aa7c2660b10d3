namespace Ordovan.GameLogic.Service;

/// <summary>
/// The level and the goods that the alliance has for its buildings, and the state of the building that the window is
/// about.
/// </summary>
/// <param name="Level">The alliance's level.</param>
/// <param name="Orders">How much the alliance has of the currency "alliance orders".</param>
/// <param name="BuiltCount">The number of buildings of this kind that the alliance has.</param>
/// <param name="WorkEnd">The time at which the current work on the building ends, in seconds since 1970. 0 if there is
/// none.</param>
public sealed record AllianceBuildState(
    int Level = 0,
    int Orders = 0,
    int BuiltCount = 0,
    int BuildLevel = 0,
    long WorkEnd = 0
)
{
    public IReadOnlyDictionary<int, (long Amount, long Capacity)> Stock { get; init; } =
        new Dictionary<int, (long, long)>();
}
