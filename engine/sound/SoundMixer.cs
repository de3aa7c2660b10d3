namespace Engine;

/// <summary>
/// The mixer of all sounds that are playing. The speakers call <see cref="Mix"/> on a thread of their own. Without
/// speakers, time advances with the frames, so that events still start and end as they should.
/// </summary>
public sealed class SoundMixer : ISound, IDisposable
{
    const int MaxVoices = 32;
    const int MaxVoicesPerEvent = 4;
    const int PieceFrames = 1024; // how much is mixed at once
    const float SearchSeconds = 5; // the time between two searches for speakers

    // For Limit: the loudest value that is allowed, and how fast the volume falls and rises again.
    const float MaxPeak = 0.95f;
    const int LimiterAttackSamples = 2 * SoundBank.Rate / 1000;
    const float RecoverySeconds = 0.5f;

    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    readonly HashSet<string> banks = [];
    readonly Dictionary<string, (SoundEntry Entry, SoundRecording[] Clips)> events = [];
    readonly Dictionary<string, VolumeGroup> groups = [];

    /// <summary>
    /// The position at which each piece of music was stopped. The music continues there, because players who often
    /// change the scene would otherwise hear only its beginning. Music with several layers, which follows a battle,
    /// always starts from the beginning.
    /// </summary>
    readonly Dictionary<SoundEntry, int> stoppedAt = [];

    readonly float[] mixBuffer = new float[PieceFrames * 2];
    volatile Speakers? speakers;

    /// <summary>
    /// The search for new speakers in the background. Null if the mixer was created without speakers: then it never
    /// searches for any.
    /// </summary>
    Task? search;

    float secondsSinceSearch;
    float limiterVolume = 1;
    double unspentFrames;

    /// <summary>Called in each frame with the mixed sound, if there are no speakers.</summary>
    public Action<ReadOnlySpan<float>>? Recorder { get; set; }

    /// <summary>Called with the path of each event that starts.</summary>
    public Action<string>? EventStarted { get; set; }

    /// <summary>
    /// Creates a mixer that plays on the speakers. On a machine without sound it is silent, and a warning is logged.
    /// </summary>
    public static SoundMixer WithSpeakers()
    {
        var mixer = new SoundMixer();
        mixer.speakers = Speakers.Open(mixer);
        if (mixer.speakers is not null)
            mixer.search = Task.CompletedTask;
        return mixer;
    }

    public SoundResult LoadBank(string name, ReadOnlySpan<byte> bytes)
    {
        try
        {
            var (entries, clips) = SoundBank.Read(bytes.ToArray());
            lock (gate)
            {
                foreach (var entry in entries)
                    events[entry.Path] = (entry, [.. entry.Layers.Select(l => clips[l.File])]);
                banks.Add(name);
            }
            if (speakers is null)
                return SoundResult.OK;
            foreach (var clip in clips.Values)
                if (!clip.IsStreamed)
                    clip.Prepare();
            return SoundResult.OK;
        }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            Log.Error($"The sound bank {name} cannot be read: {e.Message}");
            return SoundResult.Invalid;
        }
    }

    public bool HasBank(string name) => banks.Contains(name);

    public ISoundEvent? Create(string eventPath) =>
        events.TryGetValue(eventPath, out var bankEvent) ? new SoundEvent(this, bankEvent.Entry) : null;

    public IVolumeGroup? Group(string path) => GroupOf(path);

    VolumeGroup GroupOf(string path)
    {
        if (!groups.TryGetValue(path, out var group))
            groups[path] = group = new();
        return group;
    }

    public void PlayOnce(string eventPath, SceneObject source)
    {
        if (!events.TryGetValue(eventPath, out var bankEvent))
            return;
        var soundEvent = new SoundEvent(this, bankEvent.Entry, source);
        soundEvent.Start();
        soundEvent.Release();
    }

    public void Dispose()
    {
        search?.Wait();
        speakers?.Dispose();
        lock (gate)
        {
            foreach (var voice in voices)
                voice.End();
            voices.Clear();
        }
    }

    // ---------- voices

    internal Voice Play(SoundEntry entry, IReadOnlyDictionary<string, float> parameters, SceneObject? source, float pan)
    {
        lock (gate)
            if (FindReusable(entry, parameters, source) is { } reusableVoice)
                return reusableVoice;
        EventStarted?.Invoke(entry.Path);
        var voice = new Voice(entry, events[entry.Path].Clips, GroupOf(entry.Group), parameters)
        {
            Source = source,
            Pan = pan,
            WaitsForRecordings = speakers is null,
            Frame = stoppedAt.GetValueOrDefault(entry),
        };
        if (speakers is not null)
            voice.Prepare();
        if (source is not null && entry.Range > 0)
            SoundPlace.Set(voice, source);
        lock (gate)
        {
            StopSurplus(entry);
            voices.Add(voice);
        }
        return voice;
    }

    /// <summary>
    /// Returns a voice that plays the event already. Music that is started again while it fades out continues, and a
    /// sound that several windows start at the same time is played once.
    /// </summary>
    Voice? FindReusable(SoundEntry entry, IReadOnlyDictionary<string, float> parameters, SceneObject? source)
    {
        if (!entry.Loop)
            return voices.Find(v => v.Entry == entry && v.Source == source && v.HasJustStarted && !v.IsFading);
        var fadingVoice = voices.Find(v => v.Entry == entry && v.CanFadeBackIn);
        fadingVoice?.FadeBackIn(parameters);
        return fadingVoice;
    }

    /// <summary>
    /// Makes room for a new voice. If there are too many, the oldest stops. Loops, such as music, only make room for
    /// another one of the same event.
    /// </summary>
    void StopSurplus(SoundEntry entry)
    {
        if (voices.Count(v => v.Entry == entry && !v.IsFading) >= MaxVoicesPerEvent)
            voices.Find(v => v.Entry == entry && !v.IsFading)!.Stop(atOnce: true);
        if (voices.Count >= MaxVoices)
            voices.Find(v => !v.Entry.Loop && !v.IsFading)?.Stop(atOnce: true);
    }

    internal void Stop(Voice voice, bool atOnce)
    {
        lock (gate)
            voice.Stop(atOnce);
    }

    // ---------- mixing

    public void Step(float seconds)
    {
        SearchSpeakers(seconds);
        lock (gate)
        {
            foreach (var voice in voices)
                if (voice.Entry.Range > 0 && voice.Source is { Alive: true } source)
                    SoundPlace.Set(voice, source);
            if (speakers is not null)
                return;
            unspentFrames += seconds * SoundBank.Rate;
            var frames = (int)unspentFrames;
            unspentFrames -= frames;
            if (Recorder is null)
                Advance([], frames);
            else
            {
                var stereo = new float[frames * 2];
                Mix(stereo);
                Recorder(stereo);
            }
        }
    }

    /// <summary>Fills the buffer with the next part of the sound, two values for each frame.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
            for (var position = 0; position < stereo.Length; position += mixBuffer.Length)
                Advance(
                    stereo.Slice(position, Math.Min(mixBuffer.Length, stereo.Length - position)),
                    Math.Min(PieceFrames, (stereo.Length - position) / 2)
                );
    }

    void Advance(Span<float> buffer, int frames)
    {
        for (var i = 0; i < voices.Count; i++)
            voices[i].Mix(buffer, frames, mixBuffer);
        foreach (var voice in voices)
            if (voice is { HasEnded: true, Entry: { Loop: true, Layers.Length: 1 } })
                stoppedAt[voice.Entry] = voice.Frame;
        voices.RemoveAll(static v => v.HasEnded);
        Limit(buffer);
    }

    /// <summary>Lowers the volume for a moment if the sum of all sounds would be too loud and get distorted.</summary>
    void Limit(Span<float> buffer)
    {
        if (buffer.Length == 0)
            return;
        var peak = 0f;
        foreach (var value in buffer)
            peak = Math.Max(peak, Math.Abs(value));
        var targetVolume = Math.Min(1, limiterVolume + buffer.Length / 2 / (RecoverySeconds * SoundBank.Rate));
        if (peak * targetVolume > MaxPeak)
            targetVolume = MaxPeak / peak;
        // Lower the volume within a millisecond and raise it slowly, because a sudden change would be heard as a click.
        var transitionLength =
            targetVolume < limiterVolume ? Math.Min(LimiterAttackSamples, buffer.Length) : buffer.Length;
        for (var i = 0; i < buffer.Length; i++)
            buffer[i] = Math.Clamp(
                buffer[i]
                    * (
                        i < transitionLength
                            ? float.Lerp(limiterVolume, targetVolume, (float)i / transitionLength)
                            : targetVolume
                    ),
                -1,
                1
            );
        limiterVolume = targetVolume;
    }

    // ---------- speakers

    /// <summary>
    /// Looks for new speakers if there are none. This opens a new connection, because the old one can't find a sound
    /// server that was restarted.
    /// </summary>
    void SearchSpeakers(float seconds)
    {
        if (search is not { IsCompleted: true })
            return;
        secondsSinceSearch += seconds;
        if (secondsSinceSearch < SearchSeconds)
            return;
        secondsSinceSearch = 0;
        if (speakers is not null && Speakers.HasDevice)
            return;
        search = Task.Run(() =>
        {
            var oldSpeakers = speakers;
            speakers = null;
            oldSpeakers?.Dispose();
            speakers = Speakers.Open(this, isRetry: true);
        });
    }

    // ---------- not in use

    public ISoundEvent? Create(SoundSource source) =>
        events.TryGetValue(source.Clip, out var bankEvent)
            ? new SoundEvent(this, source.ApplyTo(bankEvent.Entry), source.Owner, source.StereoPan)
            : null;
}
