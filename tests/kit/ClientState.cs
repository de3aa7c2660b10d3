using Common;
using Server.Wire;
using Server.World;

namespace TestKit;

/// <summary>
/// The data that a client has received so far: properties, records, cities, the player's things, and the last answer
/// to each question.
/// </summary>
public sealed class ClientState
{
    static readonly Dictionary<string, RecordLayout> layouts = Schema.Records.ToDictionary(static layout =>
        layout.Name
    );

    readonly Dictionary<(int View, int Slot), KnownThing> items = [];
    readonly Dictionary<string, KnownThing> cities = [];
    readonly Dictionary<(int Command, int Sub), List<object>> answers = [];
    (string Name, int Type)[] properties = [];
    RecordLayout[] records = [];

    /// <summary>Takes the place of the number in <see cref="answers"/>, for answers that don't have one.</summary>
    const int NoNumber = -1;

    /// <summary>The number of messages that the client has received so far.</summary>
    public int Messages { get; private set; }

    public KnownThing Role { get; } = new();
    public IEnumerable<(int Slot, KnownThing Hero)> HeroSlots => View(DataViewNameDefine.VIEWPORT_HERO);
    public IEnumerable<KnownThing> HeroesOwned => Things(DataViewNameDefine.VIEWPORT_HERO);
    public IEnumerable<KnownThing> ArmiesOwned => Things(DataViewNameDefine.VIEWPORT_ARMY);
    public IEnumerable<KnownThing> CardsOwned => Things(DataViewNameDefine.VIEWPORT_MATERIAL);

    public int CardCount(string id) => CardsOwned.FirstOrDefault(card => card.Text("Config") == id)?.Int("Amount") ?? 0;

    public KnownThing? City(string uid) => cities.GetValueOrDefault(uid);

    /// <summary>
    /// Returns the values of the last answer of this kind, or none if it never came. Use it for answers whose values
    /// aren't described by a record.
    /// </summary>
    public IReadOnlyList<object> Answer(Answer answer) =>
        answers.GetValueOrDefault((answer.Message, answer.Number!.Value)) ?? [];

    /// <summary>Returns the last answer of this kind, or null if it never came.</summary>
    public T? Answer<T>(Answer answer)
        where T : class, IMessageValues =>
        answers.TryGetValue((answer.Message, answer.Number!.Value), out var values)
            ? MessageFormat.Read<T>(new ReceivedValues(values))
            : null;

    IEnumerable<(int Slot, KnownThing Thing)> View(int view) =>
        items
            .Where(item => item.Key.View == view)
            .OrderBy(static item => item.Key.Slot)
            .Select(static item => (item.Key.Slot, item.Value));

    IEnumerable<KnownThing> Things(int view) => View(view).Select(static item => item.Thing);

    internal void Handle(byte[] bytes)
    {
        Messages++;
        var message = new MessageReader(bytes);
        switch (message.Byte())
        {
            case GlobalServerMsg.SERVER_PROPERTY_TABLE:
                properties = new (string, int)[message.Short()];
                for (var i = 0; i < properties.Length; i++)
                    properties[i] = (message.ZeroTerminated(), message.Byte());
                break;
            case GlobalServerMsg.SERVER_RECORD_TABLE:
                records = new RecordLayout[message.Short()];
                for (var i = 0; i < records.Length; i++)
                {
                    // The message only tells which number each table has. Both client and server know the tables'
                    // columns.
                    records[i] = Layout(message.ZeroTerminated());
                    message.Skip(message.Short());
                }
                break;
            case GlobalServerMsg.SERVER_ADD_OBJECT:
                message.Id();
                message.Skip(Mirror.PlaceLength);
                ReadProperties(ref message, Role);
                break;
            case GlobalServerMsg.SERVER_OBJECT_PROPERTY:
                ReadProperties(ref message, FindOwner(ref message));
                break;
            case GlobalServerMsg.SERVER_VIEW_ADD:
                ReadProperties(ref message, items[(message.Short(), message.Short())] = new());
                break;
            case GlobalServerMsg.SERVER_VIEW_REMOVE:
                items.Remove((message.Short(), message.Short()));
                break;
            case GlobalServerMsg.SERVER_RECORD_CLEAR:
                FindTable(ref message).Clear();
                break;
            case GlobalServerMsg.SERVER_RECORD_ADDROW:
                var table = FindTable(ref message);
                var at = message.Short();
                for (var left = message.Short(); left > 0; left--)
                    table.Insert(at++, ReadRow(ref message, table));
                break;
            case GlobalServerMsg.SERVER_RECORD_DELROW:
                FindTable(ref message).RemoveAt(message.Short());
                break;
            case GlobalServerMsg.SERVER_RECORD_GRID:
                var changedTable = FindTable(ref message);
                for (var left = message.Short(); left > 0; left--)
                {
                    var row = message.Short();
                    var column = message.Byte();
                    changedTable[row].Cells[column] = ReadCell(ref message, changedTable.Layout.Fields[column].Type);
                }
                break;
            case GlobalServerMsg.SERVER_CUSTOM:
                HandleCustom(ref message);
                break;
        }
    }

    void HandleCustom(ref MessageReader message)
    {
        var values = new object[message.Short()];
        for (var i = 0; i < values.Length; i++)
            values[i] = message.Tagged();
        var command = (int)values[0];
        if (command == ServerMsgDefine.SERVER_CUSTOMMSG_CITY_SYN)
            HandleCity((CitySyncAnswers)(int)values[1], (string)values[2], values.AsSpan(3));
        // A number after the command usually tells which answer this is.
        if (values is [_, int number, ..])
            answers[(command, number)] = [.. values[2..]];
        else
            answers[(command, NoNumber)] = [.. values[1..]];
    }

    // ---------- cities, whose changes come as custom messages

    /// <param name="values">What the server sends about the city. If a part has changed, its name comes first.</param>
    void HandleCity(CitySyncAnswers answer, string uid, ReadOnlySpan<object> values)
    {
        // The first value of a whole city is always the same, see FollowedObjects.City.
        if (answer == CitySyncAnswers.Shown)
            cities[uid] = ReadCity(values[1..]);
        else if (cities.TryGetValue(uid, out var city))
        {
            if (answer == CitySyncAnswers.Property)
                city[(string)values[0]] = Plain(values[1]);
            if (answer == CitySyncAnswers.Table)
                Change(city.Table((string)values[0]), (TableSync)(int)values[1], values[2..]);
        }
    }

    /// <summary>
    /// Reads a whole city: the number of properties, each property with its name, the number of tables, and each table
    /// with its name and size.
    /// </summary>
    static KnownThing ReadCity(ReadOnlySpan<object> values)
    {
        var city = new KnownThing();
        var at = 0;
        for (var left = (int)values[at++]; left > 0; left--, at += 2)
            city[(string)values[at]] = Plain(values[at + 1]);
        for (var left = (int)values[at++]; left > 0; left--)
        {
            var name = (string)values[at];
            var rows = (int)values[at + 1];
            var columns = (int)values[at + 2];
            at += 3;
            city.Table(name).Fill(values.Slice(at, rows * columns), columns);
            at += rows * columns;
        }
        return city;
    }

    /// <summary>Changes a table of a city. <see cref="TableSync"/> says what the values are.</summary>
    static void Change(KnownTable table, TableSync change, ReadOnlySpan<object> values)
    {
        if (change == TableSync.AddRow)
            table.Insert((int)values[0], new(table.Layout, Plain(values[1..])));
        else if (change == TableSync.RemoveRow)
            table.Fill(values, table.Layout.Fields.Count);
        else if (change == TableSync.Clear)
            table.Clear();
        else if (change == TableSync.ChangeRow)
            table[(int)values[0]] = new(table.Layout, Plain(values[1..]));
    }

    internal static object Plain(object value) => value is WideText wide ? wide.Value : value;

    internal static object[] Plain(ReadOnlySpan<object> values)
    {
        var plain = new object[values.Length];
        for (var i = 0; i < plain.Length; i++)
            plain[i] = Plain(values[i]);
        return plain;
    }

    // ---------- the player's own things

    KnownThing FindOwner(ref MessageReader message)
    {
        if ((OwnerKind)message.Byte() == OwnerKind.ViewItem)
            return items[(message.Int(), message.Int())];
        message.Id();
        return Role;
    }

    KnownTable FindTable(ref MessageReader message)
    {
        var owner = FindOwner(ref message);
        return owner.Table(records[message.Short()].Name);
    }

    static KnownRow ReadRow(ref MessageReader message, KnownTable table)
    {
        var cells = new object[table.Layout.Fields.Count];
        for (var i = 0; i < cells.Length; i++)
            cells[i] = ReadCell(ref message, table.Layout.Fields[i].Type);
        return new(table.Layout, cells);
    }

    void ReadProperties(ref MessageReader message, KnownThing thing)
    {
        for (var left = message.Short(); left > 0; left--)
        {
            var (name, type) = properties[message.Short()];
            thing[name] = ReadCell(ref message, type);
        }
    }

    static object ReadCell(ref MessageReader message, int type) =>
        type switch
        {
            OuterDataType.OUTER_TYPE_BYTE => message.Byte(),
            OuterDataType.OUTER_TYPE_WORD => message.Short(),
            OuterDataType.OUTER_TYPE_DWORD => message.Int(),
            OuterDataType.OUTER_TYPE_QWORD => message.Long(),
            OuterDataType.OUTER_TYPE_FLOAT => message.Float(),
            OuterDataType.OUTER_TYPE_DOUBLE => message.Double(),
            OuterDataType.OUTER_TYPE_STRING => message.Text(),
            OuterDataType.OUTER_TYPE_WIDESTR => message.Wide(),
            OuterDataType.OUTER_TYPE_OBJECT => message.Id(),
            _ => throw new BadMessage($"type {type}"),
        };

    internal static RecordLayout Layout(string name) =>
        layouts.GetValueOrDefault(name) ?? throw new BadMessage($"no record \"{name}\"");
}
