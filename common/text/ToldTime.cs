using System.Globalization;

namespace Common;

/// <summary>
/// A duration or a moment as an argument of a text that the server sends, so that each client can word it in its
/// player's language.
/// </summary>
public static class ToldTime
{
    // The beginnings of arguments that hold a duration or a moment. No player's name can begin like this.
    const string Span = "_seconds:";
    const string Moment = "_moment:";

    public static string Of(long seconds) => Write(Span, seconds);

    /// <summary>Writes a moment instead of a duration, for letters, which are read later.</summary>
    public static string At(long moment) => Write(Moment, moment);

    /// <summary>Returns the duration in seconds, or null if the argument is something else.</summary>
    public static long? Read(string argument) => Read(Span, argument);

    public static long? ReadMoment(string argument) => Read(Moment, argument);

    static string Write(string sign, long seconds) =>
        sign + Math.Max(0, seconds).ToString(CultureInfo.InvariantCulture);

    static long? Read(string sign, string argument) =>
        argument.StartsWith(sign, StringComparison.Ordinal)
        && long.TryParse(argument.AsSpan(sign.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var seconds)
            ? seconds
            : null;
}
