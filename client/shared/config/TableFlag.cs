namespace Ordovan.GameLogic;

/// <summary>
/// The value for yes where tables, records and the player's properties contain 1 for yes and 0 for no.
/// </summary>
public static class TableFlag
{
    public const int Yes = 1;
}
