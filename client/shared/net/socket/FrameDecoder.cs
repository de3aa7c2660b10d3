namespace ClientNet;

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
public sealed class FrameDecoder(int limit) : FrameReader(limit), IFraming
{
    public byte[] Encode(ReadOnlySpan<byte> message) => MessageFrames.Pack(message);
}
