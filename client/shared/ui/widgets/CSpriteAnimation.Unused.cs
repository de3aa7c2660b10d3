/*
 * Steps through an array of sprites while the component is enabled, so Enabled doubles as the
 * playing state. WhenFrame advances by at most one frame per call once mUpdate has passed, and
 * UpdateSprite shows the frame and sets the next due time. The sign of the frame rate gives the
 * direction.
 */
namespace VexaEngine.UI.Extends;

/// <summary>Not in use. Plays sprites on the sprite renderer or canvas picture of the same object.</summary>
public sealed class CSpriteAnimation : Component
{
    [Saved]
    int framerate = 12;

    [Saved]
    public int frameIndex { get; set; }

    [Saved]
    public bool loop { get; set; } = true;

    [Saved]
    public Sprite[] frames { get; set; } = [];
    float mUpdate;

    /// <summary>The speed of the animation. Negative values play it backwards, and 0 pauses it.</summary>
    public int framesPerSecond
    {
        get => framerate;
        set => framerate = value;
    }

    public bool isPlaying => Enabled;
    int Step => framerate > 0 ? 1 : -1;

    /// <summary>Starts the animation. If it has reached its end, it starts from the beginning.</summary>
    public void Play()
    {
        if (frames.Length == 0)
            return;
        // Only a stopped animation without looping rewinds: of 8 frames played forwards, index 7
        // leads to 8, which is no frame, so it restarts at 0. One paused earlier continues.
        if (!Enabled && !loop && !IsFrame(frameIndex + Step))
            frameIndex = First;
        Enabled = true;
        UpdateSprite();
    }

    public void Pause() => Enabled = false;

    public void ResetToBeginning()
    {
        frameIndex = First;
        UpdateSprite();
    }

    protected override void WhenStarted() => Play();

    protected override void WhenFrame()
    {
        if (frames.Length == 0)
            Enabled = false;
        if (!Enabled || framerate == 0 || Time.Now <= mUpdate)
            return;
        mUpdate = Time.Now;
        var next = frameIndex + Step;
        if (!loop && !IsFrame(next))
        {
            Enabled = false;
            return;
        }
        frameIndex = RepeatIndex(next, frames.Length);
        UpdateSprite();
    }

    int First => framerate < 0 ? frames.Length - 1 : 0;

    /// <summary>
    /// As an unsigned number, a negative index becomes huge, so one comparison checks both ends.
    /// </summary>
    bool IsFrame(int index) => (uint)index < (uint)frames.Length;

    /// <summary>
    /// The second remainder wraps negative values: with 8 frames, -1 becomes 7, and 8 becomes 0.
    /// </summary>
    public static int RepeatIndex(int val, int max) => max < 1 ? 0 : (val % max + max) % max;

    void UpdateSprite()
    {
        if (!IsFrame(frameIndex))
            return;
        // A rate of 0 would make the due time infinite, and setting another rate later wouldn't
        // resume the animation.
        if (framerate != 0)
            mUpdate = Time.Now + Math.Abs(1f / framerate);
        if (Owner.Get<SpriteRenderer>() is { } renderer)
            renderer.Sprite = frames[frameIndex];
        else if (Owner.Get<Picture>() is { } picture)
        {
            picture.Sprite = frames[frameIndex];
            picture.NativeSize();
        }
        else
            Enabled = false;
    }
}
