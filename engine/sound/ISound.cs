namespace Engine;

public enum SoundResult { OK, NotFound, NotLoaded, Invalid }
public enum StopMode { FadeOut, Now }
public enum PlayState { Playing, Sustaining, Stopped, Starting, Stopping }

/// <summary>Plays events by path. The events come in banks; each belongs to a volume group.</summary>
public interface ISound
{
    SoundResult LoadBank(string name, ReadOnlySpan<byte> bytes);
    bool HasBank(string name);
    /// <summary>Once a frame, with real time.</summary>
    void Step(float seconds);
    /// <summary>Null: no loaded bank has such an event.</summary>
    ISoundEvent? Create(string eventPath);
    /// <summary>The event of a source, with its settings.</summary>
    ISoundEvent? Create(SoundSource source);
    /// <summary>Plays to its end, from where the object is.</summary>
    void PlayOnce(string eventPath, SceneObject at);
    /// <summary>It may be set before the bank with its events is there.</summary>
    IVolumeGroup? Group(string path);
}

/// <summary>One playing of an event.</summary>
public interface ISoundEvent
{
    /// <summary>False once it was released and has ended.</summary>
    bool Valid { get; }
    string Path { get; }
    PlayState State { get; }
    SoundResult Start();
    SoundResult Stop(StopMode mode);
    /// <summary>Nobody holds it any more: it plays on and is gone when it ends.</summary>
    SoundResult Release();
    SoundResult Pause(bool on);
    SoundResult Set(string parameter, float value);
}

public interface IVolumeGroup
{
    bool Valid { get; }
    SoundResult Volume(float linear);
}
