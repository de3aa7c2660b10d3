using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>Functions that read the platform's replies to requests about the account and payments.</summary>
static class PlatformReply
{
    /// <summary>The result of a request that has succeeded.</summary>
    public const int Success = 1;

    /// <summary>The result of a request that the platform doesn't offer.</summary>
    public const int NotOffered = -1;

    public static bool HasSucceeded(JsonNode? reply) => Tolerant.Int(Json.Text(reply, "msgcode")) == Success;

    /// <summary>
    /// Returns the text with which the platform explains a refusal. Markup in it is escaped, so that it appears as
    /// text.
    /// </summary>
    public static string GetMessage(JsonNode? reply) => PlainText.Escape(Json.Text(reply, "message"));
}
