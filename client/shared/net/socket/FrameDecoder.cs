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

/// <summary>The reader and writer for the format of the game server, which <see cref="MessageFrames"/> explains.</summary>
public sealed class FrameDecoder(int limit) : IFraming
{
    const int FirstCapacity = 10240;

    byte[] frame = new byte[FirstCapacity];
    int count;
    bool isAfterMark;
    int clearCount;

    /// <summary>
    /// Drops a partly read message. If this is called while a message is being handled, the rest of the received bytes
    /// is dropped too.
    /// </summary>
    public void Clear()
    {
        count = 0;
        isAfterMark = false;
        clearCount++;
    }

    /// <summary>Reads the next bytes of the stream. Returns false if a message exceeds the limit.</summary>
    public bool Decode(ReadOnlySpan<byte> data, OnFrame onFrame)
    {
        var clearsBefore = clearCount;
        while (!data.IsEmpty)
        {
            if (isAfterMark)
            {
                var next = data[0];
                data = data[1..];
                isAfterMark = false;
                if (next == MessageFrames.Mark)
                {
                    var size = count - 1; // without the first of the two marks
                    count = 0;
                    if (size > 0)
                        onFrame(frame, size);
                    if (clearsBefore != clearCount)
                        return true;
                }
                else if (next != MessageFrames.AfterInnerMark && !Append([next]))
                    return false;
                continue;
            }
            var markIndex = data.IndexOf(MessageFrames.Mark);
            var length = markIndex < 0 ? data.Length : markIndex + 1;
            if (!Append(data[..length]))
                return false;
            isAfterMark = markIndex >= 0;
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

    public byte[] Encode(ReadOnlySpan<byte> message) => MessageFrames.Pack(message);
}
