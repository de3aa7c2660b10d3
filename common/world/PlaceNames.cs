namespace Common;

/// <summary>The text keys of places. Names are put together from parts between "#".</summary>
public static class PlaceNames
{
    /// <summary>Province ids hold their region in the thousands.</summary>
    public const int ProvincesOfRegion = 1000;

    public static string Region(int region) => "SuperRegion" + region;
    public static string Province(int province) => $"City-S{province / ProvincesOfRegion}-R{province % ProvincesOfRegion}";
}
