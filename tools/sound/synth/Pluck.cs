namespace SoundTool;

/// <summary>
/// A plucked string. A burst of noise runs around a loop that is as long as one vibration, and gets weaker in each
/// round, its overtones faster. Ring and High are the seconds until a string of 220 Hz and its overtones at 3,000 Hz
/// are silent. Touch is where the string is plucked, as a share of its length. Edge is the highest frequency that the
/// finger excites.
/// </summary>
sealed record Pluck(float Ring, float High, float Touch, float Edge) : IVoice
{
    const float HighHertz = 3000;
    const float Release = 0.5f;

    public float[] Play(float hertz, float seconds, float loud, Random random)
    {
        var keep = MathF.Pow(Audio.Silent, 1 / (hertz * Ring * MathF.Sqrt(220 / hertz)));
        var damp = FilterStrength(MathF.Pow(Audio.Silent, 1 / (hertz * High)));
        // The loop has a whole number of samples. A filter that only delays adds the missing fraction, otherwise the
        // string would be out of tune.
        var swing = Audio.Rate / hertz - damp / (1 - damp);
        var length = (int)(swing - 0.1f);
        var rest = swing - length;
        var tune = (1 - rest) / (1 + rest);

        var loop = MakeNoiseBurst(length, loud, random);
        var sound = new float[(int)((seconds + Release) * Audio.Rate)];
        float dulled = 0;
        float lastIn = 0;
        float lastOut = 0;
        for (int i = 0, index = 0; i < sound.Length; i++, index = index + 1 == length ? 0 : index + 1)
        {
            sound[i] = loop[index];
            dulled = (1 - damp) * loop[index] + damp * dulled;
            lastOut = tune * (keep * dulled - lastOut) + lastIn;
            lastIn = keep * dulled;
            loop[index] = lastOut;
        }
        Audio.Fade(sound, 0.002f, Release);
        return sound;
    }

    /// <summary>
    /// Returns how strong a simple low-pass filter must be to leave this share of the high overtones in each round.
    /// </summary>
    static float FilterStrength(float left)
    {
        var a = left * left - 1;
        var b = 1 - left * left * MathF.Cos(MathF.Tau * HighHertz / Audio.Rate);
        return (-b + MathF.Sqrt(b * b - a * a)) / a;
    }

    float[] MakeNoiseBurst(int length, float loud, Random random)
    {
        var noise = new float[length];
        var soft = MathF.Exp(-MathF.Tau * Edge * (0.5f + 0.5f * loud) / Audio.Rate);
        float once = 0;
        float twice = 0;
        // Filter two rounds, so that the end of the burst fits its beginning.
        for (var i = 0; i < 2 * length; i++)
        {
            if (i < length)
                noise[i] = random.NextSingle() * 2 - 1;
            once = soft * once + (1 - soft) * noise[i % length];
            twice = soft * twice + (1 - soft) * once;
            if (i >= length)
                noise[i - length] = twice;
        }
        var touch = Math.Max(1, (int)(length * Touch));
        var burst = new float[length];
        for (var i = 0; i < length; i++)
            burst[i] = noise[i] - noise[(i + length - touch) % length];
        var mean = burst.Average();
        var power = MathF.Sqrt(burst.Sum(b => (b - mean) * (b - mean)) / length) + 1e-9f;
        for (var i = 0; i < length; i++)
            burst[i] = (burst[i] - mean) / power * 0.3f;
        return burst;
    }
}
