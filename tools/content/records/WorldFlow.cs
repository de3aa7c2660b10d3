using System.Reflection;
using ContentTool.Code;

namespace ContentTool.Records;

/// <summary>
/// An analysis that follows things, rows and names through the server's code, also through lists, delegates and methods
/// that receive the name of a table. This shows to which table a row belongs when the code names one of its columns.
/// Names whose table can't be found out are accepted.
/// </summary>
sealed partial class WorldFlow : CodeFlow
{
    const int Function = -2;
    const int FirstSlot = -100;
    const int MaxJoined = 100;
    const string World = "Server.World";
    const string Kind = "kind";

    // Names of the parameters that take a name, in the methods of the world and of the configuration.
    static readonly HashSet<string> forHolders = [Kind, "table", "name"];
    static readonly HashSet<string> forFields = ["column", "property"];

    /// <summary>
    /// Classes that store the world. Their own code isn't analysed, because it says nothing about single tables.
    /// </summary>
    static readonly HashSet<string> storeClasses =
    [
        "Thing",
        "Row",
        "Table",
        "Table`1",
        "Tiles",
        "TileMap`1",
        "Layouts",
        "Mirror",
        "Values",
        "WireTables",
        "WorldFactory",
    ];

    static readonly Holder settings = new(Holder.Configuration, "GameConfig");

    enum HolderKind
    {
        Thing,
        Row,
        Configuration,
    }

    /// <summary>A possible value of a place: something of the world, a text, or a function.</summary>
    /// <param name="IsJoined">Whether the code has put the text together. Then only one of the possible texts has to
    /// exist.</param>
    readonly record struct Value(Holder? Of, string? Text, Place? Function, bool IsJoined = false);

    /// <summary>A call of a method with names as arguments. The method is analysed once more for such a call.</summary>
    /// <param name="Given">The arguments that are names.</param>
    /// <param name="Home">The caller whose variables this one shares: a local function has those of the method around
    /// it.</param>
    sealed record Caller(int Number, int Method, Place[]?[] Given, int Home);

    sealed record Invocation(Place[][] Given, Place Result);

    /// <summary>A place in the code that names a table or a kind of thing.</summary>
    /// <param name="From">The thing whose table is named; null for a table of the world or of the
    /// configuration.</param>
    sealed record HolderUse(MethodBase Method, int At, Place Name, Place? From, string By, Place To);

    sealed record FieldUse(MethodBase Method, int At, Place Name, Place From, HolderKind Of, bool Writes);

    sealed record Joined(Place[] Parts, Place To);

    readonly WorldNames names;
    readonly ILookup<string, Holder> tables;
    readonly Dictionary<Place, HashSet<Value>> values = [];
    readonly Queue<(Place At, Value Value)> newValues = [];
    readonly Dictionary<Place, Invocation> invocations = [];
    readonly Dictionary<Place, List<Action>> waiting = [];
    readonly List<HolderUse> holderUses = [];
    readonly List<FieldUse> fieldUses = [];
    readonly List<Place> asked = [];
    readonly List<(FieldUse Use, Place Cells)> read = [];

    /// <summary>
    /// Keys by which the code looks for rows of the configuration. Those without a table are keys of settings.
    /// </summary>
    readonly List<(MethodBase Method, int At, FieldUse? In, string Key)> keyUses = [];

    readonly List<Joined> joined = [];
    readonly Dictionary<Place, List<Place>> begun = [];
    readonly Dictionary<string, Caller> callers = [];
    readonly Queue<(MethodBase Method, Caller? Caller)> open = [];
    readonly HashSet<(MethodBase, int)> followed = [];

    /// <summary>The method that is being analysed.</summary>
    MethodBase within = null!;

    Caller? caller;
    IList<LocalVariableInfo> locals = [];
    int home;
    int slots;
    int emptyAt;
    int emptyTo;

    public WorldFlow(IEnumerable<Type> code, Module module, WorldNames names)
        : base(module)
    {
        this.names = names;
        tables = names
            .Holders.Where(static holder => holder is { Table: not null, IsConfiguration: false })
            .ToLookup(static holder => holder.Table!);
        foreach (var type in code.Where(static type => !IsStoreClass(type.DeclaringType ?? type)))
        foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
        {
            ConnectOverride(method);
            open.Enqueue((method, null));
        }
        RunToEnd();
        ReadNames();
        RunToEnd();
        foreach (var text in joined)
            Join(text, isLast: true);
        RunToEnd();
    }

    static bool IsStoreClass(Type type) =>
        type.Namespace == World && storeClasses.Contains(type.Name)
        || type.Namespace == "Server.Store"
        || HoldersOf(type).Any(static holder => !holder.IsConfiguration);

    // ---------- passing on values

    /// <summary>Analyses the queued methods and passes on their values, until there is nothing new.</summary>
    void RunToEnd()
    {
        while (true)
            if (open.TryDequeue(out var next))
            {
                if (
                    !followed.Add((next.Method, next.Caller?.Number ?? 0))
                    || next.Method.GetMethodBody() is not { } body
                )
                    continue;
                caller = next.Caller;
                context = next.Caller?.Number ?? 0;
                home = next.Caller?.Home ?? 0;
                within = next.Method;
                locals = body.LocalVariables;
                slots = FirstSlot;
                emptyTo = -1;
                if (!next.Method.IsStatic)
                    Flow(PlacesOf(next.Method.DeclaringType!), new(next.Method.MetadataToken, 0, null, context));
                Follow(next.Method, body);
            }
            else if (newValues.TryDequeue(out var came))
                PassOn(came.At, came.Value);
            else
                break;
    }

    void AddValue(Place at, Value value)
    {
        if ((values.TryGetValue(at, out var known) ? known : values[at] = []).Add(value))
            newValues.Enqueue((at, value));
    }

    void PassOn(Place at, Value value)
    {
        if (flows.TryGetValue(at, out var next))
            foreach (var to in next)
                AddValue(to, value);
        if (value.Function is { } function && invocations.TryGetValue(at, out var call))
            Invoke(function, call);
        if (waiting.TryGetValue(at, out var all))
            foreach (var again in all)
                again();
    }

    protected override void Flow(Place[] from, Place to)
    {
        foreach (var place in from)
            if (place == to)
                continue;
            else if (place.Text is not null)
                AddValue(to, new(null, place.Text, null));
            else if (place.Part == Function)
                AddValue(to, new(null, null, place));
            else if (
                (flows.TryGetValue(place, out var next) ? next : flows[place] = []).Add(to)
                && values.TryGetValue(place, out var known)
            )
                foreach (var value in known.ToArray())
                    AddValue(to, value);
    }

    /// <summary>Does the work now, and again whenever one of these places gets a new value.</summary>
    void RunOnEachNewValue(IEnumerable<Place> places, Action work)
    {
        foreach (var place in places)
            if (place.Text is null)
                (waiting.TryGetValue(place, out var list) ? list : waiting[place] = []).Add(work);
        work();
    }

    void Invoke(Place function, Invocation call)
    {
        var count = module.ResolveMethod(function.Member)!.GetParameters().Length;
        for (var i = 0; i < call.Given.Length && i < count; i++)
            Flow(call.Given[i], function with { Part = i + 1 });
        Flow([function with { Part = Result }], call.Result);
    }
}
