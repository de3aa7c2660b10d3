using System.Collections;
using Common;

namespace Server.World;

/// <summary>Marks the class for one kind of thing.</summary>
/// <param name="kind">The name of the kind in the .tsv files.</param>
[AttributeUsage(AttributeTargets.Class)]
sealed class KindAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;
}

/// <summary>Marks the class for the rows of a table. Several tables with the same columns can share a class.</summary>
/// <param name="member">The name of the table in the class of its owner.</param>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
sealed class RowsAttribute(string kind, string table, string member) : Attribute
{
    public string Kind { get; } = kind;
    public string Table { get; } = table;
    public string Member { get; } = member;
}

/// <summary>
/// The name that a property has in the .tsv files, in content/tables and in messages.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ColumnAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>A class for things of one kind.</summary>
public interface IKind
{
    /// <summary>The name of the kind in the .tsv files and in stored worlds.</summary>
    static abstract string Kind { get; }
}

/// <summary>
/// Creates the parts of the world by their names, for worlds that are loaded. tools/records writes the second half of
/// this class.
/// </summary>
static partial class WorldFactory
{
    public static Thing CreateThing(string kind, string uid, Thing? parent = null, int slot = 0) =>
        Create(kind, uid, parent, slot) ?? throw new ArgumentException($"no class is marked with [Kind(\"{kind}\")]");

    public static Table CreateTable(Thing owner, RecordLayout layout) =>
        Create(owner, layout)
        ?? throw new ArgumentException($"no class is marked with [Rows(\"{layout.Owner}\", \"{layout.Name}\", …)]");

    private static partial Thing? Create(string kind, string uid, Thing? parent, int slot);

    private static partial Table? Create(Thing owner, RecordLayout layout);

    /// <summary>Returns an empty list for things of a kind.</summary>
    public static partial IList CreateList(string kind);
}
