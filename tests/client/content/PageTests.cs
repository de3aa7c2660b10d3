using System.Text.RegularExpressions;
using TestKit;
using Xunit;

namespace ClientTests.Content;

/// <summary>
/// Tests of the README files and other pages for developers: the files and classes that they name must exist. In the
/// table of older names in CONTRIBUTING.md, a name can also be a part that several classes have in common.
/// </summary>
public sealed partial class PageTests
{
    [Fact]
    public void Pages_name_files_and_classes_that_exist()
    {
        var root = GameData.Root;
        var files = Directory
            .EnumerateFiles(root)
            .Concat(
                Directory
                    .GetDirectories(root)
                    .Where(static folder => Path.GetFileName(folder) is not ("artifacts" or ['.', ..]))
                    .SelectMany(static folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            )
            .Select(static file => file.Replace('\\', '/'))
            .Where(static file => !file.Contains("/bin/") && !file.Contains("/obj/"))
            .ToList();
        // Names of classes, members and columns. Tables are known by the names of their files.
        var knownNames = files.Select(static file => Path.GetFileName(file).Split('.')[0]).ToHashSet();
        foreach (var file in files.Where(static file => Path.GetExtension(file) is ".cs" or ".xml" or ".json"))
            knownNames.UnionWith(Word().Matches(File.ReadAllText(file)).Select(static word => word.Value));

        Assert.Empty(
            from page in files
            where page.EndsWith(".md", StringComparison.Ordinal)
            let text = Sample().Replace(File.ReadAllText(page), "")
            from name in Named().Matches(text).Select(static name => name.Groups[1].Value)
            where !Placeholder().IsMatch(name) && !(name.Contains('.') ? IsFile(name) : IsKnown(name, page))
            select $"{Path.GetRelativePath(root, page)}: {name}"
        );

        bool IsFile(string name) =>
            files.Exists(file => file.EndsWith("/" + name.TrimStart('.', '/'), StringComparison.Ordinal));

        bool IsKnown(string name, string page) =>
            knownNames.Contains(name)
            || page.EndsWith("/CONTRIBUTING.md", StringComparison.Ordinal) && IsPartOfKnownName(name);

        bool IsPartOfKnownName(string name) => knownNames.Any(known => known.Contains(name, StringComparison.Ordinal));
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();

    [GeneratedRegex(@"```.*?```", RegexOptions.Singleline)]
    private static partial Regex Sample();

    /// <summary>
    /// Matches a file in backquotes or behind a link, or a name of two words or more, such as `WindowService`.
    /// </summary>
    [GeneratedRegex(
        @"(?:`|\]\()((?:[\w.-]+/)*[\w.-]+\.(?:cs|md|tsv|txt|ui|art|xml|json|py)|[A-Z]\w*[a-z][A-Z]\w*)[`)]"
    )]
    private static partial Regex Named();

    [GeneratedRegex("LANGUAGE|NAME|FEATURE")]
    private static partial Regex Placeholder();
}
