namespace Common;

/// <summary>The kinds of paid membership in the game hall.</summary>
public enum BJType
{
    BJ_NONE = 0,
    BJ_NORMAL = 1,
    BJ_LUXURY = 2,
    BJ_MAX = 3,
}
