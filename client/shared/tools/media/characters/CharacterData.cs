namespace Ordovan.Launch.Utils.Character.Data;

/// <summary>
/// The animations of a figure. The subclasses differ in whether there are images for each direction, and whether there
/// are sounds.
/// </summary>
public abstract class CharacterData : Component
{
    // Values of supportDirection.
    public const int DIRECTION_1 = 1;
    public const int DIRECTION_2 = 2;
    public const int DIRECTION_3 = 3;
    public const int DIRECTION_4 = 4;
    public const int DIRECTION_5 = 5;
    public const int DIRECTION_8 = 8;
    public const int DIRECTION_16 = 16;

    /// <summary>Whether animations keep their speed when the game's time runs slower or faster.</summary>
    [Saved]
    public bool ignoreTimeScale { get; set; }

    /// <summary>The minimum time between two turns, in seconds.</summary>
    [Saved]
    public float DireRate { get; set; } = 0.1f;

    /// <summary>Whether to mirror the images that face right for the directions to the left.</summary>
    [Saved]
    public bool Mirror { get; set; } = true;

    /// <summary>The number of directions for which there are images, with or without the mirrored ones.</summary>
    [Saved]
    public int supportDirection { get; set; } = DIRECTION_2;

    /// <summary>Whether the figure starts its animation by itself.</summary>
    [Saved]
    public bool autoPlay { get; set; } = true;

    /// <summary>
    /// Finds an animation by its name. Uses a loop instead of a lambda to avoid garbage, because figures turn all the
    /// time.
    /// </summary>
    protected static CharacterAnimation? Find(CharacterAnimation[] animations, string name)
    {
        foreach (var animation in animations)
            if (animation.Name == name)
                return animation;
        return null;
    }

    // ---------- not in use

    /// <summary>The controller that plays this figure's animations.</summary>
    public EventDispatcher? controller { get; set; }
}
