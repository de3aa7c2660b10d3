using System.Diagnostics.CodeAnalysis;

namespace ClientNet;

/// <summary>
/// The distribution of messages from the server to the decoders for their ids. Before that, compressed messages are
/// unpacked, batches split and short forms expanded. An invalid message is dropped and logged.
/// </summary>
public sealed class SocketRevMsgHandle
{
    /// <summary>
    /// Reads one message, starting after its id. Returns false if the message is invalid or can't be handled.
    /// </summary>
    public delegate bool MsgEevent(LoadArchive message);

    const int MaxUnpackedSize = 0xFFFF;

    /// <summary>
    /// The ids of compressed messages, with those that the messages have when they are unpacked. A batch keeps its id.
    /// </summary>
    static readonly Dictionary<int, int> unpackedIds = new()
    {
        [GlobalServerMsg.SERVER_CP_CUSTOM] = GlobalServerMsg.SERVER_CUSTOM,
        [GlobalServerMsg.SERVER_CP_ADD_OBJECT] = GlobalServerMsg.SERVER_ADD_OBJECT,
        [GlobalServerMsg.SERVER_CP_RECORD_ADDROW] = GlobalServerMsg.SERVER_RECORD_ADDROW,
        [GlobalServerMsg.SERVER_CP_VIEW_ADD] = GlobalServerMsg.SERVER_VIEW_ADD,
        [GlobalServerMsg.SERVER_CP_ALL_DEST] = GlobalServerMsg.SERVER_ALL_DEST,
        [GlobalServerMsg.SERVER_CP_ALL_PROP] = GlobalServerMsg.SERVER_ALL_PROP,
        [GlobalServerMsg.SERVER_CP_ADD_MORE_OBJECT] = GlobalServerMsg.SERVER_ADD_MORE_OBJECT,
        [GlobalServerMsg.SERVER_CP_ALL_DEST_EX] = GlobalServerMsg.SERVER_ALL_DEST_EX,
        [GlobalServerMsg.SERVER_CP_RECORD_TABLE] = GlobalServerMsg.SERVER_RECORD_TABLE,
        [GlobalServerMsg.SERVER_CP_PROPERTY_TABLE] = GlobalServerMsg.SERVER_PROPERTY_TABLE,
        [GlobalServerMsg.SERVER_CP_LOGIN_SUCCEED] = GlobalServerMsg.SERVER_LOGIN_SUCCEED,
        [GlobalServerMsg.SERVER_CP_LOCATION_GRID] = GlobalServerMsg.SERVER_LOCATION_GRID,
        [GlobalServerMsg.SERVER_CP_MOVING_GRID] = GlobalServerMsg.SERVER_MOVING_GRID,
        [GlobalServerMsg.SERVER_CP_ALL_DEST_GRID] = GlobalServerMsg.SERVER_ALL_DEST_GRID,
        [GlobalServerMsg.SERVER_MSG_BATCH_COMPRESS] = GlobalServerMsg.SERVER_MSG_BATCH_COMPRESS,
    };

    readonly MsgEevent?[] m_handlers = new MsgEevent?[GlobalServerMsg.SERVER_MESSAGE_MAX];
    readonly FrameDecoder batch = new(MaxUnpackedSize);

    /// <summary>Whether the server sends its most frequent messages in a short form.</summary>
    public bool SimpleProtocal { get; set; }

    /// <summary>Not in use: whether messages that arrived as datagrams are handled.</summary>
    public bool UDPSpeedUpState { get; set; }

    /// <summary>Sets the decoder for the messages with this id.</summary>
    public void AddEvent(int id, MsgEevent decoder) => m_handlers[id] = decoder;

    /// <summary>Handles one message. It starts with its id, at the beginning of the array.</summary>
    public void HandleMessage(byte[] data, int size) => Handle(data, size, isInBatch: false);

    void Handle(byte[] data, int size, bool isInBatch)
    {
        if (size < 1)
            return;
        int id = data[0];
        if (id == GlobalServerMsg.SERVER_IDLE)
            return;
        if (unpackedIds.TryGetValue(id, out var unpackedId))
        {
            if (!Unpack(ref data, ref size, unpackedId))
            {
                LogHelper.LogWarning("Server message ", id, " can't be unpacked and was dropped.");
                return;
            }
            id = unpackedId;
        }
        if (id == GlobalServerMsg.SERVER_MSG_BATCH_COMPRESS)
        {
            if (isInBatch)
                LogHelper.LogWarning("A batch inside a batch was dropped.");
            else
                SplitBatch(data.AsSpan(1, size - 1));
            return;
        }
        if (m_handlers[id] is not { } decoder)
            LogHelper.LogWarning("Server message ", id, " is unknown.");
        else if (SimpleProtocal && !CompactMessage.Expand(ref data, ref size) || !Decode(decoder, id, data, size))
            LogHelper.LogWarning("Server message ", id, " is damaged. The rest of it was dropped.");
    }

    void SplitBatch(ReadOnlySpan<byte> messages)
    {
        batch.Clear();
        batch.Decode(messages, (piece, length) => Handle(piece, length, isInBatch: true));
    }

    static bool Unpack(ref byte[] data, ref int size, int id)
    {
        var block = data.AsSpan(1, size - 1);
        var unpackedSize = QuickLZ.sizeDecompressed(block);
        if (unpackedSize is < 0 or >= MaxUnpackedSize)
            return false;
        var target = new byte[unpackedSize + 1];
        try
        {
            QuickLZ.decompress(block, target.AsSpan(1));
        }
        catch (InvalidDataException)
        {
            return false;
        }
        target[0] = (byte)id;
        data = target;
        size = target.Length;
        return true;
    }

    [SuppressMessage("Design", "CA1031", Justification = "The next message must be handled whatever this one did.")]
    static bool Decode(MsgEevent decoder, int id, byte[] data, int size)
    {
        try
        {
            var message = new LoadArchive(data, size);
            message.Seek(1);
            return decoder(message);
        }
        catch (Exception e)
        {
            LogHelper.LogError("Server message ", id, ": ", e);
            return true;
        }
    }
}
