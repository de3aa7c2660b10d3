namespace Ordovan.GameLogic.Scene.World;

/// <summary>The templates of clouds and birds, which are made from the pictures of the sky's sheet.</summary>
static class SkyTemplates
{
    public const string Sheet = "Prefabs/Map/UIAtlas/Sky";
    const float CloudPixels = 520;
    const float BirdPixels = 130;
    const int BeatFrames = 8;
    const int BeatRate = 11;

    public static Func<object?>? Find(string path) =>
        path switch
        {
            _ when path == GlobalPoolManager.CloudSinglePath => () => CreateCloud("cloud_"),
            _ when path == GlobalPoolManager.CloudMutliPath => () => CreateCloud("clouds_"),
            _ when path == GlobalPoolManager.WhiteBirdPath => () => CreateBird("birds_white"),
            _ when path == GlobalPoolManager.BlackBirdPath => () => CreateBird("birds_black"),
            _ => null,
        };

    static SceneObject? CreateCloud(string family)
    {
        var all = MapSprites.GetSheet(Sheet).Values.Where(sprite => sprite.Name.StartsWith(family)).ToArray();
        if (all.Length == 0)
            return null;
        foreach (var sprite in all)
            sprite.PixelsPerUnit = CloudPixels;
        var cloud = new SceneObject(family);
        cloud.Add<SpriteRenderer>().Sprite = all[0];
        cloud.Add<OneOf>().Sprites = all;
        return cloud;
    }

    /// <summary>Creates a bird. Its picture contains all positions of a wing beat, side by side.</summary>
    static SceneObject? CreateBird(string name)
    {
        if (!MapSprites.GetSheet(Sheet).TryGetValue(name, out var all))
            return null;
        var wide = all.Area.Width / BeatFrames;
        var bird = new SceneObject(name);
        var frames = Enumerable
            .Range(0, BeatFrames)
            .Select(i => new Sprite
            {
                Name = name + i,
                Texture = all.Texture,
                PixelsPerUnit = BirdPixels,
                Area = all.Area with { X = all.Area.X + i * wide, Width = wide },
            })
            .ToArray();
        bird.Add<SpriteRenderer>().Sprite = frames[0];
        var beat = bird.Add<SpriteAnimation>();
        beat.frames = frames;
        beat.framerate = BeatRate;
        return bird;
    }
}

/// <summary>A component that shows one of its pictures at random, so that the copies look different.</summary>
sealed class OneOf : Component
{
    [Saved]
    public Sprite[] Sprites = [];

    protected override void WhenStarted() =>
        Owner.Get<SpriteRenderer>()!.Sprite = Sprites[(int)SkyPart.RandomBetween(0, Sprites.Length - 0.01f)];
}
