using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The mails of players.</summary>
public static class Mails
{
    /// <summary>The text key of the sender of mails from the game.</summary>
    const string Realm = "Letter_Realm";

    public static Table<Mail> Box(Player player) => player.Role.Mails;

    /// <summary>
    /// Sends a mail that another player has written. It has no title, and always shows the sender's present name.
    /// </summary>
    public static void Send(Player player, SYETEM_MAIL_TYPE kind, Player from, string text, long now)
    {
        var mail = Send(player, kind, from.Name, title: "", MailContents.WrittenByPlayer + text, now);
        mail.SenderUid = from.Uid;
    }

    public static void UpdateSender(Player sender)
    {
        foreach (var player in sender.World.Players)
        foreach (var mail in Box(player))
            if (mail.SenderUid == sender.Uid)
                mail.Sender = sender.Name;
    }

    /// <summary>
    /// Sends a mail of the game. Title and content can be text keys, which each player reads in their own language.
    /// </summary>
    public static Mail Send(Player player, string title, string content, long now, params ReadOnlySpan<Drop> gifts) =>
        Send(player, SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM, Realm, title, content, now, gifts);

    /// <summary>
    /// Sends a mail of the game about a player's alliance, which clients list with the letters of its officers.
    /// </summary>
    /// <inheritdoc cref="Send(Player, string, string, long, ReadOnlySpan{Drop})"/>
    public static void SendToMember(Player player, string title, string content, long now) =>
        Send(player, SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD, Realm, title, content, now);

    /// <summary>
    /// Sends a mail. Sender, title and content can be text keys, which each player reads in their own language.
    /// </summary>
    public static Mail Send(
        Player player,
        SYETEM_MAIL_TYPE kind,
        string sender,
        string title,
        string content,
        long now,
        params ReadOnlySpan<Drop> gifts
    )
    {
        MakeRoom(Box(player), kind);
        return Box(player)
            .Add(
                new()
                {
                    MailId = Guid.NewGuid().ToString("N")[..16],
                    Sender = sender,
                    PostTime = now,
                    MailType = kind,
                    Title = title,
                    Content = content,
                    Attachments = MailContents.WriteGifts([
                        .. gifts
                            .ToArray()
                            .Select(static gift =>
                                (gift.Id, gift.Count, gift.Kind is not (DropKind.Money or DropKind.Resource))
                            ),
                    ]),
                }
            );
    }

    /// <summary>
    /// Sends a mail with the rewards that a player has earned but not taken in time. Sends nothing if there are none.
    /// </summary>
    /// <param name="of">Text key of what the rewards were for.</param>
    public static void SendUnclaimed(Player player, string of, IEnumerable<int> rewards, long now)
    {
        Drop[] left = [.. Rewards.Together(rewards.SelectMany(Rewards.Of))];
        if (left.Length > 0)
            Send(player, of, "Letter_NotFetched", now, left);
    }

    public static bool HasGifts(Mail mail) => MailContents.HasGifts(mail.Attachments, mail.Taken);

    public static bool IsDone(Mail mail) => MailContents.IsDone(mail.Attachments, mail.Taken, mail.Read);

    /// <summary>Returns the gifts that the player hasn't taken yet.</summary>
    public static IEnumerable<Drop> Gifts(Mail mail) =>
        HasGifts(mail)
            ? MailContents.ReadGifts(mail.Attachments).Select(static gift => Rewards.One(gift.Id, gift.Count))
            : [];

    /// <summary>
    /// Deletes mails of a kind until there is room for another one. The limit applies to each kind separately.
    /// </summary>
    static void MakeRoom(Table<Mail> box, SYETEM_MAIL_TYPE kind)
    {
        while (true)
        {
            var mails = box.Where(mail => mail.MailType == kind).ToList();
            if (mails.Count == 0 || mails.Count < GameTables.Setting(MailContents.CapacitySetting))
                return;
            box.Remove(FindMailToDelete(mails));
        }
    }

    /// <summary>
    /// Returns the mail to delete when there are too many. Mails that a newer one repeats are deleted first, and then
    /// the oldest ones that are read and have no gifts. Next are mails of the most frequent sort, so that a player who
    /// writes a lot can't displace the mails of others. Mails with gifts are deleted last.
    /// </summary>
    static Mail FindMailToDelete(List<Mail> mails)
    {
        var withoutGifts = mails.Where(static mail => !HasGifts(mail)).ToList();
        var newer = new HashSet<(object, object)>();
        var repeated = Enumerable.Reverse(withoutGifts).LastOrDefault(mail => !newer.Add((mail.Sender, mail.Content)));
        if (repeated is not null)
            return repeated;
        if (mails.Find(IsDone) is { } done)
            return done;
        var mostFrequent = withoutGifts.GroupBy(SortOf).MaxBy(static alike => alike.Count());
        return mostFrequent?.First() ?? mails[0];
    }

    /// <summary>Returns the sort of a mail: its writer, or the text key of its news.</summary>
    static string SortOf(Mail mail) => mail.SenderUid is { Length: > 0 } writer ? writer : mail.Content.Split('#')[0];
}
