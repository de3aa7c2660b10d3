namespace ClientNet;

/// <summary>
/// Cuts a byte stream into messages, wherever the stream was split: EE 00 stands for the byte EE, EE EE ends a message.
/// </summary>
public sealed class FrameDecoder(int limit)
{
    /// <summary>The first <paramref name="size"/> bytes are the message; they are valid only during the call.</summary>
    public delegate void OnFrame(byte[] data, int size);

    const byte Mark = Const.MESSAGE_END_SUFFIX;
    const int FirstCapacity = 10240;

    byte[] frame = new byte[FirstCapacity];
    int count;
    bool afterMark;
    int clears;

    /// <summary>Forgets a partly read message. When a message's receiver calls it, the rest of the bytes at hand is dropped.</summary>
    public void Clear()
    {
        count = 0;
        afterMark = false;
        clears++;
    }

    /// <summary>False: a message grew beyond the limit, and the place in the stream is lost.</summary>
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

    /// <summary>Writes a message as a frame and gives its length; the target holds 2 x size + 2 bytes.</summary>
    public static int Encode(ReadOnlySpan<byte> message, Span<byte> target)
    {
        var length = 0;
        foreach (var b in message)
        {
            target[length++] = b;
            if (b == Mark) target[length++] = Const.MESSAGE_MID_SUFFIX;
        }
        target[length++] = Mark;
        target[length++] = Mark;
        return length;
    }
}
