namespace Common;

/// <summary>The text keys for the names of places. Each client translates them to its player's language.</summary>
public static class PlaceNames
{
    /// <summary>The beginning of the text keys of wonders.</summary>
    public const string WonderPrefix = "Wonder_";

    /// <summary>The beginning of the text keys of provinces.</summary>
    public const string ProvincePrefix = "City-S";

    /// <summary>The separator between two text keys, for names that consist of several texts.</summary>
    public const char Separator = '\u2225';

    public static string Region(int region) => "SuperRegion" + region;

    /// <summary>Returns the name that a building has until somebody renames it.</summary>
    /// <param name="kind">The text key for the kind of building.</param>
    public static string Building(int province, string kind) =>
        province > 0 ? Province(province) + Separator + kind : kind;

    public static string Wonder(int kind) => WonderPrefix + kind;

    public static string Province(int province) =>
        $"{ProvincePrefix}{Realm.RegionOf(province)}-R{Realm.NumberInRegion(province)}";
}
