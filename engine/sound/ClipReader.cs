/*
 * Decodes an Ogg Vorbis recording into stereo values, in pieces as large as the caller's buffer.
 * The constructor, Read and GoTo turn exceptions into the isBroken state instead of passing them
 * on. From then on Read returns 0 and GoTo does nothing, so the damage is logged once.
 */
using NVorbis;

namespace Engine;

/// <summary>
/// A reader that unpacks a recording piece by piece. If it is damaged, this is logged and the rest is silent.
/// </summary>
sealed class ClipReader : IDisposable
{
    readonly string name;
    /// <summary>
    /// Null only if its constructor threw. isBroken is set then, so check that before using the
    /// reader.
    /// </summary>
    readonly VorbisReader? reader;
    float[] mono = [];
    bool isBroken;

    public ClipReader(string name, byte[] ogg)
    {
        this.name = name;
        try
        {
            reader = new VorbisReader(new MemoryStream(ogg), closeOnDispose: true);
            // If this check throws, the reader already exists, and Dispose still frees it.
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
        if (isBroken)
            return 0;
        try
        {
            if (reader!.Channels == 2)
                return ReadAll(stereo) / 2;
            // Grows to the largest request and is then reused. A buffer of 2048 stereo values
            // needs 1024 here.
            if (mono.Length < stereo.Length / 2)
                mono = new float[stereo.Length / 2];
            var frames = ReadAll(mono.AsSpan(0, stereo.Length / 2));
            for (var i = 0; i < frames; i++)
                stereo[2 * i] = stereo[2 * i + 1] = mono[i];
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
        if (isBroken)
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

    /// <summary>
    /// One call may return fewer values than asked for, so this repeats until the target is full or
    /// nothing more comes. It counts single values, not frames, which is why Read halves the result
    /// for stereo.
    /// </summary>
    int ReadAll(Span<float> target)
    {
        var readCount = 0;
        while (readCount < target.Length && reader!.ReadSamples(target[readCount..]) is var count and > 0)
            readCount += count;
        return readCount;
    }

    void MarkBroken(Exception e)
    {
        isBroken = true;
        Log.Error($"The sound {name} is damaged: {e.Message}");
    }
}
