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
    public readonly int index = index;
    public readonly string param = param;
    public readonly SceneObject gameObject = gameObject;
}

public sealed class SpriteAnimationSoundEvent(int eventType, AnimationSound? sound) : BubbleEventBase(eventType)
{
    public readonly AnimationSound? sound = sound;
}

public sealed class AnimationEvent(int eventType, SceneObject target) : BubbleEventBase(eventType)
{
    public readonly SceneObject target = target;
}

/// <summary>
/// Not in use. Sends events at the start and end of animation clips, which call the two methods by name.
/// </summary>
public sealed class AnimationDispatcher : Component, IEventDispatcher
{
    readonly EventDispatcher m_EventDispatcher = new();

    public void AddEventListener(int type, OnBubbleEventHandler handler) =>
        m_EventDispatcher.AddEventListener(type, handler);

    public bool DispatchEvent(BubbleEventBase? e) => m_EventDispatcher.DispatchEvent(e);

    public bool HasEventListener(int type) => m_EventDispatcher.HasEventListener(type);

    public void RemoveEventListener(int type, OnBubbleEventHandler handler) =>
        m_EventDispatcher.RemoveEventListener(type, handler);

    public void RemoveEventListeners() => m_EventDispatcher.RemoveEventListeners();

    protected override void WhenDestroyed() => m_EventDispatcher.Destroy();

    // ---------- not in use

    public void DispatchAnimatorStart() =>
        DispatchEvent(new AnimationEvent(DispatchEventDefine.ANIMATION_EVENT_START, Owner));

    public void DispatchAnimatorComplete() =>
        DispatchEvent(new AnimationEvent(DispatchEventDefine.ANIMATION_EVENT_FINISHED, Owner));
}
