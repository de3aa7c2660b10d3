using System.Reflection;
using Common;

namespace ContentTool.Records;

/// <summary>
/// Tables, columns and properties are named by text: in the server's rules, in the client's records, and in the .tsv files that say
/// what there is. This compares them, and looks for what windows show although no rule writes it.
/// </summary>
static class RecordsCheck
{
    static readonly string[] readAs = ["", "Byte", "Short", "Int", "Int64", "Float", "Double", "String", "WideStr", "UniqueID"];

    /// <returns>Whether all is right. What isn't stands in the log, as the compiler would say it.</returns>
    public static bool Run(string serverFile, string repository)
    {
        var (server, client) = (Assembly.LoadFrom(serverFile), typeof(Ordovan.GameLogic.API).Assembly);
        var names = new WorldNames(server, Path.Combine(repository, "artifacts/data/Config/Plain"));
        WorldFlow? rules = null;
        ClientReads? reads = null;
        Parallel.Invoke(() => rules = new(server.GetTypes(), server.ManifestModule, names), () => reads = new(client.GetTypes(), client.ManifestModule));
        var faults = Misspelt(rules!).Select(fault => (server, fault)).Concat(Misread(reads!, names).Select(fault => (client, fault)))
            .Select(static found => (Place: SourceLines.Of(found.Item1, found.fault.Method, found.fault.At), found.fault.Reason))
            .Concat(Unwritten(rules!, reads!, names).Select(fault => (Place: LineOf(repository, fault.Of, fault.Field), fault.Reason))).Distinct().ToList();
        foreach (var ((file, line), reason) in faults) Console.Error.WriteLine($"{file}({line}): error CONTENT: {reason}");
        return faults.Count == 0;
    }

    public static IEnumerable<(MethodBase Method, int At, string Reason)> Misspelt(WorldFlow rules) => rules.Misspelt();

    /// <summary>Columns and properties that there aren't, or that hold another kind of value.</summary>
    public static IEnumerable<(MethodBase Method, int At, string Reason)> Misread(ClientReads reads, WorldNames names)
    {
        var all = reads.All_.ToList();
        foreach (var read in all)
            if (FieldOf(read, names) is not { } found)
                yield return (read.Method, read.At, read.Name is null ? $"\"{read.Of.Table}\" has no column {read.Column + 1}" : $"{read.Of} has no property \"{read.Name}\"");
            // Whoever tries another kind first has thought of it.
            else if (readAs.Contains(read.As) && !all.Exists(other => other.Method == read.Method && FieldOf(other, names) == found && readAs[found.Field.Type] == other.As))
                yield return (read.Method, read.At, $"\"{found.Field.Name}\" of {found.Of} is read as {read.As}, and comes as {readAs[found.Field.Type]}: it would always be empty");
    }

    static (Holder Of, SchemaField Field)? FieldOf(ClientRead read, WorldNames names)
    {
        var of = read.Name is null ? names.Sent.Keys.FirstOrDefault(holder => holder.Table == read.Of.Table) : read.Of;
        return names.Sent.GetValueOrDefault(of) is { } fields
            && (read.Name is null ? fields.ElementAtOrDefault(read.Column) : fields.FirstOrDefault(field => field.Name == read.Name)) is { } field ? (of, field) : null;
    }

    /// <summary>What windows show, and nobody fills.</summary>
    public static IEnumerable<(Holder Of, string Field, string Reason)> Unwritten(WorldFlow rules, ClientReads reads, WorldNames names)
    {
        var written = rules.Written();
        var shown = reads.All_.Where(static read => read.IsShown).Select(read => FieldOf(read, names)).OfType<(Holder Of, SchemaField Field)>()
            .Select(static found => (found.Of, found.Field.Name)).ToHashSet();
        foreach (var (of, fields) in names.Sent)
            foreach (var field in fields)
            {
                var (isWritten, mayBeEmpty) = (written.Contains((of, field.Name)), field.Note.StartsWith(WorldNames.Empty, StringComparison.Ordinal));
                if (!isWritten && !mayBeEmpty && shown.Contains((of, field.Name)))
                    yield return (of, field.Name, $"windows show \"{field.Name}\" of {of}, and no rule of the server writes it: "
                        + $"write it, or say here why not, behind \"{WorldNames.Empty}\"");
                else if (isWritten && mayBeEmpty) yield return (of, field.Name, $"\"{field.Name}\" of {of} is not empty: a rule of the server writes it");
            }
    }

    static (string File, int Line) LineOf(string repository, Holder of, string field)
    {
        var file = Path.GetFullPath(Path.Combine(repository, "common/records/records.tsv"));
        return (file, 1 + Array.FindIndex(File.ReadAllLines(file), line => line.Split('\t') is [var kind, var table, _, var name, ..]
            && kind == of.Kind && table == (of.Table ?? Schema.PropertyRows) && name == field));
    }
}
