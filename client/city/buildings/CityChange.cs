namespace Ordovan.GameLogic.Service;

/// <summary>What the event of a city's table tells: a building, a recruitment, a market offer. There is no row when all of them went.</summary>
public readonly record struct CityChange<T>(RecordMode Mode, T? Row) where T : class
{
    /// <summary>Null when the event is about another city than the one that the player looks at.</summary>
    public static CityChange<T>? Here(ObjectEvent e) => MainCityDataService.IsShown(e) ? new((RecordMode)e.data!.GetInt(0), e.data.GetObject(1) as T) : null;

    public bool Removed => Mode is RecordMode.REMOVE or RecordMode.CLEAR;
    public bool Changed => Mode is RecordMode.ADD or RecordMode.UPDATE;
}
