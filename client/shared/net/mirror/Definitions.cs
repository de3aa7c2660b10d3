namespace ClientNet;

/// <summary>
/// The name of a property and its type in messages (an <see cref="OuterDataType"/>). Messages refer to it by its index
/// in the table.
/// </summary>
public readonly record struct PropData(string strName, int nType);

/// <summary>The name of a record and the types of its columns in messages.</summary>
public sealed class RecData(string name, byte[] types)
{
    public string strName { get; } = name;
    public byte[] ColTypes { get; } = types;

    /// <summary>The minimum size of a row in a message, in bytes.</summary>
    public int MinRowSize { get; } = types.Sum(type => WireValue.MinSize(type));
}
