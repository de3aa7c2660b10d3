using System.Globalization;

namespace SoundTool;

/// <summary>Pitches: names of notes such as D4, F#5 and Bb3, or a frequency in hertz.</summary>
public static class Pitch
{
    /// <summary>The notes of an octave. The position of each is its distance from C in half tones.</summary>
    const string Steps = "C D EF G A B";

    const float A4 = 440;
    const int A4Step = 4 * 12 + 9;

    public static bool TryRead(string text, out float hertz)
    {
        if (float.TryParse(text, CultureInfo.InvariantCulture, out hertz))
            return hertz is > 0 and < 20_000;
        var step = text.Length > 1 ? Steps.IndexOf(text[0]) : -1;
        if (step < 0 || text[0] == ' ' || !char.IsAsciiDigit(text[^1]))
            return false;
        int? shift = text[1..^1] switch
        {
            "" => 0,
            "#" => 1,
            "b" => -1,
            _ => null,
        };
        if (shift is null)
            return false;
        var octave = text[^1] - '0';
        hertz = A4 * MathF.Pow(2, (octave * 12 + step + shift.Value - A4Step) / 12f);
        return true;
    }
}
