using System.Reflection;
using System.Reflection.Emit;

namespace ContentTool.Code;

/// <summary>
/// A place that can hold a value: a field, or an argument, the result or a variable of a method; or a text in the code.
/// </summary>
/// <param name="Member">The number that the compiled module gives the field or the method.</param>
/// <param name="Part">0 for a field. In a method, arguments are counted from 0, which is the object itself if there is
/// one. <see cref="CodeFlow.Result"/> is the result, and variables begin at <see cref="CodeFlow.Variables"/>.</param>
/// <param name="Context">Distinguishes the calls of one method by different callers; 0 if they are treated
/// alike.</param>
readonly record struct Place(int Member, int Part, string? Text = null, int Context = 0)
{
    /// <summary>Returns a place for a text that doesn't stand in a method.</summary>
    public static Place OfText(string text) => new(Member: 0, Part: 0, text);
}

/// <summary>
/// An analysis of the compiled code of methods, to find out where each value can come from. The stack holds places
/// instead of values, and <see cref="flows"/> leads from each place to those that receive its value. Subclasses decide
/// what happens in calls.
/// </summary>
abstract class CodeFlow(Module module)
{
    protected const BindingFlags All =
        BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.Static
        | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;

    /// <summary>The <see cref="Place.Part"/> of a method's result.</summary>
    public const int Result = -1;

    /// <summary>The <see cref="Place.Part"/> of a method's first variable.</summary>
    public const int Variables = 1000;

    /// <summary>
    /// The character that stands for the unknown rest of a text of which only the beginning is known.
    /// </summary>
    public const char Wildcard = '*';

    protected readonly Module module = module;
    protected readonly Dictionary<Place, HashSet<Place>> flows = [];
    protected int context;

    /// <summary>Offset in the method at which branches were last merged.</summary>
    protected int joinedAt;

    protected virtual void Flow(Place[] from, Place to)
    {
        foreach (var place in from)
            (flows.TryGetValue(place, out var next) ? next : flows[place] = []).Add(to);
    }

    /// <summary>
    /// Connects the arguments and the result of an overriding method with those of the method that it overrides,
    /// because callers only name the latter. Other methods are ignored.
    /// </summary>
    protected void ConnectOverride(MethodBase method)
    {
        if (method is not MethodInfo { IsVirtual: true } own)
            return;
        var first = own.GetBaseDefinition();
        if (first == own || first.Module != module)
            return;
        for (var i = 1; i <= own.GetParameters().Length; i++)
            Flow([new(first.MetadataToken, i)], new(own.MetadataToken, i));
        Flow([new(own.MetadataToken, Result)], new(first.MetadataToken, Result));
    }

    /// <summary>Records between which places the code of a method moves values.</summary>
    protected void Follow(MethodBase method, MethodBody body)
    {
        var stack = new Stack<Place[]>();
        // The stacks with which jumps reach a later instruction.
        var stacksByTarget = new Dictionary<int, Place[][]>();
        foreach (var handler in body.ExceptionHandlingClauses)
        {
            if (handler.Flags is ExceptionHandlingClauseOptions.Clause or ExceptionHandlingClauseOptions.Filter)
                stacksByTarget[handler.HandlerOffset] =
                [
                    [],
                ];
            if (handler.Flags == ExceptionHandlingClauseOptions.Filter)
                stacksByTarget[handler.FilterOffset] =
                [
                    [],
                ];
        }
        joinedAt = 0;
        var reached = true;
        foreach (var step in Instructions.Of(body.GetILAsByteArray()!))
        {
            if (stacksByTarget.Remove(step.At, out var stackOfBranch))
            {
                stack = MergeStacks(reached ? stack : null, stackOfBranch);
                joinedAt = step.At;
            }
            else if (!reached)
                stack.Clear();
            reached = step.Code.FlowControl is not (FlowControl.Branch or FlowControl.Return or FlowControl.Throw);
            Apply(step, method, stack);
            foreach (
                var target in step.Cases
                    ?? (
                        step.Code.OperandType is OperandType.InlineBrTarget or OperandType.ShortInlineBrTarget
                            ? [step.Operand]
                            : []
                    )
            )
                if (target > step.At)
                    stacksByTarget[target] =
                    [
                        .. MergeStacks(stack, stacksByTarget.GetValueOrDefault(target)).Reverse(),
                    ];
        }
    }

    /// <summary>Merges the stacks of two branches. Each entry then has the places of both.</summary>
    static Stack<Place[]> MergeStacks(Stack<Place[]>? here, Place[][]? there)
    {
        if (here is null || there is null)
            return new(there ?? here?.Reverse().ToArray() ?? []);
        return new(
            here.Reverse()
                .Zip(there, static (one, other) => one.Length == 0 ? other
                    : other.Length == 0 ? one
                    : [.. one.Union(other)])
        );
    }

    protected abstract void Call(Instruction step, MethodBase method, Stack<Place[]> stack);

    /// <summary>Applies an instruction to the places on the stack.</summary>
    protected virtual void Apply(Instruction step, MethodBase method, Stack<Place[]> stack)
    {
        var name = step.Code.Name!;
        var own = method.MetadataToken;
        if (step.Code.OperandType == OperandType.InlineMethod && step.Code.FlowControl == FlowControl.Call)
            Call(step, method, stack);
        else if (name == "ldstr")
            stack.Push([new(own, step.At, module.ResolveString(step.Operand))]);
        else if (name == "dup")
            stack.Push(stack.TryPeek(out var top) ? top : []);
        else if (name.StartsWith("ldarg"))
            stack.Push([new(own, PartOfArgument(step, method), Context: context)]);
        else if (name.StartsWith("ldloc"))
            stack.Push([new(own, Variables + Index(step), Context: context)]);
        else if (name.StartsWith("stloc"))
            Flow(Pop(stack), new(own, Variables + Index(step), Context: context));
        else if (name.StartsWith("starg"))
            Flow(Pop(stack), new(own, PartOfArgument(step, method), Context: context));
        else if (name is "ldfld" or "ldsfld")
        {
            if (name == "ldfld")
                Pop(stack);
            stack.Push(Field(step, method) is { } field ? [field] : []);
        }
        else if (name is "stfld" or "stsfld")
        {
            var value = Pop(stack);
            if (name == "stfld")
                Pop(stack);
            if (Field(step, method) is { } field)
                Flow(value, field);
        }
        else if (name == "ldelem.ref")
            Pop(stack);
        else if (name is "castclass" or "isinst" or "nop" or "constrained." or "readonly." or "volatile.") { }
        else if (name == "ret")
        {
            if (method is MethodInfo { ReturnType: var type } && type != typeof(void))
                Flow(Pop(stack), new(own, Result, Context: context));
        }
        else
        {
            for (var i = CountValues(step.Code.StackBehaviourPop); i > 0; i--)
                Pop(stack);
            for (var i = CountValues(step.Code.StackBehaviourPush); i > 0; i--)
                stack.Push([]);
            if (name is "leave" or "leave.s" or "throw")
                stack.Clear();
        }
    }

    // ---------- reading instructions

    protected virtual Place? Field(Instruction step, MethodBase method) =>
        Resolve(step, method) is FieldInfo field && field.Module == module ? new(field.MetadataToken, 0) : null;

    readonly Dictionary<int, MemberInfo> resolved = [];

    protected MemberInfo? Resolve(Instruction step, MethodBase method)
    {
        if (method.DeclaringType is { IsGenericType: true } || method.IsGenericMethod)
            return module.ResolveMember(
                step.Operand,
                method.DeclaringType?.GetGenericArguments(),
                method.IsGenericMethod ? method.GetGenericArguments() : null
            );
        return resolved.TryGetValue(step.Operand, out var known)
            ? known
            : resolved[step.Operand] = module.ResolveMember(step.Operand)!;
    }

    protected static Place[] Pop(Stack<Place[]> stack) => stack.TryPop(out var top) ? top : [];

    /// <summary>
    /// Takes the arguments of a call from the stack. The first entry is the object whose method is called, and empty
    /// for static methods and new objects.
    /// </summary>
    protected static Place[][] PopArguments(MethodBase called, bool isNew, Stack<Place[]> stack)
    {
        var given = new Place[called.GetParameters().Length + 1][];
        for (var i = given.Length - 1; i > 0; i--)
            given[i] = Pop(stack);
        given[0] = isNew || called.IsStatic ? [] : Pop(stack);
        return given;
    }

    /// <summary>
    /// Returns the number of a variable or an argument. Short instructions, such as ldarg.0, have it in their name.
    /// </summary>
    protected static int Index(Instruction step) =>
        step.Code.OperandType == OperandType.InlineNone ? step.Code.Name![^1] - '0' : step.Operand;

    /// <summary>Returns the <see cref="Place.Part"/> of the argument that an instruction uses.</summary>
    protected static int PartOfArgument(Instruction step, MethodBase method) => Index(step) + (method.IsStatic ? 1 : 0);

    static int CountValues(StackBehaviour what) =>
        what switch
        {
            StackBehaviour.Pop0 or StackBehaviour.Push0 => 0,
            StackBehaviour.Pop1_pop1
            or StackBehaviour.Popi_pop1
            or StackBehaviour.Popi_popi
            or StackBehaviour.Popi_popi8
            or StackBehaviour.Popi_popr4
            or StackBehaviour.Popi_popr8
            or StackBehaviour.Popref_pop1
            or StackBehaviour.Popref_popi
            or StackBehaviour.Push1_push1 => 2,
            StackBehaviour.Popi_popi_popi
            or StackBehaviour.Popref_popi_popi
            or StackBehaviour.Popref_popi_popi8
            or StackBehaviour.Popref_popi_popr4
            or StackBehaviour.Popref_popi_popr8
            or StackBehaviour.Popref_popi_popref
            or StackBehaviour.Popref_popi_pop1 => 3,
            _ => 1,
        };
}
