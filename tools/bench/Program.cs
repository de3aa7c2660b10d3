// ./bench [NAME ...]: runs all benchmarks, or the named ones, each in several processes. The exit code is 1 if one
// exceeds its limit.
using System.Diagnostics;
using System.Globalization;
using Bench;

const int processes = 5;
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var all = typeof(Benchmark)
    .Assembly.GetTypes()
    .Where(t => t.IsSubclassOf(typeof(Benchmark)) && !t.IsAbstract)
    .Select(t => (Benchmark)Activator.CreateInstance(t)!)
    .OrderBy(b => b.Name)
    .ToArray();

if (args is ["--alone", var alone, .. var half])
{
    var one = all.First(b => b.Name == alone);
    Console.WriteLine(half is [var name] ? one.RunHalf(name) : one.Run());
    return 0;
}

var over = false;
foreach (var benchmark in all.Where(b => args.Length == 0 || args.Contains(b.Name, StringComparer.OrdinalIgnoreCase)))
{
    var found = new List<double>();
    for (var i = 0; i < processes; i++)
        found.Add(OwnProcess.Run(benchmark.Name));
    var median = AlternatingRuns.Median(found);
    over |= median > benchmark.Most;
    Console.WriteLine(
        $"{benchmark.Name, -12} {median, 6:0.00}   at most {benchmark.Most:0.00}{(median > benchmark.Most ? "  OVER" : "")}   "
            + $"{benchmark.Question}   ({found.Min():0.00} to {found.Max():0.00})"
    );
}
return over ? 1 : 0;
