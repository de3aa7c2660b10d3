using System.Reflection;
using System.Runtime.CompilerServices;
using Ordovan.Core.Var;
using Ordovan.GameLogic.Manager;

namespace ContentTool.Code;

/// <summary>
/// An analysis that follows texts through the client's code to the methods that receive them: through fields,
/// arguments, results and variables, but not through lists and delegates. This shows in which text table the game looks
/// for the keys of a column: if the code calls GetNameString(card.Name), the column Name has keys of "NameString".
/// </summary>
sealed class TextFlow : CodeFlow
{
    public const string AnyTable = "any table";

    /// <summary>The methods of the text manager, each with the text table in which it looks.</summary>
    static readonly Dictionary<string, string> tableOfMethod = new()
    {
        [nameof(TextManager.GetUIString)] = "UiString",
        [nameof(TextManager.GetSysString)] = "SystemString",
        [nameof(TextManager.GetNameString)] = "NameString",
        [nameof(TextManager.GetStringPlus)] = AnyTable,
        [nameof(TextManager.GetTaskString)] = "TaskString",
        [nameof(TextManager.GetBuffString)] = "BuffString",
        [nameof(TextManager.GetRegionString)] = "RegionString",
    };

    readonly Dictionary<Place, string> tableOfArgument = [];

    public TextFlow(Assembly assembly)
        : base(assembly.ManifestModule)
    {
        // Leave out lists of mixed values, which would connect everything with everything, and the text manager, whose
        // results are texts and not keys.
        foreach (
            var type in assembly
                .GetTypes()
                .Where(static type => type.Namespace != typeof(VarStore).Namespace && type != typeof(TextManager))
        )
        foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
        {
            ConnectOverride(method);
            if (method.GetMethodBody() is { } body)
                Follow(method, body);
        }
        foreach (var method in typeof(TextManager).GetMethods())
            if (tableOfMethod.TryGetValue(method.Name, out var table))
                tableOfArgument[new(method.MetadataToken, 1)] = table;
    }

    /// <summary>Returns the text tables in which the game looks for the value of a property.</summary>
    public HashSet<string> TablesOf(PropertyInfo property) =>
        property.GetMethod is { } get && get.Module == module ? TablesReachedFrom(new(get.MetadataToken, Result)) : [];

    /// <summary>
    /// Text keys in the code, or the beginnings of keys, with the tables in which the code looks for them.
    /// </summary>
    public IEnumerable<(string Place, string Key, HashSet<string> Tables)> Keys =>
        from place in flows.Keys
        where place.Text is not null
        let tables = TablesReachedFrom(place)
        where tables.Count > 0
        select ($"{module.ResolveMethod(place.Member)!.DeclaringType}", place.Text, tables);

    HashSet<string> TablesReachedFrom(Place from)
    {
        var tables = new HashSet<string>();
        var seen = new HashSet<Place> { from };
        var open = new Stack<Place>([from]);
        while (open.TryPop(out var place))
        {
            if (tableOfArgument.TryGetValue(place, out var table))
                tables.Add(table);
            else if (flows.TryGetValue(place, out var next))
                foreach (var other in next)
                    if (seen.Add(other))
                        open.Push(other);
        }
        return tables;
    }

    protected override void Call(Instruction step, MethodBase method, Stack<Place[]> stack)
    {
        var called =
            Resolve(step, method) as MethodBase
            ?? throw new InvalidOperationException($"{method.DeclaringType}.{method.Name} calls nobody");
        var isNew = step.Code.Name == "newobj";
        var given = PopArguments(called, isNew, stack);
        var isOurs = called.Module == module && called.DeclaringType != typeof(TextManager);
        if (called.Module == module)
            for (var i = 1; i < given.Length; i++)
                Flow(given[i], new(called.MetadataToken, i));
        var joined = BeginningOfJoinedText(step, method, called, given);
        if (!isNew && ((called as MethodInfo)?.ReturnType ?? typeof(void)) == typeof(void))
            return;
        stack.Push(isOurs && !isNew ? [new(called.MetadataToken, Result)] : joined);
    }

    // ---------- joined texts

    /// <summary>Texts that are being put together: the beginning of each, by the variable that holds it.</summary>
    readonly Dictionary<Place, string> begun = [];

    /// <summary>Returns the beginning of the text that a call puts together. Empty if it puts none together.</summary>
    Place[] BeginningOfJoinedText(Instruction step, MethodBase method, MethodBase called, Place[][] given)
    {
        if (called.DeclaringType == typeof(DefaultInterpolatedStringHandler))
            Interpolate(called.Name, given);
        if (called.DeclaringType == typeof(string) && called.Name == nameof(string.Concat))
            return
            [
                .. given[1]
                    .Where(static place => place.Text is not null)
                    .Select(static place => place with { Text = place.Text!.TrimEnd(Wildcard) + Wildcard }),
            ];
        var isComplete = called.Name == nameof(DefaultInterpolatedStringHandler.ToStringAndClear);
        if (isComplete && given[0] is [var made] && begun.Remove(made, out var text) && text.Length > 0)
            return [new(method.MetadataToken, step.At, text + Wildcard)];
        return [];
    }

    void Interpolate(string what, Place[][] given)
    {
        if (given[0] is not [var made])
            return;
        if (what == ".ctor")
            begun.Remove(made);
        else if (what.StartsWith("Append"))
            begun.TryAdd(
                made,
                what == nameof(DefaultInterpolatedStringHandler.AppendLiteral) && given[1] is [{ Text: { } text }]
                    ? text
                    : ""
            );
    }
}
