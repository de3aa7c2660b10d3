namespace Common;

/// <summary>The numbers of stratagems with rules of their own. The table "WarStratagem" has all of them.</summary>
public static class StratagemIds
{
    /// <summary>Armies march straight to the enemy's cities.</summary>
    public const int Storm = 1;
}
