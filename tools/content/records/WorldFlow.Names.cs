using System.Reflection;
using System.Runtime.CompilerServices;
using ContentTool.Code;

namespace ContentTool.Records;

// Calls in which the server's code names a part of the world, and names that it puts together.
partial class WorldFlow
{
    Place[]? Names(Instruction step, MethodBase called, ParameterInfo[] parameters, Place[][] given)
    {
        var type = called.DeclaringType!.Name;
        if (type == "Table`1" && called.Name is "Add" or "RowBy" && parameters is not [{ ParameterType.IsClass: true }])
            type = "Table";
        if (type == "PlainTable`1")
            type = "PlainTable";
        if (type == "RecordLayout" && called.Name == "IndexOf")
            asked.Add(Gather(given[1]));
        if (type == "SchemaField" && called.Name == "get_Name")
            return [Anything];
        if (
            type
            is not (
                "Row"
                or "Table"
                or "Thing"
                or "PlainRow"
                or "PlainTable"
                or "GameWorld"
                or "Player"
                or "Tiles"
                or "GameTables"
            )
        )
            return null;
        if (type == "GameTables" && called.Name == "Setting" && given[1] is [{ Text: { } setting }])
            keyUses.Add((within, step.At, null, setting));
        if (type == "Table" && called.Name == "Add")
        {
            fieldUses.Add(new(within, step.At, Gather(given[1]), Gather(given[0]), HolderKind.Row, Writes: true));
            return given[0];
        }
        if (type == "PlainTable" && called.Name == "Find" && parameters.Length == 1)
        {
            var byId = new FieldUse(
                within,
                step.At,
                new(0, 0, "ID"),
                Gather(given[0]),
                HolderKind.Configuration,
                Writes: false
            );
            fieldUses.Add(byId);
            if (given[1] is [{ Text: { } id } idText] && idText.Member == within.MetadataToken)
                keyUses.Add((within, step.At, byId, id));
            return given[0];
        }
        var field = Named(forFields);
        if (field > 0)
        {
            var what =
                type.StartsWith("Plain") ? HolderKind.Configuration
                : type == "Thing" ? HolderKind.Thing
                : HolderKind.Row;
            var isWrite = called.Name == "set_Item" && !PassesEmptyValue(step);
            var asks = new FieldUse(within, step.At, Gather(given[field]), Gather(given[0]), what, isWrite);
            fieldUses.Add(asks);
            if (
                type == "PlainTable"
                && called.Name == "Find"
                && given[2] is [{ Text: { } key } stands]
                && stands.Member == within.MetadataToken
            )
                keyUses.Add((within, step.At, asks, key));
            if (type is "Table" or "PlainTable")
                return given[0];
            if (what != HolderKind.Configuration || called.Name is not ("get_Item" or "List" or "Pairs"))
                return [];
            var cells = NewPlace();
            read.Add((asks, cells));
            return [cells];
        }
        var name = Named(forHolders);
        if (
            name > 0
            && type != "PlainTable"
            && !called.IsConstructor
            && called.Name is not ("PlayerNamed" or "IsTaken")
        )
        {
            var to = NewPlace();
            var by = type == "GameTables" ? Holder.Configuration : parameters[name - 1].Name!;
            var use = new HolderUse(
                within,
                step.At,
                Gather(given[name]),
                type == "Thing" ? Gather(given[0]) : null,
                by,
                to
            );
            holderUses.Add(use);
            RunOnEachNewValue(use.From is { } from ? [use.Name, from] : [use.Name], () => AddHolders(use));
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
        switch (type, called.Name)
        {
            case ("Row", "get_Table") or ("Table", "get_Rows") or ("PlainTable", _) or ("PlainRow", "get_Inner"):
                return given[0];
            case ("Thing", "get_Parent"):
                var player = NewPlace();
                AddValue(player, new(new(Common.Schema.PlayerOwner, null), null, null));
                return [player];
            case ("Table", "get_Owner"):
                var rows = Gather(given[0]);
                var owner = NewPlace();
                RunOnEachNewValue([rows], () =>
                {
                    foreach (var row in ValuesAt(rows).ToArray())
                        if (row.Of is { } holder)
                            AddValue(owner, new(holder with { Table = null }, null, null));
                });
                return [owner];
            default:
                return type is "GameWorld" or "Player" or "GameTables" ? null : [];
        }

        int Named(HashSet<string> words) =>
            1
            + Array.FindIndex(parameters, parameter =>
                parameter.ParameterType == typeof(string) && words.Contains(parameter.Name!)
            );
    }

    /// <summary>Adds everything that the name can stand for to the result of the call.</summary>
    void AddHolders(HolderUse use)
    {
        foreach (var text in TextsAt(use.Name).Select(static value => value.Text!).ToArray())
        foreach (var holder in HoldersNamed(text).ToArray())
            AddValue(use.To, new(holder, null, null));

        IEnumerable<Holder> HoldersNamed(string text) =>
            use.By switch
            {
                Holder.Configuration => names.Holders.Where(table =>
                    table.IsConfiguration && WorldNames.Fits(text, table.Table!)
                ),
                Kind => [new(text, null)],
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
        var givers = flows
            .SelectMany(static flow => flow.Value.Select(to => (From: flow.Key, To: to)))
            .ToLookup(static flow => flow.To, static flow => flow.From);
        var open = new Stack<Place>(fieldUses.Select(static use => use.Name));
        var wanted = open.ToHashSet();
        while (open.TryPop(out var place))
            foreach (var from in givers[place])
                if (wanted.Add(from))
                    open.Push(from);
        foreach (var (use, cells) in read.Where(read => wanted.Contains(read.Cells)))
        foreach (var table in Of(use).ToArray())
        foreach (var column in TextsAt(use.Name).ToArray())
        foreach (var name in names.NamesIn(table, column.Text!))
            AddValue(cells, new(null, name, null));
    }

    // ---------- joined names

    static readonly Place Anything = new(0, 0, $"{Wildcard}");

    Place[]? Join(MethodBase called, ParameterInfo[] parameters, Place[][] given)
    {
        if (
            called.DeclaringType == typeof(string)
            && called.Name == nameof(string.Concat)
            && parameters[0].ParameterType == typeof(string)
        )
            return [Join(given[1..].Select(places => Gather(places)))];
        if (called.DeclaringType != typeof(DefaultInterpolatedStringHandler) || given[0] is not [var text])
            return null;
        if (called.Name.StartsWith("Append"))
        {
            if (!begun.TryGetValue(text, out var parts))
                begun[text] = parts = [];
            parts.Add(parameters[0].ParameterType == typeof(string) ? Gather(given[1]) : Anything);
        }
        else if (
            called.Name == nameof(DefaultInterpolatedStringHandler.ToStringAndClear)
            && begun.Remove(text, out var all)
        )
            return [Join(all)];
        return [];
    }

    Place Join(IEnumerable<Place> parts)
    {
        var what = new Joined([.. parts], NewPlace());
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
            if (texts.Length == 0 && isLast || texts.Length * all.Count > MaxJoined)
                texts = [$"{Wildcard}"];
            all = [.. from before in all from text in texts select before + text];
        }
        foreach (var text in all)
            if (text.Trim(Wildcard).Length > 0)
                AddValue(what.To, new(null, text, null, IsJoined: true));
    }
}
