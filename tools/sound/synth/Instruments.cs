/*
 * Maps the instrument names of recipes to ready-made voices, each a set of numbers for one way of
 * making sound: plucked, sustained, struck or blown. RecipeReader looks a name up and stores the
 * voice in each note, and Performance later calls its Play. Notes are played in parallel and share
 * these objects, so a voice must not change its own state while it plays.
 */
namespace SoundTool;

/// <summary>The instruments that recipes can use. A new one only needs a line here.</summary>
static class Instruments
{
    /// <summary>
    /// Must stand above All, because static fields are set in the order of the text, and All would
    /// otherwise receive null. Each entry is pitch ratio, share and ring: at 440 Hz the second
    /// vibrates at 2.76 * 440 = 1214.4 Hz.
    /// </summary>
    static readonly Mode[] bar =
    [
        new(1, 1, 1.4f),
        new(2.76f, 0.35f, 0.6f),
        new(5.4f, 0.15f, 0.3f),
        new(8.93f, 0.06f, 0.15f),
    ];
    /// <summary>
    /// The longest ring also limits the note: Struck.Play stops at 0.5 seconds here, even if a
    /// recipe asks for more. Like bar, this must come before All.
    /// </summary>
    static readonly Mode[] skin =
    [
        new(1, 1, 0.5f),
        new(1.59f, 0.5f, 0.28f),
        new(2.14f, 0.3f, 0.2f),
        new(2.3f, 0.2f, 0.16f),
        new(2.65f, 0.15f, 0.12f),
    ];

    /// <summary>
    /// Names are matched exactly, including case. One that equals a keyword of RecipeReader, such
    /// as "play" or "layer", could not be used, since ReadLine would take the line as that command.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, IVoice> All = new Dictionary<string, IVoice>
    {
        ["harp"] = new Pluck(Ring: 6, High: 0.7f, Touch: 0.4f, Edge: 1800),
        ["lute"] = new Pluck(Ring: 2.2f, High: 0.45f, Touch: 0.14f, Edge: 3500),
        ["flute"] = new Tone(
            Soft: [1, 0.12f, 0.05f, 0.01f],
            Hard: [1, 0.42f, 0.2f, 0.07f, 0.04f, 0.02f],
            Attack: 0.07f,
            Release: 0.11f,
            Vibrato: 0.0035f,
            Breath: 0.045f
        ),
        ["viol"] = new Tone(
            Soft: Bowed(14, 1.8f),
            Hard: Bowed(18, 1.25f),
            Attack: 0.35f,
            Release: 0.5f,
            Vibrato: 0.0025f,
            Breath: 0.004f,
            Players: 3,
            Detune: 0.002f
        ),
        ["horn"] = new Tone(
            Soft: [1, 0.5f, 0.25f, 0.12f, 0.05f],
            Hard: [0.8f, 1, 0.9f, 0.7f, 0.5f, 0.36f, 0.25f, 0.17f, 0.11f, 0.07f, 0.04f],
            Attack: 0.09f,
            Release: 0.18f,
            Vibrato: 0.0015f,
            Breath: 0.01f,
            Players: 2,
            Detune: 0.0015f
        ),
        ["chime"] = new Struck(bar, Hit: 0.15f, HitHertz: 5000),
        ["bell"] = new Struck(
            [
                new(0.5f, 0.5f, 3.5f),
                new(1, 1, 2.6f),
                new(1.2f, 0.5f, 1.8f),
                new(1.5f, 0.25f, 1.4f),
                new(2, 0.5f, 1.1f),
                new(2.74f, 0.2f, 0.7f),
                new(4.07f, 0.1f, 0.4f),
            ],
            Hit: 0.2f,
            HitHertz: 3000
        ),
        ["drum"] = new Struck(skin, Hit: 0.9f, HitHertz: 900, Drop: 0.25f),
        ["wood"] = new Struck(
            [new(1, 1, 0.09f), new(2.57f, 0.45f, 0.05f), new(4.2f, 0.2f, 0.03f)],
            Hit: 0.8f,
            HitHertz: 2600
        ),
        ["metal"] = new Struck(
            [
                new(1, 1, 0.4f),
                new(1.47f, 0.7f, 0.33f),
                new(2.09f, 0.6f, 0.22f),
                new(2.56f, 0.4f, 0.16f),
                new(3.42f, 0.25f, 0.1f),
            ],
            Hit: 0.3f,
            HitHertz: 7000
        ),
        ["wind"] = new Air(Slide: 0.4f, Width: 3, Attack: 0.4f, Flutter: 0.7f, FlutterHertz: 0.7f),
        ["cloth"] = new Air(Slide: 1.1f, Width: 0.9f, Attack: 0.35f, Flutter: 0.2f),
        ["clothdown"] = new Air(Slide: -1.2f, Width: 0.9f, Attack: 0.2f, Flutter: 0.2f),
        ["paper"] = new Air(Slide: 0.6f, Width: 0.7f, Attack: 0.45f, Flutter: 0.85f, FlutterHertz: 70),
        ["gravel"] = new Air(Slide: -0.5f, Width: 0.6f, Attack: 0.08f, Flutter: 0.9f, FlutterHertz: 130),
    };

    /// <summary>
    /// Returns the overtones of bowed strings. The higher ones are weaker, except near two resonances of the
    /// instrument's body.
    /// </summary>
    static float[] Bowed(int count, float fall) =>
        [
            .. Enumerable
                .Range(1, count)
                .Select(h =>
                    MathF.Pow(h, -fall)
                    * (
                        h is 2 or 3 ? 1.3f
                        : h is 5 or 6 ? 1.15f
                        : 1
                    )
                ),
        ];
}
