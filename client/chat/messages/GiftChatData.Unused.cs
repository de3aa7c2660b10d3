using System.Text.Json;

namespace Ordovan.GameLogic.Chat;

/// <summary>
/// Not in use. A gift inside a chat message. The fields have the same names as in the message.
/// </summary>
public sealed class GiftChatData
{
    public string sGiftUid = "";
    public int GiftType;
    public int TotalCount;

    static readonly JsonSerializerOptions jsonOptions = new()
    {
        IncludeFields = true,
        RespectNullableAnnotations = true,
    };

    /// <summary>Reads a gift. Returns null if the text isn't one.</summary>
    public static GiftChatData? Read(string json)
    {
        try
        {
            return json.Length > 0 ? JsonSerializer.Deserialize<GiftChatData>(json, jsonOptions) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // ---------- not in use

    public string ToJson() => JsonSerializer.Serialize(this, jsonOptions);
}
