using System.Text;

namespace Engine;

/// <summary>
/// The file types that can be loaded as assets, by extension. A file with an unknown extension becomes a <see
/// cref="TextAsset"/>.
/// </summary>
static class AssetKinds
{
    /// <param name="path">The path without extension, for loading files that belong to this one, such as the texture of
    /// a sheet.</param>
    delegate object? Opener(string path, byte[] bytes);

    /// <summary>A file type, and the function that opens its files.</summary>
    readonly record struct Kind(string Extension, Type Result, Opener Open, bool NeedsMainThread = false);

    static readonly Kind[] kinds =
    [
        new(".png", typeof(Texture), (_, bytes) => Texture.FromFile(bytes)),
        new(".jpg", typeof(Texture), (_, bytes) => Texture.FromFile(bytes)),
        new(".qoi", typeof(Texture), (_, bytes) => Texture.FromFile(bytes)),
        new(".cut", typeof(Texture), (_, bytes) => Texture.FromFile(bytes)),
        new(
            ".sheet",
            typeof(Sprite[]),
            (path, bytes) =>
                Assets.Load<Texture>(path) is { } picture
                    ? SpriteSheet.Read(Encoding.UTF8.GetString(bytes), picture)
                    : null,
            NeedsMainThread: true
        ),
        new(".ttf", typeof(Font), (_, bytes) => Font.FromFile(bytes)),
        new(".otf", typeof(Font), (_, bytes) => Font.FromFile(bytes)),
        new(".film", typeof(Film), (_, bytes) => Film.Read(bytes)),
    ];

    /// <summary>Returns whether a file with this extension can be loaded as an asset of this type.</summary>
    public static bool CanLoadAs(string extension, Type type)
    {
        var result = Find(extension, type).Result ?? typeof(TextAsset);
        return type.IsAssignableFrom(result) || Assets.CanConvert(type, result);
    }

    /// <summary>
    /// Turns the bytes of a file into an asset. Exceptions of the opener are passed on to the caller.
    /// </summary>
    public static object? Open(string path, string extension, byte[] bytes, Type type)
    {
        var kind = Find(extension, type);
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (kind.Open is null)
            return new TextAsset(bytes) { Name = name };
        return kind.NeedsMainThread
            ? new LateAsset(() => WithName(kind.Open(path, bytes), name))
            : WithName(kind.Open(path, bytes), name);
    }

    static object? WithName(object? asset, string name)
    {
        if (asset is EngineObject { Name: "" } o and not Component)
            o.Name = name;
        return asset;
    }

    static Kind Find(string extension, Type type)
    {
        Kind firstOfExtension = default;
        foreach (var kind in kinds)
        {
            if (!kind.Extension.Equals(extension, StringComparison.OrdinalIgnoreCase))
                continue;
            if (type.IsAssignableFrom(kind.Result))
                return kind;
            if (firstOfExtension.Open is null)
                firstOfExtension = kind;
        }
        return firstOfExtension;
    }
}
