namespace Common;

/// <summary>
/// The buildings of branch cities are those of a main city. Where they differ, tables tell theirs apart: by a number that is higher by a
/// hundred, or by a table of their own. What has neither is as in a main city.
/// </summary>
public static class BuildingKinds
{
    public const int OfBranch = 100;

    public static int InMainCity(int kind) => kind > OfBranch ? kind - OfBranch : kind;

    /// <summary>Seconds that building work takes in a city whose academy makes it shorter by so many percent.</summary>
    public static int WorkTime(int seconds, int shorter) => seconds * (100 - shorter) / 100;

    /// <summary>The table that tells what a building brings in a city, or the file that tells who lives there.</summary>
    public static string Table(string name, bool inBranch) => inBranch ? name + "Sub" : name;
}
