using Engine;

namespace SoundTool;

/// <summary>
/// Measurements of sounds, for people and programs that can't hear them. On request, each sound is also written to a
/// file that any music program can play.
/// </summary>
static class Listening
{
    const int PieceFrames = 1024;
    const int MaxSeconds = 120;

    public static void Report(string bank, string path, string? folder)
    {
        using var mixer = new SoundMixer();
        mixer.LoadBank("bank", File.ReadAllBytes(bank));
        var playing = mixer.Create(path)!;
        playing.Start();
        var samples = new List<float>();
        var piece = new float[PieceFrames * 2];
        while (playing.State != PlayState.Stopped && samples.Count < MaxSeconds * SoundBank.Rate * 2)
        {
            mixer.Mix(piece);
            samples.AddRange(piece);
        }
        var peak = samples.Max(Math.Abs);
        var power = Math.Sqrt(samples.Average(v => (double)v * v));
        Console.WriteLine(
            $"{path, -34} {samples.Count / 2f / SoundBank.Rate, 7:0.00} s  peak {Decibel(peak), 6:0.0} dB  mean {Decibel(power), 6:0.0} dB"
        );
        if (folder is null)
            return;
        using var file = new WaveFile(Path.Combine(folder, path[(path.IndexOf('/') + 1)..].Replace('/', '-') + ".wav"));
        file.Write([.. samples]);
    }

    static double Decibel(double value) => 20 * Math.Log10(value + 1e-9);
}
