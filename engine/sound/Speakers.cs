using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The sound output of the machine. It gets more data from the mixer whenever it needs some, on a thread of its own.
/// </summary>
sealed unsafe class Speakers : IDisposable
{
    const int BufferFrames = 4096;

    readonly SoundMixer mixer;
    readonly float[] buffer = new float[BufferFrames * 2];
    readonly GCHandle self;
    SDL_AudioStream* stream;

    Speakers(SoundMixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
    }

    /// <summary>
    /// Whether there is any output device. SDL changes to another one by itself as long as there is one.
    /// </summary>
    public static bool HasDevice
    {
        get
        {
            var count = 0;
            SDL_free(SDL_GetAudioPlaybackDevices(&count));
            return count > 0;
        }
    }

    /// <summary>Opens the sound output. Returns null if that fails, for example because there is no device.</summary>
    /// <param name="isRetry">Whether this is a repeated search, which logs no warning.</param>
    public static Speakers? Open(SoundMixer mixer, bool isRetry = false)
    {
        var speakers = new Speakers(mixer);
        string error;
        try
        {
            if (speakers.TryStart(out error))
                return speakers;
        }
        catch (DllNotFoundException e)
        {
            error = e.Message;
        }
        speakers.self.Free();
        if (!isRetry)
            Log.Warning($"Nothing will be heard: {error}");
        return null;
    }

    bool TryStart(out string error)
    {
        error = "";
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            error = SDL_GetError() ?? "";
            return false;
        }
        var format = new SDL_AudioSpec
        {
            freq = SoundBank.Rate,
            format = SDL_AUDIO_F32,
            channels = 2,
        };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(self));
        if (stream != null && SDL_ResumeAudioStreamDevice(stream))
            return true;
        error = SDL_GetError() ?? "";
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return false;
    }

    public void Dispose()
    {
        if (stream == null)
            return;
        SDL_DestroyAudioStream(stream); // waits until a running callback has returned
        stream = null;
        self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint user, SDL_AudioStream* stream, int requestedBytes, int total)
    {
        // Exceptions must not reach the native caller.
        try
        {
            var speakers = (Speakers)GCHandle.FromIntPtr(user).Target!;
            for (var missingSamples = requestedBytes / sizeof(float); missingSamples > 0; )
            {
                var chunk = speakers.buffer.AsSpan(0, Math.Min((missingSamples + 1) / 2 * 2, speakers.buffer.Length));
                speakers.mixer.Mix(chunk);
                fixed (float* data = chunk)
                    SDL_PutAudioStreamData(stream, (nint)data, chunk.Length * sizeof(float));
                missingSamples -= chunk.Length;
            }
        }
        catch (Exception e)
        {
            Log.Error(e, "Sound");
        }
    }
}
