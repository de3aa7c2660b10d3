namespace Ordovan.Launch.Utils.Character.Data;

/// <summary>An animation of a figure, such as "Run", drawn for one direction.</summary>
public sealed class CharacterAnimation
{
    public string Name = "";
    public Sprite[] Sprites = [];

    /// <summary>The speed in frames per second.</summary>
    public int framerate = 20;
    public bool loop = true;

    /// <summary>Whether an event is sent at the key frame. The event contains <see cref="keyValue"/>.</summary>
    public bool keyEvent;

    /// <summary>The index of the frame at which an event is sent; -1 for none.</summary>
    public int keyIndex = -1;

    /// <summary>The text that is sent with the event at the key frame.</summary>
    public string keyValue = "";

    /// <summary>Whether to start at a random frame, so that several figures don't march in step.</summary>
    public bool randomIndex;

    /// <summary>The index of the frame at which the animation starts.</summary>
    public int defaultFrameIndex;

    /// <summary>Chooses the frame at which the animation starts.</summary>
    public void RandomIndex()
    {
        if (randomIndex)
            defaultFrameIndex = GameLoop.Random.Next(Math.Max(1, Sprites.Length - 1));
    }
}

/// <summary>The animations of a figure for one direction.</summary>
public sealed class DirectionAnimations
{
    public GameDefine.Direction mDirection;
    public CharacterAnimation[] Animations = [];

    public GameDefine.Direction direction => mDirection;

    /// <summary>Chooses the frames at which the animations start.</summary>
    public void RandomIndex()
    {
        foreach (var animation in Animations)
            animation.RandomIndex();
    }
}

/// <summary>A sound that is played at one frame of an animation.</summary>
public sealed record AnimationSound(string AnimationName, string SoundId, int Index);
