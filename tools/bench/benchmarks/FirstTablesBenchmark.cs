using Look;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;

namespace Bench;

/// <summary>
/// The cost of loading tables in a new process, as at each start of the game, when nothing is compiled or loaded yet.
/// </summary>
sealed class FirstTablesBenchmark : Benchmark
{
    public override string Question => "CPU seconds to load the texts and all tables of the first screens";
    public override double Limit => 0.3;

    public override double Run() => OwnProcess.Run(Name, "start");

    public override double RunPart(string part)
    {
        Stage.Open();
        var start = Environment.CpuUsage.TotalTime;
        var loader = new ConfigLoader();
        var done = false;
        API.Text.Init(loader);
        FirstTables.AddTo(loader);
        loader.StartLoader(() => done = true);
        while (!done)
            Stage.Step();
        return (Environment.CpuUsage.TotalTime - start).TotalSeconds;
    }
}
