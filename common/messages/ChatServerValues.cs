using System.Globalization;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>The login to the chat server.</summary>
public sealed record ChatLogin : IMessageValues
{
    /// <summary>The ticket from <see cref="ChatAnswers.SERVER_SUB_MSG_LOGIN_ROOM"/>.</summary>
    public required string Ticket { get; init; }

    /// <summary>Asks for the earlier messages of the rooms. This server always sends them.</summary>
    public string Options { get; init; } = "{\"his\":\"1\"}";
}

/// <summary>A room that the player has entered.</summary>
public sealed record EnteredChatRoom : IMessageValues
{
    /// <summary>The key with which the player has entered it.</summary>
    public required string Key { get; init; }
    public required ChatTypeData Channel { get; init; }

    /// <summary>The id of the room in other messages. It changes when the server is restarted.</summary>
    public required long Room { get; init; }
}

/// <summary>An order that writes to a room.</summary>
public sealed record NewRoomMessage : IMessageValues
{
    /// <summary>The id of the room.</summary>
    public required long Room { get; init; }
    public required string Text { get; init; }

    /// <summary>Always empty.</summary>
    public string Unused { get; init; } = "";
}

/// <summary>An order that writes to a single player. The server only uses the id and the text.</summary>
public sealed record NewPrivateMessage : IMessageValues
{
    public ChatTypeData Channel { get; init; } = ChatTypeData.CHATROOMTYPE_WHISPER;

    /// <summary>Always empty.</summary>
    public string Unused { get; init; } = "";

    /// <summary>The id of the receiver.</summary>
    public required string Receiver { get; init; }
    public required string ReceiverName { get; init; }
    public required string Text { get; init; }

    /// <summary>Details about the sender, see <see cref="ChatPlayer"/>.</summary>
    public required string Sender { get; init; }
}

/// <summary>A message that a player gets, privately or in a room.</summary>
public sealed partial record ChatMessage : IMessageValues
{
    public required ChatTypeData Channel { get; init; }

    /// <summary>
    /// The name of the sender. It is empty for an announcement of the game, and that of the receiver if the player gets
    /// their own private message back.
    /// </summary>
    public required string Name { get; init; }

    /// <summary>Details about the player with this name, see <see cref="ChatPlayer"/>.</summary>
    public required string Details { get; init; }
    public required string Text { get; init; }

    /// <summary>The time in the form that <see cref="WriteTime"/> returns.</summary>
    public required string Time { get; init; }

    /// <param name="milliseconds">Milliseconds since 1970.</param>
    public static string WriteTime(long milliseconds) => $"{{\"time\":{milliseconds}}}";

    /// <summary>Returns the milliseconds from a text like {"time":1700000000000}, or 0 if there are none.</summary>
    public static long StrToLongTime(string text) =>
        TimeInText().Match(text) is { Success: true } found
            ? long.Parse(found.Groups[1].ValueSpan, CultureInfo.InvariantCulture)
            : 0;

    [GeneratedRegex("\"time\":[ \"]*([0-9]{1,18})")]
    private static partial Regex TimeInText();
}

/// <summary>A message in a room.</summary>
public sealed record RoomMessage : IMessageValues
{
    /// <summary>The id of the room.</summary>
    public required long Room { get; init; }
    public required ChatMessage Message { get; init; }
}

/// <summary>Several messages in a room, the oldest first.</summary>
public sealed record RoomMessages : IMessageValues
{
    public required List<RoomMessage> Messages { get; init; }
}

/// <summary>Several private messages to the player, the oldest first.</summary>
public sealed record PrivateMessages : IMessageValues
{
    public required List<ChatMessage> Messages { get; init; }
}

/// <summary>The reason why the chat server has refused an order.</summary>
public sealed record ChatError : IMessageValues
{
    public required ChatRefusal Reason { get; init; }

    /// <summary>For a translation, the key of the text.</summary>
    public string? Key { get; init; }

    /// <summary>For a translation, the translation service's error code: <see cref="TranslationErrors"/>.</summary>
    public int? ServiceError { get; init; }
}

/// <summary>The error codes of the translation service for which the client has special messages.</summary>
public static class TranslationErrors
{
    public const int LanguageNotSupported = 102;

    /// <summary>This server's answer to all requests, because it has no translation service.</summary>
    public const int NoService = 401;

    /// <summary>The codes that mean that nothing can be translated at the moment.</summary>
    public static readonly IReadOnlyList<int> Unavailable = [108, 111, NoService];
}

/// <summary>An order that asks for the translation of a text.</summary>
public sealed record TranslationRequest : IMessageValues
{
    /// <summary>The id of the room in which the player has read the text, or 0.</summary>
    public required long Room { get; init; }
    public string From { get; init; } = "auto";

    /// <summary>The short name of the language, such as "en".</summary>
    public required string To { get; init; }

    /// <summary>The key under which the client stores the translation. The answer repeats it.</summary>
    public required string Key { get; init; }
    public required string Text { get; init; }
}

/// <summary>A translated text.</summary>
public sealed record TranslatedText : IMessageValues
{
    /// <summary>The key of the request.</summary>
    public required string Key { get; init; }
    public required string Text { get; init; }
}
