namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The source of the objects that make up the city. Each is created from a single picture: buildings from the atlas of
/// buildings, which all styles share, and the ground from its own pictures. Objects that are in the pool are used
/// again.
/// </summary>
public sealed class CityModels : IAssetSource
{
    const string GroundPath = "Textures/Background/";

    /// <summary>
    /// The corners of the part of a building's picture that can be clicked, from (0, 0) at the lower left of the
    /// picture to (1, 1) at the upper right.
    /// </summary>
    static readonly Vector2[] outline =
    [
        new(0.5f, 0.02f),
        new(0.03f, 0.28f),
        new(0.03f, 0.55f),
        new(0.3f, 0.95f),
        new(0.7f, 0.95f),
        new(0.97f, 0.55f),
        new(0.97f, 0.28f),
    ];

    /// <summary>Returns the ground or building for an asset path, or null if the path leads to neither.</summary>
    public object? Open(string path, Type type)
    {
        if (type != typeof(SceneObject))
            return null;
        if (path.StartsWith(GroundPath, StringComparison.Ordinal))
            return new LateAsset(() => CreatePicture(path, Assets.Load<Sprite>(path)), () => [path]);
        if (!path.StartsWith(ResourceDefine.BuildModelPath, StringComparison.Ordinal))
            return null;
        var sheet = Assets.Sprites(ResourceDefine.BuildModelPath.TrimEnd('/'));
        return Array.Find(sheet, sprite => sprite.Name == path[(path.LastIndexOf('/') + 1)..]) is { } buildingSprite
            ? new LateAsset(() => CreateBuilding(buildingSprite))
            : null;
    }

    public static string PathOf(string model) =>
        $"{ResourceDefine.BuildModelPath}{(BuildStyle)API.Role.InnerCityStyle}/{model}";

    public static SceneObject? Take(string path)
    {
        if (API.CityPool.PopItem(path) is { Alive: true } parkedItem && API.CityPool.IsParked(parkedItem))
            return parkedItem;
        return Helper.Asset.LoadAsset<SceneObject>(path) is { } model
            ? (SceneObject?)Helper.Asset.Instantiate(model)
            : null;
    }

    public static void Return(string path, SceneObject item)
    {
        if (API.CityPool.PopItem(path) is { Alive: true } parkedItem && !ReferenceEquals(parkedItem, item))
            Helper.Asset.Destroy(item);
        else
            API.CityPool.PushItem(path, item);
    }

    static SceneObject? CreatePicture(string path, Sprite? sprite)
    {
        if (sprite is null)
            return null;
        var item = new SceneObject(path[(path.LastIndexOf('/') + 1)..]);
        item.Add<SpriteRenderer>().Sprite = sprite;
        return item;
    }

    static SceneObject CreateBuilding(Sprite sprite)
    {
        var model = new SceneObject(sprite.Name);
        model.Add<SpriteRenderer>().Sprite = sprite;
        model.Add<SpriteAnimation>();
        model.Add<NonoDirData>().Animations =
        [
            new()
            {
                Name = NoDirController.CHARACTER_IDLE,
                Sprites = [sprite],
                framerate = 1,
            },
        ];
        var size = new Vector2(sprite.Area.Width, sprite.Area.Height) / sprite.PixelsPerUnit;
        model.Add<TextureToMesh>().Points = [.. outline.Select(point => new Vector3((point - sprite.Pivot) * size, 0))];
        return model;
    }
}
