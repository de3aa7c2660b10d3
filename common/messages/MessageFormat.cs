/*
 * Turns records into the flat list of values that a message carries, and back, by reflection over
 * their properties. For each record type, FieldsOf builds an array of Field objects once and keeps
 * it; each Field pairs a property with a function that writes it and one that reads it. ToValues
 * and Read walk that array in the same order, so the order of the properties in a record is the
 * message format. Nested records go through the same Write and Read and add their values in place,
 * with nothing to mark where they begin or end.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Common;

/// <summary>Converts between records and the values of messages.</summary>
public static class MessageFormat
{
    /// <summary>A property of a record, and the functions that write and read it.</summary>
    /// <param name="Read">Reads the value. It also gets the record, which has its earlier values already.</param>
    sealed record Field(
        PropertyInfo Property,
        Action<object, List<object>> Write,
        Func<IValueReader, object, object?> Read
    )
    {
        /// <summary>
        /// Evaluated while a record is still being read, so the bool it names has to stand before
        /// this property in the record.
        /// </summary>
        readonly PropertyInfo? condition = Property.GetCustomAttribute<OnlyIfAttribute>() is { } onlyIf
            ? Property.DeclaringType!.GetProperty(onlyIf.Condition)
            : null;

        /// <summary>The list whose length this property is, or null.</summary>
        readonly PropertyInfo? measuredList = Property.GetCustomAttribute<LengthOfAttribute>() is { } lengthOf
            ? Property.DeclaringType!.GetProperty(lengthOf.List)
            : null;

        public bool IsIn(object record) => condition is null || (bool)condition.GetValue(record)!;

        /// <summary>
        /// A length property is computed from its list, so whatever it holds itself is ignored when
        /// writing. The conversion matters because the writers add the boxed value as it is: for
        /// three tiles, TileHolderList.Count must become the long 3, not an int.
        /// </summary>
        public object? GetValue(object record) =>
            measuredList is null
                ? Property.GetValue(record)
                : Convert.ChangeType(((IList)measuredList.GetValue(record)!).Count, Property.PropertyType);
    }

    /// <summary>
    /// Shared by all threads. Two of them may build the same array at once, but the results are
    /// equal and only one is kept.
    /// </summary>
    static readonly ConcurrentDictionary<Type, Field[]> formats = [];

    public static List<object> ToValues(IMessageValues record)
    {
        var values = new List<object>();
        Write(record, values);
        return values;
    }

    /// <summary>
    /// Reads a record, or a single value such as a number, a text or an enum. No list gets longer than the message.
    /// </summary>
    public static T Read<T>(IValueReader from) => (T)FormatOf(typeof(T), isWide: false).Read(from);

    /// <summary>
    /// A null value is left out without a placeholder, so the values after it move forward.
    /// </summary>
    static void Write(object record, List<object> values)
    {
        foreach (var field in FieldsOf(record.GetType()))
            if (field.IsIn(record) && field.GetValue(record) is { } value)
                field.Write(value, values);
    }

    /// <summary>
    /// Creating the record by reflection gets round the required members, which are set one by one
    /// below. A property whose condition is false keeps its initial value.
    /// </summary>
    static object Read(Type type, IValueReader from)
    {
        var record = Activator.CreateInstance(type)!;
        // Each value is stored before the next is read, because conditions and list lengths look
        // at the earlier ones.
        foreach (var field in FieldsOf(type))
            if (field.IsIn(record))
                field.Property.SetValue(record, field.Read(from, record));
        return record;
    }

    /// <summary>Returns the properties that a record sends, in their order.</summary>
    public static IEnumerable<PropertyInfo> PropertiesOf(Type record) =>
        record
            .GetProperties()
            .Where(static property => property.CanWrite)
            .OrderBy(static property => property.MetadataToken);

    static Field[] FieldsOf(Type record) =>
        formats.GetOrAdd(record, static record => [.. PropertiesOf(record).Select(FieldOf)]);

    static Field FieldOf(PropertyInfo property)
    {
        var type = property.PropertyType;
        var isWide = property.IsDefined(typeof(WideAttribute));
        // The runtime type of string is the same with and without the question mark, so only the
        // nullability context can tell them apart.
        var isNullable = new NullabilityInfoContext().Create(property).ReadState == NullabilityState.Nullable;
        if (isNullable)
        {
            var (write, read) = FormatOf(Nullable.GetUnderlyingType(type) ?? type, isWide);
            // Null means that the message ended early. GivenUpPlace with only X and Y gives a null
            // LostAt; with a third value, that is LostAt. A nullable property therefore belongs at
            // the end.
            return new(property, write, (from, _) => from.Left > 0 ? read(from) : null);
        }
        // Tested before the plain list, since such a property is a List too and would otherwise be
        // counted by entries.
        if (property.IsDefined(typeof(CountedByValuesAttribute)))
            return ListCountedByValues(property, type.GenericTypeArguments[0], isWide);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return ListOf(
                property,
                type.GenericTypeArguments[0],
                isWide,
                property.GetCustomAttribute<UncountedAttribute>()?.Count
            );
        var format = FormatOf(type, isWide);
        return new(property, format.Write, (from, _) => format.Read(from));
    }

    /// <summary>Creates the functions that write and read a list.</summary>
    /// <param name="fixedCount">Null if the length is sent in front; 0 if there is no fixed number.</param>
    static Field ListOf(PropertyInfo property, Type entry, bool isWide, int? fixedCount)
    {
        var (write, read) = FormatOf(entry, isWide);
        // Needed only for reading a list without a count of its own. The length property must come
        // before the list, or it would still be 0 here.
        var length = Array.Find(property.DeclaringType!.GetProperties(), other =>
            other.GetCustomAttribute<LengthOfAttribute>()?.List == property.Name
        );
        return new(
            property,
            (list, values) =>
            {
                var entries = (IList)list;
                // Two points (1, 2) and (3, 4) in CatapultHits become 2, 1, 2, 3, 4. An uncounted
                // list sends only the last four.
                if (fixedCount is null)
                    values.Add(entries.Count);
                else if (fixedCount > 0 && entries.Count != fixedCount)
                    throw new ArgumentException(
                        $"{property.DeclaringType!.Name}.{property.Name} needs {fixedCount} entries, not {entries.Count}"
                    );
                foreach (var item in entries)
                    write(item, values);
            },
            (from, record) =>
            {
                var entries = (IList)Activator.CreateInstance(property.PropertyType)!;
                var count = fixedCount switch
                {
                    null => from.Int(),
                    0 => length is null ? long.MaxValue : Convert.ToInt64(length.GetValue(record)),
                    _ => fixedCount.Value,
                };
                // The second test ends the list with the message, even if the count promised more
                // or is long.MaxValue.
                while (entries.Count < count && from.Left > 0)
                    entries.Add(read(from));
                return entries;
            }
        );
    }

    /// <summary>
    /// The number in front counts values, not entries: two MapPoints would send 4, not 2.
    /// </summary>
    static Field ListCountedByValues(PropertyInfo property, Type entry, bool isWide)
    {
        var (write, read) = FormatOf(entry, isWide);
        return new(
            property,
            (list, values) =>
            {
                // Collected separately because the number of values is known only after all
                // entries are written, yet goes first.
                var entryValues = new List<object>();
                foreach (var item in (IList)list)
                    write(item, entryValues);
                values.Add(entryValues.Count);
                values.AddRange(entryValues);
            },
            (from, _) =>
            {
                var entries = (IList)Activator.CreateInstance(property.PropertyType)!;
                var count = from.Int();
                // With 10 values left and a count of 4, reading stops when 6 are left. A count of
                // 12 gives 0, the end of the message.
                var end = Math.Max(0, from.Left - count);
                while (from.Left > end)
                    entries.Add(read(from));
                return entries;
            }
        );
    }

    /// <summary>
    /// The wide flag affects only strings. For a list it applies to the entries, while the
    /// properties of a nested record follow their own attributes.
    /// </summary>
    static (Action<object, List<object>> Write, Func<IValueReader, object> Read) FormatOf(Type type, bool isWide)
    {
        if (type == typeof(string) && isWide)
            return (static (value, values) => values.Add(new WideText((string)value)), static from => from.Wide());
        if (type == typeof(string))
            return (static (value, values) => values.Add(value), static from => from.Text());
        if (type == typeof(int))
            return (static (value, values) => values.Add(value), static from => from.Int());
        if (type == typeof(long))
            return (static (value, values) => values.Add(value), static from => from.Long());
        if (type == typeof(float))
            return (static (value, values) => values.Add(value), static from => from.Float());
        if (type == typeof(bool))
            return (static (value, values) => values.Add((bool)value ? 1 : 0), static from => from.Int() != 0);
        if (type.IsEnum)
            return (
                static (value, values) => values.Add(Convert.ToInt32(value)),
                from => Enum.ToObject(type, from.Int())
            );
        // Write goes by the runtime type of the value, Read by the declared type. The nested
        // type's fields are looked up only when a value is converted, so a record may contain its
        // own type.
        if (type.IsAssignableTo(typeof(IMessageValues)))
            return (Write, from => Read(type, from));
        // Also reached by a list that is nullable or nested in another list, as only FieldOf
        // handles lists.
        throw new NotSupportedException($"Messages can't hold a {type.Name}");
    }
}
