using System.Numerics;

namespace ArtTool.Models;

/// <summary>
/// Everything on a face that is painted rather than modelled: red cheeks, lips, lashes, scars and war paint, and the
/// eyes.
/// </summary>
/// <param name="mark">A scar, freckles or war paint on the face.</param>
/// <param name="paint">Colour of the war paint.</param>
/// <param name="hair">Colour of the hair, which shows through shaved skin.</param>
sealed class Complexion(Features features, string mark, Vector3 paint, Vector3 hair, bool bald)
{
    readonly Vector3 markColor = mark switch
    {
        "scar" => new(.45f, .13f, .1f),
        "freckles" => new(.36f, .13f, .05f),
        _ => paint,
    };

    public Material Skin(Material skin)
    {
        var lip = Vector3.Lerp(
            skin.Color,
            features.Woman ? new(.45f, .04f, .05f) : new(.3f, .08f, .06f),
            features.Woman ? .7f : .35f
        );
        return skin with
        {
            Pattern = (_, at, normal) =>
            {
                // No face reaches this high. Only the class Signature asks for a colour here, to notice changes of the
                // face. It tests a few points, which could miss a small mark, so return a colour that depends on the
                // mark.
                if (at.Y > 2)
                    return new(Paint.Noise.Seed(mark + paint) * 1e-9f);
                var color = Shaved(Grain(skin.ColorAt(at, normal) * new Vector3(1, .93f, .85f), at), at);
                if (at.Z > -.3f)
                    return color;
                color = Vector3.Lerp(color, markColor, Mark(at) * .85f);
                var x = MathF.Abs(at.X);
                var redness =
                    (.5f * Spot(x - .45f, at.Y + .34f, .2f) + .55f * Spot(x, at.Y + .36f, .12f))
                    * MathF.Min(1, skin.Color.X * 1.6f);
                color *= Vector3.Lerp(Vector3.One, new(1.08f, .72f, .68f), Math.Clamp(redness, 0, 1));
                return Lips(color, lip, x, at.Y) * (1 - .93f * Lashes(x, at.Y));
            },
        };
    }

    /// <summary>Adds reddish patches and darker pores to the skin, and spots if it is old.</summary>
    Vector3 Grain(Vector3 skin, Vector3 at)
    {
        var blood = Paint.Noise.Layers(at * 3.1f, 2);
        var pores = Paint.Noise.Layers(at * 24, 2) * (features.Woman || features.Young ? .12f : .24f);
        var spots = features.Old ? .3f * Step(-.45f, Paint.Noise.At(at * 6.5f, 4), .2f) : 0;
        return skin
            * (1 + pores)
            * new Vector3(1 + blood * .08f, 1 - blood * .16f, 1 - blood * .2f)
            * Vector3.Lerp(Vector3.One, new(.75f, .6f, .5f), spots);
    }

    /// <summary>Darkens shaved skin: a man's jaw, and the scalp of a bald head.</summary>
    Vector3 Shaved(Vector3 skin, Vector3 at)
    {
        if (features.Woman)
            return skin;
        var x = MathF.Abs(at.X);
        var jaw = features.Young
            ? 0
            : .45f * Step(-.36f - .1f * Spot(x - .4f, 0, .2f), at.Y, .22f) * Step(-.15f, at.Z, .3f);
        var brow = .66f - .75f * Math.Clamp((at.Z + .72f) / .55f, 0, 1);
        var scalp = bald ? .8f * Step(-brow, -at.Y, .14f) : 0;
        return Vector3.Lerp(
            skin,
            skin * .45f + hair * .3f,
            MathF.Max(jaw, scalp) * (1 + Paint.Noise.Layers(at * 30, 2) * .35f)
        );
    }

    static float Spot(float x, float y, float size) => MathF.Exp(-(x * x + y * y) / (size * size));

    /// <summary>Returns 1 below a limit and 0 above it, with a soft transition.</summary>
    static float Step(float limit, float at, float soft = .05f) => Math.Clamp((limit - at) / soft + .5f, 0, 1);

    Vector3 Lips(Vector3 skin, Vector3 lip, float x, float y)
    {
        var mouthShare = x / (features.MouthWide * 1.02f);
        if (mouthShare > 1.08f)
            return skin;
        var line = Features.MouthY + features.Mood.Corners * mouthShare * mouthShare;
        var arc = MathF.Max(0, 1 - mouthShare * mouthShare);
        var fullness = features.Woman ? 1.1f : 1;
        var upperLip = .062f * fullness * arc * (1 - .3f * Spot(x, 0, .04f));
        var lowerLip = (.095f * fullness + features.Mood.Laugh) * arc;
        if (mouthShare < 1)
            skin = Vector3.Lerp(skin, lip, y > line ? Step(upperLip, y - line, .02f) : Step(lowerLip, line - y, .02f));
        return features.Mood.Laugh > 0 ? skin : skin * (1 - .75f * Step(.012f, MathF.Abs(y - line), .012f));
    }

    /// <summary>
    /// Returns how dark the lashes are at a place. They are drawn as a line along the edge of the upper lid.
    /// </summary>
    float Lashes(float x, float y)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(features.Eyes.Tilt));
        float dx = x - Features.EyeX;
        float dy = y - Features.EyeY;
        float along = dx * cos + dy * sin;
        float up = dy * cos - dx * sin;
        if (up < -.02f || along > features.Eyes.Wide + (features.Woman ? .05f : .015f) || along < -features.Eyes.Wide)
            return 0;
        var radius = features.Eyes.Radius(features.Open);
        return Step(
            features.Woman ? .03f : .017f,
            new Vector2(along, up - features.Open + radius).Length() - radius,
            .012f
        );
    }

    float Mark(Vector3 at)
    {
        float Line(float x, float ax, float ay, float bx, float by, float wide)
        {
            Vector2 p = new(x - ax, at.Y - ay);
            Vector2 direction = new(bx - ax, by - ay);
            var t = Math.Clamp(Vector2.Dot(p, direction) / direction.LengthSquared(), 0, 1);
            return Step(wide * (1 - .4f * t), (p - direction * t).Length(), .014f);
        }
        var x = MathF.Abs(at.X);
        return mark switch
        {
            "scar" => Line(at.X, .2f, .36f, .42f, -.44f, .022f),
            "paint" => MathF.Max(Line(x, .2f, -.25f, .6f, -.2f, .03f), Line(x, .24f, -.36f, .56f, -.31f, .028f)),
            "stripe" => Line(x, 0, -.2f, .75f, -.16f, .075f),
            "freckles" => .6f
                * Step(-.7f, -Paint.Noise.RoundBumps(at.X * 15, at.Y * 15, 3), .15f)
                * Spot(x - .3f, (at.Y + .28f) * 1.8f, .3f),
            _ => 0,
        };
    }

    /// <summary>Returns the material of an eye that looks in a direction, with a highlight on it.</summary>
    public Material Eye(Vector3 color, Vector3 gaze) =>
        new(color, .2f)
        {
            Pattern = (iris, at, _) =>
            {
                var direction = Vector3.Normalize(at);
                var gazeDistance = Vector3.Distance(direction, gaze) / (features.Woman || features.Young ? 1.1f : 1);
                var white = Vector3.Lerp(new(.78f, .74f, .7f), iris * .25f, Step(.5f, gazeDistance));
                var eyeColor = Vector3.Lerp(
                    Vector3.Lerp(white, iris * (1.1f - direction.Y * 2.2f), Step(.43f, gazeDistance)),
                    new(.004f),
                    Step(.2f, gazeDistance)
                );
                return Vector3.Lerp(
                    eyeColor,
                    new(7),
                    Step(.1f, Vector3.Distance(direction, Vector3.Normalize(gaze + new Vector3(-.16f, .2f, 0))))
                );
            },
        };
}
