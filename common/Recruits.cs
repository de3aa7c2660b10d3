namespace Common;

/// <summary>What client and server reckon alike of soldiers who are being trained. Bonuses are in ten-thousandths.</summary>
public static class Recruits
{
    const double Whole = 10_000;
    const int SecondsOfMinute = 60;

    public static long Cost(long each, int count, int reduction) => (long)(each * count * (1 - reduction / Whole));

    public static long Seconds(int perMinute, int count, int faster) => perMinute < 1 ? 0 : (long)Math.Ceiling(SecondsOfMinute * (double)count / perMinute / (1 + faster / Whole));
}
