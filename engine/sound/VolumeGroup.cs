namespace Engine;

/// <summary>The common volume of a group of events.</summary>
sealed class VolumeGroup : IVolumeGroup
{
    public float Gain { get; private set; } = 1;
    public bool Valid => true;

    public SoundResult Volume(float linear)
    {
        if (!float.IsFinite(linear))
            return SoundResult.Invalid;
        Gain = Math.Clamp(linear, 0, 1);
        return SoundResult.OK;
    }
}
