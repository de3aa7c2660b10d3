namespace Common;

/// <summary>
/// Texts that the client shows immediately, for example in a line over the game. If nothing else is said, their values
/// are a text key, and then the values for its placeholders.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO)]
public enum SysInfo
{
    /// <summary>The answer to a command that was typed into the console: <see cref="CodedText"/>.</summary>
    Command = 0,

    /// <summary>A short text for the player, mostly the reason why something was refused.</summary>
    Tip = 1,

    /// <summary>An announcement to everybody concerned.</summary>
    Broadcast = 3,

    /// <summary>An announcement by the operator of the server. Values: the text itself.</summary>
    OperatorBroadcast = 7,

    /// <summary>Not in use: a line in the chat.</summary>
    Chat = 8,

    /// <summary>
    /// A tip that is already written as one text, with its key and values in it: <see cref="CodedText"/>.
    /// </summary>
    CodedTip = 101,

    /// <summary>
    /// Not in use: an announcement that is already written as one text. Values: <see cref="CodedAnnouncement"/>.
    /// </summary>
    CodedBroadcast = 103,

    /// <summary>
    /// Not in use: a line in the chat, already written as one text. Values: <see cref="CodedChatLine"/>.
    /// </summary>
    CodedChat = 108,
}
