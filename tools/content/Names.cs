using System.Collections.Concurrent;

namespace ContentTool;

/// <summary>The names of one kind that exist, with the place where each is defined.</summary>
public sealed class Names(string kind)
{
    readonly ConcurrentDictionary<string, (string File, int Line)> known = new(StringComparer.Ordinal);

    public bool Has(string name) => known.ContainsKey(name);

    /// <summary>Adds a name. Returns false if it exists already.</summary>
    public bool Add(string name, string file, int line) => known.TryAdd(name, (file, line));

    /// <summary>Reports a reference to a name that does not exist, with the nearest one that does.</summary>
    public void Check(Build build, string name, string file, int line)
    {
        if (Has(name))
            return;
        var near = known
            .Keys.Select(other => (Name: other, Distance: Distance(other, name)))
            .Where(other => other.Distance <= 1 + name.Length / 5)
            .OrderBy(other => other.Distance)
            .FirstOrDefault()
            .Name;
        build.Error(file, line, $"there is no {kind} \"{name}\"" + (near == null ? "" : $"; did you mean \"{near}\"?"));
    }

    /// <summary>
    /// Returns how many letters must be added, removed or replaced to turn one name into the other. Names of very
    /// different lengths aren't compared.
    /// </summary>
    static int Distance(string a, string b)
    {
        if (Math.Abs(a.Length - b.Length) > 4)
            return int.MaxValue;
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var upperLeft = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var upper = row[j];
                var replaced = upperLeft + (a[i - 1] == b[j - 1] ? 0 : 1);
                row[j] = Math.Min(Math.Min(upper, row[j - 1]) + 1, replaced);
                upperLeft = upper;
            }
        }
        return row[^1];
    }
}
