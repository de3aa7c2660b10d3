namespace Ordovan.Launch.Event;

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
