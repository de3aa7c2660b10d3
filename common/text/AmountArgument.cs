using System.Globalization;

namespace Common;

/// <summary>
/// An amount as an argument of a text that the server sends, so that each client can write it with its language's
/// separators.
/// </summary>
public static class AmountArgument
{
    /// <summary>The beginning of each argument that holds an amount. No player's name can begin like this.</summary>
    const string Prefix = "_amount:";

    public static string Of(long amount) => Prefix + amount.ToString(CultureInfo.InvariantCulture);

    /// <summary>Returns the amount, or null if the argument is something else.</summary>
    public static long? Read(string argument) =>
        argument.StartsWith(Prefix, StringComparison.Ordinal)
        && long.TryParse(
            argument.AsSpan(Prefix.Length),
            NumberStyles.AllowLeadingSign,
            CultureInfo.InvariantCulture,
            out var amount
        )
            ? amount
            : null;
}
