/*
 * Models a head as one soft blend of solids, with the face towards negative z, and adds eyeballs,
 * eyebrows and teeth as separate shapes. Make works out where the eyes look and combines the
 * parts; the private Skin builds the surface, and Complexion supplies the materials that paint it.
 * Features provides the measures, so shape and paint agree on where eyes and mouth are. TiltHead
 * is applied afterwards to the head with everything on it, and Mouth gives beards the area to
 * leave free.
 */
using System.Numerics;

namespace ArtTool.Models;

/// <summary>A head without hair, helmet or beard. <see cref="Placing"/> explains the measures.</summary>
/// <param name="viewer">Angle between the face and the viewer, in degrees. The eyes look at the viewer.</param>
sealed class Faces(ModelBuilder model, Features features, Complexion complexion, float viewer)
{
    /// <summary>
    /// Complexion paints lashes and lips by the same constants of Features. A separate value here
    /// would shift the paint off the modelled eyes and mouth.
    /// </summary>
    const float EyeX = Features.EyeX;
    const float EyeY = Features.EyeY;
    const float MouthY = Features.MouthY;
    const float EyeZ = -.64f;
    /// <summary>
    /// The lids are balls .028 larger around the same centre, so an eyeball shows only where
    /// EyeOpenings cuts through them.
    /// </summary>
    const float EyeRadius = .2f;

    /// <summary>The area of the mouth, which beards leave free.</summary>
    public Shape Mouth =>
        Egg(features.MouthWide * 1.05f, .072f + features.Mood.Laugh * .7f, .2f)
            .At(0, MouthY - .035f - features.Mood.Laugh * .5f, -.95f);

    /// <summary>Returns a head with everything on it, tilted to suit the mood and turned on its neck.</summary>
    public Shape TiltHead(Shape head, float turn) =>
        head.At(0, .9f, -.2f).At(0, -.9f, .2f, lean: features.Mood.Chin, turn, roll: features.Mood.Aslant);

    public Shape Make(string skin, string hair, string iris, bool ears)
    {
        // The eyes follow the viewer by at most 24 degrees to either side; for a viewer at 60 they
        // stop at 24.
        var gazeAngle = float.DegreesToRadians(Math.Clamp(viewer, -24, 24));
        // Subtracting the chin's angle makes up for the lean that TiltHead adds later. With a Chin
        // of 10 degrees, y becomes .02 - .17 = -.15, so the eyes look down within a raised head.
        var gaze = Vector3.Normalize(
            new(MathF.Sin(gazeAngle), .02f - float.DegreesToRadians(features.Mood.Chin), -MathF.Cos(gazeAngle))
        );
        // The eye's pattern takes directions from the origin, so the material goes onto a ball
        // centred there, before the ball is moved to its socket. Both eyes share the shape and
        // look in parallel.
        var eye = model.Of(complexion.Eye(model.MaterialOf(iris).Color, gaze), Egg(EyeRadius, EyeRadius, EyeRadius));
        return new Group([
            model.Of(complexion.Skin(model.MaterialOf(skin)), Skin(ears)),
            eye.At(-EyeX, EyeY, EyeZ),
            eye.At(EyeX, EyeY, EyeZ),
            model.Of(hair, new Group([Eyebrow(-1), Eyebrow(1)])),
            features.Mood.Laugh > 0 ? model.Of("#F4EEE2", Egg(.2f, .15f, .12f).At(0, MouthY + .03f, -.73f)) : Nothing,
        ]);
    }

    Shape Skin(bool ears)
    {
        // The order below matters: sockets are sunk before lids fill them, nose and lips are
        // blended on, and only then are the openings cut, with little softness so that their edges
        // stay sharp. Cutting earlier would let the later blends close them again.
        var face = new Group(
            [
                Skull(),
                new Mirrored(
                    new Rod(new(.1f, .15f, -.8f), new(.5f, .17f, -.64f), features.Woman || features.Young ? .06f : .1f)
                ),
            ],
            soft: .14f
        );
        // Eye sockets, and the lids around the eyes
        var sockets = new Difference(face, new Mirrored(Egg(.21f, .13f, .16f).At(EyeX, EyeY, -.95f)), .14f);
        var lids = new Group([sockets, new Mirrored(new Ball(EyeRadius + .028f).At(EyeX, EyeY, EyeZ))], soft: .05f);
        var whole = new Group([lids, Nose(), Lips()], soft: .07f);
        Shape open = new Difference(whole, new Group([EyeOpenings(), Nostrils()]), .012f);
        open =
            features.Mood.Laugh > 0
                ? new Difference(open, LaughingMouth(), .015f)
                : new Difference(open, ClosedMouth(), .03f);
        if (features.Old)
            open = new Difference(open, Wrinkles(), .05f);
        // Neck and ears join last, so none of the cuts above can touch them.
        return new Group(
            [
                open,
                new Rod(new(0, -.9f, .2f), new(0, -2f, .35f), features.Woman ? .4f : .5f + features.Build.Jaw * .1f),
                ears ? new Mirrored(Ear().At(.77f * features.Build.Wide, -.12f, .12f, turn: -28, roll: -6)) : Nothing,
            ],
            soft: .1f
        );
    }

    Shape Skull()
    {
        var (wide, jaw, chin, full, low, _) = features.Build;
        var head = new Group(
            [
                // Limit the width of the skull even for a broad face, because hair and helmets must fit on it.
                Egg(.78f * MathF.Min(wide, 1.02f), .84f, .94f).At(0, .3f, .12f),
                Egg(.62f * wide, .6f, .56f).At(0, -.3f, -.26f),
                Egg(jaw, .5f, .58f).At(0, -.55f - low / 2, -.14f),
                Egg(chin, .18f, .18f).At(0, (features.Woman ? -.9f : -.95f) - low, -.48f),
                // Cheekbones
                new Mirrored(Egg(.2f, .15f, .18f).At(.47f * wide, -.24f, -.56f)),
            ],
            soft: .22f
        );
        // A positive value adds cheeks that grow forwards with it. Zero or less carves hollows
        // instead, which move outwards as the value falls: x is .58 at 0 and .68 at -1.
        return full > 0
            ? new Group(
                [head, new Mirrored(Egg(.24f, .22f, .2f).At(.36f * wide, -.42f, -.5f - .06f * full))],
                soft: .16f
            )
            : new Difference(head, new Mirrored(Egg(.15f, .26f, .13f).At(.58f - .1f * full, -.52f, -.72f)), .24f);
    }

    /// <summary>Returns the almond-shaped openings of the eyes, each between two arcs.</summary>
    Shape EyeOpenings()
    {
        Shape Arc(float open, int side)
        {
            // The circle crosses y = 0 at both corners of the eye and reaches open in the middle.
            // For Wide .2 and open .1 the radius is .25 and the centre lies at -.15, so the edge
            // is at .1 for x = 0 and at 0 for x = .2. The value of open must not be 0, as Radius
            // divides by it.
            var radius = features.Eyes.Radius(open);
            return new Cone(radius, radius, 1).At(0, side * (open - radius), -1, lean: 90);
        }
        return new Mirrored(
            new Intersection(Arc(features.Open, 1), Arc(features.Eyes.Lower, -1)).At(
                EyeX,
                EyeY,
                EyeZ,
                roll: features.Eyes.Tilt
            )
        );
    }

    Shape Nose()
    {
        var (@long, wide, hump, up) = features.Nose;
        var (bridge, front) = features.Woman ? (-.81f, -1.01f) : (-.84f, -1.05f);
        // A longer nose reaches both lower and further forward: a length of .1 lowers the tip by
        // .1 and moves it .03 towards negative z.
        var tip = new Vector3(0, -.33f - @long + up, front - @long * .3f);
        return new Group(
            [
                new Rod(new(0, .08f, bridge), tip with { Y = tip.Y + .06f }, .055f * wide, .075f * wide),
                hump > 0 ? Egg(.06f, .1f, .06f).At(0, -.08f, -.92f - hump) : Nothing,
                Egg(.095f * wide, .08f, .085f).At(tip),
                new Mirrored(Egg(.065f * wide, .06f, .09f).At(.1f * wide, tip.Y - .02f, -.95f)),
            ],
            soft: .07f
        );
    }

    /// <summary>
    /// Length and Up shift the nostrils exactly as they shift the tip in Nose, which keeps them .08
    /// below it.
    /// </summary>
    Shape Nostrils() =>
        new Mirrored(
            Egg(.032f * features.Nose.Wide, .03f, .05f)
                .At(.062f * features.Nose.Wide, -.41f - features.Nose.Long + features.Nose.Up, -1f)
        );

    Shape Lips()
    {
        var fullness = features.Woman ? 1.05f : .9f;
        // Laughing lowers this lip by the same amount as the lower arc of LaughingMouth, so the
        // lip stays at the edge of the opening.
        var lowerLipY = MouthY - .05f - features.Mood.Laugh;
        var corner = new Vector3(features.MouthWide, MouthY + features.Mood.Corners, -.74f);
        return new Group(
            [
                Egg(.3f, .22f, .16f).At(0, MouthY, features.Woman ? -.7f : -.72f),
                new Mirrored(new Rod(new(.04f, MouthY + .035f, -.885f), corner, .035f * fullness, .012f)),
                Egg(.11f, .045f * fullness, .05f).At(0, lowerLipY, -.875f),
                new Mirrored(new Rod(new(.05f, lowerLipY + .005f, -.87f), corner, .035f * fullness, .012f)),
            ],
            soft: .045f
        );
    }

    Shape ClosedMouth()
    {
        // Two straight grooves per side imitate the curve of the mouth line that Complexion
        // paints: slight bend at the middle point, full Corners at the end.
        var middle = new Vector3(features.MouthWide * .55f, MouthY + features.Mood.Corners * .2f, -.9f);
        return new Mirrored(
            new Group([
                new Rod(new(0, MouthY - .005f, -.95f), middle, .012f),
                new Rod(middle, new(features.MouthWide * 1.05f, MouthY + features.Mood.Corners, -.78f), .012f),
            ])
        );
    }

    /// <summary>Returns the opening of a laughing mouth, between two arcs that meet at its corners.</summary>
    Shape LaughingMouth()
    {
        Shape Below(float deep)
        {
            // The arc hangs deep below its two ends at x = MouthWide on either side. Cutting the
            // shallower arc from the deeper one leaves a crescent, whose middle reaches from
            // MouthY down to MouthY - Laugh once it is moved. Corners has to be above 0 here,
            // since it is the depth of the upper arc.
            var radius = (features.MouthWide * features.MouthWide + deep * deep) / (2 * deep);
            return new Cone(radius, radius, .5f).At(0, radius - deep, -.3f, lean: 90);
        }
        return new Difference(Below(features.Mood.Corners + features.Mood.Laugh), Below(features.Mood.Corners)).At(
            0,
            MouthY + features.Mood.Corners,
            -.8f
        );
    }

    /// <summary>Returns wrinkles from the nose to the mouth, below the eyes and across the forehead.</summary>
    static Shape Wrinkles() =>
        new Mirrored(
            new Group([
                new Rod(new(.16f, -.36f, -.93f), new(.31f, -.66f, -.78f), .014f),
                new Rod(new(.18f, -.2f, -.89f), new(.42f, -.26f, -.82f), .012f),
                .. Times(2, i => new Rod(
                    new(0, .42f + i * .13f, -.86f + i * .05f),
                    new(.38f, .44f + i * .13f, -.74f + i * .05f),
                    .012f
                )),
            ])
        );

    /// <summary>Returns an ear with its rim and lobe.</summary>
    static Shape Ear() =>
        new Group(
            [
                new Difference(Egg(.08f, .22f, .15f), Egg(.09f, .14f, .085f).At(.08f, .03f, -.02f), .03f),
                Egg(.05f, .075f, .06f).At(0, -.2f, -.04f),
            ],
            soft: .04f
        );

    Shape Eyebrow(int side)
    {
        // Only the eyebrow at negative x can be raised. A Raised of .1 lifts its outer end by .1
        // and its inner end by .05, and arches the middle by a further .03.
        var raised = side < 0 ? features.Mood.Raised : 0;
        var inner = features.Mood.Inner + raised * .5f;
        var outer = features.Mood.Outer + raised;
        var thickness = features.Woman ? .024f : .045f;
        var middle = new Vector3(side * .34f, MathF.Max(inner, outer) + .05f + raised * .3f, -.86f);
        return new Group(
            [
                new Rod(new(side * .14f, inner, -.9f), middle, thickness * .9f, thickness),
                new Rod(middle, new(side * .54f, outer, -.7f), thickness, thickness * .4f),
            ],
            soft: .03f
        );
    }
}
