using System.Text.Json;

namespace Ordovan.GameLogic.Chat;

/// <summary>Not in use. A gift as it travels in a line. Its fields are called as in the line.</summary>
public sealed class GiftChatData
{
    public string sGiftUid = "";
    public int GiftType, TotalCount;

    static readonly JsonSerializerOptions asFields = new() { IncludeFields = true, RespectNullableAnnotations = true };

    public string ToJson() => JsonSerializer.Serialize(this, asFields);

    /// <summary>Null for anything else than a gift.</summary>
    public static GiftChatData? Read(string json)
    {
        try { return json.Length > 0 ? JsonSerializer.Deserialize<GiftChatData>(json, asFields) : null; }
        catch (JsonException) { return null; }
    }
}
