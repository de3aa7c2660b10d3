/*
 * Compares a VarStore with a List<int> as the carrier of a message's numbers. Both sides reuse one
 * container, and clear, fill and read it 2,500 times with ten numbers, which makes 25,000 numbers
 * per run.
 */
using Ordovan.Core.Var;

namespace Bench;

/// <summary>
/// The cost of passing a few numbers as the arguments of a message: writing them, and reading them back.
/// </summary>
sealed class VarStoreBenchmark : Benchmark
{
    const int Values = 10;
    const int Messages = 2500;

    readonly VarStore store = new();
    readonly List<int> list = [];
    /// <summary>
    /// Both sides add what they read to this field, so the reads have a result that can't be
    /// optimized away.
    /// </summary>
    long sum;

    public override string Question => "a million numbers through a VarStore ÷ through a List<int>";
    public override double Limit => 3;

    public override double Run() => AlternatingRuns.Ratio(new(ThroughStore), new(ThroughList));

    void ThroughStore()
    {
        for (var message = 0; message < Messages; message++)
        {
            store.Clear();
            for (var i = 0; i < Values; i++)
                store.AddInt(i);
            for (var i = 0; i < Values; i++)
                sum += store.GetInt(i);
        }
    }

    void ThroughList()
    {
        for (var message = 0; message < Messages; message++)
        {
            list.Clear();
            for (var i = 0; i < Values; i++)
                list.Add(i);
            for (var i = 0; i < Values; i++)
                sum += list[i];
        }
    }
}
