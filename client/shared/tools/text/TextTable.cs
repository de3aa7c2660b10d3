namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The texts of one file by the hash of their keys. The keys aren't stored, so the content tool rejects two keys with
/// the same hash.
/// </summary>
public sealed class TextTable
{
    readonly Dictionary<int, string> texts = [];

    public bool TryGet(ReadOnlySpan<char> key, out string text) => texts.TryGetValue(HashOf(key), out text!);

    public void Clear() => texts.Clear();

    /// <summary>
    /// Reads lines of the form key=value that end with CR LF. [n] becomes a line break. If a key occurs twice, the
    /// first text is used.
    /// </summary>
    public void Read(string file)
    {
        foreach (var range in file.AsSpan().Split("\r\n"))
        {
            var line = file.AsSpan(range).TrimStart('=');
            var end = line.IndexOf('=');
            if (end < 0)
                continue;
            var key = line[..end];
            var value = line[end..].TrimStart('=');
            if (value.IsEmpty)
                continue;
            if (!texts.TryAdd(HashOf(key), value.ToString().Replace("[n]", "\n")))
                LogHelper.Log("the key is echo in local file!!! please check the key = ", key.ToString());
        }
    }

    public static int HashOf(ReadOnlySpan<char> key)
    {
        var hash = 0;
        foreach (var c in key)
            hash = unchecked(hash * 31 + c);
        return hash;
    }

    // ---------- not in use

    public int Count => texts.Count;
}
