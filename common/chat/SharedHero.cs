using System.Globalization;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>A hero that a player shares, by the id of the hero's card.</summary>
public sealed partial record SharedHero(string Card, int Level, int Stage)
{
    /// <summary>Returns the message with which a player shares the hero.</summary>
    public string Write() => $"{ChatText.ShareHero}{Card},{Level},{Stage}";

    /// <summary>Returns the hero from a message, or null if it is something else.</summary>
    public static SharedHero? Read(string message) =>
        HeroMessage().Match(message) is { Success: true } found
            ? new(
                found.Groups[1].Value,
                int.Parse(found.Groups[2].ValueSpan, CultureInfo.InvariantCulture),
                int.Parse(found.Groups[3].ValueSpan, CultureInfo.InvariantCulture)
            )
            : null;

    [GeneratedRegex("^\u0003ShareHero_([A-Za-z0-9_]{1,32}),([0-9]{1,4}),([0-9]{1,2})$")]
    private static partial Regex HeroMessage();
}
