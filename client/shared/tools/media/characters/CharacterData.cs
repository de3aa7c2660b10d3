namespace Ordovan.Launch.Utils.Character.Data;

/// <summary>What a figure can do, beside the animation that plays it. The heirs differ in how many directions are drawn.</summary>
public abstract class CharacterData : Component
{
    public const int DIRECTION_1 = 1, DIRECTION_2 = 2, DIRECTION_3 = 3, DIRECTION_4 = 4, DIRECTION_5 = 5, DIRECTION_8 = 8, DIRECTION_16 = 16;

    [Saved] public bool ignoreTimeScale { get; set; }
    /// <summary>Seconds that have to lie between two turns.</summary>
    [Saved] public float DireRate { get; set; } = 0.1f;
    /// <summary>Pictures that face left are those that face right, turned round.</summary>
    [Saved] public bool Mirror { get; set; } = true;
    [Saved] public int supportDirection { get; set; } = DIRECTION_2;
    [Saved] public bool autoPlay { get; set; } = true;

    /// <summary>Who moves this figure.</summary>
    public EventDispatcher? controller { get; set; }

    /// <summary>Figures turn all the time: a search by a lambda would leave garbage.</summary>
    protected static CharacterAnimation? Find(CharacterAnimation[] animations, string name)
    {
        foreach (var animation in animations) if (animation.Name == name) return animation;
        return null;
    }
}

/// <summary>One picture for all directions.</summary>
public sealed class NonoDirData : CharacterData
{
    [Saved] public CharacterAnimation[] Animations { get; set; } = [];

    public CharacterAnimation? GetAnimation(string name) => Find(Animations, name);
}

public abstract class DirectedData : CharacterData
{
    [Saved] public DirectionAnimations[] directions { get; set; } = [];

    public CharacterAnimation? GetAnimation(string name, GameDefine.Direction direction)
    {
        foreach (var drawn in directions) if (drawn.direction == direction) return Find(drawn.Animations, name);
        return null;
    }

    public void RandomIndex()
    {
        foreach (var drawn in directions) drawn.RandomIndex();
    }
}

public sealed class SingleDireData : DirectedData;
/// <summary>Not in use.</summary>
public sealed class FiveDireData : DirectedData;

/// <summary>With sounds.</summary>
public class MultidireData : DirectedData
{
    [Saved] public AnimationSound[] sounds { get; set; } = [];

    public AnimationSound? GetSound(string animation)
    {
        foreach (var sound in sounds) if (sound.AnimationName == animation) return sound;
        return null;
    }
}

/// <summary>Not in use.</summary>
public sealed class SixteenDirData : MultidireData;
