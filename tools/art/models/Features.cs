/*
 * Turns a recipe's words into the numbers that shape one face. Of looks up a row for build, nose,
 * eyes and mood in four fixed tables, then passes the result through Finer for a woman and Younger
 * for a young hero. Both return an adjusted copy, so the shared table rows stay as they are.
 * MouthWide and Open are worked out on reading and therefore reflect those adjustments.
 */
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>
/// The features of a face. The values of build=, nose=, eyes= and mood= in a recipe each stand for a few numbers.
/// Those that a recipe doesn't set are chosen at random from the hero's name.
/// </summary>
sealed record Features(bool Woman, bool Old, bool Young, Build Build, Nose Nose, Eyes Eyes, Mood Mood)
{
    /// <summary>
    /// The order of rows matters here and in the tables below: Pick draws by position, so adding or
    /// moving a row can change the face of a hero whose recipe leaves the key out.
    /// </summary>
    static readonly Dictionary<string, Build> builds = new()
    {
        ["oval"] = new(1, .57f, .2f, .3f, 0),
        ["broad"] = new(1.1f, .75f, .34f, .5f, -.02f, Shoulders: .95f),
        ["narrow"] = new(.89f, .46f, .16f, 0, .09f, Shoulders: .79f),
        ["round"] = new(1.07f, .64f, .22f, 1f, -.05f),
        ["square"] = new(1.01f, .69f, .36f, 0, .04f),
        ["gaunt"] = new(.92f, .52f, .22f, -1, .09f, Shoulders: .82f),
    };
    static readonly Dictionary<string, Nose> noses = new()
    {
        ["straight"] = new(0, 1, 0, 0),
        ["snub"] = new(-.08f, 1.05f, -.035f, .07f),
        ["hooked"] = new(.08f, 1.1f, .075f, -.05f),
        ["broad"] = new(.01f, 1.5f, -.01f, .01f),
        ["fine"] = new(-.02f, .8f, -.01f, .03f),
        ["long"] = new(.12f, .95f, .03f, -.01f),
    };
    static readonly Dictionary<string, Eyes> kinds = new()
    {
        ["almond"] = new(.19f, .1f, .06f, 6),
        ["round"] = new(.185f, .13f, .08f, 1),
        ["narrow"] = new(.19f, .065f, .045f, 7),
        ["drooping"] = new(.19f, .09f, .06f, -7),
    };
    /// <summary>
    /// Open adds Lids to the height of the upper lid, so a negative value narrows the eye.
    /// </summary>
    static readonly Dictionary<string, Mood> moods = new()
    {
        ["calm"] = new(.2f, .17f, 0, .01f),
        ["stern"] = new(.12f, .21f, -.015f, -.035f, Chin: -4),
        ["merry"] = new(.24f, .2f, -.01f, .07f, Aslant: 5),
        ["laughing"] = new(.25f, .19f, -.02f, .085f, Laugh: .08f, Chin: 5),
        ["proud"] = new(.22f, .22f, -.015f, .025f, Chin: 6),
        ["sad"] = new(.27f, .13f, -.01f, -.03f, Chin: -5, Aslant: 4),
        ["sly"] = new(.16f, .2f, -.02f, .05f, Raised: .08f, Chin: -4, Aslant: 6),
        ["fierce"] = new(.1f, .22f, .01f, -.045f, Chin: -6),
        ["curious"] = new(.25f, .25f, .02f, .03f, Chin: 2, Aslant: -7),
    };

    /// <summary>Distance of each eye from the middle line of the face.</summary>
    public const float EyeX = .325f;

    /// <summary>
    /// Barbute and Great in Helmets cut their eye openings at heights of their own, -.03 and -.06,
    /// so they must follow if this moves.
    /// </summary>
    public const float EyeY = -.05f;
    public const float MouthY = -.62f;

    /// <summary>Distance from the middle of the mouth to its corner.</summary>
    public float MouthWide => Woman ? .215f : .235f;

    /// <summary>How far the upper lid is open in this mood.</summary>
    public float Open => MathF.Max(Eyes.Upper + Mood.Lids, .03f);

    public static Features Of(Recipe recipe, bool woman, Func<int, float> chance)
    {
        // Expects chance to return 0 to 1. The word is drawn even when the recipe sets the key, as
        // it is passed along as the fallback.
        T Pick<T>(string key, Dictionary<string, T> all, int seed)
        {
            // The factor .9999 keeps the index in range when chance returns 1: with six builds, 6
            // * .9999 is cut to 5, the last row.
            var word = recipe.Text(key, all.Keys.ElementAt((int)(chance(seed) * all.Count * .9999f)));
            return all.TryGetValue(word, out var found)
                ? found
                : throw new ArgumentException($"no face has {key}={word}");
        }
        // Each feature has its own seed, so setting one in the recipe leaves the draws for the
        // others unchanged.
        var features = new Features(
            woman,
            recipe.Text("age") == "old",
            recipe.Text("age") == "young",
            Pick("build", builds, 30),
            Pick("nose", noses, 31),
            Pick("eyes", kinds, 32),
            Pick("mood", moods, 33)
        );
        // Finer has to come before Younger: a gaunt woman's cheeks go from -1 to -.1, and youth
        // then raises them to .3. The other way round they would end at .42.
        if (woman)
            features = features.Finer();
        return features.Young ? features.Younger() : features;
    }

    /// <summary>Returns finer features of the same kind, for a woman's face.</summary>
    Features Finer() =>
        this with
        {
            Build = new(
                Build.Wide * .96f,
                Build.Jaw * .9f,
                Build.Chin * .35f + .115f,
                Build.Cheeks * .4f + .3f,
                Build.Long,
                Build.Shoulders * .91f
            ),
            Nose = new(Nose.Long - .035f, Nose.Wide * .78f, Nose.Hump * .5f, Nose.Up + .015f),
            Eyes = Eyes with { Wide = Eyes.Wide + .012f, Upper = Eyes.Upper * .7f + .04f, Tilt = Eyes.Tilt + 2 },
            Mood = Mood with
            {
                Inner = Mood.Inner * .7f + .11f,
                Outer = Mood.Outer * .7f + .1f,
                Corners = Mood.Corners + .012f,
            },
        };

    /// <summary>
    /// Cheeks get a lower limit instead of an offset, so hollow ones fill out to .3 while round
    /// ones keep their value.
    /// </summary>
    Features Younger() =>
        this with
        {
            Build = Build with
            {
                Jaw = Build.Jaw * .94f,
                Cheeks = MathF.Max(Build.Cheeks, .3f),
                Long = Build.Long - .04f,
            },
            Nose = Nose with { Long = Nose.Long - .03f, Up = Nose.Up + .015f, Hump = 0 },
            Eyes = Eyes with { Wide = Eyes.Wide + .012f, Upper = Eyes.Upper + .012f },
        };
}
