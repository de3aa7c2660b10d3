namespace SoundTool;

/// <summary>Values and functions that the instruments share.</summary>
static class Audio
{
    public const int Rate = Engine.SoundBank.Rate;

    /// <summary>The highest frequency that can be played cleanly.</summary>
    public const float MaxHertz = Rate * 0.45f;

    /// <summary>The share of its first strength at which a sound counts as silent.</summary>
    public const float Silent = 0.001f;

    /// <summary>Fades a sound in and out. With an abrupt beginning or end, there would be a click.</summary>
    public static void Fade(float[] sound, float inSeconds, float outSeconds)
    {
        var rise = Math.Min(sound.Length, (int)(inSeconds * Rate));
        var fall = Math.Min(sound.Length, (int)(outSeconds * Rate));
        for (var i = 0; i < rise; i++)
            sound[i] *= (float)i / rise;
        for (var i = 0; i < fall; i++)
            sound[^(i + 1)] *= (float)i / fall;
    }
}
