using System.Security.Cryptography;
using System.Text;

namespace ClientNet;

/// <summary>How the client shows the server that it is still there.</summary>
public enum BeatType { None = 0, Beat = 1, Trace = 2 }

/// <summary>One entry of a menu that the server offers.</summary>
public readonly record struct MenuData(int nType, int nMark, string info);

/// <summary>
/// The receiving half of the game connection: what the server said about itself and about the form of its data, and
/// the callbacks for all that arrives.
/// </summary>
public sealed class GameReceiver
{
    readonly NetCallbacks m_CallBacks = new("GameReceiver");
    readonly Queue<byte[]> mudpMsgQueue = [];

    public GameClient Client { get; }
    public SocketRevMsgHandle Dispatcher { get; } = new();

    public BeatType BeatType { get; set; }
    /// <summary>Seconds.</summary>
    public int BeatInterval { get; set; } = 10;
    /// <summary>Seconds without a message after which the connection counts as blocked.</summary>
    public int CheckInterval { get; set; } = 15;
    /// <summary>Milliseconds that the last trace message took there and back; 0 on a server that asks for none.</summary>
    public long EchoTime { get; set; }

    public PropData[] PropertyTable { get; private set; } = [];
    public RecData[] RecordTable { get; private set; } = [];
    string propertyDigest = "", recordDigest = "";

    /// <summary>The roles of the account, as the last login reply gave them.</summary>
    public List<RoleData> Roles { get; } = [];
    public List<MenuData> Menus { get; } = [];

    public GameReceiver(GameClient client, NetDumper dumper)
    {
        Client = client;
        new RecvPacket(this, dumper).Register(Dispatcher);
    }

    /// <summary>One callback a code; the codes are those of <see cref="NetEventCode"/>.</summary>
    public void RegistCallBack(int iEventID, OnNetSystemEvent callBack) => m_CallBacks.Regist(iEventID, callBack);
    public void RemoveCallBack(int iEventID) => m_CallBacks.Remove(iEventID);
    public bool Excute_CallBack(int iEventID, params ReadOnlySpan<Arg> values) => m_CallBacks.Raise(iEventID, values);
    public bool Excute_CallBack(int iEventID, VarStore args) => m_CallBacks.Raise(iEventID, args);

    public void ProcessMsg(byte[] data, int size) => Dispatcher.HandleMessage(data, size);

    public void SetPropertyTable(PropData[] table, ReadOnlySpan<byte> message) => (PropertyTable, propertyDigest) = (table, Digest(message));
    public void SetRecordTable(RecData[] table, ReadOnlySpan<byte> message) => (RecordTable, recordDigest) = (table, Digest(message));

    /// <summary>Sent with the login, so that a server may leave out a table that the client holds already.</summary>
    public string GetPropertyTableMd5() => propertyDigest;
    public string GetRecordTableMd5() => recordDigest;

    public RecData? GetRecDataByIndex(int index) => (uint)index < (uint)RecordTable.Length ? RecordTable[index] : null;

    // The server expects the digest's bytes read as text, not as hexadecimal digits.
    static string Digest(ReadOnlySpan<byte> message) => Encoding.UTF8.GetString(MD5.HashData(message));

    // ---------- datagrams: queued by their worker thread

    public void ReceiveUdpMessage(byte[] message)
    {
        lock (mudpMsgQueue) mudpMsgQueue.Enqueue(message);
    }

    public void ProcessUdpMessage()
    {
        byte[][] messages;
        lock (mudpMsgQueue)
        {
            messages = [.. mudpMsgQueue];
            mudpMsgQueue.Clear();
        }
        foreach (var message in messages) ProcessMsg(message, message.Length);
    }

    public void ClearUdpBuffer()
    {
        lock (mudpMsgQueue) mudpMsgQueue.Clear();
    }
}
