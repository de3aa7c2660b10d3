/*
 * Synthesises one held note by reading wavetables. Play builds a soft and a hard table for the
 * requested pitch, then adds each player's pass over them into one shared buffer. Strength shapes
 * both the players and the optional breath noise, so they swell and fade together. Random numbers
 * are drawn player by player and then for the breath, so reordering those steps changes the result
 * for a given seed.
 */
namespace SoundTool;

/// <summary>
/// A long tone of wind instruments or strings. Quiet notes have the overtones in Soft, loud ones those in Hard. Several
/// players are slightly out of tune with each other. Breath is the share of air in the sound.
/// </summary>
sealed record Tone(
    float[] Soft,
    float[] Hard,
    float Attack,
    float Release,
    float Vibrato = 0.003f,
    float Breath = 0,
    int Players = 1,
    float Detune = 0
) : IVoice
{
    const int TableLength = 2048;
    const float MellowHertz = 3200;
    const float VibratoHertz = 5.1f;
    const float VibratoAfter = 0.35f;
    const float PitchRise = 0.008f;

    public float[] Play(float hertz, float seconds, float loud, Random random)
    {
        var soft = Table(Soft, hertz);
        var hard = Table(Hard, hertz);
        // A note shorter than Attack is lengthened to it, so the rise finishes before the release
        // starts.
        var held = Math.Max(seconds, Attack);
        var sound = new float[(int)((held + Release) * Audio.Rate)];
        for (var player = 0; player < Players; player++)
        {
            var phase = random.NextSingle();
            var tune = 1 + Detune * (random.NextSingle() * 2 - 1);
            var swing = random.NextSingle() * MathF.Tau;
            var speed = VibratoHertz * (0.93f + 0.14f * random.NextSingle());
            for (var i = 0; i < sound.Length; i++)
            {
                var time = (float)i / Audio.Rate;
                var strength = Strength(time, held);
                // Vibrato is absent until 0.35 s and reaches full depth at 0.85 s. It also sways
                // the loudness below, by 3.6 % at the default 0.003.
                var vibrato =
                    Vibrato
                    * Math.Clamp((time - VibratoAfter) / 0.5f, 0, 1)
                    * MathF.Sin(swing + MathF.Tau * speed * time);
                // Pitch starts 0.8 % low and settles within about 0.1 s. Summing steps keeps the
                // wave continuous while the pitch moves.
                phase += hertz * tune * (1 + vibrato - PitchRise * MathF.Exp(-time / 0.03f)) / Audio.Rate;
                phase -= MathF.Floor(phase);
                var hardness = strength * loud;
                sound[i] +=
                    strength
                    * (Read(soft, phase) * (1 - hardness) + Read(hard, phase) * hardness)
                    * (1 + vibrato * 12)
                    / MathF.Sqrt(Players);
            }
        }
        if (Breath > 0)
            AddBreath(sound, hertz, held, random);
        for (var i = 0; i < sound.Length; i++)
            sound[i] *= 0.35f;
        return sound;
    }

    float Strength(float time, float held)
    {
        var rise = Math.Min(1, time / Attack);
        var fall = time < held ? 1 : Math.Max(0, 1 - (time - held) / Release);
        // The rise is a smooth S-curve and the fall is squared: halfway through the release, a
        // quarter of the strength is left.
        return rise * rise * (3 - 2 * rise) * fall * fall;
    }

    void AddBreath(float[] sound, float hertz, float held, Random random)
    {
        var near = new Filter(hertz * 1.02f, 6);
        var wide = new Filter(Math.Min(hertz * 3, 9000), 0.8f);
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (float)i / Audio.Rate;
            var noise = random.NextSingle() * 2 - 1;
            var puff = 1 + 3 * MathF.Exp(-time / 0.025f);
            sound[i] += Breath * Strength(time, held) * puff * (near.Band(noise) * 2 + wide.Band(noise) * 0.5f);
        }
    }

    /// <summary>
    /// Returns one vibration with its overtones. High ones are weakened, as by the wood of an instrument or a player's
    /// breath.
    /// </summary>
    static float[] Table(float[] overtones, float hertz)
    {
        // The extra last entry closes the cycle, so Read can interpolate past entry 2047.
        var table = new float[TableLength + 1];
        for (var h = 1; h <= overtones.Length && hertz * h < Audio.MaxHertz; h++)
        {
            // An overtone at 3200 Hz is halved, one at 6400 Hz cut to a fifth.
            var share = overtones[h - 1] / (1 + MathF.Pow(hertz * h / MellowHertz, 2));
            for (var i = 0; i <= TableLength; i++)
                table[i] += share * MathF.Sin(MathF.Tau * h * i / TableLength);
        }
        return table;
    }

    static float Read(float[] table, float phase)
    {
        var at = phase * TableLength;
        // The cap keeps i + 1 inside the table even at a phase of exactly 1.
        var i = Math.Min((int)at, TableLength - 1);
        return table[i] + (table[i + 1] - table[i]) * (at - i);
    }
}
