/*
 * Fills the marked fields of a view by reflection, and checks the same marks against the layouts
 * without creating a view. Both ways start at ChildrenOf, which turns the attributes of a class
 * into a cached array of fields and paths. Bind then looks the paths up among live objects and
 * logs what is missing, while Faults looks them up among layout nodes and returns what is missing
 * as a list. The cache is a plain dictionary without a lock, so calls must not overlap on several
 * threads.
 */
using System.Reflection;

namespace Engine;

/// <summary>
/// The connection between the fields of windows and cells and the objects of their layouts. The fields are looked up
/// once per class.
/// </summary>
static class LayoutBinding
{
    /// <summary>A field of a class, and the path of the object in the layout that it gets.</summary>
    sealed record Child(FieldInfo Field, Type Type, string Path, bool Optional, int From, int To)
    {
        public bool IsArray => Field.FieldType.IsArray;
        /// <summary>
        /// Both ends count: "Star{0}" with From 1 and To 3 gives Star1, Star2 and Star3. A field
        /// that isn't an array has just its one path.
        /// </summary>
        public IEnumerable<string> Paths =>
            IsArray ? Enumerable.Range(From, To - From + 1).Select(i => string.Format(Path, i)) : [Path];
    }

    static readonly Dictionary<Type, Child[]> childrenByType = [];

    public static void Bind(object view, SceneObject root)
    {
        foreach (var child in ChildrenOf(view.GetType()))
        {
            if (!child.IsArray)
            {
                child.Field.SetValue(view, Find(view, root, child, child.Path));
                continue;
            }
            // The array starts at 0 whatever From is, so with From 1 the object numbered 1 is at
            // index 0. Optional objects that are missing leave null at their index.
            var values = Array.CreateInstance(child.Type, child.To - child.From + 1);
            foreach (var (i, path) in child.Paths.Index())
                values.SetValue(Find(view, root, child, path), i);
            child.Field.SetValue(view, values);
        }
    }

    static object? Find(object view, SceneObject root, Child child, string path)
    {
        // An empty path means the root itself. GetPath makes it from ".".
        var transform = path == "" ? root.Transform : root.Transform.Find(path);
        object? value = null;
        if (transform is not null)
            value = child.Type == typeof(SceneObject) ? transform.Owner : FindPart(transform.Owner, child.Type);
        // A missing child is only logged. The field is still set, to null, and the remaining
        // fields are bound.
        if (value is null && !child.Optional)
            Log.Error(
                $"{view.GetType().Name}: {(transform is null ? "no child" : $"no {child.Type.Name} on")} \"{path}\" in {root.Name}"
            );
        return value;
    }

    static Component? FindPart(SceneObject sceneObject, Type type)
    {
        // The first match in the order of Parts wins. Derived types match too, so a field of type
        // Collider can receive a BoxCollider.
        foreach (var part in sceneObject.Parts)
            if (type.IsInstanceOfType(part))
                return part;
        return null;
    }

    /// <inheritdoc cref="Layouts.Faults"/>
    public static List<LayoutException> Faults(Assembly code)
    {
        var faults = new List<LayoutException>();
        // Sorting makes the order of the faults independent of the order in which the names are
        // stored.
        foreach (var name in Layouts.Names.Order(StringComparer.Ordinal))
            CollectFaults(faults, () => FindFaults(Layouts.Read(name), faults));
        foreach (var type in code.GetTypes())
        {
            if (type.GetCustomAttribute<LayoutAttribute>(inherit: false) is not { } layout)
                continue;
            // Each class has its own check, so a layout that can't be read ends only this one and
            // the next class is still examined.
            CollectFaults(faults, () =>
            {
                var wholeLayout = Layouts.Read(layout.Name);
                var root = wholeLayout.Find(layout.Root);
                if (root is null)
                    faults.Add(wholeLayout.Fault($"there is no \"{layout.Root}\", which {type.Name} wants"));
                else
                    foreach (var child in ChildrenOf(type))
                        FindFaults(type, root, child, faults);
            });
        }
        return faults;
    }

    static void FindFaults(Type type, LayoutNode root, Child child, List<LayoutException> faults)
    {
        foreach (var path in child.Paths)
        {
            var node = root.Find(path);
            if (node is null)
            {
                if (!child.Optional)
                    faults.Add(root.Fault($"there is no \"{path}\", which {type.Name}.{child.Field.Name} wants"));
            }
            else if (!node.Has(child.Type))
                faults.Add(
                    node.Fault($"\"{path}\" has no {child.Type.Name}, which {type.Name}.{child.Field.Name} wants")
                );
        }
    }

    /// <summary>Finds unknown kinds and cells, including those in parts of a layout that no class binds.</summary>
    static void FindFaults(LayoutNode node, List<LayoutException> faults)
    {
        // Listing the components throws if one is unknown.
        CollectFaults(faults, () => _ = LayoutKinds.PartsOf(node).ToList());
        if (node["cell"] is { } cell && !Layouts.Names.Contains(cell))
            faults.Add(node.Fault($"no cell layout '{cell}'"));
        // Each child gets its own CollectFaults call in the recursion, so an unknown kind in one
        // branch doesn't hide faults in its siblings.
        foreach (var child in node.Children)
            FindFaults(child, faults);
    }

    static void CollectFaults(List<LayoutException> faults, Action check)
    {
        try
        {
            check();
        }
        catch (LayoutException e)
        {
            // The same exception can come up repeatedly, once for the layout's own name and again
            // for each class bound to it. It is listed once, by message.
            if (!faults.Exists(fault => fault.Message == e.Message))
                faults.Add(e);
        }
    }

    /// <summary>Returns the bound fields of a class and its base classes. Each class is read only once.</summary>
    static Child[] ChildrenOf(Type type)
    {
        if (childrenByType.TryGetValue(type, out var children))
            return children;
        var result = new List<Child>();
        // Reflection doesn't return private fields of base classes for a derived type. So each
        // level reads only its own fields, and the recursion below adds the inherited ones without
        // duplicates.
        foreach (
            var field in type.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
            )
        )
            if (field.GetCustomAttribute<ChildAttribute>() is { } child)
                result.Add(
                    new(
                        field,
                        field.FieldType.GetElementType() ?? field.FieldType,
                        GetPath(field, child),
                        child.Optional,
                        child.From,
                        child.To
                    )
                );
        if (type.BaseType is { } inherited && inherited != typeof(object))
            result.AddRange(ChildrenOf(inherited));
        return childrenByType[type] = [.. result];
    }

    static string GetPath(FieldInfo field, ChildAttribute child)
    {
        // Without a path, a field named title looks for a child "title", so renaming the field
        // changes what it binds to.
        if (child.Path == "")
            return field.Name;
        return child.Path == "." ? "" : child.Path;
    }
}
