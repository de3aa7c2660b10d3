namespace Ordovan.Core.Asset;

/// <summary>
/// The check of names that come from outside and are used as file names, so that none of them leads out of its folder.
/// </summary>
public static class PlainName
{
    static readonly System.Buffers.SearchValues<char> forbidden = System.Buffers.SearchValues.Create("/\\:*?\"<>|\0");

    public static bool Is(string? name) =>
        !string.IsNullOrEmpty(name) && name[0] != '.' && !name.AsSpan().ContainsAny(forbidden);
}
