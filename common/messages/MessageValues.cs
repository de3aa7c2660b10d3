namespace Common;

/// <summary>
/// Marks a record that holds the values of a message, or a group of them. Its properties are sent in the order in which
/// they are declared: numbers, texts, enums and bool as they are, other records with all their values, and lists with
/// their length in front. A nullable property at the end is left out if it is null. <see cref="MessageFormat"/> writes
/// and reads all of this.
/// </summary>
public interface IMessageValues;

/// <summary>
/// Marks a text that is sent as UTF-16, such as most texts that players write. Other texts are sent as 8-bit texts.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class WideAttribute : Attribute;

/// <summary>Marks a list that is sent without its length in front.</summary>
/// <param name="count">The fixed number of entries. 0 if a <see cref="LengthOfAttribute"/> gives the number, or if the
/// list takes all values up to the end of the message.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class UncountedAttribute(int count = 0) : Attribute
{
    /// <summary>The fixed number of entries, or 0 if there is none.</summary>
    public int Count => count;
}

/// <summary>
/// Marks a number that is the length of a later list in the same record. Senders don't set it, because <see
/// cref="MessageFormat"/> counts the entries.
/// </summary>
/// <param name="list">The name of the list.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class LengthOfAttribute(string list) : Attribute
{
    /// <summary>The name of the list.</summary>
    public string List => list;
}

/// <summary>
/// Marks a list whose length is sent as the number of values, not of entries: two points with x and y count as 4.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class CountedByValuesAttribute : Attribute;

/// <summary>Marks a property that some messages leave out.</summary>
/// <param name="condition">The name of a read-only bool property of the same record. It depends on earlier values, and
/// is true if this value is sent.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class OnlyIfAttribute(string condition) : Attribute
{
    /// <summary>The name of the property that says whether the value is sent.</summary>
    public string Condition => condition;
}

/// <summary>
/// A text that is sent as UTF-16, in a message whose values are listed one by one. Plain strings are sent as 8-bit
/// texts.
/// </summary>
public readonly record struct WideText(string Value);

/// <summary>The values of a message that was received, from the first that has not been read yet.</summary>
public interface IValueReader
{
    /// <summary>The number of values that have not been read yet.</summary>
    int Left { get; }
    int Int();
    long Long();
    float Float();
    string Text();
    string Wide();
}
