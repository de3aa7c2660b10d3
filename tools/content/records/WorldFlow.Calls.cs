using System.Reflection;
using ContentTool.Code;

namespace ContentTool.Records;

// The effect of each instruction on the places on the stack.
partial class WorldFlow
{
    Place NewPlace() => new(within.MetadataToken, --lastSlot, Context: context);

    /// <summary>Returns a single place that receives everything from the given ones.</summary>
    Place Gather(Place[] places)
    {
        if (places is [var only] && only.Part != Function)
            return only;
        var slot = NewPlace();
        Flow(places, slot);
        return slot;
    }

    protected override void Apply(Instruction step, MethodBase method, Stack<Place[]> stack)
    {
        var name = step.Code.Name!;
        if (name is "ldc.i4.0" || name == "ldstr" && module.ResolveString(step.Operand).Length == 0)
        {
            emptyValueStart = step.At;
            emptyValueEnd = step.Next;
        }
        else if (step.At == emptyValueEnd && (name == "box" || name.StartsWith("conv")))
            emptyValueEnd = step.Next;

        if (
            name.StartsWith("ldarg")
            && caller?.Method == method.MetadataToken
            && caller.Given.ElementAtOrDefault(PartOfArgument(step, method)) is { } given
        )
            stack.Push(given);
        else if (name is "ldftn" or "ldvirtftn")
        {
            if (name == "ldvirtftn")
                Pop(stack);
            var target = (MethodBase)Resolve(step, method)!;
            if (target.Module == module && IsMade(target) && caller is not null)
                methodsToFollow.Enqueue((target, caller));
            stack.Push(
                target.Module == module
                    ? [new(target.MetadataToken, Function, Context: IsMade(target) ? context : 0)]
                    : []
            );
        }
        else if (name == "ldsfld" && Resolve(step, method) is FieldInfo { DeclaringType.Namespace: "Common" } shared)
            stack.Push(NamesIn(shared));
        else if (name is "ldfld" or "ldflda" or "ldsflda")
        {
            var of = name == "ldsflda" ? [] : Pop(stack);
            // The fields of a tuple belong to another module. Treat each as everything that the tuple holds.
            stack.Push(Field(step, method) is { } field ? [field] : of);
        }
        else if (name is "stobj" or "stind.ref" || name == "stfld" && Field(step, method) is null)
        {
            var value = Pop(stack);
            foreach (var place in Pop(stack))
                Flow(value, place);
        }
        else if (name.StartsWith("stloc") && locals[Index(step)].LocalType.IsByRefLike)
        {
            // A span is a part of a list, so what is written into the span is also in the list.
            var value = Pop(stack);
            var local = new Place(method.MetadataToken, Variables + Index(step), Context: context);
            Flow(value, local);
            foreach (var place in value)
                if (place.Text is null)
                    Flow([local], place);
        }
        else if (name is "ldobj" or "ldind.ref" or "box" or "unbox.any") { }
        else if (name == "newarr")
        {
            Pop(stack);
            stack.Push([NewPlace()]);
        }
        else if (name is "stelem.ref" or "stelem")
        {
            var value = Pop(stack);
            Pop(stack);
            foreach (var place in Pop(stack))
                Flow(value, place);
        }
        else if (name is "ldelem" or "ldelema")
            Pop(stack);
        else
            base.Apply(step, method, stack);
    }

    /// <summary>Returns the names in a field that client and server share: a text or a list of texts.</summary>
    static Place[] NamesIn(FieldInfo shared) =>
        shared.FieldType == typeof(string) || shared.FieldType == typeof(string[])
            ? [.. (shared.GetValue(null) as string[] ?? [(string)shared.GetValue(null)!]).Select(Place.OfText)]
            : [];

    /// <summary>
    /// The character that this analysis appends to a column's name if only 0 or an empty text is written into the
    /// column.
    /// </summary>
    const char Emptied = '\0';

    /// <summary>Returns whether the last argument of a call is always 0 or an empty text.</summary>
    bool PassesEmptyValue(Instruction call) => emptyValueEnd == call.At && joinedAt <= emptyValueStart;

    /// <summary>
    /// Returns whether the compiler has made this member for a lambda, a local function or an iterator. It then belongs
    /// to the method around it.
    /// </summary>
    static bool IsMade(MemberInfo member) =>
        member.Name.StartsWith('<') || (member.DeclaringType?.Name.StartsWith('<') ?? false);

    protected override Place? Field(Instruction step, MethodBase method)
    {
        var field = base.Field(step, method);
        return field is { } shared && home != 0 && Resolve(step, method)!.DeclaringType!.Name.StartsWith('<')
            ? shared with
            {
                Context = home,
            }
            : field;
    }

    protected override void Call(Instruction step, MethodBase method, Stack<Place[]> stack)
    {
        var called = (MethodBase)Resolve(step, method)!;
        var parameters = called.GetParameters();
        var isNew = step.Code.Name == "newobj";
        var given = PopArguments(called, isNew, stack);
        var type = called.DeclaringType!;
        var isDelegate = typeof(Delegate).IsAssignableFrom(type);
        var returns = isNew ? type : (called as MethodInfo)?.ReturnType ?? typeof(void);
        Place[] result;
        if (isNew && isDelegate)
            result = given[2];
        else if (isDelegate)
        {
            result = [NewPlace()];
            if (called.Name == "Invoke")
                Invoke(given[0], given[1..], result[0]);
            else
                foreach (var places in given)
                    Flow(places, result[0]);
        }
        else if (type == typeof(ValueTuple<string, object>) && called.IsConstructor)
        {
            // A column's name with the value for its cell: only the name is of interest.
            result = PassesEmptyValue(step)
                ? [.. given[1].Select(static name => name with { Text = name.Text + Emptied })]
                : given[1];
            foreach (var place in given[0])
                Flow(result, place);
        }
        // The compiler fills lists of arguments with these methods.
        else if (type.Name == "<PrivateImplementationDetails>")
            result = [.. given.SelectMany(static places => places)];
        else if (UseProperty(step, called))
            result = [];
        else if (
            type.Namespace is World or "Server" or "Common"
            && UseNames(step, called, parameters, given) is { } named
        )
            result = named;
        else if (called.Module == module && type.Name != "Table`1")
            result = CallOwnMethod(called, parameters, given, isNew);
        else
            result = Join(called, parameters, given) ?? CallOutside(called, given, returns, isNew);
        if (returns != typeof(void))
            stack.Push([.. result, .. PlacesOf(returns)]);
    }

    // ---------- other calls

    Place[] CallOwnMethod(MethodBase called, ParameterInfo[] parameters, Place[][] given, bool isNew)
    {
        var to = IsMade(called) ? caller : null;
        var words = called.IsVirtual
            ? []
            : given.Select(places => places is [{ Text: { } text }] && names.IsKnown(text) ? places : null).ToArray();
        if (Array.Exists(words, static word => word is not null))
        {
            var around = IsMade(called) ? home : 0;
            var key = $"{called.MetadataToken} {around} {string.Join('|', words.Select(static word => word?[0].Text))}";
            if (!callers.TryGetValue(key, out to))
                callers[key] = to = new(
                    callers.Count + 1,
                    called.MetadataToken,
                    words,
                    around != 0 ? around : callers.Count + 1
                );
        }
        if (to is not null)
            methodsToFollow.Enqueue((called, to));
        var number = to?.Number ?? 0;
        for (var i = 1; i < given.Length; i++)
        {
            var argument = new Place(called.MetadataToken, i, Context: number);
            Flow(given[i], argument);
            if (parameters[i - 1].ParameterType.IsByRef)
                foreach (var place in given[i])
                    if (place.Text is null)
                        Flow([argument], place);
        }
        if (!isNew)
            return [new(called.MetadataToken, Result, Context: number)];
        // An iterator keeps its results in the field for its current value.
        if (!IsMade(called) || called.DeclaringType!.GetField("<>2__current", All) is not { } current)
            return [];
        if (caller is not null)
            foreach (var part in called.DeclaringType.GetMethods(All))
                methodsToFollow.Enqueue((part, caller));
        return [new(current.MetadataToken, 0, Context: home)];
    }

    void Invoke(Place[] functions, Place[][] given, Place result)
    {
        var at = NewPlace();
        invocations[at] = new(given, result);
        Flow(functions, at);
    }

    /// <summary>
    /// How values pass through a method of a library, such as those of List and Enumerable. In each array, 0 is the
    /// object itself, and the arguments follow.
    /// </summary>
    /// <param name="Types">The type parameters in the type of each argument; for a delegate, those in the type of its
    /// result.</param>
    /// <param name="DelegateArguments">For each delegate, the type parameters in the types of its own arguments.</param>
    /// <param name="Result">The type parameters in the type of the result.</param>
    /// <param name="CanReceive">Whether the method can store values in the argument.</param>
    sealed record Shape(
        HashSet<Type>[] Types,
        HashSet<Type>[]?[] DelegateArguments,
        HashSet<Type> Result,
        bool[] CanReceive
    );

    readonly Dictionary<(MethodBase, bool), Shape> shapes = [];

    Shape ShapeOf(MethodBase called, bool isNew)
    {
        if (shapes.TryGetValue((called, isNew), out var known))
            return known;
        var general = called.DeclaringType is { IsGenericType: true } type
            ? (MethodBase)type.GetGenericTypeDefinition().GetMemberWithSameMetadataDefinitionAs(called)
            : called;
        if (general is MethodInfo { IsGenericMethod: true } generic)
            general = generic.GetGenericMethodDefinition();
        var parameters = general.GetParameters();
        var functions = parameters
            .Select(static p => p.ParameterType)
            .Select(static type => typeof(Delegate).IsAssignableFrom(type) ? type.GetMethod("Invoke") : null)
            .Prepend(null)
            .ToArray();
        HashSet<Type> own = [.. general.DeclaringType!.GetGenericArguments()];
        return shapes[(called, isNew)] = new(
            [own, .. parameters.Select((p, i) => TypesIn(functions[i + 1]?.ReturnType ?? p.ParameterType))],
            [
                .. functions.Select(static function =>
                    function?.GetParameters().Select(static p => TypesIn(p.ParameterType)).ToArray()
                ),
            ],
            isNew ? own : TypesIn((general as MethodInfo)?.ReturnType ?? typeof(void)),
            // Values can pass into the object itself, such as a list, and into arguments that the method writes.
            [
                !called.IsStatic && !isNew,
                .. parameters.Select(
                    (p, i) =>
                        functions[i + 1] is null
                        && (
                            p.ParameterType is { IsByRef: true } or { IsByRefLike: true }
                            || i == 0 && (general as MethodInfo)?.ReturnType == typeof(void)
                        )
                ),
            ]
        );
    }

    Place[] CallOutside(MethodBase called, Place[][] given, Type returns, bool isNew)
    {
        // Without any known values there is no result, except for a new list, which is filled later.
        if (!(isNew && returns.IsGenericType) && !Array.Exists(given, static places => places.Length > 0))
            return [];
        var shape = ShapeOf(called, isNew);
        var result = NewPlace();
        // The result of a delegate can be passed to another delegate, or to the same one at its next call.
        var sources = given.Select((places, i) => shape.DelegateArguments[i] is null ? places : [NewPlace()]).ToArray();
        for (var i = 0; i < given.Length; i++)
        {
            if (shape.DelegateArguments[i] is { } types)
                Invoke(given[i], [.. types.Select(ValuesOf)], sources[i][0]);
            if (shape.Types[i].Overlaps(shape.Result))
                Flow(sources[i], result);
            for (var to = 0; to < given.Length; to++)
                if (to != i && shape.CanReceive[to] && shape.Types[i].Overlaps(shape.Types[to]))
                    foreach (var place in given[to])
                        if (place.Text is null)
                            Flow(sources[i], place);
        }
        return returns.IsByRef || returns.IsByRefLike ? [.. given.SelectMany(static places => places)] : [result];

        Place[] ValuesOf(HashSet<Type> types) =>
            [.. sources.Where((_, from) => shape.Types[from].Overlaps(types)).SelectMany(static places => places)];
    }

    static HashSet<Type> TypesIn(Type type) =>
        type.IsGenericParameter ? [type]
        : type.HasElementType ? TypesIn(type.GetElementType()!)
        : type.IsGenericType ? [.. type.GetGenericArguments().SelectMany(TypesIn)]
        : [];
}
