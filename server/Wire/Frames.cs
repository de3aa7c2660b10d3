namespace Server.Wire;

/// <summary>
/// The marks at the ends of messages, because the game connection sends no lengths. Every byte EE inside a message is
/// sent as EE 00, and EE EE ends the message.
/// </summary>
public static class Frames
{
    const byte Mark = 0xEE;

    public static byte[] Pack(ReadOnlySpan<byte> message)
    {
        var marks = 0;
        foreach (var b in message)
            if (b == Mark)
                marks++;
        var frame = new byte[message.Length + marks + 2];
        var at = 0;
        foreach (var b in message)
        {
            frame[at++] = b;
            if (b == Mark)
                at++;
        }
        frame[at++] = Mark;
        frame[at] = Mark;
        return frame;
    }

    /// <summary>A buffer that joins pieces of any length to complete messages.</summary>
    public sealed class Collector(int maxLength)
    {
        readonly List<byte> message = [];
        bool markBefore;

        public int MaxLength { get; set; } = maxLength;

        /// <param name="onMessage">Called for each message that is complete now.</param>
        public void Add(ReadOnlySpan<byte> piece, Action<byte[]> onMessage)
        {
            foreach (var b in piece)
            {
                if (markBefore)
                {
                    markBefore = false;
                    if (b == Mark)
                    {
                        if (message.Count > 0)
                            onMessage([.. message]);
                        message.Clear();
                        continue;
                    }
                    if (b != 0)
                        throw new BadMessage($"byte {b:X2} after a mark");
                    message.Add(Mark);
                }
                else if (b == Mark)
                    markBefore = true;
                else
                    message.Add(b);
                if (message.Count > MaxLength)
                    throw new BadMessage("message without an end");
            }
        }
    }
}
