namespace Common;

/// <summary>For how long lords ask to be left in peace, in seconds.</summary>
public static class Truces
{
    public const long Length = 8 * 3600;
    /// <summary>From the beginning of one to that of the next.</summary>
    public const long Pause = 24 * 3600;
}
