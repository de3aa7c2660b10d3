/*
 * Builds the templates of clouds and birds in code and finds them by their pool path. Find only
 * picks a function; the sheet is read when the caller runs it, and that gives null if the sheet
 * lacks the picture. A cloud gets all sprites of its family, a bird the frames of one wing beat.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>The templates of clouds and birds, which are made from the pictures of the sky's sheet.</summary>
static class SkyTemplates
{
    public const string Sheet = "Prefabs/Map/UIAtlas/Sky";
    const float CloudPixels = 520;
    const float BirdPixels = 130;
    const int BeatFrames = 8;
    const int FramesPerSecond = 11;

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
        // The underscore in the prefix keeps the families apart: "cloud_" doesn't match a name
        // that starts with "clouds_".
        var sprites = MapSprites.GetSheet(Sheet).Values.Where(sprite => sprite.Name.StartsWith(family)).ToArray();
        if (sprites.Length == 0)
            return null;
        // This changes the sheet's own sprites, not copies of them.
        foreach (var sprite in sprites)
            sprite.PixelsPerUnit = CloudPixels;
        var cloud = new SceneObject(family);
        cloud.Add<SpriteRenderer>().Sprite = sprites[0];
        cloud.Add<RandomSprite>().Sprites = sprites;
        return cloud;
    }

    /// <summary>Creates a bird. Its picture contains all positions of a wing beat, side by side.</summary>
    static SceneObject? CreateBird(string name)
    {
        if (!MapSprites.GetSheet(Sheet).TryGetValue(name, out var sheet))
            return null;
        // For example, a strip 1040 pixels wide gives frames of 130 pixels, and frame 3 starts 390
        // pixels to the right of the strip's own X.
        var frameWidth = sheet.Area.Width / BeatFrames;
        var bird = new SceneObject(name);
        var frames = Enumerable
            .Range(0, BeatFrames)
            .Select(i => new Sprite
            {
                Name = name + i,
                Texture = sheet.Texture,
                PixelsPerUnit = BirdPixels,
                Area = sheet.Area with { X = sheet.Area.X + i * frameWidth, Width = frameWidth },
            })
            .ToArray();
        bird.Add<SpriteRenderer>().Sprite = frames[0];
        var animation = bird.Add<SpriteAnimation>();
        animation.frames = frames;
        animation.framerate = FramesPerSecond;
        return bird;
    }
}
