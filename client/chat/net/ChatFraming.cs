using System.Buffers.Binary;

namespace Ordovan.GameLogic.Chat;

/// <summary>The message format of the chat connection: the length of a message is sent in front of it.</summary>
public sealed class ChatFraming : IFraming
{
    const int FirstCapacity = 4096;

    byte[] buffer = new byte[FirstCapacity];
    int byteCount;
    int clearCount;

    /// <summary>Discards the part of a message that has already arrived.</summary>
    public void Clear()
    {
        byteCount = 0;
        clearCount++;
    }

    public byte[] Encode(ReadOnlySpan<byte> message) => ChatServerFormat.AddLength(message);

    public bool Decode(ReadOnlySpan<byte> data, OnFrame onFrame)
    {
        if (byteCount + data.Length > buffer.Length)
            Array.Resize(ref buffer, Math.Max(byteCount + data.Length, buffer.Length * 2));
        data.CopyTo(buffer.AsSpan(byteCount));
        byteCount += data.Length;
        var position = 0;
        var clearCountBefore = clearCount;
        while (byteCount - position >= ChatServerFormat.LengthBytes)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(buffer.AsSpan(position));
            if (length is < ChatServerFormat.MinMessageLength or > Const.MaxFrame)
                return false;
            if (byteCount - position < ChatServerFormat.LengthBytes + length)
                break;
            onFrame(
                buffer[(position + ChatServerFormat.LengthBytes)..(position + ChatServerFormat.LengthBytes + length)],
                length
            );
            // Stop if the handler has closed the connection, which clears the buffer.
            if (clearCountBefore != clearCount)
                return true;
            position += ChatServerFormat.LengthBytes + length;
        }
        buffer.AsSpan(position, byteCount - position).CopyTo(buffer);
        byteCount -= position;
        return true;
    }
}
