namespace Ordovan.Launch.Event;

/// <summary>Sent when the animation of a figure has finished a run or was paused.</summary>
public sealed class SpriteAnimationEvent(int eventType, CharacterController controller, CharacterData character)
    : BubbleEventBase(eventType)
{
    public readonly CharacterController controller = controller;
    public readonly CharacterData character = character;
}

/// <summary>Sent when an animation reaches its key frame, such as the blow of a sword.</summary>
public sealed class SpriteAnimationKeyEvent(int eventType, int index, string param, SceneObject gameObject)
    : BubbleEventBase(eventType)
{
    /// <summary>The index of the key frame.</summary>
    public readonly int index = index;

    /// <summary>The text that the animation has for its key frame, such as the kind of a shot.</summary>
    public readonly string param = param;
    public readonly SceneObject gameObject = gameObject;
}

/// <summary>Sent when an animation reaches a frame with a sound.</summary>
public sealed class SpriteAnimationSoundEvent(int eventType, AnimationSound? sound) : BubbleEventBase(eventType)
{
    public readonly AnimationSound? sound = sound;
}

/// <summary>Not in use. Sent at the start and the end of an animation clip.</summary>
public sealed class AnimationEvent(int eventType, SceneObject target) : BubbleEventBase(eventType)
{
    public readonly SceneObject target = target;
}
