using Common;
using Ordovan.Core.Var;
using SysUtils;
using static ClientTests.Net.Listener;

namespace ClientTests.Net;

/// <summary>Messages about the player of the sample session.</summary>
static class Messages
{
    public static readonly UniqueID player = new(1, 2);

    /// <summary>The first view of the player of the sample session, which contains their heroes.</summary>
    public const int HeroesView = 1;

    public const int ColumnX = 0;
    const int CityTable = 0;
    const int NameProperty = 1;

    /// <summary>Builds the first message of a server, without a chat address.</summary>
    public static byte[] Version(int beatSeconds, int checkSeconds, string rankAddress) =>
        Message(GlobalServerMsg.SERVER_MSG_VERSION, to =>
        {
            to.WriteInt8(0); // no compact messages
            to.WriteInt8(beatSeconds);
            to.WriteInt8(checkSeconds);
            to.WriteInt8(0); // no verification library
            to.WriteInt8((int)BeatType.Beat);
            to.WriteString(""); // not read by the client
            to.WriteString(rankAddress);
        });

    /// <summary>Builds a message about a table of cities, which mostly is that of the player.</summary>
    public static byte[] Cities(
        int id,
        Action<StoreArchive> rest,
        OwnerKind kind = OwnerKind.SceneObject,
        UniqueID? owner = null
    ) => Message(id, to =>
        {
            to.WriteInt8((int)kind);
            to.WriteObject(owner ?? player);
            to.WriteInt16(CityTable);
            rest(to);
        });

    /// <summary>Writes a row of a table of cities.</summary>
    public static void City(StoreArchive to, int x, string uid)
    {
        const int y = 20;
        const int castleLevel = 1;
        to.WriteInt16(x);
        to.WriteInt16(y);
        to.WriteInt16((int)eCitySort.MainCity);
        to.WriteString(uid);
        to.WriteInt32(0); // its level on the map
        to.WriteInt32(0); // when the next level is finished
        to.WriteWideStr("Home");
        to.WriteInt64(0); // when the player loses it
        to.WriteInt32(castleLevel);
    }

    /// <summary>Writes the changed properties of an object: only a new name.</summary>
    public static void WriteName(StoreArchive to, string name)
    {
        const int changedProperties = 1;
        to.WriteInt16(changedProperties);
        to.WriteInt16(NameProperty);
        to.WriteWideStr(name);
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
        Cities(GlobalServerMsg.SERVER_RECORD_ADDROW, to =>
        {
            to.WriteInt16(start);
            to.WriteInt16(uids.Length);
            foreach (var uid in uids)
                City(to, x: 10, uid);
        });

    public static byte[] SetX(params (int Row, int X)[] cells) => Cities(GlobalServerMsg.SERVER_RECORD_GRID, to =>
        {
            to.WriteInt16(cells.Length);
            foreach (var (row, x) in cells)
            {
                to.WriteInt16(row);
                to.WriteInt8(ColumnX);
                to.WriteInt16(x);
            }
        });
}
