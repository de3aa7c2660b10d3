using System.Text.Json.Nodes;

namespace Common;

/// <summary>The form in which mails contain texts of players and gifts, and when a mail is done with.</summary>
public static class MailContents
{
    /// <summary>The text key of the refusal of an empty mail.</summary>
    public const string NoText = "MailPanel30"; // "The letter is empty."

    /// <summary>
    /// The characters in front of a text that a player wrote, so that clients don't take it for a text key.
    /// </summary>
    public const string WrittenByPlayer = " \b";

    /// <summary>The setting with the number of mails of each type that a player can have.</summary>
    public const string CapacitySetting = "MailCount";

    // Names in the JSON text of the gifts.
    const string Items = "ItemList";
    const string ItemId = "Config";
    const string Count = "Amount";

    /// <summary>Returns whether a mail has gifts that the player hasn't taken yet.</summary>
    /// <param name="gifts">The text that <see cref="WriteGifts"/> returns.</param>
    public static bool HasGifts(string gifts, bool areTaken) => gifts.Length > 0 && !areTaken;

    /// <summary>Returns whether a mail was read and has no gifts left to take.</summary>
    public static bool IsDone(string gifts, bool areTaken, bool isRead) => isRead && !HasGifts(gifts, areTaken);

    /// <summary>
    /// Returns gifts as JSON, or an empty text if there are none. Money and resources are fields with their ids as
    /// names, such as "Copper". Everything else is an item in a list.
    /// </summary>
    public static string WriteGifts(IReadOnlyCollection<(string Id, int Count, bool IsItem)> gifts)
    {
        if (gifts.Count == 0)
            return "";
        var written = new JsonObject();
        var items = new JsonArray();
        foreach (var (id, count, isItem) in gifts)
            if (isItem)
                items.Add(new JsonObject { [ItemId] = id, [Count] = count });
            else
                written[id] = (int)(written[id] ?? 0) + count;
        if (items.Count > 0)
            written[Items] = items;
        return written.ToJsonString();
    }

    /// <summary>Reads the text that <see cref="WriteGifts"/> returns.</summary>
    public static List<(string Id, int Count)> ReadGifts(string gifts)
    {
        var read = new List<(string, int)>();
        if (gifts.Length > 0)
            foreach (var (name, value) in JsonNode.Parse(gifts)!.AsObject())
                if (value is JsonArray items)
                    read.AddRange(items.Select(static item => ((string)item![ItemId]!, (int)item[Count]!)));
                else
                    read.Add((name, (int)value!));
        return read;
    }
}
