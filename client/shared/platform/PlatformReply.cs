using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>Functions that read the platform's replies to requests about the account.</summary>
static class PlatformReply
{
    /// <summary>The result of a request that has succeeded.</summary>
    public const int Success = 1;

    /// <summary>The result of a request that the platform doesn't offer.</summary>
    public const int NotOffered = -1;

    public static bool HasSucceeded(JsonObject? reply) => Tolerant.Int(Json.Text(reply, "msgcode")) == Success;

    /// <summary>Returns the text with which the platform explains a refusal.</summary>
    public static string GetMessage(JsonObject? reply) => Json.Text(reply, "message");
}
