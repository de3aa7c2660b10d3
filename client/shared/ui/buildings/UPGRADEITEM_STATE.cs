namespace Ordovan.GameLogic.UI;

/// <summary>Whether a condition is met, and what the player can do if it isn't.</summary>
public enum UPGRADEITEM_STATE
{
    NONE,

    /// <summary>The condition is met.</summary>
    SATISFY,

    /// <summary>The player must wait for some work to end, or shorten it.</summary>
    SPEED_UP,

    /// <summary>Resources are missing, or the required era hasn't begun.</summary>
    GET_MORE,

    /// <summary>Another building must be built or upgraded first.</summary>
    PRE_BUILD,
}
