namespace TestKit;

public static class TestClock
{
    /// <summary>
    /// Noon of a Wednesday in the local time zone. A test that begins then has hours until the day ends.
    /// </summary>
    public static readonly long Noon = new DateTimeOffset(
        new DateTime(2023, 11, 15, 12, 0, 0, DateTimeKind.Local)
    ).ToUnixTimeSeconds();
}
