namespace SoundTool;

/// <summary>Makes one note, without a room around it.</summary>
interface IVoice
{
    float[] Play(float hertz, float seconds, float loud, Random random);
}

static class Audio
{
    public const int Rate = Engine.SoundBank.Rate;

    /// <summary>Soft edges: a hard one clicks.</summary>
    public static void Fade(float[] sound, float inSeconds, float outSeconds)
    {
        var (rise, fall) = (Math.Min(sound.Length, (int)(inSeconds * Rate)), Math.Min(sound.Length, (int)(outSeconds * Rate)));
        for (var i = 0; i < rise; i++) sound[i] *= (float)i / rise;
        for (var i = 0; i < fall; i++) sound[^(i + 1)] *= (float)i / fall;
    }
}

/// <summary>Lets a band of pitches pass.</summary>
sealed class Filter
{
    readonly float damp;
    float speed, low, band;

    /// <summary>width: the higher the narrower.</summary>
    public Filter(float hertz, float width)
    {
        damp = 1 / width;
        Tune(hertz);
    }

    public void Tune(float hertz) => speed = MathF.Tan(MathF.PI * Math.Min(hertz, Audio.Rate * 0.45f) / Audio.Rate);

    public float Band(float value)
    {
        var high = (value - (damp + speed) * band - low) / (1 + speed * (speed + damp));
        var middle = speed * high + band;
        var next = speed * middle + low;
        band = speed * high + middle;
        low = speed * middle + next;
        return middle * damp;
    }
}
