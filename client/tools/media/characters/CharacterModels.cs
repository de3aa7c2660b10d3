/*
 * Answers asset requests for figures and flags. Open picks the folder from the path, takes the
 * rest as the name and collects its sprites, then returns a LateAsset whose callback builds the
 * SceneObject. Flags get one looping animation, while other figures get stand, run and work
 * animations for each direction drawn.
 */
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>
/// Makes figures out of picture sheets. A sheet holds, for each figure, sprites NAME_AB: A the direction from 1 on, B the frame,
/// of which the first one stands, the next four walk, and those after them work. Flags are drawn from one side, as NAME_B.
/// </summary>
public sealed class CharacterModels : IAssetSource
{
    /// <summary>
    /// The first two are frame rates. Walking is an index, where the walking slice ends and the
    /// working one starts: of 7 sprites, 0 stands, 1 to 4 walk, 5 and 6 work.
    /// </summary>
    const int WalkingFrames = 8, WorkingFrames = 3, Walking = 5;

    static readonly string[] folders = [ResourceDefine.SceneNpcModel, ResourceDefine.ArmyModel, ResourceDefine.SoldierModel, ResourceDefine.FlagModel];

    public object? Open(string path, Type type)
    {
        if (!type.IsAssignableFrom(typeof(SceneObject)) || Array.Find(folders, path.StartsWith) is not { } folder) return null;
        var name = path[folder.Length..];
        if (folder == ResourceDefine.FlagModel) return Flag(name, FramesOf(folder, name, digits: 1));
        // The last character but one is the direction, counted from 1 in names and from 0 in the
        // enum: NAME_23 gives direction 1.
        var frames = FramesOf(folder, name, digits: 2).ToLookup(sprite => (Direction)(sprite.Name[^2] - '1'));
        return frames.Count == 0 ? null : new LateAsset(() => Figure(name, frames));
    }

    /// <summary>
    /// The exact length keeps out longer names with the same start: for "ship" and two digits,
    /// "ship_12" fits but "ship_big_12" doesn't. Ordinal order sorts by direction, then frame,
    /// which the slices in AnimationsOf rely on.
    /// </summary>
    static Sprite[] FramesOf(string folder, string name, int digits) =>
        [.. Assets.Sprites(folder.TrimEnd('/')).Where(sprite => sprite.Name.Length == name.Length + 1 + digits && sprite.Name.StartsWith(name + "_")).OrderBy(sprite => sprite.Name, StringComparer.Ordinal)];

    static LateAsset? Flag(string name, Sprite[] waves) => waves.Length == 0 ? null : new(() =>
    {
        var flag = new SceneObject(name);
        flag.Add<SpriteRenderer>().Sprite = waves[0];
        flag.Add<SpriteAnimation>();
        flag.Add<NonoDirData>().Animations = [new() { Name = FlagController.CHARACTER_STAND, Sprites = waves, framerate = WalkingFrames, loop = true }];
        return flag;
    });

    static SceneObject Figure(string name, ILookup<Direction, Sprite> frames)
    {
        var figure = new SceneObject(name);
        figure.Add<SpriteRenderer>().Sprite = frames.First().First();
        figure.Add<SpriteAnimation>();
        var data = figure.Add<MultidireData>();
        (data.supportDirection, data.Mirror) = (frames.Count, false);
        data.directions = [.. frames.Select(drawn => new DirectionAnimations { mDirection = drawn.Key, Animations = AnimationsOf([.. drawn]) })];
        return figure;
    }

    /// <summary>
    /// Short sheets still get all three animations: a single sprite serves for each, and with five
    /// or fewer the standing sprite also stands in for work.
    /// </summary>
    static CharacterAnimation[] AnimationsOf(Sprite[] frames) =>
    [
        new() { Name = ActorController.CHARACTER_STAND, Sprites = frames[..1], framerate = WalkingFrames },
        new() { Name = ActorController.CHARACTER_RUN, Sprites = frames.Length > 1 ? frames[1..Math.Min(Walking, frames.Length)] : frames, framerate = WalkingFrames, randomIndex = true },
        new() { Name = SceneNpcController.CHARACTER_WORK, Sprites = frames.Length > Walking ? frames[Walking..] : frames[..1], framerate = WorkingFrames, randomIndex = true },
    ];
}
