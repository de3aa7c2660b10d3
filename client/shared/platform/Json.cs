using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>Functions that read the JSON answers of stores and other services of the platform.</summary>
static class Json
{
    /// <summary>Parses an answer. Returns null if the text is invalid.</summary>
    public static JsonNode? Read(string text)
    {
        try
        {
            return JsonNode.Parse(text);
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }

    /// <summary>Returns a value as text, or an empty string if it is missing.</summary>
    public static string Text(JsonNode? node, string name) => (node as JsonObject)?[name]?.ToString() ?? "";

    /// <summary>Returns a value as text. Throws an exception if it is missing.</summary>
    public static string RequireText(JsonNode? node, string name) =>
        (node as JsonObject)?[name]?.ToString() ?? throw new FormatException($"The answer has no \"{name}\".");
}
