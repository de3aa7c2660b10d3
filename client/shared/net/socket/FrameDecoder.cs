namespace ClientNet;

/// <summary>The first <paramref name="size"/> bytes are the message; they are valid only during the call.</summary>
public delegate void OnFrame(byte[] data, int size);

/// <summary>How messages lie in the byte stream of a connection.</summary>
public interface IFraming
{
    /// <summary>The bytes that carry a message.</summary>
    byte[] Encode(ReadOnlySpan<byte> message);

    /// <summary>Takes the next bytes, however the stream was split. False: the place in the stream is lost.</summary>
    bool Decode(ReadOnlySpan<byte> data, OnFrame onFrame);

    /// <summary>Forgets a partly read message.</summary>
    void Clear();
}

/// <summary>The game server's way: EE 00 stands for the byte EE, EE EE ends a message.</summary>
public sealed class FrameDecoder(int limit) : IFraming
{
    const byte Mark = Const.MESSAGE_END_SUFFIX;
    const int FirstCapacity = 10240;

    byte[] frame = new byte[FirstCapacity];
    int count;
    bool afterMark;
    int clears;

    /// <summary>When a message's receiver calls it, the rest of the bytes at hand is dropped.</summary>
    public void Clear()
    {
        count = 0;
        afterMark = false;
        clears++;
    }

    /// <summary>False when a message grows beyond the limit.</summary>
    public bool Decode(ReadOnlySpan<byte> data, OnFrame onFrame)
    {
        var born = clears;
        while (!data.IsEmpty)
        {
            if (afterMark)
            {
                var next = data[0];
                data = data[1..];
                afterMark = false;
                if (next == Mark)
                {
                    var size = count - 1;
                    count = 0;
                    if (size > 0) onFrame(frame, size);
                    if (born != clears) return true;
                }
                else if (next != Const.MESSAGE_MID_SUFFIX && !Keep([next])) return false;
                continue;
            }
            var mark = data.IndexOf(Mark);
            var taken = mark < 0 ? data.Length : mark + 1;
            if (!Keep(data[..taken])) return false;
            afterMark = mark >= 0;
            data = data[taken..];
        }
        return true;
    }

    bool Keep(ReadOnlySpan<byte> bytes)
    {
        var size = count + bytes.Length;
        if (size > limit) return false;
        if (size > frame.Length) Array.Resize(ref frame, Math.Min(limit, Math.Max(size, frame.Length * 2)));
        bytes.CopyTo(frame.AsSpan(count));
        count = size;
        return true;
    }

    public byte[] Encode(ReadOnlySpan<byte> message)
    {
        var encoded = new byte[message.Length + message.Count(Mark) + 2];
        var length = 0;
        foreach (var b in message)
        {
            encoded[length++] = b;
            if (b == Mark) encoded[length++] = Const.MESSAGE_MID_SUFFIX;
        }
        encoded[length++] = Mark;
        encoded[length] = Mark;
        return encoded;
    }
}
