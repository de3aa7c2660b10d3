using System.Reflection;
using System.Reflection.Emit;
using ClientNet;
using Common;
using ContentTool.Code;
using Ordovan.Core.Var;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;

namespace ContentTool.Records;

/// <summary>A place in the client's code that reads a column or a property.</summary>
/// <param name="At">The offset of the instruction in the method.</param>
/// <param name="Of">The table, or the object with the property.</param>
/// <param name="Name">The name of the property, or null for a column.</param>
/// <param name="Column">The number of the column, or -1 for a property.</param>
/// <param name="As">The type that the client expects, such as "Int", "Int64" or "String". If the server sends another
/// one, the client reads 0 or an empty text.</param>
/// <param name="IsShown">Whether the client uses the value that it has read.</param>
readonly record struct ClientRead(
    MethodBase Method,
    int At,
    Holder Of,
    string? Name,
    int Column,
    string As,
    bool IsShown
);

/// <summary>
/// A list of all places where the client reads what the server has sent about the player, found in the client's
/// compiled code. <see cref="RecordsCheck"/> compares it with the tables of the server, because the compiler can't.
/// </summary>
/// <remarks>
/// For example, the third value that the SetData of a row reads is column 2. If it says <c>nCount = store.GetInt()</c>,
/// the column is read as "Int", and it is marked as shown if anything uses <c>nCount</c>. Properties have names:
/// <c>API.Role.QueryPropInt("Level")</c> reads "Level" as "Int".
/// </remarks>
sealed class ClientReads : CodeFlow
{
    /// <summary>
    /// Classes that read the properties of something else than the player, with the owner of these properties.
    /// </summary>
    static readonly Dictionary<Type, string> owners = new()
    {
        [typeof(General)] = Schema.HeroOwner,
        [typeof(ArmyInfo)] = Schema.ArmyOwner,
        [typeof(MaterialCard)] = Schema.MaterialOwner,
        [typeof(VirtualCityObject)] = Schema.CityOwner,
    };

    static readonly HashSet<Type> queries =
    [
        typeof(GameObj),
        typeof(PropertyHolder),
        typeof(RolePropertyManager),
        typeof(VirtualObject),
        typeof(PropertyString),
        typeof(PropertyStringW),
        .. owners.Keys,
    ];

    /// <summary>
    /// The <see cref="Place.Part"/> of the result of the first call in a method. It is larger than that of any
    /// variable.
    /// </summary>
    const int CallResults = Variables * Variables;

    /// <param name="Value">The place that holds the value after it has been read.</param>
    sealed record Read(MethodBase Method, int At, Holder Of, string? Name, int Column, string As, Place Value);

    readonly List<Read> reads = [];

    /// <summary>The places whose values are compared, stored in a list or passed to a method without result.</summary>
    readonly HashSet<Place> used = [];

    // Fields and methods are identified by their numbers in the compiled module.
    readonly HashSet<int> usedMembers = [];
    readonly HashSet<int> propertyReaders = [];
    readonly Dictionary<int, int[]> getters = [];

    /// <summary>The name of the record whose ReadItemData is being followed, or null in all other methods.</summary>
    string? record;
    Type? row;

    /// <summary>The column that the next read in ReadItemData gets.</summary>
    int column;

    /// <summary>The last constant number in the code, which can be the number of columns to skip.</summary>
    int number;

    public ClientReads(IEnumerable<Type> code, Module module)
        : base(module)
    {
        propertyReaders.UnionWith(
            queries
                .SelectMany(static type => type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
                .Where(static method => IndexOfName(method) > 0)
                .Select(static method => method.MetadataToken)
        );
        foreach (var type in code)
        {
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
                if (method.GetMethodBody() is { } body && CollectUses(method, body.GetILAsByteArray()!))
                    Follow(method, body);
            if (!type.IsAbstract && RowOf(type) is { } row && NameOf(type) is { Length: > 0 } name)
                ReadRow(type, row, name);
        }
        var open = new Stack<int>(usedMembers);
        while (open.TryPop(out var member))
            if (getters.Remove(member, out var next))
                foreach (var other in next)
                    if (usedMembers.Add(other))
                        open.Push(other);
    }

    public IEnumerable<ClientRead> Found =>
        reads.Select(read => new ClientRead(
            read.Method,
            read.At,
            read.Of,
            read.Name,
            read.Column,
            read.As,
            IsShown(read.Value)
        ));

    /// <summary>
    /// Returns whether the value at this place gets to code that uses it, directly or through others.
    /// </summary>
    bool IsShown(Place from)
    {
        var seen = new HashSet<Place> { from };
        var open = new Stack<Place>([from]);
        while (open.TryPop(out var place))
        {
            if (used.Contains(place) || place.Part is 0 or Result && usedMembers.Contains(place.Member))
                return true;
            if (flows.TryGetValue(place, out var next))
                foreach (var other in next)
                    if (seen.Add(other))
                        open.Push(other);
        }
        return false;
    }

    /// <summary>
    /// Remembers which members the method uses. Those that a getter uses only count if the getter itself is used.
    /// </summary>
    /// <returns>Whether the method reads a property of the server.</returns>
    bool CollectUses(MethodBase method, byte[] code)
    {
        var asks = new List<int>();
        foreach (var step in Instructions.Of(code))
            if (
                step.Code.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineTok
                && step.Code.Name is not ("stfld" or "stsfld" or "ldflda")
            )
                asks.Add(step.Operand);
        if (method.Name.StartsWith("get_") && !method.IsVirtual && !method.IsStatic)
            getters[method.MetadataToken] = [.. asks];
        else
            usedMembers.UnionWith(asks);
        return asks.Exists(propertyReaders.Contains);
    }

    // ---------- records

    static Type? RowOf(Type record)
    {
        for (var type = record.BaseType; type is not null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(RecordRows<,>))
                return type.GetGenericArguments()[1];
        return null;
    }

    string? NameOf(Type record) =>
        record
            .GetConstructors(All)
            .SelectMany(static made => Instructions.Of(made.GetMethodBody()!.GetILAsByteArray()!))
            .Where(static step => step.Code.OperandType == OperandType.InlineString)
            .Select(step => module.ResolveString(step.Operand))
            .FirstOrDefault();

    void ReadRow(Type type, Type row, string name)
    {
        record = name;
        this.row = row;
        column = 0;
        var read = type.GetMethod("ReadItemData", BindingFlags.NonPublic | BindingFlags.Instance)!;
        Follow(read, read.GetMethodBody()!);
        record = null;
    }

    // ---------- single instructions

    protected override void Apply(Instruction step, MethodBase method, Stack<Place[]> stack)
    {
        var name = step.Code.Name!;
        if (name is "ldflda" or "ldsflda")
        {
            if (name == "ldflda")
                Pop(stack);
            stack.Push(Field(step, method) is { } field ? [field] : []);
        }
        else if (name.StartsWith("ldc.i4"))
        {
            number = name is "ldc.i4" or "ldc.i4.s" ? step.Operand : name[^1] - '0';
            stack.Push([]);
        }
        else if (name.StartsWith("conv") || name == "ldind.ref") { }
        // A value that is put into a list counts as used, because any code that reads the list can read it.
        else if (name.StartsWith("stelem") || name is "stobj" or "stind.ref")
        {
            used.UnionWith(stack.TryPeek(out var top) ? top : []);
            base.Apply(step, method, stack);
        }
        else if (step.Code.FlowControl == FlowControl.Cond_Branch)
        {
            used.UnionWith(stack.TryPeek(out var asked) ? asked : []);
            base.Apply(step, method, stack);
        }
        // The result of a calculation with two values comes from both.
        else if (
            step.Code.StackBehaviourPop == StackBehaviour.Pop1_pop1
            && step.Code.StackBehaviourPush != StackBehaviour.Push0
        )
            stack.Push([.. Pop(stack), .. Pop(stack)]);
        else
            base.Apply(step, method, stack);
    }

    protected override void Call(Instruction step, MethodBase method, Stack<Place[]> stack)
    {
        var called = (MethodBase)Resolve(step, method)!;
        var parameters = called.GetParameters();
        var isNew = step.Code.Name == "newobj";
        var given = PopArguments(called, isNew, stack);
        var hasResult = isNew || called is MethodInfo { ReturnType: var type } && type != typeof(void);
        var result = new Place(method.MetadataToken, CallResults + step.At);
        if (hasResult)
            stack.Push([result]);

        var nameIndex = IndexOfName(called);
        if (record is not null && called.DeclaringType == typeof(VarStore) && called.Name == "set_Position")
            column += number;
        else if (
            record is not null
            && called.DeclaringType == typeof(VarStore)
            && called.Name.StartsWith("Get", StringComparison.Ordinal)
        )
            reads.Add(new(method, step.At, new(Kind: "", record), Name: null, column++, called.Name[3..], result));
        else if (record is not null && Array.Exists(parameters, static p => p.ParameterType == typeof(VarStore)))
        {
            if (called.DeclaringType == typeof(IRecordRow))
                called = row!.GetInterfaceMap(typeof(IRecordRow)).TargetMethods[0];
            Follow(called, called.GetMethodBody()!);
        }
        else if (nameIndex > 0 && given[nameIndex] is [{ Text: { } name }])
        {
            var owner =
                called.DeclaringType == typeof(VirtualObject)
                    ? Schema.CityOwner
                    : owners.GetValueOrDefault(method.DeclaringType!) ?? Schema.PlayerOwner;
            reads.Add(new(method, step.At, new(owner), name, Column: -1, called.Name.Replace("QueryProp", ""), result));
            // Most of these methods write the value into a variable that they get by reference.
            for (var i = 1; i < given.Length; i++)
                if (parameters[i - 1].ParameterType.IsByRef)
                    foreach (var place in given[i])
                        Flow([result], place);
        }
        else if (called.Name.StartsWith("set_") && called.Module == module)
            Set(called, given[^1]);
        else
            foreach (var places in given)
                if (hasResult)
                    Flow(places, result);
                else
                    used.UnionWith(places);
    }

    void Set(MethodBase setter, Place[] value)
    {
        var type = setter.DeclaringType!;
        var name = setter.Name[4..];
        if (type.GetProperty(name, All)?.GetMethod is { } getter)
            Flow(value, new(getter.MetadataToken, 0));
        // A setter that does more than store the value uses it.
        if (type.GetField($"<{name}>k__BackingField", All) is null)
            used.UnionWith(value);
    }

    /// <summary>Returns the number of the argument that names a property of the server; 0 if there is none.</summary>
    static int IndexOfName(MethodBase called)
    {
        if (!queries.Contains(called.DeclaringType!))
            return 0;
        if (called.Name is "CallBundProp" or "CallBindProp" or "UpdateProperty")
            return 0;
        return 1
            + Array.FindIndex(called.GetParameters(), static parameter =>
                parameter.Name == "name" && parameter.ParameterType == typeof(string)
            );
    }
}
