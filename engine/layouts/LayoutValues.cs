/*
 * Copies the words of a layout line into the saved members of a component by reflection. Set goes
 * through the keys of the node, lets Find look up the member for each, lets Read turn the text
 * into the member's type, and then assigns it. Read returns null for text that doesn't fit, and
 * Set turns that into a fault of the node. The values are assigned one by one, so those before a
 * faulty key are already set when the fault is thrown.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>The saved values of a component that are written after its "+Component" in a layout.</summary>
static class LayoutValues
{
    public static void Set(Component part, LayoutNode node)
    {
        foreach (var key in node.Keys)
        {
            var member = Find(part.GetType(), key)
                ?? throw node.Fault($"{part.GetType().Name} has no saved value '{key}'");
            var type = member is FieldInfo f ? f.FieldType : ((PropertyInfo)member).PropertyType;
            // A nullable member is read as its inner type, because the comparisons in Read would
            // not match float? or Color?.
            type = Nullable.GetUnderlyingType(type) ?? type;
            var value = Read(part, node, key, type) ?? throw node.Fault($"{key}={node[key]} is no {type.Name}");
            try
            {
                if (member is FieldInfo field)
                    field.SetValue(part, value);
                else
                    ((PropertyInfo)member).SetValue(part, value);
            }
            // The component rejects the value. Report its reason as a fault of the layout.
            catch (TargetInvocationException e) when (e.InnerException is ArgumentException refusal)
            {
                throw node.Fault(refusal.Message);
            }
        }
    }

    static object? Read(Component part, LayoutNode node, string key, Type type)
    {
        var text = node[key]!;
        if (type == typeof(string))
            return text;
        // Only "0" is false, so "false" would count as true.
        if (type == typeof(bool))
            return text != "0";
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out var word) ? word : null;
        if (type == typeof(Vector2))
            return node.Pair(key);
        if (type == typeof(Vector3))
            return ReadPoint(text);
        if (type == typeof(Color))
            return Layouts.Theme.TryColor(text, out var color) ? color : null;
        if (type == typeof(Curve))
            return Curve.Read(text);
        if (type == typeof(Sprite))
            return LayoutArt.Find(text);
        // A whole-number member gets the nearest number, with halves going to the even one: 2.5
        // becomes 2, and 3.5 becomes 4.
        if (type.IsPrimitive)
            return Convert.ChangeType(node.Number(key), type, CultureInfo.InvariantCulture);
        // What is left is a reference: "." is the component's own object, other text is looked up
        // from its transform.
        var target = text == "." ? part.Transform : part.Transform.Find(text);
        if (target is null || type == typeof(SceneObject))
            return target?.Owner;
        return target.Owner.Parts.FirstOrDefault(type.IsInstanceOfType);
    }

    static object? ReadPoint(string text)
    {
        Span<float> numbers = stackalloc float[3];
        var parts = text.Split(',');
        if (parts.Length is < 2 or > 3)
            return null;
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        return new Vector3(numbers);
    }

    static MemberInfo? Find(Type type, string key)
    {
        const BindingFlags declaredMembers =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Goes from the class up to its bases, because reflection doesn't list private members of
        // a base class with those of a derived one. The most derived match wins.
        for (var current = type; current is not null && current != typeof(object); current = current.BaseType)
            foreach (var member in current.GetMembers(declaredMembers))
                if (
                    member is FieldInfo or PropertyInfo
                    && member.IsDefined(typeof(SavedAttribute), inherit: false)
                    && member.Name.Equals(key, StringComparison.OrdinalIgnoreCase)
                )
                    return member;
        return null;
    }
}
