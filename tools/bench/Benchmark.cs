namespace Bench;

/// <summary>
/// Compares two ways of doing the same. Each class of this kind is found by itself; its name without "Benchmark" is what
/// <c>./bench NAME</c> asks for. Software drawing makes times useless, so only ratios are printed.
/// </summary>
abstract class Benchmark
{
    public string Name => GetType().Name.Replace("Benchmark", "");

    /// <summary>What is divided by what.</summary>
    public abstract string Question { get; }

    /// <summary>The ratio may not be greater.</summary>
    public abstract double Most { get; }

    /// <summary>The ratio found in this process. The median of several processes counts.</summary>
    public abstract double Run();

    /// <summary>For one that compares whole runs of the program: does the named half of it and answers its cost.</summary>
    public virtual double RunHalf(string half) => throw new NotSupportedException();
}
