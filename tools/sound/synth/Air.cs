namespace SoundTool;

/// <summary>
/// The sound of moving air, as of wind, paper and cloth. It begins at the pitch of the note, and slides up or down by
/// Slide octaves. Flutter is how much its loudness varies, from 0 to 1.
/// </summary>
sealed record Air(float Slide, float Width, float Attack, float Flutter = 0, float FlutterHertz = 20) : IVoice
{
    public float[] Play(float hertz, float seconds, float loud, Random random)
    {
        var sound = new float[(int)(seconds * Audio.Rate)];
        var filter = new Filter(hertz, Width);
        float uneven = 0;
        float targetUneven = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = (float)i / sound.Length;
            if (i % 32 == 0)
                filter.Tune(hertz * MathF.Pow(2, Slide * progress));
            if (i % Math.Max(1, (int)(Audio.Rate / FlutterHertz)) == 0)
                targetUneven = random.NextSingle();
            uneven += (targetUneven - uneven) * FlutterHertz * 4 / Audio.Rate;
            var strength = Math.Min(1, progress / Attack) * MathF.Pow(Math.Min(1, (1 - progress) / (1 - Attack)), 1.5f);
            sound[i] = 0.8f * strength * (1 - Flutter * uneven) * filter.Band(random.NextSingle() * 2 - 1);
        }
        return sound;
    }
}
