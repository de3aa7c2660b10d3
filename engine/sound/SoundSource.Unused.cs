namespace Engine;

/// <summary>How the volume falls with the distance.</summary>
public enum Rolloff
{
    /// <summary>The volume falls fast near the source, and slowly farther away.</summary>
    Logarithmic,

    /// <summary>The volume falls evenly.</summary>
    Linear,

    /// <summary>A curve of the source decides.</summary>
    Custom,
}

/// <summary>
/// A component that plays an event at its object, with its own settings instead of those of the event. Currently not in
/// use. The mixer has no effects, reverb, pitch or distances, so the settings for them do nothing yet.
/// </summary>
public sealed class SoundSource : Component
{
    ISoundEvent? playing;

    /// <summary>The path of an event.</summary>
    [Saved]
    public string Clip { get; set; } = "";

    /// <summary>The path of a volume group. If empty, that of the event is used.</summary>
    [Saved]
    public string Output { get; set; } = "";

    [Saved]
    public bool Mute { get; set; }

    [Saved]
    public bool PlayOnAwake { get; set; } = true;

    [Saved]
    public bool Loop { get; set; }

    [Saved]
    public float Volume { get; set; } = 1;

    /// <summary>The stereo position from -1 (left) to 1 (right).</summary>
    [Saved]
    public float StereoPan { get; set; }

    /// <summary>
    /// If this is greater than 0 and the event has a range, the sound comes from the position of its object.
    /// </summary>
    [Saved]
    public float SpatialBlend { get; set; }

    [Saved]
    public bool BypassEffects { get; set; }

    [Saved]
    public bool BypassListenerEffects { get; set; }

    [Saved]
    public bool BypassReverbZones { get; set; }

    [Saved]
    public int Priority { get; set; } = 128;

    [Saved]
    public float Pitch { get; set; } = 1;

    [Saved]
    public float ReverbZoneMix { get; set; } = 1;

    [Saved]
    public float DopplerLevel { get; set; } = 1;

    [Saved]
    public float Spread { get; set; }

    [Saved]
    public Rolloff Rolloff { get; set; }

    [Saved]
    public float MinDistance { get; set; } = 1;

    [Saved]
    public float MaxDistance { get; set; } = 500;

    /// <summary>
    /// Plays the event, and fades out what this source was playing. A loop that was still playing continues instead.
    /// </summary>
    public void Play()
    {
        Stop();
        playing = GameLoop.Sound.Create(this);
        playing?.Start();
        playing?.Release();
    }

    public void Stop()
    {
        if (playing is { Valid: true })
            playing.Stop(StopMode.FadeOut);
        playing = null;
    }

    protected internal override void WhenStarted()
    {
        if (PlayOnAwake)
            Play();
    }

    protected internal override void WhenDisabled() => Stop();

    internal SoundEntry ApplyTo(SoundEntry entry) =>
        entry with
        {
            Group = Output.Length > 0 ? Output : entry.Group,
            Loop = Loop,
            Gain = Mute ? 0 : entry.Gain * Math.Clamp(Volume, 0, 1),
            Range = SpatialBlend > 0 ? entry.Range : 0,
        };
}
