namespace Ordovan.Launch.Utils.Character.Data;

/// <summary>One thing that a figure does, such as "Run", drawn for one direction.</summary>
public sealed class CharacterAnimation
{
    public string Name = "";
    public Sprite[] Sprites = [];
    public int framerate = 20;
    public bool loop = true;
    /// <summary>A frame that somebody waits for, and what he is told then.</summary>
    public bool keyEvent;
    public int keyIndex = -1;
    public string keyValue = "";
    /// <summary>Figures that begin at different frames do not march in step.</summary>
    public bool randomIndex;
    public int defaultFrameIndex;

    public void RandomIndex()
    {
        if (randomIndex) defaultFrameIndex = GameLoop.Random.Next(Math.Max(1, Sprites.Length - 1));
    }
}

public sealed class DirectionAnimations
{
    public GameDefine.Direction mDirection;
    public CharacterAnimation[] Animations = [];

    public GameDefine.Direction direction => mDirection;

    public void RandomIndex()
    {
        foreach (var animation in Animations) animation.RandomIndex();
    }
}

/// <summary>A sound that belongs to one frame of an animation.</summary>
public sealed record AnimationSound(string AnimationName, string SoundId, int Index);
