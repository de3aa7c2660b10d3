using Xunit;
using Xunit.Abstractions;

namespace TestKit;

/// <summary>
/// Several processes can share the tests of a project that run one after the other: with SHARE=2/4 this one takes each fourth class, from the
/// second on.
/// </summary>
public sealed class Share : ITestCollectionOrderer
{
    static readonly int[]? share = Environment.GetEnvironmentVariable("SHARE")?.Split('/').Select(int.Parse).ToArray();

    /// <summary>Others do the rest.</summary>
    public static bool IsPart => share is not null;

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> all)
    {
        var ordered = all.OrderBy(static one => one.DisplayName, StringComparer.Ordinal);
        return share is [var mine, var of] ? ordered.Where((_, i) => i % of == mine - 1) : ordered;
    }
}
