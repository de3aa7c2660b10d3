using Ordovan.Core.Var;
using Ordovan.GameLogic.Event;

namespace Bench;

/// <summary>
/// The cost of sending a number to ten listeners through the game's event bus, compared with a C# event.
/// </summary>
sealed class EventsBenchmark : Benchmark
{
    const int Listeners = 10;
    const int Events = 25000;

    readonly ObjectListenerEvent bus = new();
    readonly VarStore data = new();
    Action<int>? plain;
    long sum;

    public override string Question => "a million events through the bus ÷ through a C# event";
    public override double Limit => 3;

    public override double Run()
    {
        for (var i = 0; i < Listeners; i++)
        {
            bus.Add(EventDefine.OnClickTile, e => sum += e.data!.GetInt(0));
            plain += value => sum += value;
        }
        return AlternatingRuns.Ratio(new(ThroughBus), new(ThroughDelegate));
    }

    void ThroughBus()
    {
        for (var i = 0; i < Events; i++)
        {
            data.AddInt(i);
            bus.Send(EventDefine.OnClickTile, data);
        }
    }

    void ThroughDelegate()
    {
        for (var i = 0; i < Events; i++)
            plain!(i);
    }
}
