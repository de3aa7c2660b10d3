using System.Globalization;

namespace Common;

/// <summary>
/// A duration or a moment as an argument of a text that the server sends, so that each client can word it in its
/// player's language.
/// </summary>
public static class TimeArgument
{
    // The beginnings of arguments that hold a duration or a moment. No player's name can begin like this.
    const string DurationPrefix = "_seconds:";
    const string MomentPrefix = "_moment:";

    public static string Of(long seconds) => Write(DurationPrefix, seconds);

    /// <summary>Writes a moment instead of a duration, for letters, which are read later.</summary>
    public static string At(long moment) => Write(MomentPrefix, moment);

    /// <summary>Returns the duration in seconds, or null if the argument is something else.</summary>
    public static long? Read(string argument) => Read(DurationPrefix, argument);

    public static long? ReadMoment(string argument) => Read(MomentPrefix, argument);

    static string Write(string prefix, long seconds) =>
        prefix + Math.Max(0, seconds).ToString(CultureInfo.InvariantCulture);

    static long? Read(string prefix, string argument) =>
        argument.StartsWith(prefix, StringComparison.Ordinal)
        && long.TryParse(
            argument.AsSpan(prefix.Length),
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out var seconds
        )
            ? seconds
            : null;
}
