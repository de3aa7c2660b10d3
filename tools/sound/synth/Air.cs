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
        float goal = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var part = (float)i / sound.Length;
            if (i % 32 == 0)
                filter.Tune(hertz * MathF.Pow(2, Slide * part));
            if (i % Math.Max(1, (int)(Audio.Rate / FlutterHertz)) == 0)
                goal = random.NextSingle();
            uneven += (goal - uneven) * FlutterHertz * 4 / Audio.Rate;
            var strength = Math.Min(1, part / Attack) * MathF.Pow(Math.Min(1, (1 - part) / (1 - Attack)), 1.5f);
            sound[i] = 0.8f * strength * (1 - Flutter * uneven) * filter.Band(random.NextSingle() * 2 - 1);
        }
        return sound;
    }
}
