using System.Reflection;
using ContentTool.Code;

namespace ContentTool.Records;

// The results of the analysis: misspelt names, and the columns that the rules read and write.
partial class WorldFlow
{
    /// <summary>Returns the uses of names that don't exist, or that only exist in another table.</summary>
    public IEnumerable<(MethodBase Method, int At, string Reason)> Misspelt()
    {
        foreach (var use in holderUses)
        foreach (var name in WrongNames(use.Name, text => IsHolder(use, text)))
            yield return (use.Method, use.At, $"there is no {(use.By == Kind ? "kind" : "table")} \"{name}\"");

        // Ignore columns for which the code first checks whether they exist: not every table needs to have them.
        var mayBeNone = optionalColumns.SelectMany(TextsAt).Select(static name => name.Text!).ToHashSet();
        foreach (var use in fieldUses)
        {
            var of = OwnersOf(use).ToList();
            var what = use.Of == HolderKind.Thing ? "property" : "column";
            var (who, has) = of.Count == 0 ? ("nothing", "a") : (string.Join(" or ", of), "no");
            var possible = of.Count == 0 ? names.Holders.Where(holder => KindOf(holder) == use.Of) : of;
            foreach (
                var name in WrongNames(use.Name, text => possible.Any(holder => names.Has(holder, text)))
                    .Where(name => !mayBeNone.Contains(name))
            )
                yield return (use.Method, use.At, $"{who} has {has} {what} \"{name}\"");
        }

        foreach (var (method, at, looked, key) in keyUses)
        {
            var places = looked is null
                ? [(Table: settings, Column: "ID")]
                : OwnersOf(looked)
                    .SelectMany(table => TextsAt(looked.Name).Select(column => (Table: table, Column: column.Text!)))
                    .ToList();
            if (places.Count > 0 && !places.Exists(place => names.Cells(place.Table, place.Column).Contains(key)))
                yield return (method, at, $"{places[0].Table} has no row with the {places[0].Column} \"{key}\"");
        }
    }

    /// <summary>
    /// Returns the names at a place that don't fit there. A name that comes from elsewhere may be meant for another
    /// place, so it is only wrong if nothing has it.
    /// </summary>
    IEnumerable<string> WrongNames(Place at, Func<string, bool> fits)
    {
        var texts = TextsAt(at).Select(static name => (Text: name.Text!.TrimEnd(Emptied), name.IsJoined)).ToList();
        return texts
            .Where(name =>
                !fits(name.Text)
                && (
                    at.Text is not null
                    || (
                        name.IsJoined
                            ? !texts.Exists(other => fits(other.Text))
                            : name.Text.Length > 0 && !names.IsKnown(name.Text)
                    )
                )
            )
            .Select(static name => name.Text);
    }

    /// <summary>Returns the columns and properties into which some rule writes more than 0.</summary>
    public HashSet<(Holder Of, string Field)> Written() =>
        [
            .. from use in fieldUses
            where use.Writes
            from name in TextsAt(use.Name)
            where !name.Text!.EndsWith(Emptied)
            from holder in OwnersOf(use)
            from field in names.FieldsOf(holder, name.Text!)
            select (holder, field),
        ];

    /// <summary>Returns the columns and properties that some rule reads.</summary>
    public IEnumerable<(Holder Of, string Field)> Read() =>
        from use in fieldUses
        where !use.Writes
        from name in TextsAt(use.Name)
        from holder in OwnersOf(use)
        from field in names.FieldsOf(holder, name.Text!)
        select (holder, field);

    bool IsHolder(HolderUse use, string name) =>
        use.By switch
        {
            Holder.Configuration => names.Holders.Any(table =>
                table.IsConfiguration && WorldNames.Fits(name, table.Table!)
            ),
            Kind => names.Has(new(name)),
            _ => use.From is { } from && ThingsAt(from).ToList() is { Count: > 0 } things
                ? things.Exists(thing => names.Has(thing with { Table = name }))
                : tables.Contains(name),
        };

    IEnumerable<Holder> OwnersOf(FieldUse use) => HoldersAt(use.From).Where(holder => KindOf(holder) == use.Of);

    IEnumerable<Holder> ThingsAt(Place place) => HoldersAt(place).Where(static holder => holder.Table is null);

    IEnumerable<Holder> HoldersAt(Place place) =>
        ValuesAt(place).Select(static value => value.Of).OfType<Holder>().Distinct();

    IEnumerable<Value> TextsAt(Place place) => ValuesAt(place).Where(static value => value.Text is not null);

    IEnumerable<Value> ValuesAt(Place place) =>
        place.Text is { } text ? [new(Text: text)] : values.GetValueOrDefault(place) ?? [];

    static HolderKind KindOf(Holder holder) =>
        holder.IsConfiguration ? HolderKind.Configuration
        : holder.Table is null ? HolderKind.Thing
        : HolderKind.Row;
}
