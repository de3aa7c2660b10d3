/*
 * Steps through an array of sprites by the clock and puts each on the CImage of the same object.
 * Play switches the component on and ShowFrame sets when the next frame is due; WhenFrame waits
 * for that time, sends the events and moves on or ends. Pause switches off at once, while Stop
 * only leaves a mark that is read when the pass ends. Listeners are kept by an inner dispatcher.
 */
using Ordovan.Launch.Utils.Character.Data;

namespace Ordovan.Core.UI;

/// <summary>
/// Plays sprites on the image beside it, and tells when a frame of interest comes, when a pass ends and when it is paused.
/// While it plays it is switched on.
/// </summary>
public sealed class CImageAnimation : Component, IEventDispatcher
{
    readonly EventDispatcher m_dispatcher = new();
    /// <summary>
    /// Made once and sent again each time; they carry a type and no data.
    /// </summary>
    readonly BubbleEvent eventKey = new(DispatchEventDefine.SPRITE_ANIMATION_EVENT_KEY), pauseEvent = new(DispatchEventDefine.SPRITE_ANIMATION_EVENT_PAUSE),
        soundEvent = new(DispatchEventDefine.SPRITE_ANIMATION_EVENT_SOUND), finishedEvent = new(DispatchEventDefine.SPRITE_ANIMATION_EVENT_FINISHED);
    [Saved] int framerate = 30;
    CImage? mVexaCImage;
    /// <summary>
    /// The time after which the next frame is due, on the clock that ignoreTimeScale picks.
    /// </summary>
    float mUpdate;
    bool stop;

    [Saved] public int frameIndex { get; set; }
    /// <summary>Of a forward pass.</summary>
    [Saved] public int defaultIndex { get; set; }
    [Saved] public string animationName { get; set; } = "";
    [Saved] public bool ignoreTimeScale { get; set; }
    [Saved] public bool loop { get; set; } = true;
    [Saved] public bool keyEvent { get; set; }
    [Saved] public int keyIndex { get; set; } = -1;
    /// <summary>Makes it faster or slower; 0 counts as 1.</summary>
    [Saved] public float speed { get; set; }
    [Saved] public Sprite[] frames { get; set; } = [];
    /// <summary>At its frame the sound event comes.</summary>
    public AnimationSound? sound { get; set; }

    /// <summary>Negative: backwards; 0: halted.</summary>
    public int framesPerSecond { get => framerate; set => framerate = value; }
    /// <summary>
    /// Rounded up: 30 frames at speed 0.25 are 7.5 and become 8, while -7.5 becomes -7. The sign
    /// gives the direction, and a result of 0 halts the steps.
    /// </summary>
    public int realFrameRate => speed == 0 ? framerate : (int)MathF.Ceiling(speed * framerate);
    public bool isPlaying => Enabled;

    /// <summary>One that came to its end begins anew; a paused one goes on.</summary>
    public void Play()
    {
        if (frames.Length == 0) return;
        // A pass without loop ends with frameIndex still on its last frame. Of 10 frames that is
        // 9; 9 + 1 is no frame, so it goes back to First. A pause at 4 leads to 5 and goes on.
        if (!isPlaying && !loop && !IsFrame(frameIndex + Step)) frameIndex = First;
        stop = false;
        Enabled = true;
        ShowFrame();
    }

    public void Pause()
    {
        Enabled = false;
        DispatchEvent(pauseEvent);
    }

    /// <summary>At the end of this pass.</summary>
    public void Stop() => stop = true;

    /// <summary>
    /// Does not switch the component on; it shows the first frame and takes back a waiting Stop.
    /// </summary>
    public void ResetToBeginning()
    {
        stop = false;
        frameIndex = First;
        ShowFrame();
    }

    public void Destroy() => m_dispatcher.Destroy();

    public void AddEventListener(int type, OnBubbleEventHandler handler) => m_dispatcher.AddEventListener(type, handler);
    public bool DispatchEvent(BubbleEventBase? e) => m_dispatcher.DispatchEvent(e);
    public bool HasEventListener(int type) => m_dispatcher.HasEventListener(type);
    public void RemoveEventListener(int type, OnBubbleEventHandler handler) => m_dispatcher.RemoveEventListener(type, handler);
    public void RemoveEventListeners() => m_dispatcher.RemoveEventListeners();

    protected override void WhenCreated()
    {
        mVexaCImage = Owner.Get<CImage>();
        if (mVexaCImage is null) Enabled = false;
    }

    protected override void WhenStarted() => Play();

    protected override void WhenFrame()
    {
        if (frames.Length == 0) Enabled = false;
        if (!Enabled || realFrameRate == 0 || Now <= mUpdate) return;
        mUpdate = Now;
        var next = frameIndex + Step;
        // Listeners hear of the key and sound frames before the sprite changes; frameIndex still
        // holds the former one.
        if (keyEvent && next == keyIndex) DispatchEvent(eventKey);
        if (next == sound?.Index) DispatchEvent(soundEvent);
        if (!IsFrame(next))
        {
            DispatchEvent(finishedEvent);
            // Read after the finished event, so a handler that calls Stop ends this very pass.
            if (!loop || stop)
            {
                Enabled = false;
                return;
            }
        }
        // Only a loop without a waiting Stop brings an index outside the frames this far.
        frameIndex = CSpriteAnimation.RepeatIndex(next, frames.Length);
        ShowFrame();
    }

    int Step => realFrameRate > 0 ? 1 : -1;
    int First => realFrameRate < 0 ? frames.Length - 1 : defaultIndex;
    float Now => ignoreTimeScale ? Time.RealNow : Time.Now;
    /// <summary>
    /// One comparison covers both ends: -1 as uint is 4294967295, beyond any length. With no frames
    /// no index passes.
    /// </summary>
    bool IsFrame(int index) => (uint)index < (uint)frames.Length;

    void ShowFrame()
    {
        // At 30 or -30 frames the next is due 1/30 second from now. At 0 no time is set, as
        // WhenFrame returns before it would be compared.
        if (realFrameRate != 0) mUpdate = Now + Math.Abs(1f / realFrameRate);
        if (mVexaCImage is not null && IsFrame(frameIndex)) mVexaCImage.OverrideSprite = frames[frameIndex];
        else LogHelper.LogWarning("CImageAnimation::ShowFrame ", Name, " frames out of range , animationName = ", animationName);
    }
}
