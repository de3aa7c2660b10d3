namespace ClientNet;

/// <summary>What a property is called and how it travels (an <see cref="OuterDataType"/>). Messages name it by its place in the table.</summary>
public readonly record struct PropData(string strName, int nType);

/// <summary>What a record is called and how each of its columns travels.</summary>
public sealed class RecData(string name, byte[] types)
{
    public string strName { get; } = name;
    public byte[] ColTypes { get; } = types;

    /// <summary>No row of this record can take fewer bytes in a message.</summary>
    public int LeastRowSize { get; } = types.Sum(type => WireValue.LeastSize(type));
}
