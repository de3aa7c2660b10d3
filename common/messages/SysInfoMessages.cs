namespace Common;

/// <summary>What the player reads at once, in a line over the game or in the chat.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO)]
public enum SysInfo
{
    /// <summary>The console answers.</summary>
    Command = 0,
    /// <summary>Why something was refused: text key, what stands in it.</summary>
    Tip = 1,
    /// <summary>The herald tells all: text key, what stands in it.</summary>
    Broadcast = 3,
    /// <summary>Whoever runs the server says something to all.</summary>
    OperatorBroadcast = 7,
    Chat = 8,
    /// <summary>A tip as text, with its time.</summary>
    CodedTip = 101,
    CodedBroadcast = 103,
    CodedChat = 108,
}
