using System.Text;

namespace Engine;

/// <summary>The unchanged content of a file. The text is decoded as UTF-8.</summary>
public sealed class TextAsset(byte[] bytes) : EngineObject
{
    string? text;

    public byte[] Bytes { get; } = bytes;
    public string Text =>
        text ??= Encoding.UTF8.GetString(
            Bytes.AsSpan(Bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? Encoding.UTF8.Preamble.Length : 0)
        );
}
