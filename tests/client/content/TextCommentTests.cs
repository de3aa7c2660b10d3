using System.Text.RegularExpressions;
using TestKit;
using Xunit;

namespace ClientTests.Content;

/// <summary>
/// Many keys of texts are only numbered, so a comment behind them shows the English text. It must not be outdated. In
/// the server's tests it can be missing, because most of the keys there are ids of items and heroes.
/// </summary>
public sealed partial class TextCommentTests
{
    [Fact]
    public void Comments_beside_numbered_text_keys_show_the_current_text()
    {
        var texts = Directory
            .EnumerateFiles(Path.Combine(GameData.Root, "content/texts"), "*.tsv", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines)
            .Select(static line => line.Split('\t'))
            .Where(static cells => cells.Length > 2)
            .ToLookup(static cells => cells[0], static cells => ToPlainText(cells[2]));
        var faults =
            from folder in new string[] { "client", "server", "tests/server" }
            from file in Directory.EnumerateFiles(
                Path.Combine(GameData.Root, folder),
                "*.cs",
                SearchOption.AllDirectories
            )
            from fault in FindFaults(File.ReadAllLines(file), texts, isCommentNeeded: folder != "tests/server")
            select $"{Path.GetFileName(file)}: {fault}";
        Assert.Empty(faults);
    }

    /// <summary>Returns the lines whose comment is missing or outdated. It can also stand on the line above.</summary>
    static IEnumerable<string> FindFaults(string[] lines, ILookup<string, string> texts, bool isCommentNeeded)
    {
        for (var i = 1; i < lines.Length; i++)
        {
            var start = lines[i].IndexOf("//", StringComparison.Ordinal);
            var code = start < 0 ? lines[i] : lines[i][..start];
            var shownTexts = NumberedKey()
                .Matches(code)
                .SelectMany(key => texts[key.Groups[1].Value])
                .Where(static text => Words().IsMatch(text))
                .ToList();
            if (shownTexts.Count == 0)
                continue;
            var comment = start >= 0 ? lines[i][start..] : lines[i - 1].Trim();
            var hasComment = comment.StartsWith("//", StringComparison.Ordinal);
            var isOutdated =
                ShownText().Match(comment) is { Success: true } shown
                && !shownTexts.Exists(text => text.StartsWith(shown.Groups[1].Value, StringComparison.Ordinal));
            if (hasComment ? isOutdated : isCommentNeeded)
                yield return lines[i].Trim();
        }
    }

    /// <summary>Returns a text as the comments show it: without markup and line breaks.</summary>
    static string ToPlainText(string text) => Spaces().Replace(Markup().Replace(text, " "), " ").Trim();

    [GeneratedRegex("\"([A-Za-z_]\\w*?\\d+)\"")]
    private static partial Regex NumberedKey();

    /// <summary>Matches the beginning of the first text in a comment. Long texts end with "…".</summary>
    [GeneratedRegex("// \"([^\"…]+)[\"…]")]
    private static partial Regex ShownText();

    [GeneratedRegex(@"<[^>]+>|\[[^\]]*\]|\\n|\s+")]
    private static partial Regex Markup();

    /// <summary>Matches texts that don't only consist of values and signs.</summary>
    [GeneratedRegex(@"[A-Za-z]{2}")]
    private static partial Regex Words();

    [GeneratedRegex(" +")]
    private static partial Regex Spaces();
}
