using System.Text.RegularExpressions;
using TestKit;
using Xunit;

namespace ClientTests.Content;

/// <summary>
/// Comments in the code and samples in layouts show the English text of a key. They must not be outdated.
/// </summary>
public sealed partial class TextCommentTests
{
    readonly ILookup<string, string> texts = FilesIn("content/texts", "*.tsv")
        .SelectMany(File.ReadLines)
        .Select(static line => line.Split('\t'))
        .Where(static cells => cells.Length > 2)
        .ToLookup(static cells => cells[0], static cells => ToPlainText(cells[2]));

    /// <summary>
    /// A text key that ends with a number says little about its text, so it needs a comment. In the server's tests the
    /// comment can be missing, because most of the keys there are ids of items and heroes.
    /// </summary>
    [Fact]
    public void Comments_beside_numbered_text_keys_show_the_current_text()
    {
        var faults =
            from folder in new string[] { "client", "server", "tests/server" }
            from file in FilesIn(folder, "*.cs")
            from fault in FindFaults(File.ReadAllLines(file), texts, isCommentNeeded: folder != "tests/server")
            select $"{Path.GetFileName(file)}: {fault}";
        Assert.Empty(faults);
    }

    [Fact]
    public void Samples_beside_text_keys_in_layouts_show_the_current_text()
    {
        var faults =
            from file in FilesIn("content/layouts", "*.ui")
            from sample in KeyWithSample().Matches(File.ReadAllText(file))
            where
                !texts[sample.Groups["key"].Value]
                    .Any(text => text.StartsWith(sample.Groups["text"].Value.TrimEnd(), StringComparison.Ordinal))
            select $"{Path.GetFileName(file)}: {sample.Value.Trim()}";
        Assert.Empty(faults);
    }

    static IEnumerable<string> FilesIn(string folder, string pattern) =>
        Directory.EnumerateFiles(Path.Combine(GameData.Root, folder), pattern, SearchOption.AllDirectories);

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

    /// <summary>Matches @Key "text", and the same for a child, as in Title=@Key Title="text".</summary>
    [GeneratedRegex("""\s(@(?<key>\w+) +"|(?<child>\S+)=@(?<key>\w+) +\k<child>=")(?<text>[^"…\n]+)""")]
    private static partial Regex KeyWithSample();

    /// <summary>Matches texts that don't only consist of values and signs.</summary>
    [GeneratedRegex(@"[A-Za-z]{2}")]
    private static partial Regex Words();

    [GeneratedRegex(" +")]
    private static partial Regex Spaces();
}
