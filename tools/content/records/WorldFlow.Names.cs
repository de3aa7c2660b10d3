/*
 * Turns calls that name tables, kinds, columns or properties into recorded uses, and works out
 * which holders or texts their results can stand for. UseNames sorts a call by its class, method
 * and parameter names and hands it to UseField, UseHolder or ResultOf, while the Join methods
 * build the texts that the code puts together. Texts can reach a place long after the call was
 * followed, so uses only store places, and UseHolder and Join register work that runs again on new
 * values. ReadNames needs the flows of a finished RunToEnd, and another run afterwards to pass on
 * what it adds.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using ContentTool.Code;

namespace ContentTool.Records;

// Calls in which the server's code names a part of the world, and names that it puts together.
partial class WorldFlow
{
    /// <summary>
    /// Records the names in a call, and returns the places of its result. Returns null for calls that say nothing about
    /// names.
    /// </summary>
    Place[]? UseNames(Instruction step, MethodBase called, ParameterInfo[] parameters, Place[][] given)
    {
        var type = called.DeclaringType!.Name;
        // With exactly one parameter of a class type, the generic table keeps its own name, which
        // namingClasses lacks, so the call ends in null below. Other forms count as calls of
        // Table.
        if (type == "Table`1" && called.Name is "Add" or "RowBy" && parameters is not [{ ParameterType.IsClass: true }])
            type = "Table";
        if (type == "PlainTable`1")
            type = "PlainTable";
        // Misspelt exempts the names gathered here in every table, not only in the one that this
        // layout describes.
        if (type == "RecordLayout" && called.Name == "IndexOf")
            optionalColumns.Add(Gather(given[1]));
        if (type == "SchemaField" && called.Name == "get_Name")
            return [Anything];
        if (!namingClasses.Contains(type))
            return null;
        // Only a key with a fixed text is recorded. The null instead of a use makes Misspelt
        // search the ID column of the settings table.
        if (type == "GameTables" && called.Name == "Setting" && given[1] is [{ Text: { } setting }])
            keyUses.Add((within, step.At, null, setting));
        if (type == "Table" && called.Name == "Add")
        {
            // This counts as a write whatever the values are; Written later leaves out the names
            // that end with Emptied. The result is the table's own place, because a row carries
            // the same holder as its table.
            fieldUses.Add(new(within, step.At, Gather(given[1]), Gather(given[0]), HolderKind.Row, Writes: true));
            return given[0];
        }
        if (type == "PlainTable" && called.Name == "Find" && parameters.Length == 1)
        {
            // This form of Find names no column, so the use gets the fixed column ID, against
            // which Misspelt then checks the key.
            var id = Place.OfText("ID");
            var use = new FieldUse(within, step.At, id, Gather(given[0]), HolderKind.Configuration, Writes: false);
            fieldUses.Add(use);
            AddKeyUse(use, given[1]);
            return given[0];
        }
        // The object of the call is given[0], so the places of parameter i are in given[i + 1].
        // Column parameters are tried before holder parameters, so a method with both is a field
        // use.
        if (IndexOfParameter(parameters, fieldParameters) is var field and >= 0)
            return UseField(step, type, called.Name, given, given[field + 1]);
        if (
            IndexOfParameter(parameters, holderParameters) is var holder and >= 0
            && type != "PlainTable"
            && !called.IsConstructor
            && called.Name is not ("PlayerNamed" or "IsTaken")
        )
            return UseHolder(step, type, parameters, given, holder);
        return ResultOf(type, called.Name, given[0]);
    }

    static int IndexOfParameter(ParameterInfo[] parameters, HashSet<string> words) =>
        Array.FindIndex(parameters, parameter =>
            parameter.ParameterType == typeof(string) && words.Contains(parameter.Name!)
        );

    /// <summary>Records a key by which the code looks for a row, if the key is written in the same method.</summary>
    void AddKeyUse(FieldUse use, Place[] key)
    {
        // A key with several possible places, or one whose text belongs to another method, such as
        // a name passed in by a caller, is skipped.
        if (key is [{ Text: { } text } place] && place.Member == within.MetadataToken)
            keyUses.Add((within, use.At, use, text));
    }

    /// <summary>Records a call with the name of a column or a property, and returns the places of its result.</summary>
    Place[] UseField(Instruction step, string type, string method, Place[][] given, Place[] name)
    {
        var of =
            type.StartsWith("Plain") ? HolderKind.Configuration
            : type == "Thing" ? HolderKind.Thing
            : HolderKind.Row;
        // Setting a column to 0 or an empty text is not a write, so it alone doesn't put the
        // column into Written.
        var isWrite = method == "set_Item" && !PassesEmptyValue(step);
        var use = new FieldUse(within, step.At, Gather(name), Gather(given[0]), of, isWrite);
        fieldUses.Add(use);
        if (type == "PlainTable" && method == "Find")
            AddKeyUse(use, given[2]);
        if (type is "Table" or "PlainTable")
            return given[0];
        // Only cells of the configuration can supply further names. Other values end the trail
        // with an empty result.
        if (of != HolderKind.Configuration || method is not ("get_Item" or "List" or "Pairs"))
            return [];
        // This place has no values until ReadNames fills it, but its flows are recorded from now
        // on, which lets ReadNames find out whether it ends up as a name.
        var cells = NewPlace();
        readCells.Add((use, cells));
        return [cells];
    }

    /// <summary>Records a call with the name of a table or a kind, and returns the place of its result.</summary>
    Place[] UseHolder(Instruction step, string type, ParameterInfo[] parameters, Place[][] given, int name)
    {
        var to = NewPlace();
        var by = type == "GameTables" ? Holder.Configuration : parameters[name].Name!;
        // Without a thing, AddHolders accepts the table name for every kind that has such a table.
        Place? from = type == "Thing" ? Gather(given[0]) : null;
        var use = new HolderUse(within, step.At, Gather(given[name + 1]), from, by, to);
        holderUses.Add(use);
        // The name and the thing can become known in either order, so both trigger the lookup.
        RunOnEachNewValue(from is { } thing ? [use.Name, thing] : [use.Name], () => AddHolders(use));
        // A delegate argument is treated as called with the named holder as its first argument, so
        // that columns used inside a lambda are checked too.
        for (var i = 0; i < parameters.Length; i++)
            if (typeof(Delegate).IsAssignableFrom(parameters[i].ParameterType))
                Invoke(
                    given[i + 1],
                    [
                        [to],
                    ],
                    NewPlace()
                );
        return [to];
    }

    /// <summary>Returns the places of the result of a call without names.</summary>
    Place[]? ResultOf(string type, string method, Place[] of)
    {
        switch (type, method)
        {
            case ("Row", "get_Table") or ("Table", "get_Rows") or ("PlainTable", _) or ("PlainRow", "get_Inner"):
                return of;
            case ("Thing", "get_Parent"):
                var player = NewPlace();
                AddValue(player, new(new Holder(Common.Schema.PlayerOwner)));
                return [player];
            case ("Table", "get_Owner"):
                // The owner is the table's holder without its table: a holder with kind "a" and
                // table "b" gives the kind "a". It is worked out again when the table becomes
                // known later.
                var rows = Gather(of);
                var owner = NewPlace();
                RunOnEachNewValue([rows], () =>
                {
                    foreach (var row in ValuesAt(rows).ToArray())
                        if (row.Of is { } holder)
                            AddValue(owner, new(holder with { Table = null }));
                });
                return [owner];
            default:
                return type is "GameWorld" or "Player" or "GameTables" ? null : [];
        }
    }

    /// <summary>Adds everything that the name can stand for to the result of the call.</summary>
    void AddHolders(HolderUse use)
    {
        // Each run goes through all texts again; that adds no duplicates, because AddValue queues
        // only values that are new to the place.
        foreach (var text in TextsAt(use.Name).Select(static value => value.Text!).ToArray())
        foreach (var holder in HoldersNamed(text).ToArray())
            AddValue(use.To, new(holder));

        // A kind is accepted unchecked and left to Misspelt, whereas tables must exist. For
        // configuration tables, a text with wildcards can match several.
        IEnumerable<Holder> HoldersNamed(string text) =>
            use.By switch
            {
                Holder.Configuration => names.Holders.Where(table =>
                    table.IsConfiguration && WorldNames.Fits(text, table.Table!)
                ),
                Kind => [new(text)],
                _ => use.From is { } from
                    ? ThingsAt(from).Select(thing => thing with { Table = text }).Where(names.Has)
                    : tables[text],
            };
    }

    /// <summary>
    /// Reads the column names that the configuration contains. Only those cells are read that the code uses as names.
    /// </summary>
    void ReadNames()
    {
        // The flows are turned round to walk back from the names of columns and properties to the
        // cells that supply them. The set of wanted places also stops the walk from going round in
        // circles.
        var givers = flows
            .SelectMany(static flow => flow.Value.Select(to => (From: flow.Key, To: to)))
            .ToLookup(static flow => flow.To, static flow => flow.From);
        var open = new Stack<Place>(fieldUses.Select(static use => use.Name));
        var wanted = open.ToHashSet();
        while (open.TryPop(out var place))
            foreach (var from in givers[place])
                if (wanted.Add(from))
                    open.Push(from);
        // NamesIn splits the cells and keeps known names only: "a:3,b" gives "a" and "b" if both
        // are known.
        foreach (var (use, cells) in readCells.Where(read => wanted.Contains(read.Cells)))
        foreach (var table in OwnersOf(use).ToArray())
        foreach (var column in TextsAt(use.Name).ToArray())
        foreach (var name in names.NamesIn(table, column.Text!))
            AddValue(cells, new(Text: name));
    }

    // ---------- joined names

    static readonly Place Anything = Place.OfText($"{Wildcard}");

    Place[]? Join(MethodBase called, ParameterInfo[] parameters, Place[][] given)
    {
        if (
            called.DeclaringType == typeof(string)
            && called.Name == nameof(string.Concat)
            && parameters[0].ParameterType == typeof(string)
        )
            return [Join(given[1..].Select(places => Gather(places)))];
        // The handler's variable is the key under which the parts are collected, so it has to be a
        // single place.
        if (called.DeclaringType != typeof(DefaultInterpolatedStringHandler) || given[0] is not [var text])
            return null;
        if (called.Name.StartsWith("Append"))
        {
            if (!unfinished.TryGetValue(text, out var parts))
                unfinished[text] = parts = [];
            // Only string arguments can have known texts. A number, for example, becomes a
            // wildcard.
            parts.Add(parameters[0].ParameterType == typeof(string) ? Gather(given[1]) : Anything);
        }
        else if (
            called.Name == nameof(DefaultInterpolatedStringHandler.ToStringAndClear)
            && unfinished.Remove(text, out var all)
        )
            return [Join(all)];
        return [];
    }

    Place Join(IEnumerable<Place> parts)
    {
        var what = new Joined([.. parts], NewPlace());
        // The constructor goes through this list at the end, to finish texts with parts that never
        // got a value.
        joined.Add(what);
        RunOnEachNewValue(what.Parts, () => Join(what));
        return what.To;
    }

    /// <summary>Adds all texts that the parts can result in, as far as these are known.</summary>
    void Join(Joined what, bool isLast = false)
    {
        List<string> all = [""];
        foreach (var part in what.Parts)
        {
            var texts = TextsAt(part).Select(static value => value.Text!).ToArray();
            // Before the last round, a part without texts leaves no combinations, so nothing is
            // added yet. In the last round it becomes a wildcard, as does a part that would exceed
            // the limit: after 20 texts, a part with 6 would make 120, so the 20 stay and get a
            // wildcard appended.
            if (texts.Length == 0 && isLast || texts.Length * all.Count > MaxJoined)
                texts = [$"{Wildcard}"];
            all = [.. from before in all from text in texts select before + text];
        }
        // A text of nothing but wildcards would fit every name and is dropped, like an empty one.
        // IsJoined makes WrongNames report these texts only if none at the place fits.
        foreach (var text in all)
            if (text.Trim(Wildcard).Length > 0)
                AddValue(what.To, new(Text: text, IsJoined: true));
    }
}
