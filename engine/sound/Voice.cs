namespace Engine;

/// <summary>An event that is being played.</summary>
sealed class Voice(
    SoundEntry entry,
    SoundRecording[] clips,
    VolumeGroup group,
    IReadOnlyDictionary<string, float> parameters
)
{
    const float FadeOutSeconds = 0.8f;
    const float CutSeconds = 0.01f; // just long enough to avoid a click
    const float FadeInSeconds = 0.3f;
    const float LevelSeconds = 1.5f; // how long a layer takes from silence to its full volume
    const int NewFrames = SoundBank.Rate / 20;
    const float FadeInStep = -1 / (FadeInSeconds * SoundBank.Rate);

    // These two arrays have an entry for each layer of the event.
    readonly ClipReader?[] readers = new ClipReader?[clips.Length];
    readonly float[] levels = new float[clips.Length]; // the volume, which follows the parameter of the layer

    readonly int frames = clips.Max(c => c.Frames);

    // The volume from 0 to 1, and how much it falls with each frame. A loop is faded in, because its recording starts
    // in the middle of its own last notes, and a sudden start would be heard as a click.
    float fade = entry.Loop ? 0 : 1;
    float fadeStep = entry.Loop ? FadeInStep : 0;

    int frame;
    bool hasBegun;
    Task? opening;
    float? leftVolume;
    float? rightVolume;

    public SoundEntry Entry => entry;

    /// <summary>The object that the sound comes from, or null if it has no position.</summary>
    public SceneObject? Source { get; init; }

    public float Loudness { get; set; } = 1;

    /// <summary>The stereo position from -1 (left) to 1 (right).</summary>
    public float Pan { get; set; }

    public bool Paused { get; set; }

    /// <summary>
    /// Whether to wait until recordings are unpacked. This is possible only without speakers, which can't wait.
    /// </summary>
    public bool WaitsForRecordings { get; init; }

    public bool IsFading => fadeStep > 0;

    /// <summary>
    /// Whether the voice is fading out slowly. Until it has ended, <see cref="FadeBackIn"/> can bring it back.
    /// </summary>
    public bool CanFadeBackIn { get; private set; }

    public bool HasEnded { get; private set; }

    /// <summary>
    /// Whether the voice has only just started. Starting the same event again would only make it louder.
    /// </summary>
    public bool HasJustStarted => frame < NewFrames;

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
    public void FadeBackIn(IReadOnlyDictionary<string, float> newParameters)
    {
        parameters = newParameters;
        fadeStep = FadeInStep;
        CanFadeBackIn = false;
    }

    /// <summary>Fades the voice out.</summary>
    /// <param name="atOnce">Whether to do this within a hundredth of a second.</param>
    public void Stop(bool atOnce)
    {
        fadeStep = Math.Max(fadeStep, 1 / ((atOnce ? CutSeconds : FadeOutSeconds) * SoundBank.Rate));
        CanFadeBackIn = !atOnce;
        if (Paused)
            End();
    }

    /// <summary>
    /// Advances the voice and adds its sound to the buffer. An empty buffer means that nobody listens.
    /// </summary>
    public void Mix(Span<float> buffer, int count, float[] mixBuffer)
    {
        if (Paused || HasEnded)
            return;
        if (!hasBegun)
        {
            hasBegun = true;
            for (var i = 0; i < levels.Length; i++)
                levels[i] = GetLevel(i);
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
                var piece = mixBuffer.AsSpan(0, count * 2);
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
        HasEnded = true;
        CanFadeBackIn = false;
        foreach (var reader in readers)
            reader?.Dispose();
    }

    void ReadSamples(ReadOnlySpan<float> samples, Span<float> piece)
    {
        var position = frame * 2;
        while (piece.Length > 0)
        {
            if (entry.Loop)
                position %= samples.Length;
            var count = Math.Min(samples.Length - position, piece.Length);
            if (count <= 0)
                return;
            samples.Slice(position, count).CopyTo(piece);
            piece = piece[count..];
            position += count;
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
        var readValues = reader.Read(piece) * 2;
        if (readValues == piece.Length || !entry.Loop)
            return;
        reader.GoTo(frame: 0);
        reader.Read(piece[readValues..]);
    }

    void AddTo(Span<float> buffer, ReadOnlySpan<float> piece, int layer)
    {
        var volume = entry.Gain * Loudness * group.Gain;
        var targetLeft = volume * Math.Min(1, 1 - Pan);
        var targetRight = volume * Math.Min(1, 1 + Pan);
        // Change the volume gradually. A sudden change by a switch or slider would be heard as a click.
        var left = leftVolume ?? targetLeft;
        var right = rightVolume ?? targetRight;
        var leftStep = (targetLeft - left) / (piece.Length / 2);
        var rightStep = (targetRight - right) / (piece.Length / 2);
        var level = levels[layer];
        var targetLevel = GetLevel(layer);
        var currentFade = fade;
        const float levelStep = 1 / (LevelSeconds * SoundBank.Rate);
        for (var i = 0; i < piece.Length; i += 2)
        {
            buffer[i] += piece[i] * left * currentFade * level;
            buffer[i + 1] += piece[i + 1] * right * currentFade * level;
            left += leftStep;
            right += rightStep;
            currentFade = Math.Clamp(currentFade - fadeStep, 0, 1);
            if (level != targetLevel)
                level =
                    level < targetLevel
                        ? Math.Min(targetLevel, level + levelStep)
                        : Math.Max(targetLevel, level - levelStep);
        }
        levels[layer] = level;
        if (layer == clips.Length - 1)
            (leftVolume, rightVolume) = (targetLeft, targetRight);
    }

    float GetLevel(int layer) =>
        entry.Layers[layer].Parameter is "" ? 1 : parameters.GetValueOrDefault(entry.Layers[layer].Parameter);
}
