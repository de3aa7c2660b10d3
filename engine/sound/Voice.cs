namespace Engine;

/// <summary>One run of an event through the mixer, which alone touches it after its start.</summary>
sealed class Voice(SoundEntry entry, SoundRecording[] clips, VolumeGroup group, IReadOnlyDictionary<string, float> parameters)
{
    const float FadeSeconds = 0.8f, CutSeconds = 0.01f, RiseSeconds = 0.3f, ParameterSeconds = 1.5f;
    const int NewFrames = SoundBank.Rate / 20;
    const float Rise = -1 / (RiseSeconds * SoundBank.Rate);

    readonly ClipReader?[] readers = new ClipReader?[clips.Length];
    readonly float[] levels = new float[clips.Length];
    readonly int frames = clips.Max(c => c.Frames);
    // A loop begins in the middle of its own last notes: at once, that would click.
    float fade = entry.Loop ? 0 : 1, fadeStep = entry.Loop ? Rise : 0;
    int frame;
    bool begun;
    Task? opening;
    float? leftNow, rightNow;

    public SoundEntry Entry => entry;
    /// <summary>Where it sounds from; null: everywhere alike.</summary>
    public SceneObject? At { get; init; }
    public float Loudness { get; set; } = 1;
    /// <summary>From -1, left, to 1, right.</summary>
    public float Side { get; set; }
    public bool Paused { get; set; }
    /// <summary>Nobody listens right now, so it may wait for its recordings.</summary>
    public bool Patient { get; init; }
    public bool Fading => fadeStep > 0;
    /// <summary>It fades slowly, so that it can still be called back.</summary>
    public bool Leaving { get; private set; }
    public bool Over { get; private set; }
    /// <summary>Hardly heard yet: the same again would only be louder.</summary>
    public bool New => frame < NewFrames;

    /// <summary>Where it is, and where it begins.</summary>
    public int Frame { get => frame; init => frame = value; }

    /// <summary>Opens long recordings on a thread of its own: it takes most of the time that the speakers give.</summary>
    public void Prepare() => opening = Task.Run(() =>
    {
        for (var layer = 0; layer < clips.Length; layer++)
            if (clips[layer].Streamed) readers[layer] = Open(layer);
    });

    /// <summary>It was leaving, and is wanted again.</summary>
    public void Stay(IReadOnlyDictionary<string, float> wanted) => (parameters, fadeStep, Leaving) = (wanted, Rise, false);

    /// <summary>at once: still over a hundredth of a second, or the edge would click.</summary>
    public void Stop(bool atOnce)
    {
        fadeStep = Math.Max(fadeStep, 1 / ((atOnce ? CutSeconds : FadeSeconds) * SoundBank.Rate));
        Leaving = !atOnce;
        if (Paused) End();
    }

    /// <summary>Time passes. What is heard is added to the buffer; an empty one means that nobody listens.</summary>
    public void Mix(Span<float> buffer, int count, float[] scratch)
    {
        if (Paused || Over) return;
        if (!begun)
        {
            begun = true;
            for (var i = 0; i < levels.Length; i++) levels[i] = LevelOf(i);
        }
        if (buffer.Length > 0)
        {
            if (opening is { IsCompleted: false }) return;
            foreach (var clip in clips)
                if (!clip.Streamed && clip.Samples(Patient) is null) return;          // it begins when it is unpacked, a moment later
            for (var layer = 0; layer < clips.Length; layer++)
            {
                var piece = scratch.AsSpan(0, count * 2);
                piece.Clear();
                if (clips[layer].Streamed) ReadStream(layer, piece);
                else ReadSamples(clips[layer].Samples(Patient), piece);
                AddTo(buffer, piece, layer);
            }
        }
        frame += count;
        fade = Math.Min(1, fade - fadeStep * count);
        if (entry.Loop) frame %= frames;
        if (Fading && fade <= 0 || frame >= frames) End();
    }

    public void End()
    {
        (Over, Leaving) = (true, false);
        foreach (var reader in readers) reader?.Dispose();
    }

    void ReadSamples(ReadOnlySpan<float> samples, Span<float> piece)
    {
        var from = frame * 2;
        while (piece.Length > 0)
        {
            if (entry.Loop) from %= samples.Length;
            var count = Math.Min(samples.Length - from, piece.Length);
            if (count <= 0) return;
            samples.Slice(from, count).CopyTo(piece);
            piece = piece[count..];
            from += count;
        }
    }

    ClipReader Open(int layer)
    {
        var reader = clips[layer].Open();
        if (frame > 0) reader.GoTo(frame);
        return reader;
    }

    void ReadStream(int layer, Span<float> piece)
    {
        var reader = readers[layer] ??= Open(layer);
        var read = reader.Read(piece) * 2;
        if (read == piece.Length || !entry.Loop) return;
        reader.GoTo(0);
        reader.Read(piece[read..]);
    }

    void AddTo(Span<float> buffer, ReadOnlySpan<float> piece, int layer)
    {
        var volume = entry.Gain * Loudness * group.Gain;
        var (goalLeft, goalRight) = (volume * Math.Min(1, 1 - Side), volume * Math.Min(1, 1 + Side));
        // A switch or a slider must not click: the volume glides there.
        var (left, right) = (leftNow ?? goalLeft, rightNow ?? goalRight);
        var (leftStep, rightStep) = ((goalLeft - left) / (piece.Length / 2), (goalRight - right) / (piece.Length / 2));
        var (level, goal, now) = (levels[layer], LevelOf(layer), fade);
        const float levelStep = 1 / (ParameterSeconds * SoundBank.Rate);
        for (var i = 0; i < piece.Length; i += 2)
        {
            buffer[i] += piece[i] * left * now * level;
            buffer[i + 1] += piece[i + 1] * right * now * level;
            (left, right) = (left + leftStep, right + rightStep);
            now = Math.Clamp(now - fadeStep, 0, 1);
            if (level != goal) level = level < goal ? Math.Min(goal, level + levelStep) : Math.Max(goal, level - levelStep);
        }
        levels[layer] = level;
        if (layer == clips.Length - 1) (leftNow, rightNow) = (goalLeft, goalRight);
    }

    float LevelOf(int layer) => entry.Layers[layer].Parameter is "" ? 1 : parameters.GetValueOrDefault(entry.Layers[layer].Parameter);
}
