using Common;
using Ordovan.Core.Var;
using SysUtils;
using static ClientTests.Net.Listener;

namespace ClientTests.Net;

/// <summary>Messages about the player of the sample session.</summary>
static class Messages
{
    public static readonly UniqueID player = new(1, 2);

    public static byte[] Record(int id, int kind, int index, Action<StoreArchive> rest, UniqueID? owner = null) =>
        Message(id, to =>
        {
            to.WriteInt8(kind);
            to.WriteObject(owner ?? player);
            to.WriteInt16(index);
            rest(to);
        });

    public static void City(StoreArchive to, int x, string uid)
    {
        to.WriteInt16(x);
        to.WriteInt16(20);
        to.WriteInt16(1);
        to.WriteString(uid);
        to.WriteInt32(0);
        to.WriteInt32(0);
        to.WriteWideStr("Home");
        to.WriteInt64(0);
        to.WriteInt32(1);
    }

    /// <summary>Builds a custom message with these values.</summary>
    public static byte[] Custom(int id, params IReadOnlyCollection<object> values) =>
        Message(GlobalServerMsg.SERVER_CUSTOM, to =>
        {
            to.WriteInt16(values.Count + 1);
            foreach (var value in values.Prepend(id))
                WriteValue(to, value);
        });

    static void WriteValue(StoreArchive to, object value)
    {
        switch (value)
        {
            case int number:
                to.WriteInt8(VarType.VT_INT);
                to.WriteInt32(number);
                break;
            case WideText text:
                to.WriteInt8(VarType.VT_WIDESTR);
                to.WriteWideStr(text.Value);
                break;
            default:
                to.WriteInt8(VarType.VT_STRING);
                to.WriteString((string)value);
                break;
        }
    }

    public static byte[] AddCities(int start, params string[] uids) =>
        Record(GlobalServerMsg.SERVER_RECORD_ADDROW, 0, 0, to =>
        {
            to.WriteInt16(start);
            to.WriteInt16(uids.Length);
            foreach (var uid in uids)
                City(to, 10, uid);
        });

    public static byte[] SetX(params (int Row, int X)[] cells) => Record(GlobalServerMsg.SERVER_RECORD_GRID, 0, 0, to =>
        {
            to.WriteInt16(cells.Length);
            foreach (var (row, x) in cells)
            {
                to.WriteInt16(row);
                to.WriteInt8(0);
                to.WriteInt16(x);
            }
        });
}
