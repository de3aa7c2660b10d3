namespace Ordovan.GameLogic.Service;

/// <summary>
/// A record that the server keeps for each hero, by the hero's slot. A hero's record is created when it is first read.
/// </summary>
public sealed class RecordsByHero<TRecord, T>(Func<int, TRecord> create)
    where TRecord : HeroRecord<T>
    where T : class, new()
{
    public Dictionary<int, TRecord> All { get; } = [];

    /// <summary>Returns a hero's record, or null if it hasn't been read yet.</summary>
    public TRecord? Find(int objIndex) => All.GetValueOrDefault(objIndex);

    public List<T>? GetRows(int objIndex) => Find(objIndex)?.Data;

    /// <summary>Reads the hero's rows. From then on the record also receives their changes.</summary>
    public void Query(int objIndex)
    {
        if (!All.TryGetValue(objIndex, out var record))
        {
            record = create(objIndex);
            All[objIndex] = record;
            record.RegistCallBack();
        }
        record.QueryData();
    }

    public void QueryAll()
    {
        foreach (var hero in API.DataService.Running<GeneralInfoService>()?.GetGeneralAll() ?? [])
            Query(hero.objIndex);
    }

    /// <summary>Returns the heroes with at least one matching row.</summary>
    public List<General> FindHeroes(Predicate<T> isWanted) =>
        [
            .. All.Where(entry => entry.Value.Data.Exists(isWanted))
                .Select(static entry => API.DataService.Running<GeneralInfoService>()?.GetGeneralByPos(entry.Key))
                .OfType<General>(),
        ];

    public void Clear()
    {
        foreach (var record in All.Values)
            record.Destory();
        All.Clear();
    }
}
