namespace Server;

/// <summary>
/// What the owner of a server tells its players before they log in: a text file in which a line "# Title" begins each notice, and "# ! Title" a new one.
/// It is read anew for each player, so that its owner may go on writing.
/// </summary>
static class Notices
{
    public static string Read(string? file, Action<string> note)
    {
        var notices = $"\n{Written(file, note).ReplaceLineEndings("\n")}".Split("\n# ").Where(static notice => !string.IsNullOrWhiteSpace(notice));
        return $"<Object><Activity>{string.Concat(notices.Select(Entry))}</Activity></Object>";
    }

    /// <summary>Without news players get in too.</summary>
    static string Written(string? file, Action<string> note)
    {
        if (file is null) return "";
        try { return File.ReadAllText(file); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            note($"The notices cannot be read: {e.Message}");
            return "";
        }
    }

    const string New = "! ";

    static string Entry(string notice, int index)
    {
        var lines = notice.Trim().Split('\n', 2);
        var fresh = lines[0].StartsWith(New);
        return $"""<Property Index="{index}" New="{(fresh ? 1 : 0)}" Name="{Quotable(lines[0][(fresh ? New.Length : 0)..])}" Text="{Quotable(lines.ElementAtOrDefault(1) ?? "")}" />""";
    }

    /// <summary>Clients read a value up to the next straight quotation mark, and decode nothing.</summary>
    static string Quotable(string text) =>
        string.Concat(text.Trim().Split('"').Select(static (part, index) => (index == 0 ? "" : index % 2 == 1 ? "“" : "”") + part));
}
