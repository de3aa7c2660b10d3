using System.Buffers.Binary;

namespace Ordovan.GameLogic.Chat;

/// <summary>The message format of the chat connection: the length of a message is sent in front of it.</summary>
public sealed class ChatFraming : IFraming
{
    const int FirstCapacity = 4096;

    byte[] waiting = new byte[FirstCapacity];
    int count;
    int clears;

    public void Clear()
    {
        count = 0;
        clears++;
    }

    public byte[] Encode(ReadOnlySpan<byte> message)
    {
        var frame = new byte[ChatMessages.LengthBytes + message.Length];
        BinaryPrimitives.WriteInt32LittleEndian(frame, message.Length);
        message.CopyTo(frame.AsSpan(ChatMessages.LengthBytes));
        return frame;
    }

    public bool Decode(ReadOnlySpan<byte> data, OnFrame onFrame)
    {
        if (count + data.Length > waiting.Length)
            Array.Resize(ref waiting, Math.Max(count + data.Length, waiting.Length * 2));
        data.CopyTo(waiting.AsSpan(count));
        count += data.Length;
        var at = 0;
        var born = clears;
        while (count - at >= ChatMessages.LengthBytes)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(waiting.AsSpan(at));
            if (length is < ChatMessages.LengthBytes or > Const.MaxFrame)
                return false;
            if (count - at < ChatMessages.LengthBytes + length)
                break;
            onFrame(waiting[(at + ChatMessages.LengthBytes)..(at + ChatMessages.LengthBytes + length)], length);
            // Stop if the handler has closed the connection, which clears the buffer.
            if (born != clears)
                return true;
            at += ChatMessages.LengthBytes + length;
        }
        waiting.AsSpan(at, count - at).CopyTo(waiting);
        count -= at;
        return true;
    }
}
