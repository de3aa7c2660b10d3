using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;

namespace Drive;

/// <summary>
/// The classes of the windows, their parts and the cells on the screen, with the layout files that they were built
/// from.
/// </summary>
sealed class LayoutClasses : IDisposable
{
    readonly ConditionalWeakTable<SceneObject, Type> classes = [];

    public LayoutClasses() => Layouts.Bound = Remember;

    public void Dispose() => Layouts.Bound = null;

    /// <summary>Returns the class and the layout file of an object, or nothing if no class belongs to it.</summary>
    public string Describe(SceneObject o)
    {
        if (!classes.TryGetValue(o, out var type))
            return "";
        var layout = type.GetCustomAttribute<LayoutAttribute>()?.Name ?? o.Name.Replace("(Clone)", "");
        return Layouts.Names.Contains(layout)
            ? $" <- class {type.Name}, content/layouts/{Layouts.Read(layout).File}"
            : $" <- class {type.Name}";
    }

    /// <summary>Keeps the first class of an object. A window comes before the parts that share its root.</summary>
    void Remember(object view, SceneObject root) => classes.TryAdd(root, view.GetType());
}
