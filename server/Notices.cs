namespace Server;

/// <summary>
/// The notices that the server's owner writes for players before the login. In the text file, a line "# Title" begins
/// each notice, and "# ! Title" one that is marked as new. The file is read again for each player, so it can be changed
/// at any time.
/// </summary>
static class Notices
{
    public static string Read(string? file, Action<string> note)
    {
        var notices = $"\n{Written(file, note).ReplaceLineEndings("\n")}"
            .Split("\n# ")
            .Where(static notice => !string.IsNullOrWhiteSpace(notice));
        return $"<Object><Activity>{string.Concat(notices.Select(Entry))}</Activity></Object>";
    }

    /// <summary>Reads the file. If that fails, the notices are empty, so that players can still log in.</summary>
    static string Written(string? file, Action<string> note)
    {
        if (file is null)
            return "";
        try
        {
            return File.ReadAllText(file);
        }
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
        return $"""<Property Index="{index}" New="{(fresh ? 1 : 0)}" Name="{CurlQuotes(lines[0][(fresh ? New.Length : 0)..])}" Text="{CurlQuotes(lines.ElementAtOrDefault(1) ?? "")}" />""";
    }

    /// <summary>
    /// Replaces straight quotation marks by curly ones. Clients read each value up to the next straight one, and decode
    /// nothing.
    /// </summary>
    static string CurlQuotes(string text) =>
        string.Concat(
            text.Trim()
                .Split('"')
                .Select(
                    static (part, index) =>
                        (
                            index == 0 ? ""
                            : index % 2 == 1 ? "“"
                            : "”"
                        ) + part
                )
        );
}
