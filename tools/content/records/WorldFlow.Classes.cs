using System.Reflection;
using ContentTool.Code;

namespace ContentTool.Records;

// The classes for things and rows. The compiler checks the names of their properties, so only their use is recorded
// here.
partial class WorldFlow
{
    static readonly Dictionary<Type, Holder[]> holdersByClass = [];
    readonly Dictionary<Type, Place[]> placesByType = [];

    /// <summary>
    /// Returns the kind of thing, or the tables, whose properties a class has. Empty for classes that have none.
    /// </summary>
    static Holder[] HoldersOf(Type type)
    {
        lock (holdersByClass)
        {
            if (!holdersByClass.TryGetValue(type, out var holders))
                holdersByClass[type] = holders = [.. ReadMarks(type)];
            return holders;
        }
    }

    /// <summary>
    /// Reads the attributes [Kind], [Rows] and [Table]. An interface stands for all classes that implement it.
    /// </summary>
    static IEnumerable<Holder> ReadMarks(Type type)
    {
        if (type.IsInterface && type.Namespace == World)
            return type
                .Assembly.GetTypes()
                .Where(other => other.IsClass && type.IsAssignableFrom(other))
                .SelectMany(ReadMarks);
        return type.GetCustomAttributesData().Select(HolderOf).OfType<Holder>();
    }

    static Holder? HolderOf(CustomAttributeData mark)
    {
        string Name(int index) => (string)mark.ConstructorArguments[index].Value!;
        return mark.AttributeType.Name switch
        {
            "KindAttribute" => new Holder(Name(0)),
            "RowsAttribute" => new Holder(Name(0), Name(1)),
            "TableAttribute" => new Holder(Holder.Configuration, Name(0)),
            _ => null,
        };
    }

    /// <summary>Records the use of a column, if the call reads or writes a property of one of these classes.</summary>
    bool UseProperty(Instruction step, MethodBase called)
    {
        var type = called.DeclaringType!;
        if (!called.IsSpecialName || called.IsConstructor || HoldersOf(type) is not { Length: > 0 } holders)
            return false;
        if (ColumnOf(type, called.Name["get_".Length..]) is not { } column)
            return false;
        var isWrite = called.Name.StartsWith("set_", StringComparison.Ordinal) && !PassesEmptyValue(step);
        // An interface can have properties of both things and rows.
        foreach (var kind in holders.Select(KindOf).Distinct())
            fieldUses.Add(new(within, step.At, Place.OfText(column), PlacesOf(type)[0], kind, isWrite));
        return true;
    }

    /// <summary>Returns the column or property of the world that a C# property stands for. Tables have none.</summary>
    static string? ColumnOf(Type type, string member)
    {
        if (type.IsInterface)
            type = type.Assembly.GetTypes().First(other => other.IsClass && type.IsAssignableFrom(other));
        var property = type.GetProperty(
            member,
            BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly
        );
        if (property is null || property.PropertyType.Name == "Table`1")
            return null;
        return (string?)
            property
                .GetCustomAttributesData()
                .FirstOrDefault(static mark => mark.AttributeType.Name == "ColumnAttribute")
                ?.ConstructorArguments[0]
                .Value;
    }

    /// <summary>Returns a place with everything of the world that a value of this type can be or contain.</summary>
    Place[] PlacesOf(Type type)
    {
        if (placesByType.TryGetValue(type, out var places))
            return places;
        var holders = TypesIn(type).SelectMany(HoldersOf).Distinct().ToList();
        places = holders.Count == 0 ? [] : [NewPlace()];
        foreach (var holder in holders)
            AddValue(places[0], new(holder));
        return placesByType[type] = places;

        static IEnumerable<Type> TypesIn(Type type) =>
            type.HasElementType ? TypesIn(type.GetElementType()!)
            : type.IsGenericType ? type.GetGenericArguments().SelectMany(TypesIn)
            : [type];
    }
}
