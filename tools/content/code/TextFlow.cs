using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using Ordovan.Core.Var;
using Ordovan.GameLogic.Manager;

namespace ContentTool.Code;

/// <summary>
/// Follows texts through the client's code, from where they come to who is given them: through fields, arguments, results and
/// variables, but not through lists and delegates. So it knows which text table the game asks for the keys of a column.
/// </summary>
sealed class TextFlow
{
    const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;
    const int Result = -1, Variables = 1000;

    /// <summary>Stands after a text that only begins a key.</summary>
    public const char Open = '*';
    public const string AnyTable = "any table";

    /// <summary>What the manager of texts is asked, and the table in which it looks.</summary>
    static readonly Dictionary<string, string> questions = new()
    {
        [nameof(TextManager.GetUIString)] = "UiString", [nameof(TextManager.GetSysString)] = "SystemString", [nameof(TextManager.GetNameString)] = "NameString",
        [nameof(TextManager.GetStringPlus)] = AnyTable,
        [nameof(TextManager.GetTaskString)] = "TaskString", [nameof(TextManager.GetBuffString)] = "BuffString",
        [nameof(TextManager.GetRegionString)] = "RegionString",
    };

    /// <summary>A field, or an argument, the result or a variable of a method, by the module's numbers; or a text at its place in the code.</summary>
    readonly record struct Place(int Member, int Part, string? Text = null);

    readonly Module module;
    readonly Dictionary<Place, HashSet<Place>> flows = [];
    readonly Dictionary<Place, string> asked = [];

    public TextFlow(Assembly assembly)
    {
        module = assembly.ManifestModule;
        // Lists of mixed values would lead from everything to everything, and what was asked is a text, no key.
        foreach (var type in assembly.GetTypes().Where(static type => type.Namespace != typeof(VarStore).Namespace && type != typeof(TextManager)))
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
            {
                if (method is MethodInfo { IsVirtual: true } own && own.GetBaseDefinition() is var first && first != own && first.Module == module)
                    Inherit(first, own);
                if (method.GetMethodBody() is { } body) Follow(method, body);
            }
        foreach (var method in typeof(TextManager).GetMethods())
            if (questions.TryGetValue(method.Name, out var table)) asked[new(method.MetadataToken, 1)] = table;
    }

    /// <summary>The text tables in which the game looks for what a property holds.</summary>
    public HashSet<string> TablesOf(PropertyInfo property) =>
        property.GetMethod is { } get && get.Module == module ? Reach(new(get.MetadataToken, Result)) : [];

    /// <summary>Keys that stand in the code, or their beginnings, with the tables in which it looks for them.</summary>
    public IEnumerable<(string Place, string Key, HashSet<string> Tables)> Keys => from place in flows.Keys where place.Text is not null
        let tables = Reach(place) where tables.Count > 0 select ($"{module.ResolveMethod(place.Member)!.DeclaringType}", place.Text, tables);

    HashSet<string> Reach(Place from)
    {
        var (tables, seen, open) = (new HashSet<string>(), new HashSet<Place> { from }, new Stack<Place>([from]));
        while (open.TryPop(out var place))
        {
            if (asked.TryGetValue(place, out var table)) tables.Add(table);
            else if (flows.TryGetValue(place, out var next)) foreach (var other in next) if (seen.Add(other)) open.Push(other);
        }
        return tables;
    }

    void Flow(Place[] from, Place to)
    {
        foreach (var place in from) (flows.TryGetValue(place, out var next) ? next : flows[place] = []).Add(to);
    }

    void Inherit(MethodInfo first, MethodInfo own)
    {
        for (var i = 1; i <= own.GetParameters().Length; i++) Flow([new(first.MetadataToken, i)], new(own.MetadataToken, i));
        Flow([new(own.MetadataToken, Result)], new(first.MetadataToken, Result));
    }

    // ---------- one method

    void Follow(MethodBase method, MethodBody body)
    {
        var stack = new Stack<Place[]>();
        var waiting = new Dictionary<int, Place[][]>();
        foreach (var handler in body.ExceptionHandlingClauses)
        {
            if (handler.Flags is ExceptionHandlingClauseOptions.Clause or ExceptionHandlingClauseOptions.Filter) waiting[handler.HandlerOffset] = [[]];
            if (handler.Flags == ExceptionHandlingClauseOptions.Filter) waiting[handler.FilterOffset] = [[]];
        }
        var (reached, first) = (true, method.IsStatic ? 1 : 0);
        foreach (var step in Instructions.Of(body.GetILAsByteArray()!))
        {
            if (waiting.Remove(step.At, out var there)) stack = Join(reached ? stack : null, there);
            else if (!reached) stack.Clear();
            reached = step.Code.FlowControl is not (FlowControl.Branch or FlowControl.Return or FlowControl.Throw);
            Do(step, method, stack, first);
            foreach (var target in step.Cases ?? (step.Code.OperandType is OperandType.InlineBrTarget or OperandType.ShortInlineBrTarget ? [step.Operand] : []))
                if (target > step.At) waiting[target] = [.. Join(stack, waiting.GetValueOrDefault(target)).Reverse()];
        }
    }

    /// <summary>Whoever comes from either side.</summary>
    static Stack<Place[]> Join(Stack<Place[]>? here, Place[][]? there)
    {
        if (here is null || there is null) return new(there ?? here?.Reverse().ToArray() ?? []);
        return new(here.Reverse().Zip(there, static (one, other) => one.Length == 0 ? other : other.Length == 0 ? one : [.. one.Union(other)]));
    }

    void Do(Instruction step, MethodBase method, Stack<Place[]> stack, int first)
    {
        var (name, own) = (step.Code.Name!, method.MetadataToken);
        if (step.Code.OperandType == OperandType.InlineMethod && step.Code.FlowControl == FlowControl.Call) Call(step, method, stack);
        else if (name == "ldstr") stack.Push([new(own, step.At, module.ResolveString(step.Operand))]);
        else if (name == "dup") stack.Push(stack.TryPeek(out var top) ? top : []);
        else if (name.StartsWith("ldarg")) stack.Push([new(own, Index(step) + first)]);
        else if (name.StartsWith("ldloc")) stack.Push([new(own, Variables + Index(step))]);
        else if (name.StartsWith("stloc")) Flow(Pop(stack), new(own, Variables + Index(step)));
        else if (name.StartsWith("starg")) Flow(Pop(stack), new(own, Index(step) + first));
        else if (name is "ldfld" or "ldsfld")
        {
            if (name == "ldfld") Pop(stack);
            stack.Push(Field(step, method) is { } field ? [field] : []);
        }
        else if (name is "stfld" or "stsfld")
        {
            var value = Pop(stack);
            if (name == "stfld") Pop(stack);
            if (Field(step, method) is { } field) Flow(value, field);
        }
        else if (name == "ldelem.ref")
        {
            Pop(stack);
        }
        else if (name is "castclass" or "isinst" or "nop" or "constrained." or "readonly." or "volatile.") { }
        else if (name == "ret")
        {
            if (method is MethodInfo { ReturnType: var type } && type != typeof(void)) Flow(Pop(stack), new(own, Result));
        }
        else
        {
            for (var i = Count(step.Code.StackBehaviourPop); i > 0; i--) Pop(stack);
            for (var i = Count(step.Code.StackBehaviourPush); i > 0; i--) stack.Push([]);
            if (name is "leave" or "leave.s" or "throw") stack.Clear();
        }
    }

    void Call(Instruction step, MethodBase method, Stack<Place[]> stack)
    {
        var called = Resolve(step, method) as MethodBase ?? throw new InvalidOperationException($"{method.DeclaringType}.{method.Name} calls nobody");
        var isNew = step.Code.Name == "newobj";
        var given = new Place[called.GetParameters().Length + 1][];
        for (var i = given.Length - 1; i > 0; i--) given[i] = Pop(stack);
        given[0] = isNew || called.IsStatic ? [] : Pop(stack);
        var isOurs = called.Module == module && called.DeclaringType != typeof(TextManager);
        if (called.Module == module) for (var i = 1; i < given.Length; i++) Flow(given[i], new(called.MetadataToken, i));
        if (called.DeclaringType == typeof(DefaultInterpolatedStringHandler)) Interpolate(called.Name, given);
        if (!isNew && ((called as MethodInfo)?.ReturnType ?? typeof(void)) == typeof(void)) return;
        stack.Push(isOurs && !isNew ? [new(called.MetadataToken, Result)]
            : called.DeclaringType == typeof(string) && called.Name == nameof(string.Concat)
                ? [.. given[1].Where(static place => place.Text is not null).Select(static place => place with { Text = place.Text!.TrimEnd(Open) + Open })]
            : called.Name == nameof(DefaultInterpolatedStringHandler.ToStringAndClear) && given[0] is [var made] && begun.Remove(made, out var text)
                && text.Length > 0 ? [new(method.MetadataToken, step.At, text + Open)]
            : []);
    }

    /// <summary>The texts that are being put together, by the variable that holds them: what each begins with.</summary>
    readonly Dictionary<Place, string> begun = [];

    void Interpolate(string what, Place[][] given)
    {
        if (given[0] is not [var made]) return;
        if (what == ".ctor") begun.Remove(made);
        else if (what.StartsWith("Append"))
            begun.TryAdd(made, what == nameof(DefaultInterpolatedStringHandler.AppendLiteral) && given[1] is [{ Text: { } text }] ? text : "");
    }

    Place? Field(Instruction step, MethodBase method) =>
        Resolve(step, method) is FieldInfo field && field.Module == module ? new(field.MetadataToken, 0) : null;

    MemberInfo? Resolve(Instruction step, MethodBase method) => module.ResolveMember(step.Operand,
        method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null, method.IsGenericMethod ? method.GetGenericArguments() : null);

    static Place[] Pop(Stack<Place[]> stack) => stack.TryPop(out var top) ? top : [];

    /// <summary>Of a variable or an argument: the short forms have it in their name.</summary>
    static int Index(Instruction step) => step.Code.OperandType == OperandType.InlineNone ? step.Code.Name![^1] - '0' : step.Operand;

    static int Count(StackBehaviour what) => what switch
    {
        StackBehaviour.Pop0 or StackBehaviour.Push0 => 0,
        StackBehaviour.Pop1_pop1 or StackBehaviour.Popi_pop1 or StackBehaviour.Popi_popi or StackBehaviour.Popi_popi8 or StackBehaviour.Popi_popr4
            or StackBehaviour.Popi_popr8 or StackBehaviour.Popref_pop1 or StackBehaviour.Popref_popi or StackBehaviour.Push1_push1 => 2,
        StackBehaviour.Popi_popi_popi or StackBehaviour.Popref_popi_popi or StackBehaviour.Popref_popi_popi8 or StackBehaviour.Popref_popi_popr4
            or StackBehaviour.Popref_popi_popr8 or StackBehaviour.Popref_popi_popref or StackBehaviour.Popref_popi_pop1 => 3,
        _ => 1,
    };
}
