using System.Globalization;

namespace Common;

/// <summary>How long something takes, as an argument of a text that the server sends: each client words it in its player's language.</summary>
public static class ToldTime
{
    /// <summary>No name of a player begins so.</summary>
    const string Sign = "_seconds:";

    public static string Of(long seconds) => Sign + Math.Max(0, seconds).ToString(CultureInfo.InvariantCulture);

    /// <summary>Null: it is something else.</summary>
    public static long? Read(string argument) => argument.StartsWith(Sign, StringComparison.Ordinal)
        && long.TryParse(argument.AsSpan(Sign.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var seconds) ? seconds : null;
}
