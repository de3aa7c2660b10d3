/*
 * Holds the server's wire formats to what has been recorded in the "golden" folder. The samples in
 * frames.tsv are loaded once and shared by two tests: one writes the server's messages and
 * compares the bytes, the other reads the client's messages value by value. Two more tests rebuild
 * the lines of orders.tsv and values.tsv by reflection and fail on a recorded line that the code
 * no longer produces. The last test needs no recording and sends short messages through packing
 * and decoding.
 */
using System.Reflection;
using Server.Wire;

/// <summary>
/// Tests of the server's message formats. The client has tests with the same sample messages, because a mistake that
/// both share would otherwise go unnoticed.
/// </summary>
public class GoldenTests
{
    /// <summary>
    /// The first line holds the column titles. Of each row, the third column is the name and the
    /// fourth the bytes in hex. A name that occurs twice, or text that isn't hex, throws while this
    /// field is initialised.
    /// </summary>
    static readonly Dictionary<string, byte[]> messages = File.ReadLines(
            Path.Combine(AppContext.BaseDirectory, "golden", "frames.tsv")
        )
        .Skip(1)
        .Select(line => line.Split('\t'))
        .ToDictionary(row => row[2], row => Convert.FromHexString(row[3]));

    /// <summary>
    /// The numbers of custom messages stand here as digits, not as constants, because they must not change.
    /// </summary>
    [Fact]
    public void Messages_of_the_server_are_written_as_recorded()
    {
        var id = new ObjectId(1, 2);
        // The keys must match the names in frames.tsv exactly, because they are used to look up
        // the recorded bytes.
        var written = new Dictionary<string, MessageWriter>
        {
            ["version"] = new MessageWriter(GlobalServerMsg.SERVER_MSG_VERSION)
                .Byte(0)
                .Byte(10)
                .Byte(30)
                .Byte(0)
                .Byte(0)
                .Text("")
                .Text("http://127.0.0.1:8080/")
                .Text("127.0.0.1")
                .Int(9100),
            ["server time"] = Custom(1003, 1_704_067_200L, 13_348_540_800_000L, 13_348_540_800_000L),
            ["province accepted"] = Custom(1004, 1, 1),
            ["main city position"] = Custom(201, 2, new WideText("Ada"), 650, 650),
            ["heroes view"] = new MessageWriter(GlobalServerMsg.SERVER_CREATE_VIEW).Short(1).Short(200).Short(0),
            ["record row: main city"] = new MessageWriter(GlobalServerMsg.SERVER_RECORD_ADDROW)
                .Byte(0)
                .Id(id)
                .Short(0)
                .Short(0)
                .Short(1)
                .Short(650)
                .Short(650)
                .Short(1)
                .Text("C1")
                .Int(0)
                .Int(0)
                .Wide("")
                .Long(0)
                .Int(1),
            ["entry scene"] = new MessageWriter(GlobalServerMsg.SERVER_ENTRY_SCENE).Int(0).Id(id).Short(0),
        };
        // The name is part of both tuples only so that a failure shows which message differs.
        // Recorded messages without an entry above, such as "login", aren't checked here.
        foreach (var (name, message) in written)
            Assert.Equal((name, Convert.ToHexString(messages[name])), (name, Convert.ToHexString(message.Written)));
    }

    [Fact]
    public void Messages_of_the_client_are_read_as_recorded()
    {
        // The calls must stay in the order of the bytes. C# evaluates the parts of a tuple from
        // left to right, so the reader moves on correctly within one line.
        var login = new MessageReader(messages["login"]);
        Assert.Equal((2, 768), (login.Byte(), login.Int()));
        login.Skip(16);
        Assert.Equal(("test", "pw", "0", 1), (login.Text(), login.Text(), login.Text(), login.Int()));

        // The short is the number of tagged values that follow: 3, for 556, 1 and 11001. With
        // nothing left after them, the message is known to end there.
        var chosen = new MessageReader(messages["province chosen"]);
        chosen.Skip(1 + 16);
        Assert.Equal((2, 3), (chosen.Int(), chosen.Short()));
        Assert.Equal([556, 1, 11001], new[] { chosen.Tagged(), chosen.Tagged(), chosen.Tagged() });
        Assert.Equal(0, chosen.Left);
    }

    /// <summary>
    /// The numbers must not change, because clients can be older than the server. New orders and answers need no line
    /// here.
    /// </summary>
    [Fact]
    public void Orders_and_answers_keep_their_numbers()
    {
        // The middle column stays empty for these messages, hence the two tabs.
        // GetRawConstantValue throws for a field that isn't a constant, so these types must have
        // no other public fields.
        var messages = new[]
        {
            typeof(ClientMsgDefine),
            typeof(ClientMsgDefine.ISLAND_MSG),
            typeof(ServerMsgDefine),
            typeof(ServerMsgDefine.ISLAND_MSG),
            typeof(CustomHeader),
        }.SelectMany(
            static type => type.GetFields(),
            static (_, message) => $"{message.GetRawConstantValue()}\t\t{message.Name}"
        );
        // An enum gives one line for each pair of its message attributes and its names. Going
        // through names rather than values keeps two names with the same number apart.
        var numbers = typeof(Order)
            .Assembly.GetTypes()
            .SelectMany(
                static type => type.GetCustomAttributes<MessageAttribute>(),
                static (type, attribute) => (type, attribute.Message)
            )
            .SelectMany(
                static known => Enum.GetNames(known.type),
                static (known, name) =>
                    $"{known.Message}\t{Convert.ToInt32(Enum.Parse(known.type, name))}\t{known.type.Name}.{name}"
            );
        // Except compares whole lines, so a changed number or name leaves the recorded line over,
        // and the failure shows it.
        Assert.Empty(
            File.ReadLines(Path.Combine(AppContext.BaseDirectory, "golden", "orders.tsv"))
                .Skip(1)
                .Except(messages)
                .Except(numbers)
        );
    }

    /// <summary>
    /// The values of a message must keep their order and types, because clients can be older than the server. New
    /// records need no line here. If you rename a record or a property, change its line.
    /// </summary>
    [Fact]
    public void Records_of_messages_keep_their_values()
    {
        var records = typeof(IMessageValues)
            .Assembly.GetTypes()
            .Where(static type => type.IsClass && type.IsAssignableTo(typeof(IMessageValues)));
        Assert.Empty(
            File.ReadLines(Path.Combine(AppContext.BaseDirectory, "golden", "values.tsv"))
                .Skip(1)
                .Except(
                    records.Select(static record =>
                        $"{record.Name}\t{string.Join(", ", MessageFormat.PropertiesOf(record).Select(Describe))}"
                    )
                )
        );

        // Describes a property as its name, its type and its notes. The text is compared
        // literally, so the order in which notes are added is part of the format of values.tsv.
        static string Describe(PropertyInfo property)
        {
            var type = property.PropertyType;
            var note = property.IsDefined(typeof(WideAttribute)) ? " wide" : "";
            if (new NullabilityInfoContext().Create(property).ReadState == NullabilityState.Nullable)
            {
                // This must come before the check for generic types, because int? is itself
                // generic and would otherwise be described as a list. It becomes "Int32 optional".
                // Reference types have no underlying type and stay as they are.
                type = Nullable.GetUnderlyingType(type) ?? type;
                note += " optional";
            }
            if (type.IsGenericType)
            {
                type = type.GenericTypeArguments[0];
                note = $"{note} list";
            }
            if (property.GetCustomAttribute<UncountedAttribute>() is { } uncounted)
                note += $" uncounted {uncounted.Count}";
            if (property.GetCustomAttribute<LengthOfAttribute>() is { } length)
                note += $" length of {length.List}";
            if (property.IsDefined(typeof(CountedByValuesAttribute)))
                note += " counted by values";
            if (property.GetCustomAttribute<OnlyIfAttribute>() is { } onlyIf)
                note += $" only if {onlyIf.Condition}";
            // An enum is written as Int32, so replacing one enum with another doesn't change the
            // line.
            return $"{property.Name} {(type.IsEnum ? "Int32" : type.Name)}{note}";
        }
    }

    /// <summary>
    /// In a frame, a byte EE of the message is followed by 00, and EEEE marks the end: 01 EE 02
    /// becomes 01 EE00 02 EEEE. The second case has a message of nothing but such bytes.
    /// </summary>
    [Theory]
    [InlineData("01EE02", "01EE0002EEEE")]
    [InlineData("EEEE", "EE00EE00EEEE")]
    public void Frames_survive_any_cut(string message, string frame)
    {
        Assert.Equal(frame, Convert.ToHexString(MessageFrames.Pack(Convert.FromHexString(message))));
        var whole = new List<string>();
        var frames = new FrameReader(16);
        // Feeding one byte at a time also cuts between EE and the byte after it, so the reader
        // must remember its state between calls. The second copy of the frame shows that it starts
        // afresh after a message.
        foreach (var b in Convert.FromHexString(frame + frame))
            Assert.True(frames.Decode([b], (data, size) => whole.Add(Convert.ToHexString(data, 0, size))));
        Assert.Equal([message, message], whole);
    }

    /// <summary>
    /// Writes a custom message, whose count includes the command itself: Custom(1004, 1, 1) writes
    /// the count 3, then 1004, 1 and 1. Arguments are boxed with their own types, so an L suffix at
    /// the caller makes a difference.
    /// </summary>
    static MessageWriter Custom(int command, params object[] arguments)
    {
        var message = new MessageWriter(GlobalServerMsg.SERVER_CUSTOM).Short(arguments.Length + 1).Tagged(command);
        foreach (var argument in arguments)
            message.Tagged(argument);
        return message;
    }
}
