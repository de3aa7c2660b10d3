namespace Ordovan.Core.Asset;

/// <summary>Names that come from outside and become files: none of them may lead out of its folder.</summary>
public static class PlainName
{
    static readonly System.Buffers.SearchValues<char> forbidden = System.Buffers.SearchValues.Create("/\\:*?\"<>|\0");

    public static bool Is(string? name) => !string.IsNullOrEmpty(name) && name[0] != '.' && !name.AsSpan().ContainsAny(forbidden);
}
