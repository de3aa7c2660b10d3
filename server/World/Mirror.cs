using Common;
using Server.Wire;

namespace Server.World;

/// <summary>
/// The link that sends changes of the world to clients: those of a player and their heroes, armies and cards to this
/// player, and those of a city to all clients that show it. Successive changes of the same object or row are sent as
/// one message, at the latest by <see cref="Flush"/>. Every reply to a client calls it first, so that the client gets
/// the changes before the reply. Columns and properties that a layout marks as the server's own are not sent.
/// </summary>
public sealed class Mirror : IChanges
{
    /// <summary>The clients of all players who are in the game, by the player's role.</summary>
    readonly Dictionary<Thing, Session> clients = [];

    /// <summary>For each city, the clients that show it.</summary>
    readonly Dictionary<Thing, HashSet<Session>> cityViewers = [];

    // Changes that haven't been sent yet: the indexes of properties of one thing, or of columns of one row.
    readonly List<int> pending = [];
    Thing? pendingThing;
    Row? pendingRow;

    /// <summary>
    /// The number that the changed row had at the time of the change. Clients still use this number, even if a row
    /// before it has been removed since.
    /// </summary>
    int pendingRowIndex;

    /// <summary>The things that have changed since the last save.</summary>
    public HashSet<Thing> Changed { get; } = [];

    /// <summary>The things that were removed since the last save.</summary>
    public List<Thing> Removed { get; } = [];

    /// <summary>Sends a player's data to a client, and from now on all changes.</summary>
    public void Watch(Session session, Player player)
    {
        clients[player.Role] = session;
        SendPlayer(session, player);
    }

    /// <summary>Sends a city to a client, and from now on all changes.</summary>
    /// <param name="parts">The properties and tables that the client asked for, or null for all.</param>
    /// <param name="again">Whether the client already has the city and wants its values again.</param>
    public void WatchCity(Session session, Thing city, IReadOnlySet<string>? parts = null, bool again = false)
    {
        Flush();
        if (!cityViewers.TryGetValue(city, out var viewers))
            cityViewers[city] = viewers = [];
        viewers.Add(session);
        session.SendCustom(
            ServerMsgDefine.SERVER_CUSTOMMSG_CITY_SYN,
            DescribeCity(city, parts, again ? CitySyncAnswers.Renewed : CitySyncAnswers.Shown)
        );
    }

    /// <summary>Stops sending anything about the player and about cities to a client.</summary>
    public void Leave(Session session, Player player)
    {
        if (clients.GetValueOrDefault(player.Role) == session)
            clients.Remove(player.Role);
        foreach (var viewers in cityViewers.Values)
            viewers.Remove(session);
    }

    // ---------- changes by features

    public void OnPropertyChanged(Thing thing, int index)
    {
        Changed.Add(thing);
        if (index >= thing.Layout.Sent)
            return;
        if (pendingRow != null || pendingThing != thing)
            Flush();
        pendingThing = thing;
        if (!pending.Contains(index))
            pending.Add(index);
    }

    public void OnCellChanged(Row row, int index, int column)
    {
        if (row.Table.IsSaved)
            Changed.Add(row.Table.Owner);
        if (column >= row.Table.Layout.Sent)
            return;
        if (pendingRow != row)
            Flush();
        pendingRow = row;
        pendingRowIndex = index;
        if (!pending.Contains(column))
            pending.Add(column);
    }

    public void OnRowAdded(Row row, int index)
    {
        Flush();
        var table = row.Table;
        if (table.IsSaved)
            Changed.Add(table.Owner);
        if (table.Layout.Sent == 0)
            return;
        if (table.Owner.KindName == Schema.CityOwner)
            SendCityChange(table, TableSync.AddRow, [index, .. Cells(row)]);
        else
            SessionOf(table.Owner)?.Send(WriteNewRows(table, index, [row]));
    }

    public void OnRowRemoved(Row row, int index)
    {
        Flush();
        var table = row.Table;
        if (table.IsSaved)
            Changed.Add(table.Owner);
        if (table.Layout.Sent == 0)
            return;
        if (table.Owner.KindName == Schema.CityOwner)
            SendCityChange(table, TableSync.RemoveRow, [.. table.Rows.SelectMany(Cells)]);
        else
            SessionOf(table.Owner)?.Send(Header(GlobalServerMsg.SERVER_RECORD_DELROW, table).Short(index));
    }

    public void OnTableCleared(Table table, IReadOnlyList<Row> gone)
    {
        Flush();
        if (table.IsSaved)
            Changed.Add(table.Owner);
        if (table.Layout.Sent == 0)
            return;
        if (table.Owner.KindName == Schema.CityOwner)
            SendCityChange(table, TableSync.Clear, []);
        else
            SessionOf(table.Owner)?.Send(Header(GlobalServerMsg.SERVER_RECORD_CLEAR, table));
    }

    public void OnThingAdded(Thing thing)
    {
        Flush();
        Changed.Add(thing);
        if (Player.Views.TryGetValue(thing.KindName, out var view) && SessionOf(thing) is { } session)
            SendItem(session, view, thing);
    }

    public void OnThingRemoved(Thing thing)
    {
        Flush();
        Removed.Add(thing);
        Changed.Remove(thing);
        cityViewers.Remove(thing);
        if (Player.Views.TryGetValue(thing.KindName, out var view))
            SessionOf(thing)?.Send(new MessageWriter(GlobalServerMsg.SERVER_VIEW_REMOVE).Short(view).Short(thing.Slot));
    }

    /// <summary>
    /// Sends the changes that are held back to be combined with later ones of the same object or row.
    /// </summary>
    public void Flush()
    {
        if (pending.Count == 0)
            return;
        var thing = pendingThing;
        var row = pendingRow;
        var indexes = pending.ToArray();
        pending.Clear();
        pendingThing = null;
        pendingRow = null;
        if (row != null)
            SendCells(row, pendingRowIndex, indexes);
        else if (thing!.KindName == Schema.CityOwner)
            foreach (var index in indexes)
                SendCity(thing, CitySyncAnswers.Property, [thing.Layout.Fields[index].Name, ArgumentOf(thing, index)]);
        else if (SessionOf(thing) is { } session)
        {
            var message = WriteAddress(new MessageWriter(GlobalServerMsg.SERVER_OBJECT_PROPERTY), thing);
            session.Send(WriteProperties(message, thing, indexes));
        }
    }

    // ---------- messages

    void SendPlayer(Session session, Player player)
    {
        var thing = player.Role;
        // Clients ignore the first number of this message.
        var scene = new MessageWriter(GlobalServerMsg.SERVER_ENTRY_SCENE).Int(0).Id(thing.Id);
        session.Send(WriteProperties(scene, thing, []));
        var newObject = new MessageWriter(GlobalServerMsg.SERVER_ADD_OBJECT)
            .Id(thing.Id)
            .Bytes(stackalloc byte[PlaceLength]);
        session.Send(WriteProperties(newObject, thing, IndexesOfSent(thing)));
        SendTables(session, thing);
        foreach (var (kind, view) in Player.Views)
        {
            var newView = new MessageWriter(GlobalServerMsg.SERVER_CREATE_VIEW).Short(view).Short(ViewCapacity);
            session.Send(newView.Short(PropertiesOfView));
            foreach (var item in player.Own(kind))
                SendItem(session, view, item);
        }
    }

    /// <summary>The number of bytes for an object's position and movement, which are all sent as 0.</summary>
    public const int PlaceLength = 4 * 4 + 9 * 4;

    const int ViewCapacity = 2000;
    const int PropertiesOfView = 0;

    static void SendItem(Session session, int view, Thing item)
    {
        var message = new MessageWriter(GlobalServerMsg.SERVER_VIEW_ADD).Short(view).Short(item.Slot);
        session.Send(WriteProperties(message, item, IndexesOfSent(item)));
        SendTables(session, item);
    }

    /// <summary>Returns the indexes of all properties that clients receive.</summary>
    static int[] IndexesOfSent(Thing thing) => [.. Enumerable.Range(0, thing.Layout.Sent)];

    static void SendTables(Session session, Thing thing)
    {
        foreach (var table in SentTables(thing))
        {
            if (table.Rows.Count == 0)
            {
                session.Send(Header(GlobalServerMsg.SERVER_RECORD_CLEAR, table));
                continue;
            }
            session.Send(WriteNewRows(table, firstIndex: 0, table.Rows));
        }
    }

    void SendCells(Row row, int index, int[] columns)
    {
        var table = row.Table;
        if (table.IndexOf(row) < 0)
            return;
        if (table.Owner.KindName == Schema.CityOwner)
        {
            SendCityChange(table, TableSync.ChangeRow, [index, .. Cells(row)]);
            return;
        }
        if (SessionOf(table.Owner) is not { } session)
            return;
        var message = Header(GlobalServerMsg.SERVER_RECORD_GRID, table).Short(columns.Length);
        foreach (var column in columns)
            message.Short(index).Byte(column).Cell(table.Layout.Fields[column].Type, row.At(column));
        session.Send(message);
    }

    /// <summary>
    /// Returns the arguments that describe a city. Empty tables are included, because the client creates the city's
    /// tables from this message.
    /// </summary>
    /// <param name="parts">The names of the properties and tables to describe, or null for all.</param>
    static object[] DescribeCity(Thing city, IReadOnlySet<string>? parts, CitySyncAnswers answer)
    {
        var indexes = IndexesOfSent(city).Where(index => IsWanted(city.Layout.Fields[index].Name)).ToArray();
        var arguments = new List<object> { (int)answer, city.Uid, FollowedObjects.City, indexes.Length };
        foreach (var index in indexes)
            arguments.AddRange([city.Layout.Fields[index].Name, ArgumentOf(city, index)]);
        var tables = SentTables(city).Where(table => IsWanted(table.Name)).ToArray();
        arguments.Add(tables.Length);
        foreach (var table in tables)
        {
            arguments.AddRange([table.Name, table.Rows.Count, table.Layout.Sent]);
            foreach (var row in table.Rows)
                arguments.AddRange(Cells(row));
        }
        return [.. arguments];

        bool IsWanted(string name) => parts is null || parts.Contains(name);
    }

    void SendCityChange(Table table, TableSync change, object[] values) =>
        SendCity(table.Owner, CitySyncAnswers.Table, [table.Name, (int)change, .. values]);

    /// <summary>Sends something about a city to all clients that show it.</summary>
    void SendCity(Thing city, CitySyncAnswers answer, object[] values)
    {
        if (!cityViewers.TryGetValue(city, out var viewers))
            return;
        object[] arguments = [(int)answer, city.Uid, .. values];
        foreach (var session in viewers)
            session.SendCustom(ServerMsgDefine.SERVER_CUSTOMMSG_CITY_SYN, arguments);
    }

    static object ArgumentOf(Thing thing, int index) =>
        Values.Argument(thing.Layout.Fields[index].Type, thing.At(index));

    static object[] Cells(Row row) =>
        [
            .. row
                .Table.Layout.Fields.Take(row.Table.Layout.Sent)
                .Select((field, index) => Values.Argument(field.Type, row.At(index))),
        ];

    static IEnumerable<Table> SentTables(Thing thing) => thing.Tables.Where(static table => table.Layout.Sent > 0);

    static MessageWriter WriteNewRows(Table table, int firstIndex, IReadOnlyList<Row> rows)
    {
        var message = Header(GlobalServerMsg.SERVER_RECORD_ADDROW, table).Short(firstIndex).Short(rows.Count);
        foreach (var row in rows)
            for (var column = 0; column < table.Layout.Sent; column++)
                message.Cell(table.Layout.Fields[column].Type, row.At(column));
        return message;
    }

    /// <summary>Begins a message about a table.</summary>
    static MessageWriter Header(int messageId, Table table) =>
        WriteAddress(new MessageWriter(messageId), table.Owner).Short(WireTables.IndexOf(table.Layout));

    /// <summary>
    /// Writes which thing a message is about: the player by their id, or a hero, an army or a card by the number of its
    /// list in <see cref="Player.Views"/> and its position there.
    /// </summary>
    static MessageWriter WriteAddress(MessageWriter message, Thing thing) =>
        Player.Views.TryGetValue(thing.KindName, out var view)
            ? message.Byte((int)OwnerKind.ViewItem).Int(view).Int(thing.Slot)
            : message.Byte((int)OwnerKind.SceneObject).Id(thing.Id);

    static MessageWriter WriteProperties(MessageWriter message, Thing thing, int[] indexes)
    {
        message.Short(indexes.Length);
        foreach (var index in indexes)
        {
            var field = thing.Layout.Fields[index];
            message.Short(WireTables.IndexOf(field)).Cell(field.Type, thing.At(index));
        }
        return message;
    }

    Session? SessionOf(Thing thing) => clients.GetValueOrDefault(thing.Parent ?? thing);
}
