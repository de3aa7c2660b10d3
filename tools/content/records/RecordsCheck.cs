using System.Reflection;
using Common;

namespace ContentTool.Records;

/// <summary>
/// The check of the names of tables, columns and properties. They are plain texts in the server's rules, in the
/// client's records, and in the .tsv files that define them. It also finds what windows show although no rule writes
/// it.
/// </summary>
static class RecordsCheck
{
    static readonly string[] readAs =
    [
        "",
        "Byte",
        "Short",
        "Int",
        "Int64",
        "Float",
        "Double",
        "String",
        "WideStr",
        "UniqueID",
    ];

    /// <summary>Runs all checks of names in the client, the server and the .tsv files.</summary>
    /// <returns>Whether everything is right. Errors are printed in the compiler's format.</returns>
    public static bool Run(string serverFile, string repository)
    {
        var server = Assembly.LoadFrom(serverFile);
        var client = typeof(Ordovan.GameLogic.API).Assembly;
        var names = new WorldNames(server, Path.Combine(repository, "artifacts/data/Config/Plain"));
        WorldFlow rules = null!;
        ClientReads reads = null!;
        Parallel.Invoke(
            () => rules = new(server.GetTypes(), server.ManifestModule, names),
            () => reads = new(client.GetTypes(), client.ManifestModule)
        );
        var isRight = true;
        foreach (var (method, at, reason) in rules.Misspelt())
            Report(SourceLines.Of(server, method, at), reason);
        foreach (var (method, at, reason) in Misread(reads, names))
            Report(SourceLines.Of(client, method, at), reason);
        foreach (var (of, field, reason) in Unwritten(rules, reads, names))
            Report(LineOf(repository, of, field), reason);
        foreach (var (file, line, reason) in FindUnread(rules, names, repository))
            Report((file, line), reason);
        return isRight;

        void Report((string File, int Line) place, string reason)
        {
            isRight = false;
            Console.Error.WriteLine($"{place.File}({place.Line}): error CONTENT: {reason}");
        }
    }

    /// <summary>
    /// Returns the places where the client reads a column or property that doesn't exist, or reads it as the wrong
    /// type.
    /// </summary>
    public static IEnumerable<(MethodBase Method, int At, string Reason)> Misread(ClientReads reads, WorldNames names)
    {
        var all = reads.Found.Select(read => (Read: read, Field: FieldOf(read, names))).ToList();
        foreach (var (read, found) in all)
            if (found is not var (of, field))
                yield return (
                    read.Method,
                    read.At,
                    read.Name is { } name
                        ? $"{read.Of} has no property \"{name}\""
                        : $"there is no table \"{read.Of.Table}\" with a column {read.Column + 1}"
                );
            // A method that also reads the value as the right type tries several types on purpose.
            else if (
                readAs.Contains(read.As)
                && !all.Exists(other =>
                    other.Read.Method == read.Method && other.Field == found && other.Read.As == readAs[field.Type]
                )
            )
                yield return (
                    read.Method,
                    read.At,
                    $"\"{field.Name}\" of {of} is read as {read.As}, and comes as {readAs[field.Type]}: it would always be empty"
                );
    }

    static (Holder Of, SchemaField Field)? FieldOf(ClientRead read, WorldNames names)
    {
        var of = read.Name is null ? names.Sent.Keys.FirstOrDefault(holder => holder.Table == read.Of.Table) : read.Of;
        var fields = names.Sent.GetValueOrDefault(of) ?? [];
        var field = read.Name is { } name
            ? fields.FirstOrDefault(field => field.Name == name)
            : fields.ElementAtOrDefault(read.Column);
        return field is null ? null : (of, field);
    }

    /// <summary>
    /// Returns the fields that windows show or rules read although no rule writes them, and those that the .tsv files
    /// mark as empty although a rule writes them.
    /// </summary>
    public static IEnumerable<(Holder Of, string Field, string Reason)> Unwritten(
        WorldFlow rules,
        ClientReads reads,
        WorldNames names
    )
    {
        var written = rules.Written();
        var shown = reads
            .Found.Where(static read => read.IsShown)
            .Select(read => FieldOf(read, names))
            .OfType<(Holder Of, SchemaField Field)>()
            .Select(static found => (found.Of, Field: found.Field.Name))
            .ToHashSet();
        var asked = rules.Read().Where(static field => !field.Of.IsConfiguration);
        foreach (var (of, field) in shown.Union(asked).Except(written).Except(names.MayBeEmpty))
            yield return (
                of,
                field,
                $"{(shown.Contains((of, field)) ? "windows show" : "rules ask for")} \"{field}\" of {of}, "
                    + $"and no rule of the server writes it: write it, or say here why not, behind \"{WorldNames.Empty}\""
            );
        foreach (var (of, field) in names.MayBeEmpty.Intersect(written))
            yield return (of, field, $"\"{field}\" of {of} is not empty: a rule of the server writes it");
    }

    /// <summary>Returns the columns of server-only tables that no rule reads, because they must be misspelt.</summary>
    static IEnumerable<(string File, int Line, string Reason)> FindUnread(
        WorldFlow rules,
        WorldNames names,
        string repository
    )
    {
        var read = rules.Read().ToHashSet();
        foreach (
            var file in Directory.EnumerateFiles(
                Path.Combine(repository, "content/tables"),
                "*.server.xml",
                SearchOption.AllDirectories
            )
        )
        {
            var table = new Holder(Holder.Configuration, Path.GetFileName(file).Split('.')[0]);
            foreach (
                var column in names
                    .FieldsOf(table, $"{Code.CodeFlow.Wildcard}")
                    .Where(column => !read.Contains((table, column)))
            )
            {
                var line =
                    1
                    + Array.FindIndex(File.ReadAllLines(file), line =>
                        line.Contains($" {column}=\"", StringComparison.Ordinal)
                    );
                yield return (file, line, $"no rule reads the column \"{column}\"");
            }
        }
    }

    static (string File, int Line) LineOf(string repository, Holder of, string field)
    {
        var files = Directory
            .EnumerateFiles(Path.Combine(repository, "server"), "*.tsv", SearchOption.AllDirectories)
            .Prepend(Path.Combine(repository, "common/records/records.tsv"));
        foreach (var file in files)
        {
            var index = Array.FindIndex(File.ReadAllLines(file), DeclaresField);
            if (index >= 0)
                return (Path.GetFullPath(file), index + 1);
        }
        return (repository, 1);

        bool DeclaresField(string line) =>
            line.Split('\t') is [var kind, var table, _, var name, ..]
            && kind == of.Kind
            && table == (of.Table ?? Schema.PropertyRows)
            && name == field;
    }
}
