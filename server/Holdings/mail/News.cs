using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Messages to players about events. Players who are online see them immediately, and most of them reach other players
/// by mail.
/// </summary>
public static class News
{
    /// <param name="values">The values for the text's placeholders: names, numbers, places, and other texts by
    /// <see cref="Text"/>. Names of players are never taken for text keys.</param>
    public static void Tell(LocalServer server, Player player, string textKey, params IEnumerable<object> values)
    {
        var textValues = values.ToList();
        if (!TellIfOnline(server, player, textKey, textValues))
            Send(server, player, Write(textKey, textValues), []);
    }

    /// <summary>
    /// Tells a player about an event, but only if they are online. Use it if the event isn't worth a mail, or if the
    /// player gets a mail about it anyway.
    /// </summary>
    /// <returns>Whether the player is online.</returns>
    public static bool TellIfOnline(
        LocalServer server,
        Player player,
        string textKey,
        params IEnumerable<object> values
    )
    {
        if (server.Sessions.GetValueOrDefault(player) is not { } session)
            return false;
        session.Reply(SysInfo.CodedTip, new CodedText { Text = Write(textKey, values) });
        return true;
    }

    /// <summary>Tells all members of an alliance about an event.</summary>
    public static void Tell(LocalServer server, Alliance alliance, string textKey, params IEnumerable<object> values)
    {
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
            Tell(server, member, textKey, values);
    }

    /// <summary>
    /// Tells a player which rewards they have just got. If they are offline, a mail shows these as already taken.
    /// </summary>
    public static void Tell(
        LocalServer server,
        Player player,
        IReadOnlyCollection<Drop> given,
        string textKey,
        params IEnumerable<object> values
    )
    {
        if (server.Sessions.GetValueOrDefault(player) is not { } session)
            Send(server, player, Write(textKey, values), given);
        else if (given.Count > 0)
            Rewards.Show(session, given);
    }

    /// <summary>Marks a text key as an argument of another text.</summary>
    public static string Text(string key) => $"{CodedTexts.KeyFollows},{key}";

    /// <summary>Returns resources as an argument of a text, from the amount of each kind.</summary>
    public static string Goods(IEnumerable<object> amounts) => Text(CodedTexts.Goods + string.Join('|', amounts));

    /// <summary>Returns a text key and the values for its placeholders in the form in which mails store them.</summary>
    public static string Write(string textKey, IEnumerable<object> values) =>
        $"{textKey}#{string.Join(',', values.Select(static value => WriteValue($"{value}")))}";

    /// <summary>
    /// Returns a value in the form in which texts contain it. Names of places are marked as text keys, so that each
    /// player reads them in their own language.
    /// </summary>
    static string WriteValue(string value) =>
        value.Contains('#')
        || value.Contains(PlaceNames.Separator)
        || value.StartsWith(PlaceNames.WonderPrefix, StringComparison.Ordinal)
            ? Text(value.Replace('#', PlaceNames.Separator))
            : value;

    static void Send(LocalServer server, Player player, string written, IReadOnlyCollection<Drop> given)
    {
        var mail = Mails.Send(player, "Letter_News", written, server.Clock.Now, [.. given]);
        if (given.Count > 0)
            mail.Taken = true;
    }
}
