namespace SoundTool;

/// <summary>
/// A performance of the notes of a layer. All recordings are made about equally loud, so that a gain of 1 means the
/// same for all events.
/// </summary>
static class Performance
{
    const float Loudness = 0.2f;
    const float Highest = 0.9f;
    const float Silence = 0.0007f;
    const float LoudnessSeconds = 0.15f;

    /// <summary>
    /// Returns the recording, always with two channels: the game's reader would treat a file with one channel as
    /// damaged.
    /// </summary>
    public static float[][] Record(Sound sound, Layer layer)
    {
        var (left, right, middle) = PlayNotes(layer.Notes, sound.Room > 0 ? sound.Hall : 0);
        if (sound.Room > 0)
        {
            var (echoLeft, echoRight) = Room.Echo(middle, sound.Hall);
            for (var i = 0; i < left.Length; i++)
            {
                left[i] += echoLeft[i] * sound.Room;
                right[i] += echoRight[i] * sound.Room;
            }
        }
        if (sound.Loop)
        {
            left = Wrap(left, Frames(sound.Seconds));
            right = Wrap(right, Frames(sound.Seconds));
        }
        Normalize(left, right);
        if (!sound.Loop)
            (left, right) = TrimSilence(left, right);
        return [left, right];
    }

    /// <summary>
    /// Returns the notes together, for the left and the right ear, and without a direction for the echo.
    /// </summary>
    /// <param name="echoSeconds">The silence to leave at the end, for the echo.</param>
    static (float[] Left, float[] Right, float[] Middle) PlayNotes(List<Note> notes, float echoSeconds)
    {
        var playedNotes = notes
            .AsParallel()
            .AsOrdered()
            .Select((n, i) => (Note: n, Samples: n.Voice.Play(n.Hertz, n.Seconds, n.Loud, new Random(i * 7919 + 17))))
            .ToList();
        var length = 1;
        if (playedNotes.Count > 0)
            length = playedNotes.Max(played => Frames(played.Note.Start) + played.Samples.Length) + Frames(echoSeconds);
        var left = new float[length];
        var right = new float[length];
        var middle = new float[length];
        foreach (var (note, samples) in playedNotes)
        {
            var start = Frames(note.Start);
            var angle = (note.Side + 1) * MathF.PI / 4;
            var leftGain = MathF.Cos(angle) * MathF.Sqrt(2) * note.Loud;
            var rightGain = MathF.Sin(angle) * MathF.Sqrt(2) * note.Loud;
            for (var i = 0; i < samples.Length; i++)
            {
                left[start + i] += samples[i] * leftGain;
                right[start + i] += samples[i] * rightGain;
                middle[start + i] += samples[i] * note.Loud;
            }
        }
        return (left, right, middle);
    }

    static int Frames(float seconds) => (int)(seconds * Audio.Rate);

    /// <summary>
    /// Returns one round of a loop. Notes that are still ringing at its end are mixed into its beginning.
    /// </summary>
    static float[] Wrap(float[] sound, int length)
    {
        var wrapped = new float[length];
        for (var i = 0; i < sound.Length; i++)
            wrapped[i % length] += sound[i];
        return wrapped;
    }

    /// <summary>
    /// Gives the loudest moment of a recording the same loudness as in all others, as far as its peaks allow.
    /// </summary>
    static void Normalize(float[] left, float[] right)
    {
        var window = Math.Min(Frames(LoudnessSeconds), left.Length);
        double sum = 0;
        double loudest = 0;
        float peak = 1e-6f;
        for (var i = 0; i < left.Length; i++)
        {
            sum += left[i] * left[i] + right[i] * right[i];
            if (i >= window)
                sum -= left[i - window] * left[i - window] + right[i - window] * right[i - window];
            loudest = Math.Max(loudest, sum);
            peak = Math.Max(peak, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        }
        var power = (float)Math.Sqrt(loudest / (2 * Frames(LoudnessSeconds))) + 1e-6f;
        var gain = Math.Min(Loudness / power, Highest / peak);
        for (var i = 0; i < left.Length; i++)
        {
            left[i] *= gain;
            right[i] *= gain;
        }
    }

    /// <summary>Removes the silence at the end.</summary>
    static (float[], float[]) TrimSilence(float[] left, float[] right)
    {
        var end = left.Length;
        while (end > 1 && Math.Abs(left[end - 1]) < Silence && Math.Abs(right[end - 1]) < Silence)
            end--;
        left = left[..end];
        right = right[..end];
        Audio.Fade(left, inSeconds: 0, outSeconds: 0.01f);
        Audio.Fade(right, inSeconds: 0, outSeconds: 0.01f);
        return (left, right);
    }
}
