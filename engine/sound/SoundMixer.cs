namespace Engine;

/// <summary>
/// The mixer of all sounds that are playing. The speakers call <see cref="Mix"/> on a thread of their own. Without
/// speakers, time advances with the frames, so that events still start and end as they should.
/// </summary>
public sealed class SoundMixer : ISound, IDisposable
{
    const int MaxVoices = 32;
    const int MaxVoicesPerEvent = 4;
    const int PieceFrames = 1024;
    const int LimiterAttackSamples = 2 * SoundBank.Rate / 1000;
    const float MaxPeak = 0.95f;
    const float RecoverySeconds = 0.5f;
    const float SearchSeconds = 5;

    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    readonly HashSet<string> banks = [];
    readonly Dictionary<string, (SoundEntry Entry, SoundRecording[] Clips)> events = [];
    readonly Dictionary<string, VolumeGroup> groups = [];

    /// <summary>
    /// Where each piece of music was stopped. It continues there, because players who often change the scene would
    /// otherwise hear only its beginning. Music with several layers, which follows a battle, always starts from the
    /// beginning.
    /// </summary>
    readonly Dictionary<SoundEntry, int> stoppedAt = [];

    readonly float[] scratch = new float[PieceFrames * 2];
    volatile Speakers? speakers;

    /// <summary>The search for new speakers in the background. Null on a machine that never had any.</summary>
    Task? search;

    float secondsSinceSearch;
    float limit = 1;
    double unspent;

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
            var (found, clips) = SoundBank.Read(bytes.ToArray());
            lock (gate)
            {
                foreach (var entry in found)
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
        events.TryGetValue(eventPath, out var known) ? new SoundEvent(this, known.Entry) : null;

    public ISoundEvent? Create(SoundSource source) =>
        events.TryGetValue(source.Clip, out var known)
            ? new SoundEvent(this, source.ApplyTo(known.Entry), source.Owner, source.StereoPan)
            : null;

    public IVolumeGroup? Group(string path) => GroupOf(path);

    public void PlayOnce(string eventPath, SceneObject at)
    {
        if (!events.TryGetValue(eventPath, out var known))
            return;
        var once = new SoundEvent(this, known.Entry, at);
        once.Start();
        once.Release();
    }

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
            var lost = speakers;
            speakers = null;
            lost?.Dispose();
            speakers = Speakers.Open(this, again: true);
        });
    }

    public void Step(float seconds)
    {
        SearchSpeakers(seconds);
        lock (gate)
        {
            foreach (var voice in voices)
                if (voice.Entry.Range > 0 && voice.At is { Alive: true } at)
                    SoundPlace.Set(voice, at);
            if (speakers is not null)
                return;
            unspent += seconds * SoundBank.Rate;
            var frames = (int)unspent;
            unspent -= frames;
            if (Recorder is null)
                Advance([], frames);
            else
            {
                var heard = new float[frames * 2];
                Mix(heard);
                Recorder(heard);
            }
        }
    }

    /// <summary>Fills the buffer with the next part of the sound, two values for each frame.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
            for (var done = 0; done < stereo.Length; done += scratch.Length)
                Advance(
                    stereo.Slice(done, Math.Min(scratch.Length, stereo.Length - done)),
                    Math.Min(PieceFrames, (stereo.Length - done) / 2)
                );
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

    internal Voice Play(SoundEntry entry, IReadOnlyDictionary<string, float> parameters, SceneObject? at, float side)
    {
        lock (gate)
        {
            // Music that is started again while it fades out continues. A sound that several windows start at the same
            // time is played once.
            if (entry.Loop && voices.Find(v => v.Entry == entry && v.Leaving) is { } leaving)
            {
                leaving.FadeBackIn(parameters);
                return leaving;
            }
            if (!entry.Loop && voices.Find(v => v.Entry == entry && v.At == at && v.New && !v.IsFading) is { } same)
                return same;
        }
        EventStarted?.Invoke(entry.Path);
        var voice = new Voice(entry, events[entry.Path].Clips, GroupOf(entry.Group), parameters)
        {
            At = at,
            Side = side,
            WaitsForRecordings = speakers is null,
            Frame = stoppedAt.GetValueOrDefault(entry),
        };
        if (speakers is not null)
            voice.Prepare();
        if (at is not null && entry.Range > 0)
            SoundPlace.Set(voice, at);
        lock (gate)
        {
            // If there are too many sounds, stop the oldest. Loops, such as music, only make room for another one of
            // the same event.
            if (voices.Count(v => v.Entry == entry && !v.IsFading) >= MaxVoicesPerEvent)
                voices.Find(v => v.Entry == entry && !v.IsFading)!.Stop(atOnce: true);
            if (voices.Count >= MaxVoices)
                voices.Find(v => !v.Entry.Loop && !v.IsFading)?.Stop(atOnce: true);
            voices.Add(voice);
        }
        return voice;
    }

    internal void Stop(Voice voice, bool atOnce)
    {
        lock (gate)
            voice.Stop(atOnce);
    }

    VolumeGroup GroupOf(string path)
    {
        if (!groups.TryGetValue(path, out var group))
            groups[path] = group = new();
        return group;
    }

    void Advance(Span<float> buffer, int frames)
    {
        for (var i = 0; i < voices.Count; i++)
            voices[i].Mix(buffer, frames, scratch);
        foreach (var voice in voices)
            if (voice is { Over: true, Entry: { Loop: true, Layers.Length: 1 } })
                stoppedAt[voice.Entry] = voice.Frame;
        voices.RemoveAll(static v => v.Over);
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
        var goal = Math.Min(1, limit + buffer.Length / 2 / (RecoverySeconds * SoundBank.Rate));
        if (peak * goal > MaxPeak)
            goal = MaxPeak / peak;
        // Lower the volume within a millisecond and raise it slowly, because a sudden change would be heard as a click.
        var glide = goal < limit ? Math.Min(LimiterAttackSamples, buffer.Length) : buffer.Length;
        for (var i = 0; i < buffer.Length; i++)
            buffer[i] = Math.Clamp(buffer[i] * (i < glide ? float.Lerp(limit, goal, (float)i / glide) : goal), -1, 1);
        limit = goal;
    }
}
