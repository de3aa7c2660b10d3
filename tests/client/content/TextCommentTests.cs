using System.Text.RegularExpressions;
using TestKit;
using Xunit;

namespace ClientTests.Content;

/// <summary>
/// Many keys of texts are only numbered, so a comment behind them shows the English text. It must not be outdated.
/// </summary>
public sealed partial class TextCommentTests
{
    [Fact]
    public void Comments_behind_text_keys_show_the_current_text()
    {
        var root = Path.Combine(GameData.Folder, "../..");
        var texts = Directory
            .EnumerateFiles(Path.Combine(root, "content/texts"), "*.tsv", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines)
            .Select(static line => line.Split('\t'))
            .Where(static cells => cells.Length > 2)
            .ToLookup(static cells => cells[0], static cells => ToPlainText(cells[2]));
        var outdated =
            from folder in new string[] { "client", "server" }
            from file in Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            let comment = ShownText().Match(line)
            where comment.Success
            let keys = NumberedKey().Matches(line[..comment.Index]).Select(static key => key.Groups[1].Value)
            where keys.Any(texts.Contains)
            where !keys.SelectMany(key => texts[key]).Any(text => text.StartsWith(comment.Groups[1].Value))
            select $"{Path.GetFileName(file)}: {line.Trim()}";
        Assert.Empty(outdated);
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

    [GeneratedRegex(" +")]
    private static partial Regex Spaces();
}
