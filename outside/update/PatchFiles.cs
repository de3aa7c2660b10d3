using System.Globalization;
using System.Text.RegularExpressions;

namespace Outside.Update;

/// <summary>One file of the resources. The language is empty for files that all players need.</summary>
sealed record PatchFile(string Name, long Size, string Digest, string Language);

/// <summary>
/// The parsers for "version.ini" and for the lists of files, both from the server and from the client's own folder.
/// </summary>
static partial class PatchFiles
{
    public const string VersionFile = "version.ini";
    public const string ListFile = "localfile.files";
    public const string PackagesFile = "packages.files";

    /// <summary>
    /// The largest size of all files together, in bytes. The progress of an update is reported in 32-bit numbers, which
    /// can't be larger.
    /// </summary>
    const long MaxFileSize = uint.MaxValue;

    public static Dictionary<string, string> ReadVersion(string text)
    {
        var values = new Dictionary<string, string>();
        foreach (var line in Lines(text))
            if (line.Split('=', 2, StringSplitOptions.TrimEntries) is [var key, var value])
                values[key] = value;
        return values;
    }

    /// <summary>
    /// Returns the files that a player of this language needs. One bad line makes the whole list invalid, because half
    /// a patch is worse than none.
    /// </summary>
    public static List<PatchFile> ReadList(string text, string language)
    {
        var files = new List<PatchFile>();
        foreach (var line in Lines(text))
        {
            var file = ReadLine(line)
                ?? throw new PatchException(PatchException.Damaged, $"{ListFile} has a bad line: {line}");
            if (file.Language == "" || file.Language == language)
                files.Add(file);
        }
        if (files.Sum(static file => file.Size) > MaxFileSize)
            throw new PatchException(PatchException.Damaged, $"{ListFile} names more than a patch may hold");
        return files;
    }

    /// <summary>
    /// Parses the line of a file: "name|size|digest", or "name|size|digest|language" if only players of one language
    /// need it. Returns null if it isn't valid.
    /// </summary>
    static PatchFile? ReadLine(string line)
    {
        if (line.Split('|') is not [var name, var size, var digest, .. var otherFields])
            return null;
        if (
            !PlainName().IsMatch(name)
            || name is VersionFile or ListFile or PackagesFile or PatchFolder.StageName or PatchFolder.PackagesName
        )
            return null;
        if (!Digest().IsMatch(digest))
            return null;
        if (!long.TryParse(size, NumberStyles.None, CultureInfo.InvariantCulture, out var bytes) || bytes > MaxFileSize)
            return null;
        return new(name, bytes, digest, otherFields is [var only, ..] ? only : "");
    }

    static string[] Lines(string text) =>
        text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Returns the pattern for file names. It allows no folders, no hidden files, and nothing that a system could take
    /// for more than a name.
    /// </summary>
    [GeneratedRegex(@"\A[A-Za-z0-9_][A-Za-z0-9_.-]{0,99}\z")]
    private static partial Regex PlainName();

    [GeneratedRegex(@"\A[0-9a-f]{64}\z")]
    private static partial Regex Digest();
}
