using Look;
using Ordovan.GameLogic.Manager;
using Ordovan.Lanuch.Serializer;

namespace Bench;

/// <summary>
/// The cost of finding rows as the game's features do: get the table from the manager, then the row by its key.
/// </summary>
sealed class LookupBenchmark : Benchmark
{
    Dictionary<int, WorldAreaInfo> plain = [];
    long sum;

    public override string Question => "rows of a table by their keys ÷ from a Dictionary";
    public override double Limit => 3;

    public override double Run()
    {
        Stage.Open();
        plain = new(Tables.Get<WorldAreaSerializer>()!.GetDic());
        return AlternatingRuns.Ratio(new(FromTable), new(FromDictionary));
    }

    void FromTable()
    {
        foreach (var key in plain.Keys)
            sum += Tables.Get<WorldAreaSerializer>()!.GetWorldAreaInfo(key)!.ID;
    }

    void FromDictionary()
    {
        foreach (var key in plain.Keys)
            sum += plain[key].ID;
    }
}
