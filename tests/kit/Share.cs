using Xunit;
using Xunit.Abstractions;

namespace TestKit;

/// <summary>
/// The distribution of a project's tests among several processes, because within one process they run one after the
/// other. With the environment variable SHARE=2/4, this process takes every fourth test class, beginning with the
/// second.
/// </summary>
public sealed class Share : ITestCollectionOrderer
{
    static readonly int[]? share = Environment.GetEnvironmentVariable("SHARE")?.Split('/').Select(int.Parse).ToArray();

    /// <summary>Whether other processes run the rest of the tests.</summary>
    public static bool IsPart => share is not null;

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> all)
    {
        var ordered = all.OrderBy(static one => one.DisplayName, StringComparer.Ordinal);
        return share is [var mine, var of] ? ordered.Where((_, i) => i % of == mine - 1) : ordered;
    }
}
