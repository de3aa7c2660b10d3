namespace Server;

/// <summary>
/// The notices that the server's owner writes for players before the login. In the text file, a line "# Title" begins
/// each notice, and "# ! Title" one that is marked as new. The file is read again for each player, so it can be changed
/// at any time.
/// </summary>
static class Notices
{
    /// <summary>The text before the title of a notice that is marked as new.</summary>
    const string New = "! ";

    public static string Read(string? file, Action<string> note)
    {
        var notices = $"\n{ReadText(file, note).ReplaceLineEndings("\n")}"
            .Split("\n# ")
            .Where(static notice => !string.IsNullOrWhiteSpace(notice));
        return $"<Object><Activity>{string.Concat(notices.Select(WriteNotice))}</Activity></Object>";
    }

    /// <summary>Reads the file. If that fails, there are no notices, so that players can still log in.</summary>
    static string ReadText(string? file, Action<string> note)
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

    static string WriteNotice(string notice, int index)
    {
        var lines = notice.Trim().Split('\n', 2);
        var isNew = lines[0].StartsWith(New);
        var title = CurlQuotes(isNew ? lines[0][New.Length..] : lines[0]);
        var text = CurlQuotes(lines.ElementAtOrDefault(1) ?? "");
        return $"""<Property Index="{index}" New="{(isNew ? 1 : 0)}" Name="{title}" Text="{text}" />""";
    }

    /// <summary>
    /// Replaces straight quotation marks by curly ones. Clients take a straight one for the end of the text, and don't
    /// decode escaped ones.
    /// </summary>
    static string CurlQuotes(string text)
    {
        var letters = text.Trim().ToCharArray();
        var isOpen = false;
        for (var i = 0; i < letters.Length; i++)
            if (letters[i] == '"')
            {
                letters[i] = isOpen ? '”' : '“';
                isOpen = !isOpen;
            }
        return new string(letters);
    }
}
