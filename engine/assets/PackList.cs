using System.Text;

namespace Engine;

/// <summary>All packs with the hash of their content and the packs that each one needs.</summary>
public sealed class PackList
{
    internal const string FileName = "packs.tsv";

    readonly Dictionary<string, (string Hash, string[] Needs)> packs = new(StringComparer.Ordinal);

    public string[] Names => [.. packs.Keys];

    public string? HashOf(string pack) => packs.TryGetValue(pack, out var entry) ? entry.Hash : null;

    /// <summary>
    /// Returns all packs that this one depends on, directly or indirectly. Each comes after its own dependencies.
    /// </summary>
    public string[] NeededBy(string pack)
    {
        var dependencies = new List<string>();
        var visited = new HashSet<string> { pack };
        Add(pack);
        return [.. dependencies];

        void Add(string dependent)
        {
            if (!packs.TryGetValue(dependent, out var entry))
                return;
            foreach (var need in entry.Needs)
            {
                if (!visited.Add(need))
                    continue;
                Add(need);
                dependencies.Add(need);
            }
        }
    }

    /// <summary>Creates the file that lists all packs: one line for each, with name, hash and dependencies.</summary>
    public static (string Name, byte[] Bytes) File(IEnumerable<(string Name, string Hash, string[] Needs)> packs) =>
        (
            FileName,
            Encoding.UTF8.GetBytes(
                string.Concat(packs.Select(p => $"{p.Name}\t{p.Hash}\t{string.Join(',', p.Needs)}\n"))
            )
        );

    internal static PackList Read(byte[] bytes)
    {
        var list = new PackList();
        foreach (var line in Encoding.UTF8.GetString(bytes).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var columns = line.Split('\t');
            if (columns.Length != 3)
                throw new InvalidDataException($"The list of packs has a broken line: {line}");
            list.packs[columns[0]] = (columns[1], columns[2].Split(',', StringSplitOptions.RemoveEmptyEntries));
        }
        return list;
    }
}
