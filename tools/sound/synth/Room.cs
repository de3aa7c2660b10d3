namespace SoundTool;

/// <summary>
/// The echo of a stone hall: eight long delays that feed each other, and lose high frequencies in each round.
/// </summary>
static class Room
{
    static readonly int[] pathLengths = [1583, 1877, 2083, 2393, 2659, 2917, 3271, 3541];
    const float Damping = 0.35f;
    const int PreDelay = 700;

    /// <summary>
    /// Returns the echo of a sound in the middle of the hall, for the left and the right ear. In total it is as strong
    /// as the sound itself.
    /// </summary>
    public static (float[] Left, float[] Right) Echo(float[] sound, float seconds)
    {
        var clap = new float[(int)(seconds * Audio.Rate)];
        clap[0] = 1;
        var (first, second) = Reverberate(clap, seconds, 1);
        return Reverberate(sound, seconds, 1 / MathF.Sqrt((first.Sum(v => v * v) + second.Sum(v => v * v)) / 2));
    }

    static (float[] Left, float[] Right) Reverberate(float[] sound, float seconds, float gain)
    {
        var lines = pathLengths.Select(p => new float[p]).ToArray();
        var keep = pathLengths.Select(p => MathF.Pow(Audio.Silent, p / (seconds * Audio.Rate))).ToArray();
        var left = new float[sound.Length];
        var right = new float[sound.Length];
        var now = new float[pathLengths.Length];
        var dulled = new float[pathLengths.Length];
        for (var i = 0; i < sound.Length; i++)
        {
            var sum = 0f;
            for (var p = 0; p < pathLengths.Length; p++)
            {
                var value = lines[p][i % pathLengths[p]];
                now[p] = dulled[p] += (1 - Damping) * (value - dulled[p]);
                sum += now[p];
            }
            var fresh = i >= PreDelay ? sound[i - PreDelay] : 0;
            for (var p = 0; p < pathLengths.Length; p++)
            {
                lines[p][i % pathLengths[p]] =
                    (now[p] - sum * 2 / pathLengths.Length) * keep[p] + (p % 3 == 0 ? -fresh : fresh);
                (p % 2 == 0 ? left : right)[i] += now[p] * gain;
            }
        }
        return (left, right);
    }
}
