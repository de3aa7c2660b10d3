using Common;

namespace Server.Wire;

/// <summary>
/// A reader that joins the received pieces of a connection to complete messages. <see cref="MessageFrames"/> explains
/// the format.
/// </summary>
public sealed class FrameCollector(int maxLength)
{
    readonly List<byte> message = [];
    bool isAfterMark;

    /// <summary>The largest length of a message in bytes.</summary>
    public int MaxLength { get; set; } = maxLength;

    /// <param name="onMessage">Called for each message that is complete now.</param>
    public void Add(ReadOnlySpan<byte> piece, Action<byte[]> onMessage)
    {
        foreach (var next in piece)
        {
            if (isAfterMark)
            {
                isAfterMark = false;
                if (next == MessageFrames.Mark)
                {
                    if (message.Count > 0)
                        onMessage([.. message]);
                    message.Clear();
                    continue;
                }
                if (next != MessageFrames.AfterInnerMark)
                    throw new BadMessage($"byte {next:X2} after a mark");
                message.Add(MessageFrames.Mark);
            }
            else if (next == MessageFrames.Mark)
                isAfterMark = true;
            else
                message.Add(next);
            if (message.Count > MaxLength)
                throw new BadMessage("message without an end");
        }
    }
}
