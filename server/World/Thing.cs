using System.Runtime.CompilerServices;
using Common;
using Server.Wire;

namespace Server.World;

/// <summary>
/// Anything in the world, such as a player, a city, a hero or an alliance. Its properties and tables have names, which
/// <see cref="Layouts"/> lists. Every change is reported to <see cref="IChanges"/>, so features only need to set
/// values.
/// </summary>
public sealed class Thing
{
    readonly object[] properties;
    readonly Dictionary<string, Table> tables = [];

    public Thing(string kind, string uid, Thing? parent = null, int slot = 0)
    {
        Kind = kind;
        Uid = uid;
        Parent = parent;
        Slot = slot;
        Layout = Layouts.Properties(kind);
        properties = [.. Layout.Fields.Select(field => Values.Empty(field.Type))];
        foreach (var record in Layouts.Tables(kind))
            tables[record.Name] = new Table(this, record);
    }

    public string Kind { get; }
    public string Uid { get; }
    public RecordLayout Layout { get; }

    /// <summary>
    /// The player who owns a city or an item of a view. It is null for players, and for things that belong to nobody.
    /// </summary>
    public Thing? Parent { get; }

    /// <summary>
    /// The position in the player's view of heroes, armies or materials, from 1. It is 0 for everything else.
    /// </summary>
    public int Slot { get; }

    /// <summary>The id of a player's object in messages to clients.</summary>
    public ObjectId Id { get; set; }

    public IChanges? Changes { get; set; }
    public IEnumerable<Table> Tables => tables.Values;

    public object this[string property]
    {
        get => properties[IndexOf(property)];
        set
        {
            var index = IndexOf(property);
            value = Values.Fit(Layout.Fields[index].Type, value);
            if (properties[index].Equals(value))
                return;
            properties[index] = value;
            Changes?.OnPropertyChanged(this, index);
        }
    }

    /// <summary>Returns whether a property has the number of an enum's member.</summary>
    public bool Is<T>(string property, T member)
        where T : struct, Enum => Int(property) == Unsafe.BitCast<T, int>(member);

    public int Int(string property) => (int)this[property];

    public long Long(string property) => (long)this[property];

    public string Text(string property) => (string)this[property];

    public object At(int index) => properties[index];

    public Table Table(string name) => tables[name];

    int IndexOf(string property)
    {
        var index = Layout.IndexOf(property);
        return index >= 0 ? index : throw new ArgumentException($"{Kind} has no property {property}");
    }
}
