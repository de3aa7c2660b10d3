using Look;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
namespace Bench;

/// <summary>Cold, as at each start: nothing is compiled or read yet.</summary>
sealed class FirstTablesBenchmark : Benchmark
{
    public override string Question => "CPU seconds to load the texts and all tables of the first screens";
    public override double Most => 0.3;

    public override double Run() => Alone.Run(Name, "start");

    public override double RunHalf(string half)
    {
        Stage.Open();
        var start = Environment.CpuUsage.TotalTime;
        var loader = new ConfigLoader();
        var done = false;
        API.Text.Init(loader);
        FirstTables.Warm(loader);
        loader.StartLoader(() => done = true);
        while (!done) Stage.Step();
        return (Environment.CpuUsage.TotalTime - start).TotalSeconds;
    }
}
