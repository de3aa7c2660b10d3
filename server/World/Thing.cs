using Common;
using Server.Wire;

namespace Server.World;

/// <summary>
/// An object of the world, such as a player, a city, a hero or an alliance. There is a class for each kind, with its
/// properties and tables. Every change is reported to <see cref="IChanges"/>, so features only need to set values.
/// </summary>
public abstract class Thing
{
    readonly object[] properties;
    readonly Dictionary<string, Table> tables = [];

    private protected Thing(string kind, string uid, Thing? parent = null, int slot = 0)
    {
        KindName = kind;
        Uid = uid;
        Parent = parent;
        Slot = slot;
        Layout = Layouts.Properties(kind);
        properties = [.. Layout.Fields.Select(field => Values.Empty(field.Type))];
        foreach (var record in Layouts.Tables(kind))
            tables[record.Name] = WorldFactory.CreateTable(this, record);
    }

    /// <summary>The name of the kind in the .tsv files.</summary>
    public string KindName { get; }

    public string Uid { get; }
    public RecordLayout Layout { get; }

    /// <summary>
    /// The player who owns the thing, such as a city, a hero or an army. It is null for players, and for things that
    /// belong to no player.
    /// </summary>
    public Thing? Parent { get; }

    /// <summary>
    /// The position in the client's list of the player's heroes, armies or materials, from 1. It is 0 for everything
    /// else.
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

    public int GetInt(string property) => (int)this[property];

    public long GetLong(string property) => (long)this[property];

    public object At(int index) => properties[index];

    public Table Table(string name) => tables[name];

    int IndexOf(string property)
    {
        var index = Layout.IndexOf(property);
        return index >= 0 ? index : throw new ArgumentException($"{KindName} has no property {property}");
    }
}
