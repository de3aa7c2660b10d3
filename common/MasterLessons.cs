namespace Common;

/// <summary>Masters who live on the map teach heroes more of one value, each up to a limit.</summary>
public static class MasterLessons
{
    public const int First = 163, Last = 166;

    public static bool IsMaster(int kind) => kind is >= First and <= Last;

    /// <param name="ofEra">The limit for everybody.</param>
    /// <param name="ofLevel">That of the master's own level, if there is one.</param>
    public static int Limit(int kind, int ofEra, int? ofLevel) => IsMaster(kind) && ofLevel is { } own ? Math.Min(own, ofEra) : ofEra;
}
