namespace Common;

/// <summary>Orders to the chat server, with which clients have a separate connection.</summary>
public enum ChatServerOrders
{
    /// <summary>Shows that the connection still works. The server answers with the same number.</summary>
    Heartbeat = 0xFF01,

    /// <summary>Logs in: <see cref="ChatLogin"/>.</summary>
    Login = 0xFC01,

    /// <summary>Enters a room. Values: the key from <see cref="OpenChatRoom"/>.</summary>
    EnterRoom = 0xFC03,

    /// <summary>Leaves a room. Values: the id of the room, as a long.</summary>
    LeaveRoom = 0xFC05,

    /// <summary>Writes to a single player: <see cref="NewPrivateMessage"/>.</summary>
    WritePrivately = 0xFC09,

    /// <summary>Writes to a room: <see cref="NewRoomMessage"/>.</summary>
    WriteToRoom = 0xFC11,

    // Not in use: the version of the client, details about the player, and the key of a new room. Each is a text.
    SendVersion = 0xFC15,
    SendDetails = 0xFC17,
    CreateRoom = 0xFC25,

    /// <summary>Asks for a translation: <see cref="TranslationRequest"/>.</summary>
    Translate = 0xFC31,
}

/// <summary>Answers of the chat server.</summary>
public enum ChatServerAnswers
{
    Heartbeat = 0xFF01,

    /// <summary>The client is logged in. Values: 0.</summary>
    LoggedIn = 0xFC02,

    /// <summary>The player is in a room now: <see cref="EnteredChatRoom"/>.</summary>
    RoomEntered = 0xFC04,

    /// <summary>The player has left a room. Values: the id of the room, as a long.</summary>
    RoomLeft = 0xFC06,

    /// <summary>A private message, which can be the player's own: <see cref="ChatMessage"/>.</summary>
    PrivateMessage = 0xFC10,

    /// <summary>A message to a room, which can be the player's own: <see cref="RoomMessage"/>.</summary>
    RoomMessage = 0xFC12,

    /// <summary>The last messages of a room that the player has entered: <see cref="RoomMessages"/>.</summary>
    EarlierRoomMessages = 0xFC14,

    // Not in use: the version of the server, and details about a player. Each is a text.
    Version = 0xFC16,
    Details = 0xFC18,

    /// <summary>An order was refused: <see cref="ChatError"/>.</summary>
    Error = 0xFC20,

    /// <summary>
    /// The private messages that the player may not have received yet: <see cref="PrivateMessages"/>.
    /// </summary>
    MissedPrivateMessages = 0xFC28,

    /// <summary>Not in use: the client was logged out.</summary>
    LoggedOut = 0xFC29,

    /// <summary>A translated text: <see cref="TranslatedText"/>.</summary>
    Translated = 0xFC32,
}

/// <summary>
/// The chat server's reason for refusing an order. Except for the last one, the player reads the text whose key is
/// "sys" and this number.
/// </summary>
public enum ChatRefusal
{
    /// <summary>The player writes too fast.</summary>
    TooFast = 1,

    /// <summary>The player is no longer in the channel.</summary>
    NotInRoom = 2,

    /// <summary>The message has no readable text.</summary>
    Unreadable = 3,

    /// <summary>The receiver doesn't exist, or the player writes to themselves.</summary>
    Nobody = 4,
    TooLong = 5,

    /// <summary>The player can't write there at the moment.</summary>
    NotAllowed = 6,

    /// <summary>The player wants to share something that they can't share, such as another player's hero.</summary>
    NotYours = 7,

    /// <summary>A text can't be translated.</summary>
    NotTranslated = 760001,
}

public static class ChatRefusalExtensions
{
    /// <summary>Returns the key of the text that tells the player why their message was refused.</summary>
    public static string TextKey(this ChatRefusal refusal) => $"sys{(int)refusal}";
}
