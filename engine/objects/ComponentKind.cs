/*
 * Finds by reflection which hooks a component class overrides and keeps them as one bit each, so
 * that Component.Call can skip the others without repeating the lookup.
 */
using System.Reflection;

namespace Engine;

/// <summary>The hooks that a component class overrides, determined once per class. Only these are called.</summary>
sealed class ComponentKind
{
    static readonly Dictionary<Type, ComponentKind> kinds = [];
    readonly uint hooks;

    ComponentKind(Type type)
    {
        foreach (var hook in Enum.GetValues<Hook>())
        {
            // Paused and Resumed both lead to WhenPaused, so one override sets both bits. Other
            // names must match exactly: Frame looks for WhenFrame.
            var (name, parameters) = hook switch
            {
                Hook.Paused or Hook.Resumed => (nameof(Component.WhenPaused), [typeof(bool)]),
                Hook.Image => (nameof(Component.WhenImage), [typeof(RenderTarget), typeof(RenderTarget)]),
                _ => ("When" + hook, Type.EmptyTypes),
            };
            var method = type.GetMethod(
                name,
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic,
                parameters
            );
            // Inherited methods are found too. The declaring class tells a real override from the
            // base declaration.
            if (
                method is not null
                && method.DeclaringType != typeof(Component)
                && method.DeclaringType != typeof(CanvasPart)
            )
                hooks |= 1u << (int)hook;
        }
    }

    public bool Has(Hook hook) => (hooks & (1u << (int)hook)) != 0;

    public static ComponentKind Of(Type type)
    {
        if (!kinds.TryGetValue(type, out var kind))
            kinds[type] = kind = new ComponentKind(type);
        return kind;
    }
}
