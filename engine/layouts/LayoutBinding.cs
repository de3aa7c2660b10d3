using System.Reflection;

namespace Engine;

/// <summary>
/// The connection between the fields of windows and cells and the objects of their layouts. The fields are looked up
/// once per class.
/// </summary>
static class LayoutBinding
{
    sealed record Child(FieldInfo Field, Type Wanted, string Path, bool Optional, int From, int To)
    {
        public bool Many => Field.FieldType.IsArray;
        public IEnumerable<string> Paths =>
            Many ? Enumerable.Range(From, To - From + 1).Select(i => string.Format(Path, i)) : [Path];
    }

    static readonly Dictionary<Type, Child[]> known = [];

    public static void Bind(object view, SceneObject root)
    {
        foreach (var child in ChildrenOf(view.GetType()))
        {
            if (!child.Many)
            {
                child.Field.SetValue(view, Find(view, root, child, child.Path));
                continue;
            }
            var all = Array.CreateInstance(child.Wanted, child.To - child.From + 1);
            for (var i = 0; i < all.Length; i++)
                all.SetValue(Find(view, root, child, string.Format(child.Path, child.From + i)), i);
            child.Field.SetValue(view, all);
        }
    }

    static object? Find(object view, SceneObject root, Child child, string path)
    {
        var found = path == "" ? root.Transform : root.Transform.Find(path);
        object? wanted =
            found is null ? null
            : child.Wanted == typeof(SceneObject) ? found.Owner
            : FindPart(found.Owner, child.Wanted);
        if (wanted is null && !child.Optional)
            Log.Error(
                $"{view.GetType().Name}: {(found is null ? "no child" : $"no {child.Wanted.Name} on")} \"{path}\" in {root.Name}"
            );
        return wanted;
    }

    static Component? FindPart(SceneObject o, Type type)
    {
        foreach (var part in o.Parts)
            if (type.IsInstanceOfType(part))
                return part;
        return null;
    }

    public static List<LayoutException> Faults(Assembly code)
    {
        var faults = new List<LayoutException>();
        foreach (var name in Layouts.Names.Order(StringComparer.Ordinal))
            CollectFaults(faults, () => FindFaults(Layouts.Read(name), faults));
        foreach (var type in code.GetTypes())
        {
            if (type.GetCustomAttribute<LayoutAttribute>(false) is not { } layout)
                continue;
            CollectFaults(faults, () =>
            {
                var whole = Layouts.Read(layout.Name);
                var root = Layouts.Read(layout.Name).Find(layout.Root);
                if (root is null)
                    faults.Add(whole.Fault($"there is no \"{layout.Root}\", which {type.Name} wants"));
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
            else if (!node.Has(child.Wanted))
                faults.Add(
                    node.Fault($"\"{path}\" has no {child.Wanted.Name}, which {type.Name}.{child.Field.Name} wants")
                );
        }
    }

    /// <summary>Finds unknown kinds and cells, including those in parts of a layout that no class binds.</summary>
    static void FindFaults(LayoutNode node, List<LayoutException> faults)
    {
        CollectFaults(faults, () => _ = LayoutKinds.PartsOf(node).Count());
        if (node["cell"] is { } cell && !Layouts.Names.Contains(cell))
            faults.Add(node.Fault($"no cell layout '{cell}'"));
        foreach (var child in node.Children)
            FindFaults(child, faults);
    }

    static void CollectFaults(List<LayoutException> faults, Action look)
    {
        try
        {
            look();
        }
        catch (LayoutException e)
        {
            if (!faults.Exists(known => known.Message == e.Message))
                faults.Add(e);
        }
    }

    /// <summary>Returns the bound fields of a class and its base classes. Each class is read only once.</summary>
    static Child[] ChildrenOf(Type type)
    {
        if (known.TryGetValue(type, out var children))
            return children;
        var found = new List<Child>();
        foreach (
            var field in type.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
            )
        )
            if (field.GetCustomAttribute<ChildAttribute>() is { } child)
                found.Add(
                    new(
                        field,
                        field.FieldType.GetElementType() ?? field.FieldType,
                        child.Path == "" ? field.Name
                            : child.Path == "." ? ""
                            : child.Path,
                        child.Optional,
                        child.From,
                        child.To
                    )
                );
        if (type.BaseType is { } inherited && inherited != typeof(object))
            found.AddRange(ChildrenOf(inherited));
        return known[type] = [.. found];
    }
}
