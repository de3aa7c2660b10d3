using System.Reflection;
using ContentTool.Code;

namespace ContentTool.Records;

/// <summary>
/// An analysis that follows things, rows and names through the server's code, also through lists, delegates and methods
/// that receive the name of a table. This shows to which table a row belongs when the code names one of its columns.
/// If the table can't be found out, the name only has to exist somewhere.
/// <para>
/// In <c>player.Role.Table("CollectPosRec").Add(("nmae", "Here"))</c>, for example, the call of "Table" is a <see
/// cref="HolderUse"/>: because its argument has the value "CollectPosRec", the place of its result gets that table as
/// its value. The call of "Add" on this place is a <see cref="FieldUse"/>, and is reported because the table has no
/// column "nmae".
/// </para>
/// </summary>
sealed partial class WorldFlow : CodeFlow
{
    /// <summary>The <see cref="Place.Part"/> of a method itself, which code can pass on as a delegate.</summary>
    const int Function = -2;

    /// <summary>
    /// The <see cref="Place.Part"/> above those of the places that the analysis adds to a method, such as for the items
    /// of a new list. They are counted downwards.
    /// </summary>
    const int FirstSlot = -100;

    /// <summary>The most texts that are worked out for a text that the code puts together.</summary>
    const int MaxJoined = 100;
    const string World = "Server.World";
    const string Kind = "kind";

    // Names of the parameters that take the name of a table, a kind or a column, in the methods of these classes.
    static readonly HashSet<string> holderParameters = [Kind, "table", "name"];
    static readonly HashSet<string> fieldParameters = ["column", "property"];

    /// <summary>Classes of the world and of the configuration whose methods take names.</summary>
    static readonly HashSet<string> namingClasses =
    [
        "Row",
        "Table",
        "Thing",
        "PlainRow",
        "PlainTable",
        "GameWorld",
        "Player",
        "Tiles",
        "GameTables",
    ];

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
    readonly record struct Value(Holder? Of = null, string? Text = null, Place? Function = null, bool IsJoined = false);

    /// <summary>A call of a method with names as arguments. The method is analysed once more for such a call.</summary>
    /// <param name="Given">The arguments that are names.</param>
    /// <param name="Home">The caller whose variables this one shares: a local function has those of the method around
    /// it.</param>
    sealed record Caller(int Number, int Method, Place[]?[] Given, int Home);

    /// <summary>A call of a delegate.</summary>
    sealed record Invocation(Place[][] Given, Place Result);

    /// <summary>A place in the code that names a table or a kind of thing.</summary>
    /// <param name="From">The thing whose table is named; null for a table of the world or of the
    /// configuration.</param>
    /// <param name="By">The name of the parameter that takes the name, or <see cref="Holder.Configuration"/>.</param>
    sealed record HolderUse(MethodBase Method, int At, Place Name, Place? From, string By, Place To);

    /// <summary>A place in the code that names a column or a property.</summary>
    sealed record FieldUse(MethodBase Method, int At, Place Name, Place From, HolderKind Of, bool Writes);

    /// <summary>A text that the code puts together.</summary>
    sealed record Joined(Place[] Parts, Place To);

    readonly WorldNames names;
    readonly ILookup<string, Holder> tables;
    readonly Dictionary<Place, HashSet<Value>> values = [];
    readonly Queue<(Place At, Value Value)> newValues = [];

    /// <summary>Calls of delegates, by the place that holds the delegate.</summary>
    readonly Dictionary<Place, Invocation> invocations = [];

    /// <summary>Work that is repeated whenever a place gets a new value.</summary>
    readonly Dictionary<Place, List<Action>> reactions = [];
    readonly List<HolderUse> holderUses = [];
    readonly List<FieldUse> fieldUses = [];

    /// <summary>Names of columns that the code looks for without expecting that they exist.</summary>
    readonly List<Place> optionalColumns = [];

    /// <summary>Cells of the configuration that the code reads. They may contain names.</summary>
    readonly List<(FieldUse Use, Place Cells)> readCells = [];

    /// <summary>
    /// Keys by which the code looks for rows of the configuration. Those without a table are keys of settings.
    /// </summary>
    readonly List<(MethodBase Method, int At, FieldUse? In, string Key)> keyUses = [];

    readonly List<Joined> joined = [];

    /// <summary>The parts so far of interpolated texts, by the variable in which the text is built.</summary>
    readonly Dictionary<Place, List<Place>> unfinished = [];

    readonly Dictionary<string, Caller> callers = [];
    readonly Queue<(MethodBase Method, Caller? Caller)> methodsToFollow = [];
    readonly HashSet<(MethodBase, int)> followed = [];

    /// <summary>The method that is being analysed.</summary>
    MethodBase within = null!;

    Caller? caller;
    IList<LocalVariableInfo> locals = [];

    /// <summary><see cref="Caller.Home"/> of the current caller, or 0.</summary>
    int home;

    int lastSlot;

    // Where the code that last loaded 0 or an empty text begins, and where the next instruction begins.
    int emptyValueStart;
    int emptyValueEnd;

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
            methodsToFollow.Enqueue((method, null));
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
            if (methodsToFollow.TryDequeue(out var next))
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
                lastSlot = FirstSlot;
                emptyValueEnd = -1;
                if (!next.Method.IsStatic)
                    Flow(PlacesOf(next.Method.DeclaringType!), new(next.Method.MetadataToken, 0, Context: context));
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
        if (reactions.TryGetValue(at, out var all))
            foreach (var again in all)
                again();
    }

    protected override void Flow(Place[] from, Place to)
    {
        foreach (var place in from)
            if (place == to)
                continue;
            else if (place.Text is not null)
                AddValue(to, new(Text: place.Text));
            else if (place.Part == Function)
                AddValue(to, new(Function: place));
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
                (reactions.TryGetValue(place, out var list) ? list : reactions[place] = []).Add(work);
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
