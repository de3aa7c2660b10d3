using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>
/// The source of figures, which are made from sprite sheets. The sprites of a figure have names such as NAME_3Run2: the
/// direction (starting at 1), the action and the frame. For some actions without sprites, those of a similar action are
/// used. Flags are drawn from one side only, and NAME_2 is their second frame.
/// </summary>
public sealed class CharacterModels : IAssetSource
{
    const int UsualFrameRate = 8;
    const int SlowFrameRate = 3;
    const int FightingFrameRate = 6;

    // Archers shoot an arrow at the end of each attack, and ships shoot a broadside. The numbers are the positions
    // where the arrows start.
    const string Archer = "Archer_";
    const string Arrow = "Effect_Arrow;0,0.25,0";

    const string Broadside = "Effect_Arrow;-0.15,0.45,0;0,0.5,0;0.15,0.45,0";

    /// <summary>The number of frames for which a ship stands still while it is being loaded.</summary>
    const int FramesToLoad = 10;

    static readonly string[] ships = ["Boat", "Ship_"];

    static readonly Direction[] clockwise =
    [
        Direction.Up,
        Direction.Up_Right,
        Direction.Right,
        Direction.Down_Right,
        Direction.Down,
        Direction.Down_Left,
        Direction.Left,
        Direction.Up_Left,
    ];

    static readonly string[] folders =
    [
        ResourceDefine.SceneNpcModel,
        ResourceDefine.ArmyModel,
        ResourceDefine.SoldierModel,
        ResourceDefine.FlagModel,
    ];

    /// <summary>The actions to use instead of those for which a figure has no sprites.</summary>
    static readonly (string Wanted, string Instead)[] substitutes =
    [
        (ActorController.CHARACTER_STAND, ActorController.CHARACTER_RUN),
        (ActorController.CHARACTER_RUN, ActorController.CHARACTER_STAND),
        (ActorController.CHARACTER_ATTACK, ActorController.CHARACTER_RUN),
        (ActorController.CHARACTER_REMOTE_ATTACK, ActorController.CHARACTER_ATTACK),
        (ActorController.CHARACTER_MOVE_ATTACK, ActorController.CHARACTER_ATTACK),
        (ActorController.CHARACTER_MOVE_BACK, ActorController.CHARACTER_RUN),
        (SceneNpcController.CHARACTER_WORK, ActorController.CHARACTER_STAND),
        (ActorController.CHARACTER_CHEER, ActorController.CHARACTER_STAND),
        (ActorController.CHARACTER_MOVE_CHEER, ActorController.CHARACTER_RUN),
        (ActorController.CHARACTER_DEATH, ActorController.CHARACTER_STAND),
    ];

    /// <summary>Returns the figure or flag for an asset path, or null if there are no sprites for it.</summary>
    public object? Open(string path, Type type)
    {
        if (!type.IsAssignableFrom(typeof(SceneObject)) || Array.Find(folders, path.StartsWith) is not { } folder)
            return null;
        var name = path[folder.Length..];
        // Behind this prefix, sprites of flags have a single character. Those of figures have a digit for the
        // direction, and then the action.
        var prefix = name + '_';
        var sprites = Assets
            .Sprites(folder.TrimEnd('/'))
            .Where(sprite =>
                sprite.Name.Length > prefix.Length && sprite.Name.StartsWith(prefix, StringComparison.Ordinal)
            )
            .OrderBy(static sprite => sprite.Name, StringComparer.Ordinal);
        if (folder == ResourceDefine.FlagModel)
            return CreateFlag(name, [.. sprites.Where(sprite => sprite.Name.Length == prefix.Length + 1)]);
        var frames = sprites
            .Where(sprite => IsFrameOfFigure(sprite.Name.AsSpan(prefix.Length)))
            .ToLookup(sprite => (Direction)(sprite.Name[prefix.Length] - '1'));
        return frames.Count == 0
            ? null
            : new LateAsset(() => CreateFigure(name, frames, canSearch: folder == ResourceDefine.ArmyModel));
    }

    static bool IsFrameOfFigure(ReadOnlySpan<char> directionAndAction) =>
        directionAndAction is [var direction, var action, ..]
        && char.IsAsciiDigit(direction)
        && char.IsAsciiLetterUpper(action);

    static LateAsset? CreateFlag(string name, Sprite[] waves) =>
        waves.Length == 0
            ? null
            : new(() =>
            {
                var flag = new SceneObject(name);
                flag.Add<SpriteRenderer>().Sprite = waves[0];
                flag.Add<SpriteAnimation>();
                flag.Add<NonoDirData>().Animations =
                [
                    new()
                    {
                        Name = FlagController.CHARACTER_STAND,
                        Sprites = waves,
                        framerate = UsualFrameRate,
                        loop = true,
                    },
                ];
                return flag;
            });

    /// <summary>Creates a figure from its sprites.</summary>
    /// <param name="canSearch">Whether the figure also needs an animation for searching on the map, in which it looks
    /// around.</param>
    static SceneObject CreateFigure(string name, ILookup<Direction, Sprite> frames, bool canSearch)
    {
        var figure = new SceneObject(name);
        figure.Add<SpriteAnimation>();
        var data = figure.Add<MultidireData>();
        data.supportDirection = frames.Count;
        data.Mirror = false;
        data.directions =
        [
            .. frames.Select(drawn => new DirectionAnimations
            {
                mDirection = drawn.Key,
                Animations = CreateAnimations(drawn, actionIndex: name.Length + "_1".Length),
            }),
        ];
        if (canSearch)
            AddSearchAnimations(data);
        AddProjectiles(name, data);
        figure.Add<SpriteRenderer>().Sprite = data.GetAnimation(ActorController.CHARACTER_STAND, frames.First().Key)
            ?.Sprites[0]
            ?? frames.First().First();
        return figure;
    }

    static void AddSearchAnimations(MultidireData data)
    {
        foreach (var direction in data.directions)
            direction.Animations =
            [
                .. direction.Animations,
                CreateAnimation(MapArmyController.ARMY_SEARCH, GetLookAroundSprites(data, direction.mDirection)),
            ];
    }

    /// <summary>Lets archers and ships shoot when they attack.</summary>
    static void AddProjectiles(string name, MultidireData data)
    {
        var isArcher = name.StartsWith(Archer, StringComparison.Ordinal);
        var isShip = Array.Exists(ships, name.StartsWith);
        foreach (var attack in data.directions.SelectMany(static direction => direction.Animations))
        {
            if (attack.Name != ActorController.CHARACTER_ATTACK)
                continue;
            if (isArcher)
                ShootAtEnd(attack, Arrow);
            if (!isShip)
                continue;
            attack.Sprites = [.. Enumerable.Repeat(attack.Sprites[0], FramesToLoad)];
            ShootAtEnd(attack, Broadside);
        }
    }

    static void ShootAtEnd(CharacterAnimation attack, string projectiles)
    {
        attack.keyEvent = true;
        attack.keyIndex = attack.Sprites.Length - 1;
        attack.keyValue = projectiles;
    }

    /// <summary>Returns the images for looking ahead, to one side, ahead again, and to the other side.</summary>
    static Sprite[] GetLookAroundSprites(MultidireData data, Direction ahead)
    {
        var aheadIndex = Array.IndexOf(clockwise, ahead) + clockwise.Length;
        return
        [
            .. new[] { 0, 1, 0, -1 }.SelectMany(turn =>
                data.GetAnimation(
                    ActorController.CHARACTER_STAND,
                    clockwise[(aheadIndex + turn) % clockwise.Length]
                )?.Sprites
                ?? []
            ),
        ];
    }

    /// <summary>Returns one animation for each action for which there are sprites or a substitute.</summary>
    /// <param name="actionIndex">The index in a sprite's name at which the name of the action begins.</param>
    static CharacterAnimation[] CreateAnimations(IEnumerable<Sprite> sprites, int actionIndex)
    {
        var framesByAction = sprites
            .GroupBy(sprite => sprite.Name[actionIndex..].TrimEnd("0123456789".ToCharArray()))
            .ToDictionary(static action => action.Key, static action => action.ToArray());
        foreach (var (action, substitute) in substitutes)
            if (!framesByAction.ContainsKey(action) && framesByAction.TryGetValue(substitute, out var frames))
                framesByAction[action] = frames;
        return [.. framesByAction.Select(static action => CreateAnimation(action.Key, action.Value))];
    }

    /// <summary>
    /// Creates an animation. A figure that dies stays on the ground, so that animation isn't repeated. The others start
    /// at a random frame, so that figures side by side don't move in step.
    /// </summary>
    static CharacterAnimation CreateAnimation(string action, Sprite[] frames) =>
        new()
        {
            Name = action,
            Sprites = frames,
            loop = action != ActorController.CHARACTER_DEATH,
            randomIndex = frames.Length > 1 && action != ActorController.CHARACTER_DEATH,
            framerate = action switch
            {
                SceneNpcController.CHARACTER_WORK or ActorController.CHARACTER_CHEER => SlowFrameRate,
                MapArmyController.ARMY_SEARCH => 1,
                ActorController.CHARACTER_ATTACK or ActorController.CHARACTER_REMOTE_ATTACK => FightingFrameRate,
                ActorController.CHARACTER_MOVE_ATTACK or ActorController.CHARACTER_DEATH => FightingFrameRate,
                _ => UsualFrameRate,
            },
        };
}
