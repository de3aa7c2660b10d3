namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class StratagemDataService
{
    public void RegisterStratagemHandler(
        DelegateFunction<Record<WarStratagemRecordData>, WarStratagemRecordData> handler
    ) => mStratagemRecord.RegistCallback(handler);

    public void UnregisterStratagemHandler(
        DelegateFunction<Record<WarStratagemRecordData>, WarStratagemRecordData> handler
    ) => mStratagemRecord.UnRegistCallback(handler);

    /// <summary>The uses of each stratagem in <see cref="stratagemsAtPlace"/>, by its number.</summary>
    Dictionary<int, List<StratagemStateData>> mStateDic =>
        stratagemsAtPlace
            .GroupBy(static used => used.stragemID)
            .ToDictionary(static uses => uses.Key, static uses => uses.ToList());

    /// <summary>Returns all uses of a stratagem at the place, or null if there are none.</summary>
    public List<StratagemStateData>? getStratagemStateData(int stragemID) => mStateDic.GetValueOrDefault(stragemID);
}
