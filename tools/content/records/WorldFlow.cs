using System.Reflection;
using System.Runtime.CompilerServices;
using ContentTool.Code;

namespace ContentTool.Records;

/// <summary>
/// Follows things, rows and names through the server's code, also through lists, delegates and the methods that are given a table's
/// name: so it knows of which table a row is whose column the code names. What it can't tell it takes for right.
/// </summary>
sealed class WorldFlow : CodeFlow
{
    const int Function = -2, FirstSlot = -100, MostJoined = 100;
    const string World = "Server.World", Owner = "owner", Kind = "kind";

    /// <summary>How the world and the configuration call the arguments that name something.</summary>
    static readonly HashSet<string> forHolders = [Kind, "table", "name"], forFields = ["column", "property"];
    /// <summary>They keep the world: whatever they do themselves says nothing of it.</summary>
    static readonly HashSet<string> keepers = ["Thing", "Row", "Table", "Tiles", "TileMap`1", "Layouts", "Mirror", "Values", "WireTables"];

    static readonly Holder settings = new(Holder.Configuration, "GameConfig");

    enum What { Thing, Row, Configuration }

    /// <summary>What may be at a place: something of the world, a text, or a function.</summary>
    /// <param name="IsJoined">The code puts the text together: not all that may come of it has to fit.</param>
    readonly record struct Value(Holder? Of, string? Text, Place? Function, bool IsJoined = false);

    /// <summary>Somebody who calls a method with names: it is followed once more for him.</summary>
    /// <param name="Given">The arguments that are names.</param>
    /// <param name="Home">Whose variables it shares: a local function has those of the method around it.</param>
    sealed record Caller(int Number, int Method, Place[]?[] Given, int Home);

    sealed record Invocation(Place[][] Given, Place Result);
    /// <param name="From">The thing whose table it is; null when the world or the configuration is asked.</param>
    sealed record HolderUse(MethodBase Method, int At, Place Name, Place? From, string By, Place To);
    sealed record FieldUse(MethodBase Method, int At, Place Name, Place From, What Of, bool Writes);
    sealed record Joined(Place[] Parts, Place To);

    readonly WorldNames names;
    readonly ILookup<string, Holder> tables;
    readonly Dictionary<Place, HashSet<Value>> values = [];
    readonly Queue<(Place At, Value Value)> news = [];
    readonly Dictionary<Place, Invocation> invocations = [];
    readonly Dictionary<Place, List<Action>> waiting = [];
    readonly List<HolderUse> holderUses = [];
    readonly List<FieldUse> fieldUses = [];
    readonly List<Place> asked = [];
    readonly List<(FieldUse Use, Place Cells)> read = [];
    /// <summary>Rows of the configuration that the code looks for by their keys; by default among the settings.</summary>
    readonly List<(MethodBase Method, int At, FieldUse? In, string Key)> keyUses = [];
    readonly List<Joined> joined = [];
    readonly Dictionary<Place, List<Place>> begun = [];
    readonly Dictionary<string, Caller> callers = [];
    readonly Queue<(MethodBase Method, Caller? Caller)> open = [];
    readonly HashSet<(MethodBase, int)> followed = [];
    Caller? caller;
    IList<LocalVariableInfo> locals = [];
    int home, slots, emptyAt, emptyTo;

    public WorldFlow(IEnumerable<Type> code, Module module, WorldNames names) : base(module)
    {
        this.names = names;
        tables = names.Holders.Where(static holder => holder is { Table: not null, IsConfiguration: false }).ToLookup(static holder => holder.Table!);
        foreach (var type in code.Where(static type => !Keeps(type.DeclaringType ?? type)))
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
            {
                if (method is MethodInfo { IsVirtual: true } own && own.GetBaseDefinition() is var first && first != own && first.Module == module)
                    Inherit(first, own);
                open.Enqueue((method, null));
            }
        Settle();
        ReadNames();
        Settle();
        foreach (var text in joined) Join(text, isLast: true);
        Settle();
    }

    static bool Keeps(Type type) => type.Namespace == World && keepers.Contains(type.Name) || type.Namespace == "Server.Store";

    // ---------- what it found

    /// <summary>Names that nothing has, or another table than the one where they are asked for.</summary>
    public IEnumerable<(MethodBase Method, int At, string Reason)> Misspelt()
    {
        // Who asks first whether there is such a column may have others, too.
        var mayBeNone = asked.SelectMany(ValuesAt).Select(static value => value.Text).OfType<string>().ToHashSet();
        foreach (var use in holderUses)
            foreach (var name in TextsAt(use.Name))
                if (IsWrong(use.Name, name, text => IsHolder(use, text))) yield return (use.Method, use.At, $"there is no {(use.By == Kind ? "kind" : "table")} \"{name.Text}\"");
        foreach (var use in fieldUses)
        {
            var of = Of(use).ToList();
            foreach (var name in TextsAt(use.Name))
                if (!mayBeNone.Contains(name.Text!)
                    && IsWrong(use.Name, name, text => of.Count == 0 ? names.Holders.Any(any => WhatIs(any) == use.Of && names.Has(any, text)) : of.Exists(one => names.Has(one, text))))
                    yield return (use.Method, use.At, $"{(of.Count == 0 ? "nothing" : string.Join(" or ", of))} has {(of.Count == 0 ? "a" : "no")} {(use.Of == What.Thing ? "property" : "column")} \"{name.Text!.TrimEnd(Emptied)}\"");
        }

        foreach (var (method, at, looked, key) in keyUses)
        {
            var places = looked is null ? [(Table: settings, Column: "ID")]
                : Of(looked).SelectMany(table => TextsAt(looked.Name).Select(column => (Table: table, Column: column.Text!))).ToList();
            if (places.Count > 0 && !places.Exists(place => names.Cells(place.Table, place.Column).Contains(key)))
                yield return (method, at, $"{places[0].Table} has no row with the {places[0].Column} \"{key}\"");
        }

        // A name that comes from elsewhere may be for another place, as long as somebody has it.
        bool IsWrong(Place at, Value name, Func<string, bool> fits) => name.Text!.TrimEnd(Emptied) is var text && !fits(text)
            && (at.Text is not null || (name.IsJoined ? !TextsAt(at).Any(other => fits(other.Text!.TrimEnd(Emptied))) : text.Length > 0 && !names.IsKnown(text)));
    }

    /// <summary>The columns and properties into which some rule writes more than 0.</summary>
    public HashSet<(Holder, string)> Written() =>
        [.. from use in fieldUses where use.Writes from name in TextsAt(use.Name) where !name.Text!.EndsWith(Emptied)
            from holder in Of(use) from field in names.FieldsOf(holder, name.Text!) select (holder, field)];

    bool IsHolder(HolderUse use, string name) => use.By switch
    {
        Holder.Configuration => names.Holders.Any(table => table.IsConfiguration && WorldNames.Fits(name, table.Table!)),
        Kind => names.Has(new(name, null)),
        _ => tables.Contains(name) && (use.From is not { } from || ThingsAt(from) is var things && (!things.Any() || things.Any(thing => names.Has(thing with { Table = name })))),
    };

    IEnumerable<Holder> Of(FieldUse use) => ValuesAt(use.From).Select(static value => value.Of).OfType<Holder>().Where(holder => WhatIs(holder) == use.Of).Distinct();
    IEnumerable<Holder> ThingsAt(Place place) => ValuesAt(place).Select(static value => value.Of).OfType<Holder>().Where(static holder => holder.Table is null);
    IEnumerable<Value> TextsAt(Place place) => ValuesAt(place).Where(static value => value.Text is not null);
    IEnumerable<Value> ValuesAt(Place place) => place.Text is { } text ? [new(null, text, null)] : values.GetValueOrDefault(place) ?? [];
    static What WhatIs(Holder holder) => holder.IsConfiguration ? What.Configuration : holder.Table is null ? What.Thing : What.Row;

    // ---------- until nothing new comes anywhere

    void Settle()
    {
        while (true)
            if (open.TryDequeue(out var next))
            {
                if (!followed.Add((next.Method, next.Caller?.Number ?? 0)) || next.Method.GetMethodBody() is not { } body) continue;
                (caller, context, home) = (next.Caller, next.Caller?.Number ?? 0, next.Caller?.Home ?? 0);
                (locals, slots, emptyTo) = (body.LocalVariables, FirstSlot, -1);
                Follow(next.Method, body);
            }
            else if (news.TryDequeue(out var came)) Tell(came.At, came.Value);
            else break;
    }

    void Put(Place at, Value value)
    {
        if ((values.TryGetValue(at, out var known) ? known : values[at] = []).Add(value)) news.Enqueue((at, value));
    }

    void Tell(Place at, Value value)
    {
        if (flows.TryGetValue(at, out var next)) foreach (var to in next) Put(to, value);
        if (value.Function is { } function && invocations.TryGetValue(at, out var call)) Invoke(function, call);
        if (waiting.TryGetValue(at, out var all)) foreach (var again in all) again();
    }

    protected override void Flow(Place[] from, Place to)
    {
        foreach (var place in from)
            if (place == to) continue;
            else if (place.Text is not null) Put(to, new(null, place.Text, null));
            else if (place.Part == Function) Put(to, new(null, null, place));
            else if ((flows.TryGetValue(place, out var next) ? next : flows[place] = []).Add(to) && values.TryGetValue(place, out var known))
                foreach (var value in known.ToArray()) Put(to, value);
    }

    /// <summary>Does it now, and again whenever something new comes to one of these places.</summary>
    void Whenever(IEnumerable<Place> places, Action work)
    {
        foreach (var place in places)
            if (place.Text is null) (waiting.TryGetValue(place, out var list) ? list : waiting[place] = []).Add(work);
        work();
    }

    void Invoke(Place function, Invocation call)
    {
        var count = module.ResolveMethod(function.Member)!.GetParameters().Length;
        for (var i = 0; i < call.Given.Length && i < count; i++) Flow(call.Given[i], function with { Part = i + 1 });
        Flow([function with { Part = Result }], call.Result);
    }

    // ---------- one step

    Place Slot(MethodBase method) => new(method.MetadataToken, --slots, null, context);

    /// <summary>One place for all that may be at these.</summary>
    Place Gather(MethodBase method, Place[] places)
    {
        if (places is [var only] && only.Part != Function) return only;
        var slot = Slot(method);
        Flow(places, slot);
        return slot;
    }

    protected override void Do(Instruction step, MethodBase method, Stack<Place[]> stack, int first)
    {
        var name = step.Code.Name!;
        if (name is "ldc.i4.0" || name == "ldstr" && module.ResolveString(step.Operand).Length == 0) (emptyAt, emptyTo) = (step.At, step.Next);
        else if (step.At == emptyTo && (name == "box" || name.StartsWith("conv"))) emptyTo = step.Next;

        if (name.StartsWith("ldarg") && caller is { } by && by.Method == method.MetadataToken && by.Given.ElementAtOrDefault(Index(step) + first) is { } given) stack.Push(given);
        else if (name is "ldftn" or "ldvirtftn")
        {
            if (name == "ldvirtftn") Pop(stack);
            var target = (MethodBase)Resolve(step, method)!;
            if (target.Module == module && IsMade(target) && caller is not null) open.Enqueue((target, caller));
            stack.Push(target.Module == module ? [new(target.MetadataToken, Function, null, IsMade(target) ? context : 0)] : []);
        }
        else if (name == "ldsfld" && Resolve(step, method) is FieldInfo { DeclaringType.Namespace: "Common" } shared) stack.Push(NamesIn(shared));
        else if (name is "ldfld" or "ldflda" or "ldsflda")
        {
            var of = name == "ldsflda" ? [] : Pop(stack);
            // A tuple's parts are no fields of ours: they may be all that the tuple holds.
            stack.Push(Field(step, method) is { } field ? [field] : of);
        }
        else if (name is "stobj" or "stind.ref" || name == "stfld" && Field(step, method) is null)
        {
            var value = Pop(stack);
            foreach (var place in Pop(stack)) Flow(value, place);
        }
        else if (name.StartsWith("stloc") && locals[Index(step)].LocalType.IsByRefLike)
        {
            // Whatever is written into a part of a list is in the list.
            var (value, local) = (Pop(stack), new Place(method.MetadataToken, Variables + Index(step), null, context));
            Flow(value, local);
            foreach (var place in value) if (place.Text is null) Flow([local], place);
        }
        else if (name is "ldobj" or "ldind.ref" or "box" or "unbox.any") { }
        else if (name == "newarr")
        {
            Pop(stack);
            stack.Push([Slot(method)]);
        }
        else if (name is "stelem.ref" or "stelem")
        {
            var value = Pop(stack);
            Pop(stack);
            foreach (var place in Pop(stack)) Flow(value, place);
        }
        else if (name is "ldelem" or "ldelema") Pop(stack);
        else base.Do(step, method, stack, first);
    }

    /// <summary>Names that client and server share stand in lists.</summary>
    static Place[] NamesIn(FieldInfo shared) => shared.FieldType == typeof(string) || shared.FieldType == typeof(string[])
        ? [.. (shared.GetValue(null) as string[] ?? [(string)shared.GetValue(null)!]).Select(static text => new Place(0, 0, text))] : [];

    /// <summary>Stands behind the name of a cell that begins empty.</summary>
    const char Emptied = '\0';

    /// <summary>The last argument is 0 or no text, whatever happens.</summary>
    bool GivesNothing(Instruction call) => emptyTo == call.At && joinedAt <= emptyAt;

    /// <summary>Made by the compiler for a lambda, a local function or an iterator: it belongs to the method in which it stands.</summary>
    static bool IsMade(MemberInfo member) => member.Name.StartsWith('<') || (member.DeclaringType?.Name.StartsWith('<') ?? false);

    protected override Place? Field(Instruction step, MethodBase method) =>
        base.Field(step, method) is { } field && home != 0 && Resolve(step, method)!.DeclaringType!.Name.StartsWith('<') ? field with { Context = home } : base.Field(step, method);

    protected override void Call(Instruction step, MethodBase method, Stack<Place[]> stack)
    {
        var called = (MethodBase)Resolve(step, method)!;
        var parameters = called.GetParameters();
        var isNew = step.Code.Name == "newobj";
        var given = new Place[parameters.Length + 1][];
        for (var i = given.Length - 1; i > 0; i--) given[i] = Pop(stack);
        given[0] = isNew || called.IsStatic ? [] : Pop(stack);
        var type = called.DeclaringType!;
        var isDelegate = typeof(Delegate).IsAssignableFrom(type);
        var returns = isNew ? type : (called as MethodInfo)?.ReturnType ?? typeof(void);
        Place[] result;
        if (isNew && isDelegate) result = given[2];
        else if (isDelegate)
        {
            result = [Slot(method)];
            if (called.Name == "Invoke") Invoke(method, given[0], given[1..], result[0]);
            else foreach (var places in given) Flow(places, result[0]);
        }
        else if (type == typeof(ValueTuple<string, object>) && called.IsConstructor)
        {
            // A cell with its column: what it holds says nothing.
            result = [.. given[1].Select(name => GivesNothing(step) && name.Text is { } text ? name with { Text = text + Emptied } : name)];
            foreach (var place in given[0]) Flow(result, place);
        }
        // How the compiler fills a list of arguments.
        else if (type.Name == "<PrivateImplementationDetails>") result = [.. given.SelectMany(static places => places)];
        else if (type.Namespace is World or "Server" or "Common" && Names(step, method, called, parameters, given) is { } known) result = known;
        else if (called.Module == module) result = Own(method, called, parameters, given, isNew);
        else result = Join(method, called, parameters, given) ?? Foreign(method, called, parameters, given, returns, isNew);
        if (returns != typeof(void)) stack.Push(result);
    }

    // ---------- who names something of the world

    Place[]? Names(Instruction step, MethodBase method, MethodBase called, ParameterInfo[] parameters, Place[][] given)
    {
        var type = called.DeclaringType!.Name;
        if (type == "RecordLayout" && called.Name == "IndexOf") asked.Add(Gather(method, given[1]));
        if (type == "SchemaField" && called.Name == "get_Name") return [Anything];
        if (type is not ("Row" or "Table" or "Thing" or "PlainRow" or "PlainTable" or "GameWorld" or "Player" or "Tiles" or "GameTables")) return null;
        if (type == "GameTables" && called.Name == "Setting" && given[1] is [{ Text: { } setting }]) keyUses.Add((method, step.At, null, setting));
        if (type == "Table" && called.Name == "Add")
        {
            fieldUses.Add(new(method, step.At, Gather(method, given[1]), Gather(method, given[0]), What.Row, Writes: true));
            return given[0];
        }
        if (Named(forFields) is > 0 and var field)
        {
            var what = type.StartsWith("Plain") ? What.Configuration : type == "Thing" ? What.Thing : What.Row;
            var asks = new FieldUse(method, step.At, Gather(method, given[field]), Gather(method, given[0]), what, called.Name is "set_Item" && !GivesNothing(step));
            fieldUses.Add(asks);
            if (type == "PlainTable" && called.Name == "Find" && given[2] is [{ Text: { } key } stands] && stands.Member == method.MetadataToken) keyUses.Add((method, step.At, asks, key));
            if (type is "Table" or "PlainTable") return given[0];
            if (what != What.Configuration || called.Name is not ("get_Item" or "List" or "Pairs")) return [];
            var cells = Slot(method);
            read.Add((asks, cells));
            return [cells];
        }
        if (Named(forHolders) is > 0 and var name && type != "PlainTable" && !called.IsConstructor && called.Name is not ("PlayerNamed" or "IsTaken"))
        {
            var (to, by) = (Slot(method), type == "GameTables" ? Holder.Configuration : parameters[name - 1].Name!);
            var use = new HolderUse(method, step.At, Gather(method, given[name]), type == "Thing" ? Gather(method, given[0]) : null, by, to);
            holderUses.Add(use);
            Whenever(use.From is { } from ? [use.Name, from] : [use.Name], () => Give(use));
            for (var i = 0; i < parameters.Length; i++)
                if (typeof(Delegate).IsAssignableFrom(parameters[i].ParameterType)) Invoke(method, given[i + 1], [[to]], Slot(method));
            return [to];
        }
        switch (type, called.Name)
        {
            case ("Row", "get_Table") or ("Table", "get_Rows") or ("PlainTable", _) or ("PlainRow", "get_Inner"): return given[0];
            case ("Player", "get_Thing") or ("Thing", "get_Parent"):
                var player = Slot(method);
                Put(player, new(new(Common.Schema.PlayerOwner, null), null, null));
                return [player];
            case ("Table", "get_Owner"):
                var (rows, owner) = (Gather(method, given[0]), Slot(method));
                Whenever([rows], () => { foreach (var row in ValuesAt(rows).ToArray()) if (row.Of is { } holder) Put(owner, new(holder with { Table = null }, null, null)); });
                return [owner];
            default: return type is "GameWorld" or "Player" or "GameTables" ? null : [];
        }

        int Named(HashSet<string> words) => 1 + Array.FindIndex(parameters, parameter => parameter.ParameterType == typeof(string) && words.Contains(parameter.Name!));
    }

    /// <summary>What somebody gets for a name.</summary>
    void Give(HolderUse use)
    {
        foreach (var text in TextsAt(use.Name).Select(static value => value.Text!).ToArray())
            foreach (var holder in use.By == Holder.Configuration ? names.Holders.Where(table => table.IsConfiguration && WorldNames.Fits(text, table.Table!))
                : use.From is { } from ? ThingsAt(from).Select(thing => thing with { Table = text }).Where(names.Has).ToArray()
                : use.By == Kind ? [new(text, null)] : tables[text])
                Put(use.To, new(holder, null, null));
    }

    /// <summary>The configuration names some columns, too. Only what the code takes for a name is read from there.</summary>
    void ReadNames()
    {
        var givers = flows.SelectMany(static flow => flow.Value.Select(to => (From: flow.Key, To: to))).ToLookup(static flow => flow.To, static flow => flow.From);
        var open = new Stack<Place>(fieldUses.Select(static use => use.Name));
        var wanted = open.ToHashSet();
        while (open.TryPop(out var place)) foreach (var from in givers[place]) if (wanted.Add(from)) open.Push(from);
        foreach (var (use, cells) in read.Where(read => wanted.Contains(read.Cells)))
            foreach (var table in Of(use).ToArray())
                foreach (var column in TextsAt(use.Name).ToArray())
                    foreach (var name in names.NamesIn(table, column.Text!)) Put(cells, new(null, name, null));
    }

    // ---------- names that are put together

    static readonly Place Anything = new(0, 0, $"{Open}");

    Place[]? Join(MethodBase method, MethodBase called, ParameterInfo[] parameters, Place[][] given)
    {
        if (called.DeclaringType == typeof(string) && called.Name == nameof(string.Concat) && parameters[0].ParameterType == typeof(string))
            return [Join(method, given[1..].Select(places => Gather(method, places)))];
        if (called.DeclaringType != typeof(DefaultInterpolatedStringHandler) || given[0] is not [var text]) return null;
        if (called.Name.StartsWith("Append"))
            (begun.TryGetValue(text, out var parts) ? parts : begun[text] = []).Add(parameters[0].ParameterType == typeof(string) ? Gather(method, given[1]) : Anything);
        else if (called.Name == nameof(DefaultInterpolatedStringHandler.ToStringAndClear) && begun.Remove(text, out var all)) return [Join(method, all)];
        return [];
    }

    Place Join(MethodBase method, IEnumerable<Place> parts)
    {
        var what = new Joined([.. parts], Slot(method));
        joined.Add(what);
        Whenever(what.Parts, () => Join(what));
        return what.To;
    }

    /// <summary>All that may come of it, as far as its parts are known.</summary>
    void Join(Joined what, bool isLast = false)
    {
        List<string> all = [""];
        foreach (var part in what.Parts)
        {
            var texts = TextsAt(part).Select(static value => value.Text!).ToArray();
            if (texts.Length == 0 && isLast || texts.Length * all.Count > MostJoined) texts = [$"{Open}"];
            all = [.. from before in all from text in texts select before + text];
        }
        foreach (var text in all) if (text.Trim(Open).Length > 0) Put(what.To, new(null, text, null, IsJoined: true));
    }

    // ---------- other calls

    Place[] Own(MethodBase method, MethodBase called, ParameterInfo[] parameters, Place[][] given, bool isNew)
    {
        var to = IsMade(called) ? caller : null;
        var words = called.IsVirtual ? [] : given.Select(places => places is [{ Text: { } text }] && names.IsKnown(text) ? places : null).ToArray();
        if (Array.Exists(words, static word => word is not null))
        {
            var around = IsMade(called) ? home : 0;
            var key = $"{called.MetadataToken} {around} {string.Join('|', words.Select(static word => word?[0].Text))}";
            if (!callers.TryGetValue(key, out to))
                callers[key] = to = new(callers.Count + 1, called.MetadataToken, words, around != 0 ? around : callers.Count + 1);
        }
        if (to is not null) open.Enqueue((called, to));
        var number = to?.Number ?? 0;
        for (var i = 1; i < given.Length; i++)
        {
            var argument = new Place(called.MetadataToken, i, null, number);
            Flow(given[i], argument);
            if (parameters[i - 1].ParameterType.IsByRef) foreach (var place in given[i]) if (place.Text is null) Flow([argument], place);
        }
        if (!isNew) return [new(called.MetadataToken, Result, null, number)];
        // An iterator gives what it keeps as its current value.
        if (!IsMade(called) || called.DeclaringType!.GetField("<>2__current", All) is not { } current) return [];
        if (caller is not null) foreach (var part in called.DeclaringType.GetMethods(All)) open.Enqueue((part, caller));
        return [new(current.MetadataToken, 0, null, home)];
    }

    void Invoke(MethodBase method, Place[] functions, Place[][] given, Place result)
    {
        var at = Slot(method);
        invocations[at] = new(given, result);
        Flow(functions, at);
    }

    /// <summary>What goes from whom to whom in code that isn't ours, as in List and Enumerable: 0 is the object itself, then come the arguments.</summary>
    /// <param name="Kinds">The type parameters that each mentions; of a function, those of its result.</param>
    /// <param name="Asks">What each function is given.</param>
    sealed record Shape(HashSet<Type>[] Kinds, HashSet<Type>[]?[] Asks, HashSet<Type> Result, bool[] Takes);
    readonly Dictionary<(MethodBase, bool), Shape> shapes = [];

    Shape ShapeOf(MethodBase called, bool isNew)
    {
        if (shapes.TryGetValue((called, isNew), out var known)) return known;
        var general = called.DeclaringType is { IsGenericType: true } type ? (MethodBase)type.GetGenericTypeDefinition().GetMemberWithSameMetadataDefinitionAs(called) : called;
        if (general is MethodInfo { IsGenericMethod: true } generic) general = generic.GetGenericMethodDefinition();
        var parameters = general.GetParameters();
        var functions = parameters.Select(static p => typeof(Delegate).IsAssignableFrom(p.ParameterType) ? p.ParameterType.GetMethod("Invoke") : null).Prepend(null).ToArray();
        HashSet<Type> own = [.. general.DeclaringType!.GetGenericArguments()];
        return shapes[(called, isNew)] = new(
            [own, .. parameters.Select((p, i) => Mentioned(functions[i + 1]?.ReturnType ?? p.ParameterType))],
            [.. functions.Select(static function => function?.GetParameters().Select(static p => Mentioned(p.ParameterType)).ToArray())],
            isNew ? own : Mentioned((general as MethodInfo)?.ReturnType ?? typeof(void)),
            // A list takes what is added to it, and so does an argument that is written.
            [!called.IsStatic && !isNew, .. parameters.Select((p, i) => functions[i + 1] is null && (p.ParameterType is { IsByRef: true } or { IsByRefLike: true }
                || i == 0 && (general as MethodInfo)?.ReturnType == typeof(void)))]);
    }

    Place[] Foreign(MethodBase method, MethodBase called, ParameterInfo[] parameters, Place[][] given, Type returns, bool isNew)
    {
        // A new list is filled later.
        if (!(isNew && returns.IsGenericType) && !Array.Exists(given, static places => places.Length > 0)) return [];
        var shape = ShapeOf(called, isNew);
        var result = Slot(method);
        // What a function gives may be what another one is given, or the same one next time.
        var sources = given.Select((places, i) => shape.Asks[i] is null ? places : [Slot(method)]).ToArray();
        for (var i = 0; i < given.Length; i++)
        {
            if (shape.Asks[i] is { } asks)
                Invoke(method, given[i], [.. asks.Select(ask => sources.Where((_, from) => shape.Kinds[from].Overlaps(ask)).SelectMany(static places => places).ToArray())], sources[i][0]);
            if (shape.Kinds[i].Overlaps(shape.Result)) Flow(sources[i], result);
            for (var to = 0; to < given.Length; to++)
                if (to != i && shape.Takes[to] && shape.Kinds[i].Overlaps(shape.Kinds[to]))
                    foreach (var place in given[to]) if (place.Text is null) Flow(sources[i], place);
        }
        return returns.IsByRef || returns.IsByRefLike ? [.. given.SelectMany(static places => places)] : [result];
    }

    static HashSet<Type> Mentioned(Type type) => type.IsGenericParameter ? [type] : type.HasElementType ? Mentioned(type.GetElementType()!)
        : type.IsGenericType ? [.. type.GetGenericArguments().SelectMany(Mentioned)] : [];
}
