using Common;

namespace TestKit;

/// <summary>Lengths of time in seconds. The tests of the server use them without the name of this class.</summary>
public static class Durations
{
    public const int Minute = 60;
    public const int Hour = 60 * Minute;
    public const int Day = ServerDays.Seconds;
}
