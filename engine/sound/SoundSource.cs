namespace Engine;

/// <summary>How the volume falls with the distance.</summary>
public enum Rolloff { Logarithmic, Linear, Custom }

/// <summary>
/// Not in use. Plays an event from its object, with settings of its own in the place of the event's. The mixer knows no effects, echo,
/// pitch or distances: settings for them are kept, and change nothing yet.
/// </summary>
public sealed class SoundSource : Component
{
    ISoundEvent? playing;

    /// <summary>The path of an event.</summary>
    [Saved] public string Clip { get; set; } = "";
    /// <summary>A volume group; empty: the event's own.</summary>
    [Saved] public string Output { get; set; } = "";
    [Saved] public bool Mute { get; set; }
    [Saved] public bool PlayOnAwake { get; set; } = true;
    [Saved] public bool Loop { get; set; }
    [Saved] public float Volume { get; set; } = 1;
    /// <summary>From -1, left, to 1, right.</summary>
    [Saved] public float StereoPan { get; set; }
    /// <summary>0: everywhere alike; above: from where its object is.</summary>
    [Saved] public float SpatialBlend { get; set; }

    [Saved] public bool BypassEffects { get; set; }
    [Saved] public bool BypassListenerEffects { get; set; }
    [Saved] public bool BypassReverbZones { get; set; }
    [Saved] public int Priority { get; set; } = 128;
    [Saved] public float Pitch { get; set; } = 1;
    [Saved] public float ReverbZoneMix { get; set; } = 1;
    [Saved] public float DopplerLevel { get; set; } = 1;
    [Saved] public float Spread { get; set; }
    [Saved] public Rolloff Rolloff { get; set; }
    [Saved] public float MinDistance { get; set; } = 1;
    [Saved] public float MaxDistance { get; set; } = 500;

    /// <summary>From the beginning, when it plays already.</summary>
    public void Play()
    {
        Stop();
        playing = GameLoop.Sound.Create(this);
        playing?.Start();
        playing?.Release();
    }

    public void Stop()
    {
        if (playing is { Valid: true }) playing.Stop(StopMode.FadeOut);
        playing = null;
    }

    protected internal override void WhenStarted()
    {
        if (PlayOnAwake) Play();
    }

    protected internal override void WhenDisabled() => Stop();

    internal SoundEntry Adapt(SoundEntry entry) => entry with
    {
        Group = Output.Length > 0 ? Output : entry.Group,
        Loop = Loop,
        Gain = Mute ? 0 : entry.Gain * Math.Clamp(Volume, 0, 1),
        Range = SpatialBlend > 0 ? entry.Range : 0,
    };
}
