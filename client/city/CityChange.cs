namespace Ordovan.GameLogic.Service;

/// <summary>
/// A change in one of a city's tables, such as that of its buildings. The row is null when rows were removed.
/// </summary>
public readonly record struct CityChange<T>(RecordMode Mode, T? Row)
    where T : class
{
    /// <summary>
    /// Reads the change from an event. Returns null if it is about another city than the one on the screen.
    /// </summary>
    public static CityChange<T>? Here(ObjectEvent e) =>
        MainCityDataService.IsShown(e) ? new(e.data!.Get<RecordMode>(0), e.data.Get<T?>(1)) : null;

    public bool Removed => Mode is RecordMode.REMOVE or RecordMode.CLEAR;
    public bool Changed => Mode is RecordMode.ADD or RecordMode.UPDATE;
}
