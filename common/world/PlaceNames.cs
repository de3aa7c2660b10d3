namespace Common;

/// <summary>The text keys of places. Names are put together from parts between "#".</summary>
public static class PlaceNames
{
    /// <summary>Province ids hold their region in the thousands.</summary>
    public const int ProvincesOfRegion = 1000;

    public static string Region(int region) => "SuperRegion" + region;
    /// <summary>Between the keys of a name that is put together in the reader's language.</summary>
    public const char Between = '\u2225';

    /// <summary>What a building is called as long as nobody gives it a name.</summary>
    /// <param name="kind">A text key.</param>
    public static string Building(int province, string kind) => province > 0 ? Province(province) + Between + kind : kind;

    public const string OfWonder = "Wonder_";
    public static string Wonder(int kind) => OfWonder + kind;

    public const string OfProvince = "City-S";
    public static string Province(int province) => $"{OfProvince}{province / ProvincesOfRegion}-R{province % ProvincesOfRegion}";
}
