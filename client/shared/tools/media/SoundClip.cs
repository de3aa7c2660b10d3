/*
 * Keeps the settings of one SoundSource in plain fields, so that CopyFrom can take them from a
 * source and CopyTo can give them to another. Both work in groups of tuple assignments that pair
 * values by position, and without a clip either call changes nothing.
 */
namespace Ordovan.Launch.Binders;

/// <summary>Not in use. The settings of a <see cref="SoundSource"/> as an asset, so that other sources can use them.</summary>
public sealed class SoundClip : EngineObject
{
    public string audioClip = "", Output = "";
    public bool mute, bypassEffects, bypassListenerEffects, bypassReverbZones, playOnAwake, loop;
    public int priority;
    /// <summary>
    /// Neighbours of the same type can be swapped in a tuple without a compiler error, so the order
    /// on both sides must match.
    /// </summary>
    public float volume, pitch, StereoPan, spatialBlend, reverbZoneMix, dopplerLevel, spread;
    public Rolloff VolumeRolloff;
    public float minDistance, maxDistance;

    /// <summary>Copies the settings of a source. If it has no clip, nothing changes.</summary>
    public void CopyFrom(SoundSource? audio)
    {
        // A null source, a null Clip and an empty Clip all end here, before any field changes.
        if (audio is not { Clip.Length: > 0 }) return;
        (audioClip, Output, VolumeRolloff, priority) = (audio.Clip, audio.Output, audio.Rolloff, audio.Priority);
        (mute, playOnAwake, loop) = (audio.Mute, audio.PlayOnAwake, audio.Loop);
        (bypassEffects, bypassListenerEffects, bypassReverbZones) = (audio.BypassEffects, audio.BypassListenerEffects, audio.BypassReverbZones);
        (volume, pitch, StereoPan, spatialBlend) = (audio.Volume, audio.Pitch, audio.StereoPan, audio.SpatialBlend);
        (reverbZoneMix, dopplerLevel, spread) = (audio.ReverbZoneMix, audio.DopplerLevel, audio.Spread);
        (minDistance, maxDistance) = (audio.MinDistance, audio.MaxDistance);
    }

    /// <summary>
    /// Overwrites the source's settings even with zeros and false values: a clip set by hand
    /// without a volume gives volume 0.
    /// </summary>
    public void CopyTo(SoundSource? audio)
    {
        if (audio is null || audioClip.Length == 0) return;
        (audio.Clip, audio.Output, audio.Rolloff, audio.Priority) = (audioClip, Output, VolumeRolloff, priority);
        (audio.Mute, audio.PlayOnAwake, audio.Loop) = (mute, playOnAwake, loop);
        (audio.BypassEffects, audio.BypassListenerEffects, audio.BypassReverbZones) = (bypassEffects, bypassListenerEffects, bypassReverbZones);
        (audio.Volume, audio.Pitch, audio.StereoPan, audio.SpatialBlend) = (volume, pitch, StereoPan, spatialBlend);
        (audio.ReverbZoneMix, audio.DopplerLevel, audio.Spread) = (reverbZoneMix, dopplerLevel, spread);
        (audio.MinDistance, audio.MaxDistance) = (minDistance, maxDistance);
    }
}
