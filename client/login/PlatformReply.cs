using System.Text.Json.Nodes;

namespace Ordovan.GameLogic.UI;

/// <summary>Functions that read the replies of the platform SDK to requests about the account.</summary>
static class PlatformReply
{
    /// <summary>The result of a request that has succeeded.</summary>
    public const int Success = 1;

    public static bool HasSucceeded(JsonObject? reply) => Tolerant.Int(GetText(reply, "msgcode")) == Success;

    /// <summary>Returns the text with which the platform explains a refusal.</summary>
    public static string GetMessage(JsonObject? reply) => GetText(reply, "message");

    /// <summary>Returns a value of the reply as text, or an empty text if the reply doesn't have it.</summary>
    public static string GetText(JsonObject? reply, string name) => reply?[name]?.ToString() ?? "";
}
