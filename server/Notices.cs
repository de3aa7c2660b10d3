namespace Server;

/// <summary>What the owner of a server tells its players before they log in: a text file in which a line "# Title" begins each notice.</summary>
static class Notices
{
    /// <summary>Read anew for each player, so that its owner may go on writing.</summary>
    public static string Read(string? file)
    {
        if (!File.Exists(file)) return "<Object><Activity></Activity></Object>";
        var written = ("\n" + File.ReadAllText(file).ReplaceLineEndings("\n")).Split("\n# ").Skip(1).Select(static notice => notice.Split('\n', 2));
        return $"<Object><Activity>{string.Concat(written.Select(Entry))}</Activity></Object>";
    }

    static string Entry(string[] lines, int index) =>
        $"""<Property Index="{index}" Name="{Quotable(lines[0])}" Text="{Quotable(lines.ElementAtOrDefault(1))}" />""";

    /// <summary>Clients read a value up to the next quotation mark, and decode nothing.</summary>
    static string Quotable(string? text) => (text ?? "").Trim().Replace('"', '”');
}
