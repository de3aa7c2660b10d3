namespace Ordovan.GameLogic.Service;

/// <summary>One small record that the server keeps with each hero, by the hero's place in the view. It begins when somebody first asks for it.</summary>
public sealed class HeroRecords<TRecord, T>(Func<int, TRecord> make) where TRecord : HeroRecord<T> where T : class, new()
{
    public Dictionary<int, TRecord> All { get; } = [];

    public TRecord? Of(int objIndex) => All.GetValueOrDefault(objIndex);
    public List<T>? RowsOf(int objIndex) => Of(objIndex)?.Data;

    /// <summary>Reads the hero's rows anew, and follows them from then on.</summary>
    public void Query(int objIndex)
    {
        if (!All.TryGetValue(objIndex, out var record))
        {
            All[objIndex] = record = make(objIndex);
            record.RegistCallBack();
        }
        record.QueryData();
    }

    public void QueryAll()
    {
        foreach (var hero in API.DataService.Running<GeneralInfoService>()?.GetGeneralAll() ?? []) Query(hero.objIndex);
    }

    /// <summary>The heroes with at least one such row.</summary>
    public List<General> HeroesWith(Predicate<T> wanted) =>
        [.. All.Where(entry => entry.Value.Data.Exists(wanted))
            .Select(static entry => API.DataService.Running<GeneralInfoService>()?.GetGeneralByPos(entry.Key)).OfType<General>()];

    public void Clear()
    {
        foreach (var record in All.Values) record.Destory();
        All.Clear();
    }
}
