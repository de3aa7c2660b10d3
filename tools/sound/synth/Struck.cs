namespace SoundTool;

/// <summary>
/// Bells, drums, wood and metal. Drop is the share by which the pitch is higher at the first moment. Hit is the
/// strength of the noise when the object is struck.
/// </summary>
sealed record Struck(Mode[] Modes, float Hit = 0, float HitHertz = 2000, float Drop = 0) : IVoice
{
    const float HitSeconds = 0.006f;
    const float DropSeconds = 0.03f;

    public float[] Play(float hertz, float seconds, float loud, Random random)
    {
        var sound = new float[(int)(Math.Min(Modes.Max(m => m.Ring), Math.Max(seconds, 0.05f)) * Audio.Rate)];
        foreach (var mode in Modes)
        {
            if (hertz * mode.Ratio > Audio.MaxHertz)
                continue;
            // Vary the strength of each vibration, because every stroke hits another spot.
            var share = mode.Share * (0.8f + 0.4f * random.NextSingle()) * (mode.Ratio > 1.5f ? 0.4f + 0.6f * loud : 1);
            var phase = 0f;
            for (var i = 0; i < sound.Length; i++)
            {
                var time = (float)i / Audio.Rate;
                phase += hertz * mode.Ratio * (1 + Drop * MathF.Exp(-time / DropSeconds)) / Audio.Rate;
                phase -= MathF.Floor(phase);
                sound[i] += share * MathF.Exp(-6.9f * time / mode.Ring) * MathF.Sin(MathF.Tau * phase);
            }
        }
        var filter = new Filter(HitHertz, 0.7f);
        for (var i = 0; Hit > 0 && i < sound.Length; i++)
            sound[i] +=
                Hit * loud * MathF.Exp(-i / (HitSeconds * Audio.Rate)) * filter.Band(random.NextSingle() * 2 - 1);
        for (var i = 0; i < sound.Length; i++)
            sound[i] *= 0.4f;
        Audio.Fade(sound, 0.0005f, 0.02f);
        return sound;
    }
}
