/*
 * Checks how a VarStore converts, copies, edits and reuses its values. Most tests fill a list
 * through Store or VarStores.Of and read it back, either by index or through the cursor Position,
 * which a read without an index moves on. A value keeps the type with which it was added: setters
 * convert to that type, and getters convert from it to the requested one. One test switches on the
 * stricter mode of internal builds, in which a read of the wrong type is logged instead of
 * converted.
 */
using Common;
using Ordovan.Core.Var;
using Ordovan.Launch;
using SysUtils;
using Xunit;

namespace ClientTests.Core;

/// <summary>Tests of the list of values with which messages and events pass their arguments.</summary>
public class VarStoreTests : ClientTest
{
    static VarStore Store(Action<VarStore> fill)
    {
        var store = VarStore.CreateVarStore();
        fill(store);
        return store;
    }

    /// <summary>
    /// Each row has a name, a step that fills the list, a read, and the expected result. Rows that
    /// add with one type and set with another show that the element keeps its first type.
    /// </summary>
    public static TheoryData<string, Action<VarStore>, Func<VarStore, object?>, object?> Conversions =>
        new()
        {
            { "2 is not true", s => s.AddInt(2), s => s.GetBool(0), false },
            { "any text is true", s => s.AddString("false"), s => s.GetBool(0), true },
            { "tiny double is false", s => s.AddDouble(0.000001), s => s.GetBool(0), false },
            { "text to number", s => s.AddString("42"), s => s.GetInt(0), 42 },
            { "no number", s => s.AddString("4x"), s => s.GetInt(0), 0 },
            { "number to text", s => s.AddInt(-7), s => s.GetString(0), "-7" },
            { "fraction to text", s => s.AddFloat(0.5f), s => s.GetWideStr(0), "0.5" },
            { "double to float keeps the fraction", s => s.AddDouble(1.5), s => s.GetFloat(0), 1.5f },
            { "float to int cuts", s => s.AddFloat(-1.9f), s => s.GetInt(0), -1 },
            { "low bits stay", s => s.AddInt64(0x1_0000_0005), s => s.GetInt(0), 5 },
            { "byte is unsigned", s => s.AddByte(200), s => s.GetShort(0), (short)200 },
            {
                "int into byte",
                s =>
                {
                    // The element stays a byte, so only the low eight bits of 300 are kept: 300 -
                    // 256 = 44.
                    s.AddByte(0);
                    s.SetInt(0, 300);
                },
                s => s.GetByte(0),
                (byte)44
            },
            {
                "double into int",
                s =>
                {
                    // The fraction is cut towards zero. Rounding down would give -2.
                    s.AddInt(0);
                    s.SetDouble(0, -1.9);
                },
                s => s.GetInt(0),
                -1
            },
            { "id to text", s => s.AddUniqueID(new(12, 34)), s => s.GetString(0), "12-34" },
            {
                "text into id",
                s =>
                {
                    // Because the element is an id, the text is parsed into its two halves instead
                    // of replacing it.
                    s.AddUniqueID(default);
                    s.SetString(0, "5-6");
                },
                s => s.GetUniqueID(0),
                new UniqueID(5, 6)
            },
            {
                "object keeps its exact type",
                s =>
                {
                    // An element that holds an object does not take a number, so the read below
                    // finds 0 and not 3.
                    s.AddObject(null);
                    s.SetInt(0, 3);
                },
                s => s.GetInt64(0),
                0L
            },
            { "plain text has no utf-8 form", s => s.AddString("a"), s => s.GetUTF8Str(0), "" },
            { "nothing there", s => s.AddInt(1), s => s.GetInt(1), 0 },
        };

    [Theory, MemberData(nameof(Conversions))]
    public void Values_convert_to_the_requested_type(
        string name,
        Action<VarStore> fill,
        Func<VarStore, object?> read,
        object? expected
    )
    {
        // With the name on both sides, a failure shows which row it was. The expected value is
        // boxed, so its type counts too: (short)200 does not equal the int 200.
        Assert.Equal((name, expected), (name, read(Store(fill))));
    }

    [Fact]
    public void Internal_builds_log_reads_of_the_wrong_type()
    {
        // With this id, GetInt returns 0 for the text "42" and logs the read. In the conversions
        // above, the same text gives 42.
        LaunchInfo.SetAdressID("InnerQa");
        Expect("VarStore GetInt failed. type = 6 index = 1 value = 42");
        var store = Store(s =>
        {
            s.AddInt(7);
            s.AddString("42");
        });

        Assert.Equal(7, store.GetInt(0));
        Assert.Equal(0, store.GetInt(1));
    }

    [Fact]
    public void The_cursor_moves_past_the_end()
    {
        var store = Store(s => s.AddInt(9));

        // The list has one value, but each read moves the cursor, even when it finds nothing and
        // returns 0. Three reads therefore leave Position at 3.
        Assert.Equal((9, 0, 0), (store.GetInt(), store.GetInt(), store.GetInt()));
        Assert.Equal(3, store.Position);
    }

    [Fact]
    public void Copies_are_independent_and_keep_all_values()
    {
        byte[] bytes = [1];
        var store = Store(s =>
        {
            s.AddInt(1);
            s.AddUTF8Str("ü");
            // Without bDump the list shares the caller's array, so the later change to 9 shows up
            // in store. A count of 0 does not mean that no bytes are added, as byte 0 is read back
            // below.
            s.AddBytes(bytes, bDump: false, start: 0, count: 0);
            s.AddDouble(2.5);
        });
        store.Position = 3;

        // The clone gets bytes of its own, which still hold 1 after the change, and its cursor
        // starts at 0 although that of store is at 3.
        var copy = store.Clone();
        bytes[0] = 9;
        store.SetInt(0, 5);

        Assert.Equal(
            (0, 4, 1, "ü", 2.5),
            (copy.Position, copy.GetCount(), copy.GetInt(0), copy.GetUTF8Str(1), copy.GetDouble(3))
        );
        Assert.Equal((1, 9), (copy.GetBytes(2)[0], store.GetBytes(2)[0]));
        // Appending a list to itself must stop after the four values it had at the start. Copying
        // it to itself leaves it empty.
        store.Append(store);
        Assert.Equal(8, store.GetCount());
        store.Copy(store);
        Assert.Equal(0, store.GetCount());
    }

    [Fact]
    public void Elements_can_be_changed_inserted_and_removed()
    {
        var store = Store(s =>
        {
            for (var i = 0; i < 10; i++)
                s.AddInt(i);
        });

        // GetVar returns the element itself, so the change reaches the list. After the insertion
        // the list starts with 100, "in", 1, 2, and Remove(2) then takes out the 1, which leaves
        // ten values.
        store.GetVar(0)!.SetInt(100);
        store.Insert(StringVar.CreateVar("in"), 1);
        Assert.True(store.Remove(2));
        Assert.False(store.Remove(-1));

        Assert.Equal((100, "in", 2, 10), (store.GetInt(0), store.GetString(1), store.GetInt(2), store.GetCount()));
        Assert.Equal(9, store.PopVar()!.GetInt());
        Assert.Null(new VarStore().PopVar());
    }

    [Fact]
    public void A_list_keeps_the_type_of_each_value()
    {
        // The type of each argument picks the type of its element, so the casts and the L matter.
        // WideText tells wide text from a plain string.
        var store = VarStores.Of(1, 2L, 3f, 4.0, (short)5, (byte)6, "seven", new WideText("eight"), new UniqueID(9, 9));
        Assert.Equal(
            new byte[]
            {
                VarType.VT_INT,
                VarType.VT_INT64,
                VarType.VT_FLOAT,
                VarType.VT_DOUBLE,
                VarType.VT_SHORT,
                VarType.VT_BYTE,
                VarType.VT_STRING,
                VarType.VT_WIDESTR,
                VarType.VT_UNIQUEID,
            },
            Enumerable.Range(0, store.GetCount()).Select(store.GetVarType)
        );
        Assert.True(store.Same(store.Clone()));
        // Same is false for a longer or a shorter list, and also for equal numbers of different
        // types, such as 1 and 1L.
        Assert.False(
            store.Same(VarStores.Of(1)) || VarStores.Of(1).Same(store) || VarStores.Of(1).Same(VarStores.Of(1L))
        );
    }

    [Fact]
    public void Filling_and_reading_a_list_again_allocates_nothing()
    {
        var store = new VarStore();
        long FillAndRead()
        {
            var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 1000; i++)
            {
                store.Clear();
                store.AddInt(i);
                store.AddFloat(i);
                store.AddInt64(store.GetInt() + (long)store.GetFloat());
            }
            return GC.GetAllocatedBytesForCurrentThread() - bytesAtStart;
        }
        // The first run may allocate what the list keeps for reuse. Only the second has to do
        // without.
        FillAndRead();
        Assert.Equal(0, FillAndRead());
    }
}
