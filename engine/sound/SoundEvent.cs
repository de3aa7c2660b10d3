using System.Collections.Concurrent;

namespace Engine;

/// <summary>The caller's handle for an event. It starts and stops voices of the mixer.</summary>
sealed class SoundEvent(SoundMixer mixer, SoundEntry entry, SceneObject? source = null, float pan = 0) : ISoundEvent
{
    // Concurrent, because the mixer's thread reads it.
    readonly ConcurrentDictionary<string, float> parameters = new();
    Voice? voice;
    bool isReleased;

    public bool Valid => !isReleased || State != PlayState.Stopped;
    public string Path => entry.Path;
    public PlayState State
    {
        get
        {
            if (voice is null or { HasEnded: true })
                return PlayState.Stopped;
            return voice.IsFading ? PlayState.Stopping : PlayState.Playing;
        }
    }

    /// <summary>
    /// Plays the event. If it is already playing, it is cut off first. Music continues where it was last stopped,
    /// unless it has several layers.
    /// </summary>
    public SoundResult Start()
    {
        if (!Valid)
            return SoundResult.Invalid;
        Stop(StopMode.Now);
        voice = mixer.Play(entry, parameters, source, pan);
        return SoundResult.OK;
    }

    public SoundResult Stop(StopMode mode)
    {
        if (!Valid)
            return SoundResult.Invalid;
        if (voice is not null)
            mixer.Stop(voice, atOnce: mode == StopMode.Now);
        if (mode == StopMode.Now)
            voice = null;
        return SoundResult.OK;
    }

    public SoundResult Release()
    {
        if (!Valid)
            return SoundResult.Invalid;
        isReleased = true;
        return SoundResult.OK;
    }

    public SoundResult Pause(bool isPaused)
    {
        if (!Valid)
            return SoundResult.Invalid;
        if (voice is not null)
            voice.Paused = isPaused;
        return SoundResult.OK;
    }

    public SoundResult Set(string parameter, float value)
    {
        if (!Valid)
            return SoundResult.Invalid;
        if (!Array.Exists(entry.Layers, l => l.Parameter == parameter))
            return SoundResult.NotFound;
        parameters[parameter] = Math.Clamp(value, 0, 1);
        return SoundResult.OK;
    }
}
