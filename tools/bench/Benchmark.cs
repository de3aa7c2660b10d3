namespace Bench;

/// <summary>
/// The base of benchmarks, which compare the cost of two ways to do the same. All classes of this kind are found
/// automatically; <c>./bench NAME</c> runs the one that is called NAMEBenchmark. Drawing in software makes times
/// useless, so only ratios are printed.
/// </summary>
abstract class Benchmark
{
    public string Name => GetType().Name.Replace("Benchmark", "");

    /// <summary>A description of the ratio: what is divided by what.</summary>
    public abstract string Question { get; }

    /// <summary>The highest ratio that is allowed.</summary>
    public abstract double Most { get; }

    /// <summary>Measures the ratio in this process. The median of several processes counts.</summary>
    public abstract double Run();

    /// <summary>Runs one half of a benchmark that compares whole runs of the program, and returns its cost.</summary>
    public virtual double RunHalf(string half) => throw new NotSupportedException();
}
