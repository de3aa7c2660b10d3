using System.Diagnostics;

namespace Bench;

/// <summary>A benchmark, or a part of one, that runs in a process of its own.</summary>
static class OwnProcess
{
    public static double Run(params string[] benchmark)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["--alone", .. benchmark])
        {
            RedirectStandardOutput = true,
        };
        // A part of a benchmark measures a program that has just started, so it must start as the game does. Whole
        // benchmarks measure warm code, so they turn off everything that is precompiled or quickly compiled.
        var asTheGame = benchmark.Length > 1;
        start.Environment["DOTNET_TieredCompilation"] = asTheGame ? "1" : "0";
        start.Environment["DOTNET_ReadyToRun"] = asTheGame ? "1" : "0";
        // The same value as in game/Game.csproj, in hexadecimal.
        if (asTheGame)
            start.Environment["DOTNET_GCGen0MaxBudget"] = "400000";
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return double.TryParse(output.Trim().Split('\n')[^1], out var result) && process.ExitCode == 0
            ? result
            : throw new InvalidOperationException($"{string.Join(' ', benchmark)} failed: {output}");
    }
}
