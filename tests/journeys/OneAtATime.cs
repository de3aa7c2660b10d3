using Xunit.Abstractions;

// The engine and the client's hubs are static: tests of one project never run side by side.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestCollectionOrderer("Share", "JourneyTests")]

/// <summary>Processes can share the journeys: with JOURNEYS=2/4 this one plays each fourth class, from the second on.</summary>
public sealed class Share : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> all)
    {
        var share = Environment.GetEnvironmentVariable("JOURNEYS")?.Split('/').Select(int.Parse).ToArray();
        var ordered = all.OrderBy(static one => one.DisplayName, StringComparer.Ordinal);
        return share is [var mine, var of] ? ordered.Where((_, i) => i % of == mine - 1) : ordered;
    }
}
