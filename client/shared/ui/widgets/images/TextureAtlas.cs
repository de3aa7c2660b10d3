namespace VexaEngine.UI.Extends;

/// <summary>
/// A large picture, such as a hero. It can be divided into several crops with names such as "Avatar".
/// </summary>
public sealed class TextureAtlas : BaseAtlas
{
    Dictionary<string, Sprite>? spriteMap;

    public Sprite[] spriteInfos { get; set; } = [];
    public Texture? texture { get; set; }

    /// <summary>Returns the crop with this name. If there is only one, it is returned for every name.</summary>
    public Sprite? GetSprite(string spriteName)
    {
        if (spriteMap?.GetValueOrDefault(spriteName) is { } sprite)
            return sprite;
        return spriteMap?.Count == 1 ? spriteInfos[0] : null;
    }

    public string[] GetNames() => spriteMap is null ? [] : [.. spriteMap.Keys];

    /// <summary>Maps the names to their pictures. Must be called when the pictures have been set.</summary>
    public void OnAfterDeserialize()
    {
        spriteMap = null;
        if (spriteInfos.Length == 0)
            return;
        spriteMap = new(spriteInfos.Length);
        foreach (var sprite in spriteInfos)
            spriteMap[sprite.Name] = sprite;
    }

    public override void Destroy() => spriteMap = null;
}
