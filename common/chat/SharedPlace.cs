using System.Globalization;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>A place of the map that a player shares or bookmarks.</summary>
/// <param name="Name">What is at the place: a text key, several with U+2225 between them, or a name that a player has
/// chosen.</param>
/// <param name="Level">Empty if the place has no level.</param>
/// <param name="Owner">The name of the player or alliance that holds the place, or an empty text.</param>
public sealed partial record SharedPlace(string Name, string Level, string Owner, int X, int Y)
{
    const string Free = "UIShareToChat2";
    const string Owned = "UIShareToChat3";
    const int LongestPart = 80;

    /// <summary>Returns the message with which a player shares the place.</summary>
    public string Write(string player)
    {
        var owned = Owner.Length > 0 ? $"{Owned}#{player},{Owner}" : $"{Free}#{player}";
        return $"{ChatText.SharePosition}{CodedTexts.ChatBegin}{owned},{CodedTexts.KeyFollows},{Name},{Level},{X},{Y}"
            + CodedTexts.ChatEnd;
    }

    /// <summary>
    /// Returns the place, or null if the message is something else, or has parts that are too long or contain
    /// forbidden characters.
    /// </summary>
    public static SharedPlace? Read(string message)
    {
        if (PlaceMessage().Match(message) is not { Success: true } found)
            return null;
        var parts = found.Groups[2].Value.Split(',');
        if (parts.Any(static part => part.Length > LongestPart || part.AsSpan().ContainsAny(Separators)))
            return null;
        var place = (found.Groups[1].Value, parts) switch
        {
            (Free, [_, CodedTexts.KeyFollows, var name, var level, var x, var y]) => new SharedPlace(
                ChatText.Plain(name),
                ChatText.Plain(level),
                "",
                Tile(x),
                Tile(y)
            ),
            (Owned, [_, var owner, CodedTexts.KeyFollows, var name, var level, var x, var y]) => new SharedPlace(
                ChatText.Plain(name),
                ChatText.Plain(level),
                ChatText.Plain(owner),
                Tile(x),
                Tile(y)
            ),
            _ => null,
        };
        return place is { X: > 0, Y: > 0 } ? place : null;
    }

    /// <summary>Returns a coordinate from a message, or 0 if it isn't on the map.</summary>
    static int Tile(string number) =>
        int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var tile) && tile < AreaGrid.MapSize
            ? tile
            : 0;

    /// <summary>
    /// Characters that separate the parts of a text, so no part of a shared place can contain them. "#" is allowed,
    /// because it joins the parts of towns' names.
    /// </summary>
    const string Separators = ";|\uFFE3^";

    [GeneratedRegex(
        $"^{ChatText.SharePosition}{CodedTexts.ChatBegin}({Free}|{Owned})#([^\u0003┫┢]+){CodedTexts.ChatEnd}$"
    )]
    private static partial Regex PlaceMessage();
}
