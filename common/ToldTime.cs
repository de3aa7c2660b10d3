using System.Globalization;

namespace Common;

/// <summary>How long something takes, or when it happens, as an argument of a text that the server sends: each client words it in its player's language.</summary>
public static class ToldTime
{
    /// <summary>No name of a player begins so.</summary>
    const string Span = "_seconds:", Moment = "_moment:";

    public static string Of(long seconds) => Write(Span, seconds);
    /// <summary>For letters, which are read later.</summary>
    public static string At(long moment) => Write(Moment, moment);

    /// <summary>Null: it is something else.</summary>
    public static long? Read(string argument) => Read(Span, argument);
    public static long? ReadMoment(string argument) => Read(Moment, argument);

    static string Write(string sign, long seconds) => sign + Math.Max(0, seconds).ToString(CultureInfo.InvariantCulture);

    static long? Read(string sign, string argument) => argument.StartsWith(sign, StringComparison.Ordinal)
        && long.TryParse(argument.AsSpan(sign.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var seconds) ? seconds : null;
}
