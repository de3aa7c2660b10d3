namespace Common;

/// <summary>
/// The buildings of branch cities and those of the main city that they stand for. Tables list a branch city's building
/// separately only where it differs: under a number that is higher by 100, or in a table of their own.
/// </summary>
public static class BuildingKinds
{
    /// <summary>The difference between the number of a building and that of its counterpart in branch cities.</summary>
    public const int BranchOffset = 100;

    /// <summary>
    /// Returns what the column CityType of tables such as InnerCityChunk contains for a main city or a branch city.
    /// </summary>
    public static int CityType(bool inBranch) => inBranch ? 1 : 0;

    public static int InMainCity(int kind) => kind > BranchOffset ? kind - BranchOffset : kind;

    /// <summary>
    /// Returns the name of the table or file that holds for a city. Branch cities have their own for the effects of
    /// buildings and for the places of houses.
    /// </summary>
    public static string Table(string name, bool inBranch) => inBranch ? name + "Sub" : name;
}
