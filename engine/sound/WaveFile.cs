/*
 * Streams samples to disk as 16-bit stereo behind a header that contains their length, so the
 * constructor writes it for zero bytes of sound and disposal writes it again with the final count.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A WAV file with the sound of a mixer. It is complete only after this object was disposed.</summary>
public sealed class WaveFile : IDisposable
{
    /// <summary>
    /// The header bytes after the RIFF length: 4 for "WAVE", 8 + 16 for the format and 8 before the
    /// samples.
    /// </summary>
    const int HeaderAfterLength = 36;
    const int FormLength = 16;
    const int FrameBytes = 4;

    readonly BinaryWriter file;
    int bytes;

    public WaveFile(string path)
    {
        file = new(File.Create(path));
        WriteHeader();
    }

    /// <summary>The length of the recording so far, in seconds.</summary>
    public double Seconds => bytes / (double)(FrameBytes * SoundBank.Rate);

    public void Write(ReadOnlySpan<float> stereo)
    {
        var samples = new short[stereo.Length];
        // Values beyond full volume would not fit into a short, so 1.5 becomes 32767, just like 1.
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)(Math.Clamp(stereo[i], -1, 1) * short.MaxValue);
        file.Write(MemoryMarshal.AsBytes(samples.AsSpan()));
        bytes += samples.Length * sizeof(short);
    }

    public void Dispose()
    {
        // Both headers take 44 bytes, so the second one replaces the first exactly and leaves the
        // samples intact.
        file.Seek(0, SeekOrigin.Begin);
        WriteHeader();
        file.Dispose();
    }

    void WriteHeader()
    {
        file.Write("RIFF"u8);
        file.Write(HeaderAfterLength + bytes);
        file.Write("WAVEfmt "u8);
        const short pcmFormat = 1;
        const short channels = 2;
        const short bitsPerSample = 16;
        file.Write(FormLength);
        file.Write(pcmFormat);
        file.Write(channels);
        file.Write(SoundBank.Rate);
        file.Write(SoundBank.Rate * FrameBytes);
        file.Write((short)FrameBytes);
        file.Write(bitsPerSample);
        file.Write("data"u8);
        file.Write(bytes);
    }
}
