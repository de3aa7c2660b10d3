using System.Security.Cryptography;
using System.Text;

namespace ClientNet;

/// <summary>Not in use: an entry of a menu that the server offers to the player.</summary>
public readonly record struct MenuData(int nType, int nMark, string info);

/// <summary>
/// The receiving half of the game connection. Stores what the server has said about itself and its data format, and the
/// callbacks for everything that arrives.
/// </summary>
public sealed class GameReceiver
{
    readonly NetCallbacks m_CallBacks = new("GameReceiver");

    public GameClient Client { get; }
    public SocketRevMsgHandle Dispatcher { get; } = new();

    public BeatType BeatType { get; set; }

    /// <summary>The seconds between two heartbeats.</summary>
    public int BeatInterval { get; set; } = 10;

    /// <summary>Seconds without a message after which the connection counts as blocked.</summary>
    public int CheckInterval { get; set; } = 15;

    /// <summary>The round-trip time of the last trace message in milliseconds, or 0 if there was none.</summary>
    public long EchoTime { get; set; }

    /// <summary>The properties that objects can have. Messages refer to them by their index.</summary>
    public PropData[] PropertyTable { get; private set; } = [];

    /// <summary>The records that objects can have. Messages refer to them by their index.</summary>
    public RecData[] RecordTable { get; private set; } = [];

    string propertyDigest = "";
    string recordDigest = "";

    /// <summary>The roles of the account, from the last login reply.</summary>
    public List<RoleData> Roles { get; } = [];

    public GameReceiver(GameClient client, NetDumper dumper)
    {
        Client = client;
        new RecvPacket(this, dumper).Register(Dispatcher);
    }

    /// <summary>Registers the callback for a code of <see cref="NetEventCode"/>. Each code has only one.</summary>
    public void RegistCallBack(int iEventID, OnNetSystemEvent callBack) => m_CallBacks.Regist(iEventID, callBack);

    public void RemoveCallBack(int iEventID) => m_CallBacks.Remove(iEventID);

    /// <summary>Calls the callback for a code. Returns false if there is none or if it fails.</summary>
    public bool Excute_CallBack(int iEventID, params ReadOnlySpan<Arg> values) => m_CallBacks.Raise(iEventID, values);

    /// <summary>Calls the callback for a code. Returns false if there is none or if it fails.</summary>
    public bool Excute_CallBack(int iEventID, VarStore args) => m_CallBacks.Raise(iEventID, args);

    /// <summary>Handles one message, which consists of the first bytes of the array.</summary>
    /// <param name="size">The number of these bytes.</param>
    public void ProcessMsg(byte[] data, int size) => Dispatcher.HandleMessage(data, size);

    public void SetPropertyTable(PropData[] table, ReadOnlySpan<byte> message)
    {
        PropertyTable = table;
        propertyDigest = Digest(message);
    }

    public void SetRecordTable(RecData[] table, ReadOnlySpan<byte> message)
    {
        RecordTable = table;
        recordDigest = Digest(message);
    }

    /// <summary>
    /// Returns the hash of the property table, sent with the login so that the server can leave out tables that the
    /// client already has.
    /// </summary>
    public string GetPropertyTableMd5() => propertyDigest;

    /// <summary>
    /// Returns the hash of the record table, sent with the login so that the server can leave out tables that the
    /// client already has.
    /// </summary>
    public string GetRecordTableMd5() => recordDigest;

    /// <summary>Returns the name and columns of a record, or null if the server hasn't defined this index.</summary>
    public RecData? GetRecDataByIndex(int index) => (uint)index < (uint)RecordTable.Length ? RecordTable[index] : null;

    // The server expects the bytes of the hash decoded as text, not as hexadecimal digits.
    static string Digest(ReadOnlySpan<byte> message) => Encoding.UTF8.GetString(MD5.HashData(message));

    // ---------- not in use

    public List<MenuData> Menus { get; } = [];

    /// <summary>The received messages. A worker thread adds them, and the main thread handles them.</summary>
    readonly Queue<byte[]> mudpMsgQueue = [];

    public void ReceiveUdpMessage(byte[] message)
    {
        lock (mudpMsgQueue)
            mudpMsgQueue.Enqueue(message);
    }

    /// <summary>Handles the messages that have arrived as datagrams since the last call.</summary>
    public void ProcessUdpMessage()
    {
        byte[][] messages;
        lock (mudpMsgQueue)
        {
            messages = [.. mudpMsgQueue];
            mudpMsgQueue.Clear();
        }
        foreach (var message in messages)
            ProcessMsg(message, message.Length);
    }

    public void ClearUdpBuffer()
    {
        lock (mudpMsgQueue)
            mudpMsgQueue.Clear();
    }
}
