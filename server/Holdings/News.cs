using Common;
using Server.Wire;
using Server.World;

namespace Server.Holdings;

/// <summary>What happens to a player while he does something else, or sleeps: he hears of it at once if he plays, and else finds a letter.</summary>
public static class News
{
    /// <param name="text">A text key.</param>
    /// <param name="about">Names, numbers, places, and texts by <see cref="Text"/>. Nobody looks a player's name up among the texts.</param>
    public static void Tell(LocalServer server, Player player, string text, params IEnumerable<object> about)
    {
        var parts = about.ToList();
        if (!Say(server, player, text, parts)) Send(server, player, Write(text, parts), []);
    }

    /// <summary>Alone, for what a letter tells him in any case.</summary>
    /// <returns>False when he does not play now.</returns>
    public static bool Say(LocalServer server, Player player, string text, params IEnumerable<object> about)
    {
        if (server.Sessions.GetValueOrDefault(player) is not { } session) return false;
        session.Reply(SysInfo.CodedTip, "", new WideText(Write(text, about)));
        return true;
    }

    /// <summary>What happens to a whole alliance.</summary>
    public static void Tell(LocalServer server, Thing alliance, string text, params IEnumerable<object> about)
    {
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance)) Tell(server, member, text, about);
    }

    /// <summary>The same for what he has got already: the letter shows it as taken.</summary>
    public static void Tell(LocalServer server, Player player, IReadOnlyCollection<Drop> given, string text, params IEnumerable<object> about)
    {
        if (server.Sessions.GetValueOrDefault(player) is not { } session) Send(server, player, Write(text, about), given);
        else if (given.Count > 0) Rewards.Show(session, given);
    }

    /// <summary>A text among the arguments of another.</summary>
    public static string Text(string key) => $"@,{key}";

    /// <summary>The same for resources, by how much there is of each kind.</summary>
    public static string Goods(IEnumerable<object> amounts) => Text(ChatText.Goods + string.Join('|', amounts));

    /// <summary>As letters keep it.</summary>
    public static string Write(string text, IEnumerable<object> about) => $"{text}#{string.Join(',', about.Select(static part => Mails.Named($"{part}")))}";

    static void Send(LocalServer server, Player player, string written, IReadOnlyCollection<Drop> given)
    {
        var letter = Mails.Send(player, MailKind.System, "Letter_Realm", "Letter_News", written, server.Clock.Now, [.. given]);
        if (given.Count > 0) letter["taken"] = 1;
    }
}
