namespace ClientNet;

/// <summary>
/// Called for each message, which consists of the first <paramref name="size"/> bytes. They are only valid during the
/// call.
/// </summary>
public delegate void OnFrame(byte[] data, int size);

/// <summary>How messages are separated in the byte stream of a connection.</summary>
public interface IFraming
{
    /// <summary>Returns the bytes to send for a message.</summary>
    byte[] Encode(ReadOnlySpan<byte> message);

    /// <summary>
    /// Reads the next bytes of the stream, which can be split anywhere. Returns false if the stream is damaged, for
    /// example if a message is too long.
    /// </summary>
    bool Decode(ReadOnlySpan<byte> data, OnFrame onFrame);

    /// <summary>Drops a partly read message.</summary>
    void Clear();
}

/// <summary>The format of the game server: EE 00 stands for the byte EE, and EE EE ends a message.</summary>
public sealed class FrameDecoder(int limit) : IFraming
{
    const byte EndByte = Const.MESSAGE_END_SUFFIX;
    const int FirstCapacity = 10240;

    byte[] frame = new byte[FirstCapacity];
    int count;
    bool isAfterEndByte;
    int clearCount;

    /// <summary>
    /// Drops a partly read message. If this is called while a message is being handled, the rest of the received bytes
    /// is dropped too.
    /// </summary>
    public void Clear()
    {
        count = 0;
        isAfterEndByte = false;
        clearCount++;
    }

    /// <summary>Reads the next bytes of the stream. Returns false if a message exceeds the limit.</summary>
    public bool Decode(ReadOnlySpan<byte> data, OnFrame onFrame)
    {
        var clearsBefore = clearCount;
        while (!data.IsEmpty)
        {
            if (isAfterEndByte)
            {
                var next = data[0];
                data = data[1..];
                isAfterEndByte = false;
                if (next == EndByte)
                {
                    var size = count - 1;
                    count = 0;
                    if (size > 0)
                        onFrame(frame, size);
                    if (clearsBefore != clearCount)
                        return true;
                }
                else if (next != Const.MESSAGE_MID_SUFFIX && !Append([next]))
                    return false;
                continue;
            }
            var endByteIndex = data.IndexOf(EndByte);
            var length = endByteIndex < 0 ? data.Length : endByteIndex + 1;
            if (!Append(data[..length]))
                return false;
            isAfterEndByte = endByteIndex >= 0;
            data = data[length..];
        }
        return true;
    }

    bool Append(ReadOnlySpan<byte> bytes)
    {
        var size = count + bytes.Length;
        if (size > limit)
            return false;
        if (size > frame.Length)
            Array.Resize(ref frame, Math.Min(limit, Math.Max(size, frame.Length * 2)));
        bytes.CopyTo(frame.AsSpan(count));
        count = size;
        return true;
    }

    public byte[] Encode(ReadOnlySpan<byte> message)
    {
        var encoded = new byte[message.Length + message.Count(EndByte) + 2];
        var length = 0;
        foreach (var b in message)
        {
            encoded[length++] = b;
            if (b == EndByte)
                encoded[length++] = Const.MESSAGE_MID_SUFFIX;
        }
        encoded[length++] = EndByte;
        encoded[length] = EndByte;
        return encoded;
    }
}
