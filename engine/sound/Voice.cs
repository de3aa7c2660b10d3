namespace Engine;

/// <summary>An event that is being played.</summary>
sealed class Voice(
    SoundEntry entry,
    SoundRecording[] clips,
    VolumeGroup group,
    IReadOnlyDictionary<string, float> parameters
)
{
    const float FadeSeconds = 0.8f;
    const float CutSeconds = 0.01f;
    const float RiseSeconds = 0.3f;
    const float ParameterSeconds = 1.5f;
    const int NewFrames = SoundBank.Rate / 20;
    const float RiseStep = -1 / (RiseSeconds * SoundBank.Rate);

    readonly ClipReader?[] readers = new ClipReader?[clips.Length];
    readonly float[] levels = new float[clips.Length];
    readonly int frames = clips.Max(c => c.Frames);

    // Fade in a loop. Its recording starts in the middle of its own last notes, and a sudden start would be heard as a
    // click.
    float fade = entry.Loop ? 0 : 1;
    float fadeStep = entry.Loop ? RiseStep : 0;
    int frame;
    bool begun;
    Task? opening;
    float? leftNow;
    float? rightNow;

    public SoundEntry Entry => entry;

    /// <summary>The object that the sound comes from, or null if it has no position.</summary>
    public SceneObject? At { get; init; }

    public float Loudness { get; set; } = 1;

    /// <summary>The stereo position from -1 (left) to 1 (right).</summary>
    public float Side { get; set; }

    public bool Paused { get; set; }

    /// <summary>
    /// Whether to wait until recordings are unpacked. This is possible only without speakers, which can't wait.
    /// </summary>
    public bool WaitsForRecordings { get; init; }

    public bool IsFading => fadeStep > 0;

    /// <summary>
    /// Whether the voice is fading out slowly. Until it has ended, <see cref="FadeBackIn"/> can bring it back.
    /// </summary>
    public bool Leaving { get; private set; }

    public bool Over { get; private set; }

    /// <summary>
    /// Whether the voice has only just started. Starting the same event again would only make it louder.
    /// </summary>
    public bool New => frame < NewFrames;

    /// <summary>The current position in frames. The initial value is where it starts.</summary>
    public int Frame
    {
        get => frame;
        init => frame = value;
    }

    /// <summary>
    /// Opens long recordings in the background, because this takes most of the time that the speakers give the mixer.
    /// </summary>
    public void Prepare() =>
        opening = Task.Run(() =>
        {
            for (var layer = 0; layer < clips.Length; layer++)
                if (clips[layer].IsStreamed)
                    readers[layer] = Open(layer);
        });

    /// <summary>Continues a voice that was fading out.</summary>
    public void FadeBackIn(IReadOnlyDictionary<string, float> wanted) =>
        (parameters, fadeStep, Leaving) = (wanted, RiseStep, false);

    /// <summary>Fades the voice out.</summary>
    /// <param name="atOnce">Whether to do this within a hundredth of a second, which is just long enough to avoid a
    /// click.</param>
    public void Stop(bool atOnce)
    {
        fadeStep = Math.Max(fadeStep, 1 / ((atOnce ? CutSeconds : FadeSeconds) * SoundBank.Rate));
        Leaving = !atOnce;
        if (Paused)
            End();
    }

    /// <summary>
    /// Advances the voice and adds its sound to the buffer. An empty buffer means that nobody listens.
    /// </summary>
    public void Mix(Span<float> buffer, int count, float[] scratch)
    {
        if (Paused || Over)
            return;
        if (!begun)
        {
            begun = true;
            for (var i = 0; i < levels.Length; i++)
                levels[i] = LevelOf(i);
        }
        if (buffer.Length > 0)
        {
            if (opening is { IsCompleted: false })
                return;
            foreach (var clip in clips)
                if (!clip.IsStreamed && clip.Samples(WaitsForRecordings) is null)
                    return; // the voice starts as soon as the clip is unpacked
            for (var layer = 0; layer < clips.Length; layer++)
            {
                var piece = scratch.AsSpan(0, count * 2);
                piece.Clear();
                if (clips[layer].IsStreamed)
                    ReadStream(layer, piece);
                else
                    ReadSamples(clips[layer].Samples(WaitsForRecordings), piece);
                AddTo(buffer, piece, layer);
            }
        }
        frame += count;
        fade = Math.Min(1, fade - fadeStep * count);
        if (entry.Loop)
            frame %= frames;
        if (IsFading && fade <= 0 || frame >= frames)
            End();
    }

    public void End()
    {
        Over = true;
        Leaving = false;
        foreach (var reader in readers)
            reader?.Dispose();
    }

    void ReadSamples(ReadOnlySpan<float> samples, Span<float> piece)
    {
        var from = frame * 2;
        while (piece.Length > 0)
        {
            if (entry.Loop)
                from %= samples.Length;
            var count = Math.Min(samples.Length - from, piece.Length);
            if (count <= 0)
                return;
            samples.Slice(from, count).CopyTo(piece);
            piece = piece[count..];
            from += count;
        }
    }

    ClipReader Open(int layer)
    {
        var reader = clips[layer].Open();
        if (frame > 0)
            reader.GoTo(frame);
        return reader;
    }

    void ReadStream(int layer, Span<float> piece)
    {
        var reader = readers[layer] ??= Open(layer);
        var read = reader.Read(piece) * 2;
        if (read == piece.Length || !entry.Loop)
            return;
        reader.GoTo(0);
        reader.Read(piece[read..]);
    }

    void AddTo(Span<float> buffer, ReadOnlySpan<float> piece, int layer)
    {
        var volume = entry.Gain * Loudness * group.Gain;
        var goalLeft = volume * Math.Min(1, 1 - Side);
        var goalRight = volume * Math.Min(1, 1 + Side);
        // Change the volume gradually. A sudden change by a switch or slider would be heard as a click.
        var left = leftNow ?? goalLeft;
        var right = rightNow ?? goalRight;
        var leftStep = (goalLeft - left) / (piece.Length / 2);
        var rightStep = (goalRight - right) / (piece.Length / 2);
        var level = levels[layer];
        var goal = LevelOf(layer);
        var now = fade;
        const float levelStep = 1 / (ParameterSeconds * SoundBank.Rate);
        for (var i = 0; i < piece.Length; i += 2)
        {
            buffer[i] += piece[i] * left * now * level;
            buffer[i + 1] += piece[i + 1] * right * now * level;
            left = left + leftStep;
            right = right + rightStep;
            now = Math.Clamp(now - fadeStep, 0, 1);
            if (level != goal)
                level = level < goal ? Math.Min(goal, level + levelStep) : Math.Max(goal, level - levelStep);
        }
        levels[layer] = level;
        if (layer == clips.Length - 1)
            (leftNow, rightNow) = (goalLeft, goalRight);
    }

    float LevelOf(int layer) =>
        entry.Layers[layer].Parameter is "" ? 1 : parameters.GetValueOrDefault(entry.Layers[layer].Parameter);
}
