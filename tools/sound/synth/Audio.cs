namespace SoundTool;

/// <summary>An instrument. It plays single notes without any echo.</summary>
interface IVoice
{
    float[] Play(float hertz, float seconds, float loud, Random random);
}

static class Audio
{
    public const int Rate = Engine.SoundBank.Rate;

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

/// <summary>A filter that lets only a band of frequencies pass.</summary>
sealed class Filter
{
    readonly float damp;
    float speed;
    float low;
    float band;

    /// <param name="width">The higher this is, the narrower the band.</param>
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
