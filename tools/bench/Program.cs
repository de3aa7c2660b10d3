// ./bench [NAME ...]: runs all benchmarks, or those named, each in several processes. Exit code 1 when one is over its limit.
using System.Diagnostics;
using System.Globalization;
using Bench;

const int processes = 5;
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var all = typeof(Benchmark).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Benchmark)) && !t.IsAbstract)
    .Select(t => (Benchmark)Activator.CreateInstance(t)!).OrderBy(b => b.Name).ToArray();

if (args is ["--alone", var alone])
{
    Console.WriteLine(all.First(b => b.Name == alone).Run());
    return 0;
}

var over = false;
foreach (var benchmark in all.Where(b => args.Length == 0 || args.Contains(b.Name, StringComparer.OrdinalIgnoreCase)))
{
    var found = new List<double>();
    for (var i = 0; i < processes; i++) found.Add(RunAlone(benchmark));
    var median = Turns.Median(found);
    over |= median > benchmark.Most;
    Console.WriteLine($"{benchmark.Name,-12} {median,6:0.00}   at most {benchmark.Most:0.00}{(median > benchmark.Most ? "  OVER" : "")}   {benchmark.Question}   ({found.Min():0.00} to {found.Max():0.00})");
}
return over ? 1 : 0;

static double RunAlone(Benchmark benchmark)
{
    var start = new ProcessStartInfo(Environment.ProcessPath!, ["--alone", benchmark.Name]) { RedirectStandardOutput = true };
    if (benchmark.FromTheStart) start.Environment["DOTNET_TieredCompilation"] = "1";
    using var process = Process.Start(start)!;
    var output = process.StandardOutput.ReadToEnd();
    process.WaitForExit();
    return double.TryParse(output.Trim().Split('\n')[^1], out var ratio) && process.ExitCode == 0 ? ratio
        : throw new InvalidOperationException($"{benchmark.Name} failed: {output}");
}
