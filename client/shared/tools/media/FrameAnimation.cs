namespace Ordovan.Launch.Utils;

/// <summary>
/// A sequence of sprites that plays forwards or backwards, once or in a loop. It sends events at the key frame, at the
/// frame with a sound, at the end of a run, and when it is paused. The component is enabled while it plays. Subclasses
/// define where the sprites are shown.
/// </summary>
public abstract class FrameAnimation : Component, IEventDispatcher
{
    readonly EventDispatcher m_dispatcher = new();
    readonly BubbleEvent eventKey = new(DispatchEventDefine.SPRITE_ANIMATION_EVENT_KEY);
    readonly BubbleEvent pauseEvent = new(DispatchEventDefine.SPRITE_ANIMATION_EVENT_PAUSE);
    readonly BubbleEvent soundEvent = new(DispatchEventDefine.SPRITE_ANIMATION_EVENT_SOUND);
    readonly BubbleEvent finishedEvent = new(DispatchEventDefine.SPRITE_ANIMATION_EVENT_FINISHED);

    /// <summary>The time at which the next frame is due.</summary>
    float mUpdate;

    /// <summary>The index of the frame that is shown.</summary>
    [Saved]
    public int frameIndex { get; set; }

    /// <summary>The number of frames per second. Negative values play backwards, 0 stops the animation.</summary>
    [Saved]
    public int framerate { get; set; } = 30;

    [Saved]
    public string animationName { get; set; } = "";

    /// <summary>Whether the animation keeps its speed when the game's time runs slower or faster.</summary>
    [Saved]
    public bool ignoreTimeScale { get; set; }

    [Saved]
    public bool loop { get; set; } = true;

    /// <summary>Whether an event is sent at the frame <see cref="keyIndex"/>.</summary>
    [Saved]
    public bool keyEvent { get; set; }

    /// <summary>The index of the frame at which an event is sent; -1 for none.</summary>
    [Saved]
    public int keyIndex { get; set; } = -1;

    /// <summary>A factor for the frame rate. 0 counts as 1.</summary>
    [Saved]
    public float speed { get; set; }

    /// <summary>The frame at which the animation starts if it is played forwards.</summary>
    [Saved]
    public int defaultIndex { get; set; }

    [Saved]
    public Sprite[] frames { get; set; } = [];

    /// <summary>The sound for which an event is sent at a certain frame.</summary>
    public AnimationSound? sound { get; set; }

    /// <summary>Whether to stop at the end of the current run.</summary>
    public bool stop { get; set; }

    /// <summary>The speed at which the animation plays now, in frames per second.</summary>
    public int realFrameRate => speed == 0 ? framerate : (int)MathF.Ceiling(speed * framerate);
    public bool isPlaying => Enabled;

    /// <summary>Finds the component that shows the sprites. Returns false if there is none.</summary>
    protected abstract bool FindPicture();
    protected abstract void Show(Sprite frame);

    /// <summary>
    /// Starts the animation. If it was paused, it continues. If it has reached its end, it starts from the beginning.
    /// </summary>
    public void Play()
    {
        if (frames.Length == 0)
            return;
        if (!isPlaying && !loop && !IsFrame(frameIndex + Step))
            frameIndex = FirstFrame;
        stop = false;
        Enabled = true;
        UpdateSprite();
    }

    /// <summary>Shows the first frame again, without starting or pausing the animation.</summary>
    public void ResetToBeginning()
    {
        stop = false;
        frameIndex = FirstFrame;
        UpdateSprite();
    }

    /// <summary>Pauses the animation immediately and sends an event.</summary>
    public void Pause()
    {
        Enabled = false;
        DispatchEvent(pauseEvent);
    }

    /// <summary>Lets the animation stop at the end of the current run, not immediately.</summary>
    public void Stop() => stop = true;

    public void AddEventListener(int type, OnBubbleEventHandler handler) =>
        m_dispatcher.AddEventListener(type, handler);

    public bool DispatchEvent(BubbleEventBase? e) => m_dispatcher.DispatchEvent(e);

    public bool HasEventListener(int type) => m_dispatcher.HasEventListener(type);

    public void RemoveEventListener(int type, OnBubbleEventHandler handler) =>
        m_dispatcher.RemoveEventListener(type, handler);

    public void RemoveEventListeners() => m_dispatcher.RemoveEventListeners();

    protected override void WhenCreated()
    {
        if (!FindPicture())
            Enabled = false;
    }

    protected override void WhenStarted() => Play();

    protected override void WhenFrame()
    {
        if (frames.Length == 0)
            Enabled = false;
        if (!Enabled || realFrameRate == 0 || Now <= mUpdate)
            return;
        var next = frameIndex + Step;
        if (keyEvent && next == keyIndex)
            DispatchEvent(eventKey);
        if (next == sound?.Index)
            DispatchEvent(soundEvent);
        if (!IsFrame(next))
        {
            if (!FinishRun())
                return;
            next = next < 0 ? frames.Length - 1 : 0;
        }
        frameIndex = next;
        UpdateSprite();
    }

    /// <summary>Reports that a run has ended. Returns whether the next one begins by itself.</summary>
    bool FinishRun()
    {
        var isLastRun = !loop || stop;
        // Disable the component before sending the event, because a listener may start the animation again.
        if (isLastRun)
            Enabled = false;
        DispatchEvent(finishedEvent);
        if (isLastRun)
            return false;
        // A listener may also have stopped the animation.
        if (stop)
            Enabled = false;
        return !stop;
    }

    int Step => realFrameRate > 0 ? 1 : -1;
    int FirstFrame => realFrameRate < 0 ? frames.Length - 1 : defaultIndex;
    float Now => ignoreTimeScale ? Time.RealNow : Time.Now;

    bool IsFrame(int index) => (uint)index < (uint)frames.Length;

    void UpdateSprite()
    {
        if (realFrameRate != 0)
            mUpdate = Now + Math.Abs(1f / realFrameRate);
        if (IsFrame(frameIndex))
            Show(frames[frameIndex]);
        else
            LogHelper.LogWarning(
                GetType().Name,
                "::UpdateSprite GameObject : ",
                Name,
                " frames out of range , animationName = ",
                animationName
            );
    }

    // ---------- not in use

    /// <summary>The usual speed. <see cref="realFrameRate"/> is the speed at which the animation plays now.</summary>
    public int framesPerSecond
    {
        get => framerate;
        set => framerate = value;
    }

    public void Destroy() => m_dispatcher.Destroy();
}
