namespace Common;

/// <summary>
/// Called for each message, which consists of the first <paramref name="size"/> bytes. They are only valid during the
/// call.
/// </summary>
public delegate void OnFrame(byte[] data, int size);

/// <summary>
/// A reader that splits the bytes of a game connection into messages. <see cref="MessageFrames"/> explains the format.
/// </summary>
/// <param name="maxLength">See <see cref="MaxLength"/>.</param>
public class FrameReader(int maxLength)
{
    byte[] frame = [];
    int count;
    bool isAfterMark;
    int clearCount;

    /// <summary>
    /// The largest length of a message in bytes. The first of the two marks at its end counts, too.
    /// </summary>
    public int MaxLength { get; set; } = maxLength;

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

    /// <summary>
    /// Reads the next bytes, which can be split anywhere. Returns false if a message is too long.
    /// </summary>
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
        if (size > MaxLength)
            return false;
        if (size > frame.Length)
            Array.Resize(ref frame, Math.Min(MaxLength, Math.Max(size, frame.Length * 2)));
        bytes.CopyTo(frame.AsSpan(count));
        count = size;
        return true;
    }
}
