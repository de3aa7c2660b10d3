/*
 * Holds one set of sound settings and carries it between sources: CopyFrom fills the fields from
 * one SoundSource, and CopyTo writes them to another. The clip decides whether a set counts as
 * filled, and both methods return early without one. Their lists of assignments mirror each other,
 * so a new setting needs a field and a line in both.
 */
namespace Ordovan.Launch.Binders;

/// <summary>
/// Not in use. The settings of a <see cref="SoundSource"/> as an asset, so that other sources can use them.
/// </summary>
public sealed class SoundClip : EngineObject
{
    /// <summary>
    /// Starts empty, which makes CopyTo do nothing until a clip is set.
    /// </summary>
    public string audioClip = "";
    public string Output = "";
    public bool mute;
    public bool bypassEffects;
    public bool bypassListenerEffects;
    public bool bypassReverbZones;
    public bool playOnAwake;
    public bool loop;
    public int priority;
    /// <summary>
    /// Zero until copied or set, like the other numbers. If only audioClip is set by hand, CopyTo
    /// writes volume 0 and pitch 0 to the source.
    /// </summary>
    public float volume;
    public float pitch;
    public float StereoPan;
    public float spatialBlend;
    public float reverbZoneMix;
    public float dopplerLevel;
    public float spread;
    public Rolloff VolumeRolloff;
    public float minDistance;
    public float maxDistance;

    /// <summary>Copies the settings of a source. If it has no clip, nothing changes.</summary>
    public void CopyFrom(SoundSource? audio)
    {
        // The pattern doesn't match a null source or a null Clip either, so the earlier settings
        // stay whole in these cases too.
        if (audio is not { Clip.Length: > 0 })
            return;
        audioClip = audio.Clip;
        Output = audio.Output;
        VolumeRolloff = audio.Rolloff;
        priority = audio.Priority;
        mute = audio.Mute;
        playOnAwake = audio.PlayOnAwake;
        loop = audio.Loop;
        bypassEffects = audio.BypassEffects;
        bypassListenerEffects = audio.BypassListenerEffects;
        bypassReverbZones = audio.BypassReverbZones;
        volume = audio.Volume;
        pitch = audio.Pitch;
        StereoPan = audio.StereoPan;
        spatialBlend = audio.SpatialBlend;
        reverbZoneMix = audio.ReverbZoneMix;
        dopplerLevel = audio.DopplerLevel;
        spread = audio.Spread;
        minDistance = audio.MinDistance;
        maxDistance = audio.MaxDistance;
    }

    /// <summary>Applies these settings to a source. Does nothing if they contain no clip.</summary>
    public void CopyTo(SoundSource? audio)
    {
        // Returning before the first assignment keeps the target's own settings, instead of
        // overwriting them with defaults.
        if (audio is null || audioClip.Length == 0)
            return;
        audio.Clip = audioClip;
        audio.Output = Output;
        audio.Rolloff = VolumeRolloff;
        audio.Priority = priority;
        audio.Mute = mute;
        audio.PlayOnAwake = playOnAwake;
        audio.Loop = loop;
        audio.BypassEffects = bypassEffects;
        audio.BypassListenerEffects = bypassListenerEffects;
        audio.BypassReverbZones = bypassReverbZones;
        audio.Volume = volume;
        audio.Pitch = pitch;
        audio.StereoPan = StereoPan;
        audio.SpatialBlend = spatialBlend;
        audio.ReverbZoneMix = reverbZoneMix;
        audio.DopplerLevel = dopplerLevel;
        audio.Spread = spread;
        audio.MinDistance = minDistance;
        audio.MaxDistance = maxDistance;
    }
}
