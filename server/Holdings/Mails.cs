using System.Text.Json;
using System.Text.Json.Nodes;
using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The numbers are those of the records.</summary>
public enum MailKind { System = 1, Alliance = 2, Group = 5 }

/// <summary>A player's letter box.</summary>
public static class Mails
{
    const string Items = "ItemList", Thing = "Config", Count = "Amount";

    public static Table Box(Player player) => player.Thing.Table("system_mail_rec");

    /// <summary>What one player writes to many: it has no title, and is signed with his name, whatever he is called later.</summary>
    public static void Send(Player player, MailKind kind, Player from, string content, long now)
    {
        Send(player, kind, from.Name, "", content, now);
        Box(player).Rows[^1]["sender uid"] = from.Uid;
    }

    public static void SignAnew(Player sender)
    {
        foreach (var player in sender.World.Players)
            foreach (var mail in Box(player).Rows)
                if (mail.Text("sender uid") == sender.Uid) mail["sender"] = sender.Name;
    }

    /// <summary>Sender, title and content may be text keys: each player reads them in his language.</summary>
    public static Row Send(Player player, MailKind kind, string sender, string title, string content, long now, params ReadOnlySpan<Drop> gifts)
    {
        MakeRoom(Box(player), kind);
        return Box(player).Add(("mail id", Guid.NewGuid().ToString("N")[..16]), ("sender", sender), ("post time", now), ("mail type", (int)kind),
            ("title", title), ("content", content), ("attachments", Write(gifts)));
    }

    /// <summary>What he had earned before it began anew, and not fetched. Nothing comes where nothing was left.</summary>
    /// <param name="of">The text key of what it was for.</param>
    public static void SendLeft(Player player, string of, IEnumerable<int> rewards, long now)
    {
        Drop[] left = [.. Rewards.Together(rewards.SelectMany(Rewards.Of))];
        if (left.Length > 0) Send(player, MailKind.System, "Letter_Realm", of, "Letter_NotFetched", now, left);
    }

    /// <summary>The name of a place among the arguments of a text: each reads it in his language.</summary>
    public static string Named(string place) =>
        place.Contains('#') || place.Contains(PlaceNames.Between) || place.StartsWith(PlaceNames.OfWonder, StringComparison.Ordinal)
            ? "@," + place.Replace('#', PlaceNames.Between) : place;

    public static bool HoldsGifts(Row mail) => mail.Text("attachments").Length > 0 && mail.Int("taken") == 0;
    public static bool IsDone(Row mail) => mail.Int("read") == 1 && !HoldsGifts(mail);

    public static List<Drop> Gifts(Row mail)
    {
        var gifts = new List<Drop>();
        if (!HoldsGifts(mail) || JsonNode.Parse(mail.Text("attachments")) is not JsonObject written) return gifts;
        foreach (var (name, value) in written)
            if (value is JsonArray items) gifts.AddRange(items.Select(static item => Rewards.One((string)item![Thing]!, (int)item[Count]!)));
            else gifts.Add(Rewards.One(name, (int)value!));
        return gifts;
    }

    /// <summary>
    /// Each kind has a room of its own, as the letter box shows it. A full one loses what a newer letter says again, or else its oldest letter that is
    /// done with; only if there is none, one that nobody read, of those that there are most of: whoever sends many drives out no others.
    /// </summary>
    static void MakeRoom(Table box, MailKind kind)
    {
        while (box.Rows.Where(IsOfKind).ToList() is { Count: > 0 } letters && letters.Count >= GameTables.Setting("MailCount"))
            box.Remove(box.Repeated(mail => !IsOfKind(mail) || HoldsGifts(mail) ? mail : (mail["sender"], mail["content"])) ?? letters.Find(IsDone)
                ?? letters.Where(static mail => !HoldsGifts(mail)).GroupBy(SortOf).MaxBy(static alike => alike.Count())?.First() ?? letters[0]);

        bool IsOfKind(Row mail) => mail.Int("mail type") == (int)kind;
    }

    /// <summary>Who wrote it, or the text that it tells some news by.</summary>
    static string SortOf(Row mail) => mail.Text("sender uid") is { Length: > 0 } writer ? writer : mail.Text("content").Split('#')[0];

    /// <summary>Money and resources by their names, all else in a list.</summary>
    static string Write(ReadOnlySpan<Drop> gifts)
    {
        if (gifts.IsEmpty) return "";
        var (written, items) = (new JsonObject(), new JsonArray());
        foreach (var gift in gifts)
            if (gift.Kind is DropKind.Money or DropKind.Resource) written[gift.Id] = (int)(written[gift.Id] ?? 0) + gift.Count;
            else items.Add(new JsonObject { [Thing] = gift.Id, [Count] = gift.Count });
        if (items.Count > 0) written[Items] = items;
        return written.ToJsonString();
    }
}
