namespace SoundTool;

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

    public void Tune(float hertz) => speed = MathF.Tan(MathF.PI * Math.Min(hertz, Audio.MaxHertz) / Audio.Rate);

    /// <summary>Returns the next value of the filtered sound.</summary>
    /// <param name="value">The next value of the original sound.</param>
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
