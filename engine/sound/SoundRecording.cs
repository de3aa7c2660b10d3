namespace Engine;

/// <summary>
/// A recording. A short one is unpacked once, in the background. A long one is unpacked while it plays.
/// </summary>
sealed class SoundRecording(string name, int frames, byte[] ogg)
{
    const int StreamedFromSeconds = 8;

    Task<float[]>? unpacking;

    public int Frames => frames;
    public bool IsStreamed => frames >= StreamedFromSeconds * SoundBank.Rate;

    /// <summary>
    /// Returns the samples, two for each frame. Null while they are being unpacked, unless the caller waits.
    /// </summary>
    public float[]? Samples(bool wait)
    {
        Prepare();
        return wait || unpacking!.IsCompleted ? unpacking!.Result : null;
    }

    public void Prepare() => unpacking ??= Task.Run(Unpack);

    public ClipReader Open() => new(name, ogg);

    float[] Unpack()
    {
        var samples = new float[frames * 2];
        using var reader = Open();
        reader.Read(samples);
        return samples;
    }
}
