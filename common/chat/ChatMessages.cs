namespace Common;

/// <summary>Numbers of the messages between client and chat server. Each answer follows its question.</summary>
public static class ChatMessages
{
    public const int
        Beat = 0xFF01,
        Login = 0xFC01, LoggedIn = 0xFC02,
        EnterRoom = 0xFC03, RoomEntered = 0xFC04,
        LeaveRoom = 0xFC05, RoomLeft = 0xFC06,
        Whisper = 0xFC09, Whispered = 0xFC10,
        Say = 0xFC11, Said = 0xFC12, SaidBefore = 0xFC14,
        Version = 0xFC15, VersionTold = 0xFC16,
        AboutMe = 0xFC17, AboutSomebody = 0xFC18,
        Error = 0xFC20,
        NewRoom = 0xFC25,
        WhisperedMeanwhile = 0xFC28, LoggedOut = 0xFC29,
        Translate = 0xFC31, Translated = 0xFC32;

    /// <summary>The number of bytes in front of each message that say how long it is.</summary>
    public const int LengthBytes = 4;

    /// <summary>The error after a line could not be translated.</summary>
    public const int TranslationError = 760001;
}

/// <summary>Why the chat server refused a line. The text for it has the key "sys" and this number.</summary>
public enum ChatRefusal { TooFast = 1, NotInRoom = 2, Unreadable = 3, Nobody = 4, TooLong = 5, NotAllowed = 6, NotYours = 7 }

/// <summary>The chat's channels. Rooms and lines carry their numbers.</summary>
public enum ChatTypeData
{
    CHATROOMTYPE_INVALID = 0, CHATROOMTYPE_WORLD = 1, CHATROOMTYPE_GROUP = 2, CHATROOMTYPE_GUILD = 3, CHATROOMTYPE_REGION = 4,
    CHATROOMTYPE_NEWWORLD = 5, CHATROOMTYPE_ANCIENT = 6, CHATROOMTYPE_TEAM = 7, CHATROOMTYPE_NEAR = 8, CHATROOMTYPE_GM = 9,
    CHATROOMTYPE_PRESENT = 10, CHATROOMTYPE_NATION = 11,
    /// <summary>A private line that has reached its receiver, sent back to the sender.</summary>
    CHATROOMTYPE_WHISPER_SHOWBACK = 24,
    CHATROOMTYPE_WHISPER = 25, CHATROOMTYPE_SYSTEM = 26, CHATROOMTYPE_MAX = 31,
    /// <summary>The first number for groups of an alliance. The group's own number is added.</summary>
    CHATROOMTYPE_NEW_GROUP_BEGIN = 40, CHATROOMTYPE_NEW_GROUP_END = 60,
}
