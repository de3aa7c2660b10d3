using System.Runtime.InteropServices;
using NVorbis;

namespace Engine;

/// <summary>
/// A recording. A short one is unpacked once, in the background. A long one is unpacked while it plays.
/// </summary>
sealed class SoundRecording(string name, int frames, byte[] ogg)
{
    const int StreamedFromSeconds = 8;

    Task<float[]>? unpacked;

    public string Name => name;
    public int Frames => frames;
    public bool IsStreamed => frames >= StreamedFromSeconds * SoundBank.Rate;

    /// <summary>
    /// Returns the samples, two for each frame. Null while they are being unpacked, unless the caller waits.
    /// </summary>
    public float[]? Samples(bool wait)
    {
        Prepare();
        return wait || unpacked!.IsCompleted ? unpacked!.Result : null;
    }

    public void Prepare() => unpacked ??= Task.Run(Unpack);

    public ClipReader Open() => new(name, ogg);

    float[] Unpack()
    {
        var all = new float[frames * 2];
        using var reader = Open();
        reader.Read(all);
        return all;
    }
}

/// <summary>
/// A reader that unpacks a recording piece by piece. If it is damaged, this is logged and the rest is silent.
/// </summary>
sealed class ClipReader : IDisposable
{
    readonly string name;
    readonly VorbisReader? reader;
    float[] one = [];
    bool broken;

    public ClipReader(string name, byte[] ogg)
    {
        this.name = name;
        try
        {
            reader = new VorbisReader(new MemoryStream(ogg), true);
            if (reader.SampleRate != SoundBank.Rate || reader.Channels is < 1 or > 2)
                throw new InvalidDataException($"it has {reader.Channels} channels at {reader.SampleRate} a second");
        }
        catch (Exception e)
        {
            MarkBroken(e);
        }
    }

    /// <summary>Fills the buffer as far as possible and returns the number of frames.</summary>
    public int Read(Span<float> stereo)
    {
        if (broken)
            return 0;
        try
        {
            if (reader!.Channels == 2)
                return ReadAll(stereo) / 2;
            if (one.Length < stereo.Length / 2)
                one = new float[stereo.Length / 2];
            var frames = ReadAll(one.AsSpan(0, stereo.Length / 2));
            for (var i = 0; i < frames; i++)
                stereo[2 * i] = stereo[2 * i + 1] = one[i];
            return frames;
        }
        catch (Exception e)
        {
            MarkBroken(e);
            return 0;
        }
    }

    public void GoTo(long frame)
    {
        if (broken)
            return;
        try
        {
            reader!.SeekTo(frame);
        }
        catch (Exception e)
        {
            MarkBroken(e);
        }
    }

    public void Dispose() => reader?.Dispose();

    int ReadAll(Span<float> into)
    {
        var done = 0;
        while (done < into.Length && reader!.ReadSamples(into[done..]) is var count and > 0)
            done += count;
        return done;
    }

    void MarkBroken(Exception e)
    {
        broken = true;
        Log.Error($"The sound {name} is damaged: {e.Message}");
    }
}
