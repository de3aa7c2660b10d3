using System.Reflection;
using ContentTool.Code;

namespace ContentTool.Records;

/// <summary>What it found.</summary>
partial class WorldFlow
{
    /// <summary>Names that nothing has, or another table than the one where they are asked for.</summary>
    public IEnumerable<(MethodBase Method, int At, string Reason)> Misspelt()
    {
        foreach (var use in holderUses)
            foreach (var name in Wrong(use.Name, text => IsHolder(use, text)))
                yield return (use.Method, use.At, $"there is no {(use.By == Kind ? "kind" : "table")} \"{name}\"");

        // Who asks first whether there is such a column may have others, too.
        var mayBeNone = asked.SelectMany(TextsAt).Select(static name => name.Text!).ToHashSet();
        foreach (var use in fieldUses)
        {
            var (of, what) = (Of(use).ToList(), use.Of == What.Thing ? "property" : "column");
            var (who, has) = of.Count == 0 ? ("nothing", "a") : (string.Join(" or ", of), "no");
            var possible = of.Count == 0 ? names.Holders.Where(holder => WhatIs(holder) == use.Of) : of;
            foreach (var name in Wrong(use.Name, text => possible.Any(holder => names.Has(holder, text))).Where(name => !mayBeNone.Contains(name)))
                yield return (use.Method, use.At, $"{who} has {has} {what} \"{name}\"");
        }

        foreach (var (method, at, looked, key) in keyUses)
        {
            var places = looked is null ? [(Table: settings, Column: "ID")]
                : Of(looked).SelectMany(table => TextsAt(looked.Name).Select(column => (Table: table, Column: column.Text!))).ToList();
            if (places.Count > 0 && !places.Exists(place => names.Cells(place.Table, place.Column).Contains(key)))
                yield return (method, at, $"{places[0].Table} has no row with the {places[0].Column} \"{key}\"");
        }
    }

    /// <summary>A name that comes from elsewhere may be for another place, as long as somebody has it.</summary>
    IEnumerable<string> Wrong(Place at, Func<string, bool> fits)
    {
        var texts = TextsAt(at).Select(static name => (Text: name.Text!.TrimEnd(Emptied), name.IsJoined)).ToList();
        return texts.Where(name => !fits(name.Text) && (at.Text is not null || (name.IsJoined ? !texts.Exists(other => fits(other.Text))
            : name.Text.Length > 0 && !names.IsKnown(name.Text)))).Select(static name => name.Text);
    }

    /// <summary>The columns and properties into which some rule writes more than 0.</summary>
    public HashSet<(Holder Of, string Field)> Written() =>
        [.. from use in fieldUses where use.Writes from name in TextsAt(use.Name) where !name.Text!.EndsWith(Emptied)
            from holder in Of(use) from field in names.FieldsOf(holder, name.Text!) select (holder, field)];

    /// <summary>Those that some rule asks for.</summary>
    public IEnumerable<(Holder Of, string Field)> Read() =>
        from use in fieldUses where !use.Writes from name in TextsAt(use.Name)
        from holder in Of(use) from field in names.FieldsOf(holder, name.Text!) select (holder, field);

    bool IsHolder(HolderUse use, string name) => use.By switch
    {
        Holder.Configuration => names.Holders.Any(table => table.IsConfiguration && WorldNames.Fits(name, table.Table!)),
        Kind => names.Has(new(name, null)),
        _ => use.From is { } from && ThingsAt(from).ToList() is { Count: > 0 } things
            ? things.Exists(thing => names.Has(thing with { Table = name })) : tables.Contains(name),
    };

    IEnumerable<Holder> Of(FieldUse use) => HoldersAt(use.From).Where(holder => WhatIs(holder) == use.Of);
    IEnumerable<Holder> ThingsAt(Place place) => HoldersAt(place).Where(static holder => holder.Table is null);
    IEnumerable<Holder> HoldersAt(Place place) => ValuesAt(place).Select(static value => value.Of).OfType<Holder>().Distinct();
    IEnumerable<Value> TextsAt(Place place) => ValuesAt(place).Where(static value => value.Text is not null);
    IEnumerable<Value> ValuesAt(Place place) => place.Text is { } text ? [new(null, text, null)] : values.GetValueOrDefault(place) ?? [];
    static What WhatIs(Holder holder) => holder.IsConfiguration ? What.Configuration : holder.Table is null ? What.Thing : What.Row;
}
