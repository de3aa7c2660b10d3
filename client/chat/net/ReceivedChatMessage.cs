namespace Ordovan.GameLogic.Chat;

/// <summary>A message that has arrived, in a chat room or from another player.</summary>
/// <param name="Name">The sender's name, or the receiver's for a private message of the player.</param>
/// <param name="Details">More about that player, see <see cref="ChatContentInfo"/>.</param>
/// <param name="Time">Milliseconds since 1970, or 0 if unknown.</param>
public sealed record ReceivedChatMessage(ChatTypeData Channel, string Name, string Details, string Text, long Time)
{
    /// <summary>Whether the message was written before the player entered the room.</summary>
    public bool IsHistory { get; init; }

    public string SenderUid => Details.Split(',')[0];

    /// <summary>Returns the milliseconds from a text like {"time":1700000000000}, or 0 if there are none.</summary>
    public static long StrToLongTime(string text)
    {
        const string name = "\"time\":";
        var nameIndex = text.IndexOf(name, StringComparison.Ordinal);
        if (nameIndex < 0)
            return 0;
        var value = text[(nameIndex + name.Length)..];
        var end = value.IndexOfAny([',', '}']);
        return end < 0 ? 0 : Tolerant.Long(value[..end].Trim('"', ' '));
    }
}
