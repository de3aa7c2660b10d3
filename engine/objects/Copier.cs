/*
 * Copies a scene object and its children in two passes. CopyTree first creates all objects and
 * components with default values and notes each original with its copy in a dictionary. CopyValues
 * then fills in the saved values, and by then a reference to any part of the tree can be looked up
 * there, whatever the order of the parts. Parent and active state are set last, so what
 * UpdateActive switches on already has its values. Assets skip all this and copy themselves.
 */
using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>
/// The copying of objects with their <see cref="SavedAttribute"/> values. References within the copied tree point to
/// the copies, all others stay the same. Plain objects and lists are copied too, so that two copies never share one.
/// </summary>
static class Copier
{
    /// <summary>
    /// Only a class's own members are listed, because reflection does not return the private fields
    /// of base classes. The callers walk up the base classes instead.
    /// </summary>
    const BindingFlags DeclaredMembers =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<Type, SavedValue[]> savedValues = [];
    static readonly Dictionary<Type, FieldInfo[]> linkFields = [];
    /// <summary>
    /// MemberwiseClone is protected, so it is bound as a delegate that takes the object to clone as
    /// its argument.
    /// </summary>
    static readonly Func<object, object> cloneShallow = typeof(object)
        .GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!
        .CreateDelegate<Func<object, object>>();

    /// <summary>A field or property that is copied.</summary>
    sealed record SavedValue(FieldInfo? Field, PropertyInfo? Property)
    {
        /// <summary>
        /// SavedOf sets exactly one of Field and Property, so Property is not null when Field is.
        /// </summary>
        public object? Get(object source) => Field is not null ? Field.GetValue(source) : Property!.GetValue(source);

        public void Set(object target, object? value)
        {
            if (Field is not null)
                Field.SetValue(target, value);
            else
                Property!.SetValue(target, value);
        }
    }

    public static EngineObject Copy(EngineObject original, Transform? parent)
    {
        if (!original.Alive)
            throw new InvalidOperationException("A destroyed object cannot be copied.");
        if (original is not (SceneObject or Component))
            return original.CopyAsset();
        var source = original as SceneObject ?? ((Component)original).Owner;
        // Keys are compared by identity, so two separate plain objects that their class calls
        // equal still get a copy each.
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(source, copies);
        copy.Name += "(Clone)";
        // The dictionary grows while values are copied, so list the components first.
        foreach (var (originalPart, copiedPart) in copies.Where(c => c.Key is Component).ToArray())
            CopyValues((Component)originalPart, (Component)copiedPart, copies);
        parent ??= SceneTree.DefaultParent;
        if (parent is not null)
            copy.Transform.SetParent(parent, keepWorld: false);
        copy.UpdateActive();
        // For a component this is its own copy, not the object that was copied around it.
        return (EngineObject)copies[original];
    }

    static SceneObject CopyTree(SceneObject source, Dictionary<object, object> copies)
    {
        var transform = (Transform)CreateSameType(source.Transform);
        var copy = new SceneObject(source.Name, transform, source.ActiveSelf)
        {
            Tag = source.Tag,
            Layer = source.Layer,
        };
        copies[source] = copy;
        copies[source.Transform] = transform;
        foreach (var part in source.Parts)
        {
            // The transform was created and noted above. A second one would replace it in the
            // dictionary, and references would then lead to a transform that the copy does not
            // use.
            if (part is Transform)
                continue;
            var partCopy = CreateSameType(part);
            copy.AddInactive(partCopy);
            copies[part] = partCopy;
        }
        for (var i = 0; i < source.Transform.Count; i++)
            CopyTree(source.Transform[i].Owner, copies).Transform.SetParent(transform, keepWorld: false);
        return copy;
    }

    /// <summary>
    /// The class needs a constructor without parameters, which may be private. Without one this
    /// throws.
    /// </summary>
    static Component CreateSameType(Component original) =>
        (Component)Activator.CreateInstance(original.GetType(), nonPublic: true)!;

    static void CopyValues(Component source, Component target, Dictionary<object, object> copies)
    {
        // Enabled carries no Saved mark, so the loop below would miss it.
        target.Enabled = source.Enabled;
        foreach (var value in SavedOf(source.GetType()))
            value.Set(target, CopyValue(value.Get(source), copies));
    }

    static object? CopyValue(object? value, Dictionary<object, object> copies)
    {
        if (value is null or string or Delegate or Type || value.GetType().IsValueType)
            return value;
        // This finds parts of the tree as well as plain objects and lists copied earlier. If two
        // components hold the same list, their copies share one new list, and a cycle ends here
        // instead of recursing forever.
        if (copies.TryGetValue(value, out var existing))
            return existing;
        // The order matters: an array is also an IList, but has a fixed size, so CopyList could
        // not add to it.
        return value switch
        {
            EngineObject => value, // it lies outside of the copied tree
            Array array => CopyArray(array, copies),
            IDictionary pairs => CopyDictionary(pairs, copies),
            IList list => CopyList(list, copies),
            _ => CopyPlainObject(value, copies),
        };
    }

    // Each copy is noted before its content is copied, because that can refer back to it.

    static Array CopyArray(Array array, Dictionary<object, object> copies)
    {
        var copy = (Array)array.Clone();
        copies[array] = copy;
        // The clone already holds the right content for elements such as int or string. Other
        // elements still point to the originals and are replaced one by one.
        if (array.Rank == 1 && HoldsLinks(array.GetType().GetElementType()!))
            for (var i = 0; i < copy.Length; i++)
                copy.SetValue(CopyValue(copy.GetValue(i), copies), i);
        return copy;
    }

    static IDictionary CopyDictionary(IDictionary pairs, Dictionary<object, object> copies)
    {
        var copy = (IDictionary)Activator.CreateInstance(pairs.GetType())!;
        copies[pairs] = copy;
        foreach (DictionaryEntry pair in pairs)
            copy[CopyValue(pair.Key, copies)!] = CopyValue(pair.Value, copies);
        return copy;
    }

    static IList CopyList(IList list, Dictionary<object, object> copies)
    {
        var copy = (IList)Activator.CreateInstance(list.GetType())!;
        copies[list] = copy;
        foreach (var item in list)
            copy.Add(CopyValue(item, copies));
        return copy;
    }

    static object CopyPlainObject(object value, Dictionary<object, object> copies)
    {
        // The clone takes over all fields, private ones too, and runs no constructor, so the class
        // needs none without parameters.
        var copy = cloneShallow(value);
        copies[value] = copy;
        // Listeners are cleared, so the copy does not call those that were registered with the
        // original.
        foreach (var field in LinksOf(value.GetType()))
            field.SetValue(copy, IsListener(field) ? null : CopyValue(field.GetValue(value), copies));
        return copy;
    }

    static bool HoldsLinks(Type element) => !element.IsValueType && element != typeof(string);

    /// <summary>
    /// The result is kept per class. For PlainToggle it starts with On, then has Looks from
    /// PlainButton, then whatever the classes above mark.
    /// </summary>
    static SavedValue[] SavedOf(Type type)
    {
        if (savedValues.TryGetValue(type, out var cached))
            return cached;
        var result = new List<SavedValue>();
        for (var current = type; current is not null && current != typeof(object); current = current.BaseType)
        {
            foreach (var field in current.GetFields(DeclaredMembers))
                if (field.IsDefined(typeof(SavedAttribute)))
                    result.Add(new(field, Property: null));
            foreach (var property in current.GetProperties(DeclaredMembers))
                if (property.IsDefined(typeof(SavedAttribute)))
                    result.Add(new(Field: null, property));
        }
        return savedValues[type] = [.. result];
    }

    /// <summary>
    /// Returns the fields of a plain object that its clone must not share. Listeners are among them, because they are
    /// not copied.
    /// </summary>
    static FieldInfo[] LinksOf(Type type)
    {
        if (linkFields.TryGetValue(type, out var cached))
            return cached;
        var result = new List<FieldInfo>();
        // All reference fields count here, with or without a Saved mark, because the shallow clone
        // has taken over every one of them.
        for (var current = type; current is not null && current != typeof(object); current = current.BaseType)
            foreach (var field in current.GetFields(DeclaredMembers))
                if (HoldsLinks(field.FieldType))
                    result.Add(field);
        return linkFields[type] = [.. result];
    }

    static bool IsListener(FieldInfo field) => typeof(Delegate).IsAssignableFrom(field.FieldType);
}
