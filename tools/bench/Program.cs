// ./bench [NAME ...]: runs all benchmarks, or the named ones, each in several processes. The exit code is 1 if one
// exceeds its limit.
using System.Globalization;
using Bench;

const int processes = 5;
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var benchmarks = typeof(Benchmark)
    .Assembly.GetTypes()
    .Where(t => t.IsSubclassOf(typeof(Benchmark)) && !t.IsAbstract)
    .Select(t => (Benchmark)Activator.CreateInstance(t)!)
    .OrderBy(b => b.Name)
    .ToArray();

// OwnProcess starts this program in this way, and reads the printed result.
if (args is ["--alone", var alone, .. var part])
{
    var chosen = benchmarks.First(b => b.Name == alone);
    Console.WriteLine(part is [var name] ? chosen.RunPart(name) : chosen.Run());
    return 0;
}

var isOverLimit = false;
foreach (
    var benchmark in benchmarks.Where(b => args.Length == 0 || args.Contains(b.Name, StringComparer.OrdinalIgnoreCase))
)
{
    var results = new List<double>();
    for (var i = 0; i < processes; i++)
        results.Add(OwnProcess.Run(benchmark.Name));
    var median = AlternatingRuns.Median(results);
    isOverLimit |= median > benchmark.Limit;
    Console.WriteLine(
        $"{benchmark.Name, -12} {median, 6:0.00}   at most {benchmark.Limit:0.00}{(median > benchmark.Limit ? "  OVER" : "")}   "
            + $"{benchmark.Question}   ({results.Min():0.00} to {results.Max():0.00})"
    );
}
return isOverLimit ? 1 : 0;
