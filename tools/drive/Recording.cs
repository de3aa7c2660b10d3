using System.Globalization;
using Engine;

namespace Drive;

/// <summary>
/// A recording of what the player would hear. A text file beside the sound file says when each sound began, as a list
/// that sound editors show as labels.
/// </summary>
sealed class Recording : IDisposable
{
    readonly WaveFile wave;
    readonly StreamWriter labels;
    readonly SoundMixer mixer;

    public Recording(string path)
    {
        mixer = GameLoop.Sound as SoundMixer ?? throw new DriveException("There is no sound to record.");
        wave = new(path);
        labels = new(Path.ChangeExtension(path, ".txt"));
        mixer.Recorder = wave.Write;
        mixer.EventStarted = sound =>
            labels.WriteLine(
                string.Create(CultureInfo.InvariantCulture, $"{wave.Seconds:0.000}\t{wave.Seconds:0.000}\t{sound}")
            );
    }

    public void Dispose()
    {
        mixer.Recorder = null;
        mixer.EventStarted = null;
        wave.Dispose();
        labels.Dispose();
    }
}
