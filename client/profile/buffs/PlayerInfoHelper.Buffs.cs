namespace Ordovan.GameLogic.UI;

// The kinds of buffs, and whom they work on.
public static partial class PlayerInfoHelper
{
    /// <summary>The groups in a list of buffs.</summary>
    public enum BuffType
    {
        None = 0,
        Fight = 1,
        Economy = 2,
        Assist = 3,
    }

    /// <summary>Whether the buffs of the player or of a city are shown.</summary>
    public enum InfoType
    {
        None = 0,
        Role = 1,
        City = 2,
    }
}
