using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>
/// The copying of objects with their <see cref="SavedAttribute"/> values. References within the copied tree point to
/// the copies, all others stay the same. Plain objects and lists are copied too, so that two copies never share one.
/// </summary>
static class Copier
{
    static readonly Dictionary<Type, SavedValue[]> savedOf = [];
    static readonly Dictionary<Type, FieldInfo[]> linksOf = [];
    static readonly Func<object, object> clone = typeof(object)
        .GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!
        .CreateDelegate<Func<object, object>>();

    sealed record SavedValue(FieldInfo? Field, PropertyInfo? Property)
    {
        public object? Get(object from) => Field is not null ? Field.GetValue(from) : Property!.GetValue(from);

        public void Set(object to, object? value)
        {
            if (Field is not null)
                Field.SetValue(to, value);
            else
                Property!.SetValue(to, value);
        }
    }

    public static EngineObject Copy(EngineObject original, Transform? parent)
    {
        if (!original.Alive)
            throw new InvalidOperationException("A destroyed object cannot be copied.");
        if (original is not (SceneObject or Component))
            return original.CopyAsset();
        var source = original as SceneObject ?? ((Component)original).Owner;
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = MakeTree(source, copies);
        copy.Name += "(Clone)";
        // The dictionary grows while values are copied, so list the components first.
        foreach (var (from, to) in copies.Where(c => c.Key is Component).ToArray())
            CopyValues((Component)from, (Component)to, copies);
        parent ??= SceneTree.DefaultParent;
        if (parent is not null)
            copy.Transform.SetParent(parent, keepWorld: false);
        copy.UpdateActive();
        return (EngineObject)copies[original];
    }

    static SceneObject MakeTree(SceneObject source, Dictionary<object, object> copies)
    {
        var transform = (Transform)Make(source.Transform);
        var copy = new SceneObject(source.Name, transform, source.ActiveSelf)
        {
            Tag = source.Tag,
            Layer = source.Layer,
        };
        copies[source] = copy;
        copies[source.Transform] = transform;
        foreach (var part in source.Parts)
        {
            if (part is Transform)
                continue;
            var partCopy = Make(part);
            copy.AddInactive(partCopy);
            copies[part] = partCopy;
        }
        for (var i = 0; i < source.Transform.Count; i++)
            MakeTree(source.Transform[i].Owner, copies).Transform.SetParent(transform, keepWorld: false);
        return copy;
    }

    static Component Make(Component original) =>
        (Component)Activator.CreateInstance(original.GetType(), nonPublic: true)!;

    static void CopyValues(Component from, Component to, Dictionary<object, object> copies)
    {
        to.Enabled = from.Enabled;
        foreach (var value in SavedOf(from.GetType()))
            value.Set(to, CopyValue(value.Get(from), copies));
    }

    static object? CopyValue(object? value, Dictionary<object, object> copies)
    {
        if (value is null or string or Delegate or Type || value.GetType().IsPrimitive)
            return value;
        if (copies.TryGetValue(value, out var known))
            return known;
        if (value is EngineObject)
            return value;
        var type = value.GetType();
        if (type.IsValueType)
            return value;
        if (value is Array array)
        {
            var next = (Array)array.Clone();
            copies[value] = next;
            if (array.Rank == 1 && HoldsLinks(type.GetElementType()!))
                for (var i = 0; i < next.Length; i++)
                    next.SetValue(CopyValue(next.GetValue(i), copies), i);
            return next;
        }
        var made = value is IDictionary or IList ? Activator.CreateInstance(type)! : clone(value);
        copies[value] = made;
        if (value is IDictionary pairs)
        {
            var next = (IDictionary)made;
            foreach (DictionaryEntry pair in pairs)
                next[CopyValue(pair.Key, copies)!] = CopyValue(pair.Value, copies);
        }
        else if (value is IList list)
        {
            var next = (IList)made;
            foreach (var item in list)
                next.Add(CopyValue(item, copies));
        }
        else
            foreach (var field in LinksOf(type))
                field.SetValue(made, IsListener(field) ? null : CopyValue(field.GetValue(value), copies));
        return made;
    }

    static bool HoldsLinks(Type element) => !element.IsValueType && element != typeof(string);

    static SavedValue[] SavedOf(Type type)
    {
        if (savedOf.TryGetValue(type, out var known))
            return known;
        var found = new List<SavedValue>();
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
        {
            foreach (var field in at.GetFields(own))
                if (field.IsDefined(typeof(SavedAttribute)))
                    found.Add(new(field, null));
            foreach (var property in at.GetProperties(own))
                if (property.IsDefined(typeof(SavedAttribute), false))
                    found.Add(new(null, property));
        }
        return savedOf[type] = [.. found];
    }

    /// <summary>
    /// Returns the fields of a plain object that its clone must not share. Listeners are among them, because they are
    /// not copied.
    /// </summary>
    static FieldInfo[] LinksOf(Type type)
    {
        if (linksOf.TryGetValue(type, out var known))
            return known;
        var found = new List<FieldInfo>();
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
            foreach (
                var field in at.GetFields(
                    BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
                )
            )
                if (HoldsLinks(field.FieldType))
                    found.Add(field);
        return linksOf[type] = [.. found];
    }

    static bool IsListener(FieldInfo field) => typeof(Delegate).IsAssignableFrom(field.FieldType);
}
