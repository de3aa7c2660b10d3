namespace Common;

/// <summary>The kinds of paid membership in the game hall.</summary>
public enum BJType
{
    BJ_NONE = 0,

    /// <summary>The simple membership.</summary>
    BJ_NORMAL = 1,

    /// <summary>The more expensive membership.</summary>
    BJ_LUXURY = 2,
    BJ_MAX = 3,
}
