namespace Common;

/// <summary>The text keys of places. Names of several parts have "#" between them.</summary>
public static class PlaceNames
{
    /// <summary>Province ids contain their region in the thousands.</summary>
    public const int ProvincesOfRegion = 1000;

    public static string Region(int region) => "SuperRegion" + region;

    /// <summary>Separates the text keys of a name that each client puts together in its player's language.</summary>
    public const char Between = '\u2225';

    /// <summary>Returns the name of a building as long as nobody gives it another one.</summary>
    /// <param name="kind">The text key for the kind of building.</param>
    public static string Building(int province, string kind) =>
        province > 0 ? Province(province) + Between + kind : kind;

    public const string OfWonder = "Wonder_";

    public static string Wonder(int kind) => OfWonder + kind;

    public const string OfProvince = "City-S";

    public static string Province(int province) =>
        $"{OfProvince}{province / ProvincesOfRegion}-R{province % ProvincesOfRegion}";
}
