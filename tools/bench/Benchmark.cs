namespace Bench;

/// <summary>
/// The base of benchmarks. Each measures one number. Mostly this is the cost of some code divided by that of other
/// code, because times mean little while graphics are drawn in software. All classes of this kind are found
/// automatically; <c>./bench NAME</c> runs the one that is called NAMEBenchmark.
/// </summary>
abstract class Benchmark
{
    public string Name => GetType().Name.Replace("Benchmark", "");

    /// <summary>A description of the number that is measured, for example what is divided by what.</summary>
    public abstract string Question { get; }

    /// <summary>The highest result that is allowed.</summary>
    public abstract double Limit { get; }

    /// <summary>
    /// Returns the result of one measurement in this process. The median of several processes counts.
    /// </summary>
    public abstract double Run();

    /// <summary>
    /// Runs a part of a benchmark and returns its cost. Called in a new process that has started as the game does.
    /// </summary>
    public virtual double RunPart(string part) => throw new NotSupportedException();
}
