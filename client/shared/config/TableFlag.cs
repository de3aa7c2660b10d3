namespace Ordovan.GameLogic;

/// <summary>The value of columns in the game's tables that contain 1 for yes and 0 for no.</summary>
public static class TableFlag
{
    public const int Yes = 1;
}
