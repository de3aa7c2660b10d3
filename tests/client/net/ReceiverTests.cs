/*
 * Feeds byte messages to a GameReceiver through a Listener and checks two results: the state that
 * the GameClient holds afterwards, and the callbacks that the Listener wrote down as text, in
 * their order. Tests that need a player call EnterGame first, which replays the start of the
 * sample session and so supplies the tables and the player's object. Later tests send false
 * counts, random damage and long runs of changes, and check that the receiver keeps its state,
 * stays usable and doesn't pile up memory.
 */
using ClientNet;
using Common;
using Engine;
using Ordovan.Core.Var;
using SysUtils;
using Xunit;
using static ClientTests.Net.Listener;
using static ClientTests.Net.Messages;

namespace ClientTests.Net;

/// <summary>Tests of how the client handles the messages of the game server.</summary>
public class ReceiverTests : ClientTest
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no client state or recorded
    /// callback passes from one test to the next.
    /// </summary>
    readonly Listener listener = new();

    /// <summary>Puts the player into the game, with the tables, the scene and the player's object.</summary>
    void EnterGame()
    {
        listener.Receive([.. Golden.EntryMessages]);
        // The entry messages cause callbacks of their own. Without them, the expected lists below
        // need to name only what the test itself sends.
        listener.Heard.Clear();
    }

    /// <summary>
    /// Looks the table up again at each use, so it needs a current player. The imported method
    /// Cities has the same name, but a call with arguments finds the method, because a property of
    /// this type can't be invoked. Uids reads column 3, as City writes x, y and the sort before the
    /// uid.
    /// </summary>
    GameRecord Cities => listener.Client.GetCurrentPlayer()!.GetRecord("city_rec")!;
    string Uids =>
        string.Join(" ", Enumerable.Range(0, Cities.GetRowCount()).Select(row => Cities.GetRow(row)!.GetString(3)));

    [Fact]
    public void Records_follow_the_server()
    {
        EnterGame();
        // The second message inserts at row 1, so B pushes C down to row 2. The third sets x in
        // row 2 twice, and the later value must win: 77, then 78. Row 1 isn't named and keeps the
        // 10 from AddCities.
        listener.Receive(AddCities(start: 0, "A", "C"), AddCities(start: 1, "B"), SetX((2, 77), (0, 5), (2, 78)));
        Assert.Equal("A B C", Uids);
        Assert.Equal([5, 10, 78], Enumerable.Range(0, 3).Select(row => (int)Cities.GetRow(row)!.GetShort(0)));

        listener.Receive(Cities(GlobalServerMsg.SERVER_RECORD_DELROW, to => to.WriteInt16(1)));
        Assert.Equal("A C", Uids);
        listener.Receive(Cities(GlobalServerMsg.SERVER_RECORD_CLEAR, _ => { }));
        Assert.Equal(0, Cities.GetRowCount());

        // The three changed cells cause only two single-cell callbacks, because row 2 is reported
        // once, at its first place in the message. The closing on_record_grid still counts all 3
        // entries as they were sent.
        Assert.Equal(
            [
                "on_record_add_row: 1-2, city_rec, record, 0, 2",
                "on_record_add_row: 1-2, city_rec, record, 1, 1",
                "on_record_single_grid: 1-2, city_rec, record, 2, 0",
                "on_record_single_grid: 1-2, city_rec, record, 0, 0",
                "on_record_grid: 1-2, city_rec, record, 3",
                "on_record_remove_row: 1-2, city_rec, record, 1",
                "on_record_clear: 1-2, city_rec",
            ],
            listener.Heard
        );
    }

    [Fact]
    public void Changes_of_an_object_are_announced_when_all_are_read()
    {
        EnterGame();
        var seen = "";
        // Runs once for each changed property and reads two properties each time, whichever one is
        // announced. The start values, -1 and an empty text, differ from the expected ones, so a
        // value that wasn't stored yet would show up in the result.
        listener.Receiver.RegistCallBack(NetEventCode.on_object_property_change, args =>
        {
            int first = -1;
            var uid = "";
            listener.Client.GetCurrentPlayer()!.QueryPropInt("FirstLoginFlag", ref first);
            listener.Client.GetCurrentPlayer()!.QueryPropString("MainCityUID", ref uid);
            seen += $"{args.GetString(1)} {first} {uid}; ";
        });
        listener.Receive(Golden.Message("property change"));
        // MainCityUID is announced last, yet C1 is already visible in the first callback. This
        // fails if the receiver announces each property as soon as it has read it.
        Assert.Equal("FirstLoginFlag 0 C1; IsMainCityExist 0 C1; MainCityUID 0 C1; ", seen);
    }

    [Fact]
    public void A_view_contains_the_items_that_were_added_to_it()
    {
        EnterGame();
        const int slot = 3;
        listener.Receive(Golden.Message("heroes view"), Message(GlobalServerMsg.SERVER_VIEW_ADD, to =>
            {
                to.WriteInt16(HeroesView);
                to.WriteInt16(slot);
                WriteName(to, "Ada");
            }), Message(GlobalServerMsg.SERVER_OBJECT_PROPERTY, to =>
            {
                to.WriteInt8((int)OwnerKind.ViewItem);
                // An item in a view has no id of its own here: the two halves of the UniqueID
                // carry the view and the slot, and the kind ViewItem written before tells the
                // receiver to read them so.
                to.WriteObject(new(HeroesView, slot));
                WriteName(to, "<b>Bob");
            }));
        var name = "";
        Assert.True(listener.Client.GetViewObj(HeroesView, slot)!.QueryPropStringW("Name", ref name));
        // The client keeps the name in its escaped form, so markup in a name sent by the server
        // doesn't reach the display as markup. The later message also replaces the earlier name,
        // Ada.
        Assert.Equal((PlainText.Escape("<b>Bob"), 200), (name, listener.Client.GetView(HeroesView)!.GetCapacity()));
        var removedHero = Message(GlobalServerMsg.SERVER_VIEW_REMOVE, to =>
        {
            to.WriteInt16(HeroesView);
            to.WriteInt16(slot);
        });
        // The item is removed before its view is deleted, which gives each step its own callback
        // in the list below.
        listener.Receive(removedHero, Message(GlobalServerMsg.SERVER_DELETE_VIEW, to => to.WriteInt16(HeroesView)));
        Assert.Null(listener.Client.GetView(HeroesView));
        Assert.Equal(
            [
                "on_create_view: 1, 200, 0",
                "on_view_add: 1, 3, 1",
                "on_view_object_property_change: 1, 3, Name",
                "on_view_object_property: 1, 3, 1",
                "on_view_remove: 1, 3",
                "on_delete_view: 1",
            ],
            listener.Heard
        );
    }

    [Fact]
    public void Objects_move_and_leave()
    {
        EnterGame();
        listener.Receive(Message(GlobalServerMsg.SERVER_LOCATION, to =>
            {
                to.WriteObject(player);
                // Its position and the direction in which it looks.
                foreach (var value in new[] { 10f, 20, 0, 1.5f })
                    to.WriteFloat(value);
            }));
        var obj = listener.Client.GetCurrentPlayer()!;
        // A location also sets the destination: its x becomes 10 and its speed 0, so the object
        // stands still at the new place until a movement arrives.
        Assert.Equal((new(10, 20, 0, 1.5f), 10f, 0f), (obj.Location, obj.Destination.x, obj.Destination.MoveSpeed));
        listener.Receive(Message(GlobalServerMsg.SERVER_MOVING_GRID, to =>
            {
                to.WriteObject(player);
                // The direction takes the low ten bits and the goal the bits above them. So 300 <<
                // 10 | 157 is 307357, from which the receiver must get back index 300 and 157 /
                // 100 = 1.57.
                to.WriteInt32(300 << 10 | 157); // the goal, and the direction in hundredths
                to.WriteInt8(25); // the speed in tenths
                to.WriteInt32(4); // the mode
            }));
        Assert.Equal(
            (300, 1.57f, 2.5f, 4),
            (obj.DestIndex, obj.Destination.orient, obj.Destination.MoveSpeed, obj.Mode)
        );
        // The reference in obj outlives the removal, so the check has to ask the client again for
        // its current player.
        listener.Receive(Message(GlobalServerMsg.SERVER_REMOVE_OBJECT, to => to.WriteObject(player)));
        Assert.Null(listener.Client.GetCurrentPlayer());
    }

    /// <summary>Each compact message must have the same effect as its full form.</summary>
    [Fact]
    public void Compact_messages_have_the_same_effect_as_full_ones()
    {
        EnterGame();
        listener.Receive(AddCities(start: 0, "A"));
        // Switched on only after the row A was added, because AddCities builds the full form.
        // Clearing the list then drops the callback for that row.
        listener.Receiver.Dispatcher.SimpleProtocal = true;
        listener.Heard.Clear();
        // The upper bits of the packed number are the kind of object and the table. Both are 0 here.
        byte[] Compact(int id, int packed, Action<StoreArchive> rest) => Message(id, to =>
            {
                to.WriteObject(player);
                // One 16-bit number replaces the separate fields for kind and table. For changed
                // properties and cells its lower bits also hold their count, so these messages
                // pass 1 here. An added or a deleted row passes 0 and writes its numbers in the
                // rest.
                to.WriteInt16(packed);
                rest(to);
            });
        const int levelProperty = 9;
        const int changes = 1;
        const int firstRow = 0;
        const int secondRow = 1;
        var newLevel = Compact(GlobalServerMsg.SERVER_OBJECT_PROPERTY, changes, to =>
        {
            to.WriteInt16(levelProperty);
            to.WriteInt32(12);
        });
        var newRow = Compact(GlobalServerMsg.SERVER_RECORD_ADDROW, packed: 0, to =>
        {
            to.WriteInt16(secondRow);
            to.WriteInt16(changes);
            City(to, x: 3, "B");
        });
        var newCell = Compact(GlobalServerMsg.SERVER_RECORD_GRID, changes, to =>
        {
            to.WriteInt16(secondRow);
            to.WriteInt8(ColumnX);
            to.WriteInt16(44);
        });
        var deletedRow = Compact(GlobalServerMsg.SERVER_RECORD_DELROW, packed: 0, to => to.WriteInt16(firstRow));
        var newLocation = Message(GlobalServerMsg.SERVER_LOCATION, to =>
        {
            to.WriteObject(player);
            // The compact form sends each coordinate as a 16-bit number of hundredths instead of a
            // float, so -150 becomes -1.5.
            foreach (var hundredths in new[] { -150, 200, 0, 0 })
                to.WriteInt16(hundredths);
        });
        // The order matters: B is added as row 1, its x changes from 3 to 44 while it is still
        // there, and deleting row 0 then moves it up. That is why the check finds B and 44 in row
        // 0.
        listener.Receive(newLevel, newRow, newCell, deletedRow, newLocation);
        Assert.Equal(
            ("B", (short)44, -1.5f),
            (Uids, Cities.GetRow(0)!.GetShort(0), listener.Client.GetCurrentPlayer()!.Location.x)
        );
        Assert.Equal(
            [
                "on_object_property_change: 1-2, Level",
                "on_object_property: 1-2, 1",
                "on_record_add_row: 1-2, city_rec, record, 1, 1",
                "on_record_single_grid: 1-2, city_rec, record, 1, 0",
                "on_record_grid: 1-2, city_rec, record, 1",
                "on_record_remove_row: 1-2, city_rec, record, 0",
                "on_location: 1-2",
            ],
            listener.Heard
        );
    }

    /// <summary>
    /// In these rows the expected silence is the larger of check and beat + 5: 10 and 0 give 15, 7
    /// and 7 give 12, and 10 and 20 give 20. For 0 and 0 it is 5, computed from the 0 that was
    /// sent, although the beat interval itself is raised to 1.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 15)]
    [InlineData(7, 7, 12)]
    [InlineData(10, 20, 20)]
    [InlineData(0, 0, 5)]
    public void The_server_says_how_long_it_may_be_silent(int beat, int check, int expected)
    {
        // A chat address without a port counts as none, like a missing one.
        byte[] chatAddress = check == 0 ? [0, 0, 0, 0] : [];
        byte[] version = [.. Version(beat, check, "rank"), .. chatAddress];
        listener.Receive(version);
        Assert.Equal(
            (Math.Max(1, beat), expected, BeatType.Beat),
            (listener.Receiver.BeatInterval, listener.Receiver.CheckInterval, listener.Receiver.BeatType)
        );
        // Both forms of the address, missing and without a port, end in the same callback, with an
        // empty address and the port -1.
        Assert.Equal(["on_server_msg_version: rank, , -1"], listener.Heard);
    }

    [Fact]
    public void An_argument_may_have_no_value()
    {
        listener.Receive(Message(GlobalServerMsg.SERVER_CUSTOM, to =>
            {
                to.WriteInt16(3);
                to.WriteInt8(VarType.VT_INT);
                to.WriteInt32(205);
                // Only the type is written, with no value behind it. The reader must go straight
                // on to the next type, or it would lose its place and miss the text "end".
                to.WriteInt8(VarType.VT_OBJECT);
                to.WriteInt8(VarType.VT_STRING);
                to.WriteString("end");
            }));
        // The first number is the count as announced, 3, while the argument without a value is
        // left out of the list.
        Assert.Equal(["on_custom: 3, 205, end"], listener.Heard);
    }

    /// <summary>
    /// Tests messages that announce more entries than they hold. No memory may be reserved for the missing ones.
    /// </summary>
    [Fact]
    public void Messages_with_false_counts_reserve_no_memory()
    {
        EnterGame();
        listener.Receive(AddCities(start: 0, "A"));
        listener.Heard.Clear();
        // Remembers the tables in use, because two of the messages below bring new tables that
        // break off or have a negative count. Such a table must not replace the current one, with
        // which later messages are decoded.
        var tables = (listener.Receiver.PropertyTable, listener.Receiver.RecordTable);
        listener.Receive(
            Message(GlobalServerMsg.SERVER_CUSTOM, to => to.WriteInt16(short.MaxValue)),
            Message(GlobalServerMsg.SERVER_CUSTOM, to =>
            {
                to.WriteInt16(1);
                to.WriteInt8(VarType.VT_STRING);
                // A length of -1 for the text, which must be refused before it is used as a size.
                to.WriteInt32(-1);
            }),
            Message(GlobalServerMsg.SERVER_PROPERTY_TABLE, to =>
            {
                to.WriteInt16(2);
                to.WriteStringNoLen("half");
                to.WriteInt8(3);
            }),
            Message(GlobalServerMsg.SERVER_RECORD_TABLE, to =>
            {
                to.WriteInt16(1);
                to.WriteStringNoLen("r");
                to.WriteInt16(-1);
            }),
            Message(GlobalServerMsg.SERVER_ALL_DEST_GRID, to => to.WriteInt32(-1)),
            Message(GlobalServerMsg.SERVER_ALL_PROP, to => to.WriteInt16(short.MaxValue)),
            Cities(GlobalServerMsg.SERVER_RECORD_ADDROW, to =>
            {
                to.WriteInt16(0);
                to.WriteInt16(short.MaxValue);
            }),
            Cities(GlobalServerMsg.SERVER_RECORD_ADDROW, to =>
            {
                // This row is complete, but its place is far behind the only existing row.
                // Accepting it would leave a gap of rows without values.
                to.WriteInt16(900);
                to.WriteInt16(1);
                City(to, x: 1, "far");
            }),
            Cities(GlobalServerMsg.SERVER_RECORD_GRID, to => to.WriteInt16(short.MaxValue))
        );
        Assert.Empty(listener.Heard);
        Assert.Equal("A", Uids);
        Assert.Equal(tables, (listener.Receiver.PropertyTable, listener.Receiver.RecordTable));
    }

    [Fact]
    public void Damaged_messages_never_crash_the_decoders()
    {
        EnterGame();
        Expect("client verification"); // a randomly changed message can ask for it
        var random = new Random(20250101);
        // Starts from valid messages, so that a few changed bytes get past the first checks and
        // into the decoders. The last two hold compressed blocks and lead the damage into
        // decompression as well.
        byte[][] seeds =
        [
            .. Golden.Steps.Where(step => step.FromServer).Select(step => step.Message),
            AddCities(start: 0, "A", "B"),
            SetX((0, 1), (1, 2)),
            Message(GlobalServerMsg.SERVER_VIEW_ADD, to =>
            {
                to.WriteInt16(HeroesView);
                to.WriteInt16(3);
                WriteName(to, "Ada");
            }),
            Message(GlobalServerMsg.SERVER_MENU, to =>
            {
                to.WriteObject(player);
                to.WriteInt16(1);
                to.WriteInt8(1);
                to.WriteInt16(2);
                to.WriteWideStr("Buy");
            }),
            Message(GlobalServerMsg.SERVER_CP_CUSTOM, to => to.WriteUserDataNoLen(Packed.Sample3)),
            Message(GlobalServerMsg.SERVER_MSG_BATCH_COMPRESS, to =>
                to.WriteUserDataNoLen(Packed.Stored([30, 0, 0, 0xEE, 0xEE, 29, 0xEE, 0xEE]))
            ),
        ];
        var good = Golden.Message("server time");
        var bytesAtStart = GC.GetTotalMemory(forceFullCollection: true);
        for (var i = 0; i < 100_000; i++)
        {
            // The copy is needed because the changes are made in place. Without it, damage would
            // add up in the seeds and also spoil the arrays of Golden.Steps, which other tests
            // share.
            var message = (byte[])seeds[random.Next(seeds.Length)].Clone();
            for (var changes = random.Next(1, 5); changes > 0; changes--)
                message[random.Next(message.Length)] = (byte)random.Next(256);
            // About a quarter of the messages are also cut, to a length from 1 byte up to the full
            // one. Otherwise the size stays as it is, and Resize does nothing.
            Array.Resize(ref message, random.Next(4) == 0 ? random.Next(1, message.Length + 1) : message.Length);
            listener.Receive(message);
            if (i % 100 != 0)
                continue;
            // Every hundredth round checks that the receiver still works: an intact message must
            // cause exactly one callback, in whichever form is chosen at random. Emptying the list
            // first makes that count meaningful and keeps recorded lines out of the memory
            // measured at the end.
            listener.Heard.Clear();
            listener.Receiver.Dispatcher.SimpleProtocal = random.Next(2) == 0;
            listener.Receive(good);
            Assert.Single(listener.Heard);
        }
        listener.Heard.Clear();
        // The shift binds tighter than the comparison, so the limit is 32 << 20 bytes, or 32 MiB,
        // for what remains after the whole run.
        Assert.True(GC.GetTotalMemory(forceFullCollection: true) - bytesAtStart < 32 << 20);
    }

    /// <summary>Only the current values are kept, and a change costs the same no matter how many came before.</summary>
    [Fact]
    public void Memory_does_not_grow_with_the_number_of_record_changes()
    {
        EnterGame();
        var receiver = new Listener().Receiver; // a listener that doesn't record the callbacks
        foreach (var message in Golden.EntryMessages)
            receiver.ProcessMsg(message, message.Length);
        // The constructor of Listener registers a recorder for these codes as well. Each change
        // would add lines to its list, and the test would measure that list instead of the
        // receiver. The loop relies on the codes being consecutive.
        for (var code = NetEventCode.on_record_add_row; code <= NetEventCode.on_record_single_grid; code++)
            receiver.RemoveCallBack(code);
        var cities = AddCities(start: 0, [.. Enumerable.Range(0, 100).Select(i => $"C{i}")]);
        receiver.ProcessMsg(cities, cities.Length);
        // A first run whose result is dropped, so that one-time allocations don't raise the
        // smaller measurement below.
        Change(1000);

        var few = Change(10_000);
        var many = Change(100_000);
        // Ten times the changes may allocate at most eleven times the bytes, which leaves a tenth
        // for noise. If each change copied all earlier ones, the ratio would be near 100.
        Assert.True(many <= few * 11, $"10,000 changes took {few} bytes, 100,000 took {many}");
        // Take the lowest of five, because background work of an earlier test can disturb a measurement.
        Assert.True(Enumerable.Range(0, 5).Min(_ => CountKeptBytes()) < 100_000);

        // Returns how many bytes are still in use after many changes.
        long CountKeptBytes()
        {
            var bytesAtStart = GC.GetTotalMemory(forceFullCollection: true);
            Change(10_000);
            return GC.GetTotalMemory(forceFullCollection: true) - bytesAtStart;
        }

        // Changes cells, and returns how many bytes that has allocated.
        long Change(int count)
        {
            // Counts all allocations of this thread, even those already freed, and isn't disturbed
            // by other threads. CountKeptBytes measures the opposite: what survives a collection.
            var start = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < count; i++)
            {
                // Goes through all 100 rows in turn. The remainder of 30000 keeps x within 16
                // bits.
                var change = SetX((i % 100, i % 30000));
                receiver.ProcessMsg(change, change.Length);
            }
            return GC.GetAllocatedBytesForCurrentThread() - start;
        }
    }
}
