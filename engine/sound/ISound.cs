namespace Engine;

/// <summary>Whether a sound command has succeeded, or why not.</summary>
public enum SoundResult
{
    OK,

    /// <summary>The event has no such parameter.</summary>
    NotFound,

    /// <summary>Not in use: the event or the bank isn't loaded.</summary>
    NotLoaded,

    /// <summary>The event or the bank can't be used.</summary>
    Invalid,
}

/// <summary>Whether a sound fades out or stops immediately.</summary>
public enum StopMode
{
    /// <summary>The sound fades out.</summary>
    FadeOut,

    /// <summary>The sound stops immediately.</summary>
    Now,
}

/// <summary>The state of a sound event.</summary>
public enum PlayState
{
    Playing,

    /// <summary>Not in use: the sound is paused at a marked point until the game lets it continue.</summary>
    Sustaining,
    Stopped,

    /// <summary>Not in use: the sound is about to start.</summary>
    Starting,

    /// <summary>The sound is fading out.</summary>
    Stopping,
}

/// <summary>
/// A player for sound events, which are named by path. The events are loaded in banks, and each belongs to a volume
/// group.
/// </summary>
public interface ISound
{
    SoundResult LoadBank(string name, ReadOnlySpan<byte> bytes);
    bool HasBank(string name);

    /// <summary>Called once per frame, with the real time that has passed.</summary>
    void Step(float seconds);

    /// <summary>Creates an event. Returns null if no loaded bank contains it.</summary>
    ISoundEvent? Create(string eventPath);

    /// <summary>Plays an event to its end, located at an object.</summary>
    void PlayOnce(string eventPath, SceneObject source);

    /// <summary>Returns a volume group. Its volume can be set before the bank with its events is loaded.</summary>
    IVolumeGroup? Group(string path);

    // ---------- not in use

    /// <summary>Creates the event of a source, with the settings of that source.</summary>
    ISoundEvent? Create(SoundSource source);
}

/// <summary>An event that can be played, stopped and changed.</summary>
public interface ISoundEvent
{
    /// <summary>Whether the event can still be used. False once it was released and has ended.</summary>
    bool Valid { get; }

    string Path { get; }
    PlayState State { get; }
    SoundResult Start();
    SoundResult Stop(StopMode mode);

    /// <summary>Gives up the event. It plays to its end and is then freed.</summary>
    SoundResult Release();
    SoundResult Pause(bool isPaused);
    SoundResult Set(string parameter, float value);
}

/// <summary>Sound events with a common volume, such as music or voices.</summary>
public interface IVolumeGroup
{
    bool Valid { get; }
    SoundResult Volume(float linear);
}
