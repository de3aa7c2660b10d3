namespace TestKit.Lords;

/// <summary>How people call the server's orders, and why nobody gives some of them.</summary>
static class OrderNames
{
    static readonly Dictionary<(int, int?), string> names = Read("custom-messages.tsv").Where(static line => line[0].Length > 0)
        .GroupBy(static line => (int.Parse(line[0]), Number(line[2])))
        .ToDictionary(static same => same.Key, static same => $"{same.First()[1].Replace("CLIENT_", "").Replace("CUSTOMMSG_", "")} {same.First()[2]}");

    /// <summary>One line for each in reasons.tsv: command, number, reason.</summary>
    static readonly Dictionary<(int, int?),
        string> reasons = Read("reasons.tsv").ToDictionary(static line => (int.Parse(line[0]), Number(line[1])), static line => line[2]);

    public static string Of(int command, int? sub) =>
        $"{command}{(sub is null ? "" : $"/{sub}")} {names.GetValueOrDefault((command, sub)) ?? names.GetValueOrDefault((command, null))}";

    public static string? ReasonOf(int command, int? sub) => reasons.GetValueOrDefault((command, sub));

    /// <summary>The number at the beginning, if there is one.</summary>
    static int? Number(string text) => int.TryParse(text.Split(' ')[0], out var number) ? number : null;

    static IEnumerable<string[]> Read(string file)
    {
        using var reader = new StreamReader(typeof(OrderNames).Assembly.GetManifestResourceStream(file)!);
        return [.. reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(static line => line.TrimEnd('\r').Split('\t'))];
    }
}
