namespace TestKit;

/// <summary>Times at which the clocks of test servers start, in seconds since 1970.</summary>
public static class TestClock
{
    /// <summary>The usual start, for tests to which the time of day doesn't matter.</summary>
    public const long Start = 1_700_000_000;

    /// <summary>
    /// Noon of a Wednesday in the local time zone. A test that begins then has hours until the day ends.
    /// </summary>
    public static readonly long Noon = new DateTimeOffset(
        new DateTime(2023, 11, 15, 12, 0, 0, DateTimeKind.Local)
    ).ToUnixTimeSeconds();
}
