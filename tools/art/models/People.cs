/*
 * Builds persons, horses and riders from rounded primitives, for ModelBuilder to place in a model.
 * Make reads the recipe, chooses a pose and gathers the clothes and equipment in a Dress; Person
 * and Horse then turn these into painted shapes. Person puts arms, head, weapon and shield into
 * one upper body that leans as a whole, and adds the legs separately. The hand positions of the
 * pose tie it together: Arm, Weapon and Shield all start from them, so equipment stays in the
 * hands. Coordinates have y = 0 at the ground, -z in front and +x on the figure's right.
 */
using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Models;

/// <summary>
/// Small townspeople, soldiers and horses, to be seen from far away. They look along -z. <see cref="Placing"/> explains
/// the measures.
/// </summary>
static class People
{
    /// <summary>
    /// How far a figure that has fallen by 90 degrees is raised, because the roll turns it around a
    /// point on the ground between its feet.
    /// </summary>
    const float LyingHeight = .14f;

    /// <summary>
    /// The materials of a person's skin and clothes, and what the person holds. Empty strings leave a part out.
    /// </summary>
    internal sealed record Dress(string Shirt, string Legs, string Skin, string Hat, string Hold = "")
    {
        /// <summary>
        /// A material name; Person draws no shield when it is empty.
        /// </summary>
        public string Shield { get; init; } = "";

        /// <summary>Whether the shield is tall and rectangular instead of round.</summary>
        public bool Tower { get; init; }

        /// <summary>
        /// A complete material name such as "cloth:red", unlike the cloth of a horse, which is only
        /// the name of a colour.
        /// </summary>
        public string Tabard { get; init; } = "";
        /// <summary>
        /// The material of the ridge on top of the helmet.
        /// </summary>
        public string Crest { get; init; } = "";

        /// <summary>The material of the beard.</summary>
        public string Beard { get; init; } = "";

        /// <summary>
        /// Arms, legs, lean and weapon all follow this pose. Without one, the figure has a walking
        /// pose with step 0.
        /// </summary>
        public Pose Pose { get; init; } = Pose.Walking(0);

        /// <summary>Whether to leave out the head, because a separate, more detailed one is put there.</summary>
        public bool Headless { get; init; }
    }

    /// <summary>
    /// Returns null for other parts, which tells ModelBuilder.Body to go on to its next source of
    /// shapes.
    /// </summary>
    public static Shape? Make(ModelBuilder model, Recipe recipe)
    {
        if (recipe.Painter is not ("person" or "horse" or "rider"))
            return null;
        var hold = recipe.Text("hold");
        // A rider with neither sword nor bow takes the pose for a spear. This affects only the
        // pose: the Dress below still gets the real "hold", so such a rider isn't given a spear to
        // carry. Where Pose.Of has no pose, the options "step" and "arm" decide.
        var pose = Pose.Of(recipe.Name, recipe.Painter == "rider" && hold is not ("sword" or "bow") ? "spear" : hold)
            ?? Pose.Walking(recipe.Number("step", 0), recipe.Number("arm", 0));
        var dress = new Dress(
            recipe.Text("shirt", "cloth:red"),
            recipe.Text("legs", "darkleather"),
            "skin:" + recipe.Count("skin", 1),
            recipe.Text("hat", "hair:wood"),
            hold
        )
        {
            Shield = recipe.Text("shield"),
            Tower = recipe.Has("tower"),
            Tabard = recipe.Text("tabard"),
            Crest = recipe.Text("crest"),
            Beard = recipe.Text("beard"),
            Pose = pose,
            Headless = recipe.Has("headless"),
        };
        // For a rider, the step moves the horse's legs and is set to 0 for the person. The seat is
        // .5 up, which brings the hips to about .9, near the top of the horse's barrel at .74 +
        // .18 = .92.
        var shape = recipe.Painter switch
        {
            "person" => Person(model, dress),
            "horse" => Horse(model, recipe.Text("coat", "leather"), recipe.Text("cloth"), pose.Step),
            _ => new Group([
                Horse(model, recipe.Text("coat", "leather"), recipe.Text("cloth", "red"), pose.Step),
                Person(model, dress with { Pose = pose with { Step = 0 } }, sits: true).At(0, .5f, .02f),
            ]),
        };
        // The lift grows with the angle: a fall of 45 degrees raises the figure by .07, one of 90
        // by .14. A rider and the horse fall as one shape.
        return pose.Fall == 0 ? shape : shape.At(0, pose.Fall / 90 * LyingHeight, 0, roll: pose.Fall);
    }

    /// <summary>
    /// Expects hand positions in the same coordinates as the body, before the lean. With "sits" the
    /// legs are bent to go round a horse, and the step has no effect on them.
    /// </summary>
    public static Shape Person(ModelBuilder model, Dress dress, bool sits = false)
    {
        var pose = dress.Pose;
        var weaponHand = pose.WeaponHand;
        var shieldHand = pose.ShieldHand;
        // A step of 1 puts the feet .2 in front of and behind the hips; a negative step swaps the
        // legs.
        var swing = pose.Step * .2f;
        // Everything in this list leans together, so whatever belongs to the hands or head must be
        // added here and not beside the legs.
        var upper = new List<Shape>
        {
            model.Of(
                dress.Shirt,
                new Group([new Cone(.17f, .12f, .42f).At(0, .32f, 0), Egg(.17f, .1f, .11f).At(0, .7f, 0)], .08f)
            ),
            Arm(-1, shieldHand),
            Arm(1, weaponHand),
            dress.Headless ? Nothing : Head(model, dress),
            model.Of("darkleather", new Cone(.165f, .16f, .05f), 0, .42f, 0),
        };
        // A tabard in the colour of the soldier's side, over the mail
        if (dress.Tabard != "")
        {
            // Both cones are slightly wider than the torso beneath them, so that the shirt doesn't
            // show through. The upper one starts at .57, where the lower one ends.
            var tabard = new Group(
                [new Cone(.195f, .15f, .3f).At(0, .27f, 0), new Cone(.15f, .1f, .2f).At(0, .57f, 0)],
                soft: .03f
            );
            upper.Add(model.Of(dress.Tabard, tabard));
            // A hem, with a radius just above the tabard's .195 so that it stands out from it.
            upper.Add(model.Of("canvas", new Cone(.2f, .194f, .03f), 0, .268f, 0));
        }
        // The helmet is a ball of radius .13 around y = .92, so its top is at 1.05, where the
        // crest is centred.
        if (dress.Crest != "")
            upper.Add(model.Of(dress.Crest, Egg(.035f, .075f, .13f), 0, 1.05f, .03f));
        // Weapon yields nothing for an empty or unknown "hold", which leaves the hands empty.
        upper.AddRange(Weapon(model, dress));
        if (dress.Shield != "")
            upper.Add(Shield(model, dress.Shield, shieldHand, dress.Tower));
        // The upper body leans from the hips.
        var body = new Group(upper);
        // The first move puts the hips, at .4, on the origin; the second turns the body there and
        // lifts it back. With one move it would turn around the feet. At a lean of 30 degrees, the
        // shoulders at .7 come to .4 + .3 * cos 30 = .66 and move .15 forward.
        Shape leaning = pose.Lean == 0 ? body : body.At(0, -.4f, 0).At(0, .4f, 0, lean: -pose.Lean);
        // The legs stay outside the leaning group, so the feet keep their place on the ground.
        return new Group([leaning, model.Of(dress.Legs, Leg(-1)), model.Of(dress.Legs, Leg(1))]);

        // A standing person's leg is straight, a rider's is bent at the knee.
        Shape Leg(int side)
        {
            if (!sits)
            {
                // The side's sign gives the legs opposite directions: with swing = .2, the right
                // ankle is at z = .2, behind, and the left one at -.2, in front. The hip end of
                // the leg doesn't move.
                var ankle = new Vector3(side * .08f, .02f, side * swing);
                return new Group(
                    [
                        new Rod(ankle, new(side * .07f, .42f, 0), .055f, .08f),
                        new Rod(ankle, ankle + new Vector3(side * .015f, -.01f, -.08f), .05f, .042f),
                    ],
                    soft: .03f
                );
            }
            // The knees are .24 from the middle, outside the horse's barrel (.165) and its cloth
            // (.19), so the legs hang beside the horse and not inside it.
            var knee = new Vector3(side * .24f, .3f, -.12f);
            return new Group([
                new Rod(new(side * .1f, .38f, 0), knee, .08f, .07f),
                new Rod(knee, new(side * .25f, .04f, -.04f), .06f, .05f),
            ]);
        }

        // Draw upper arm and forearm. With a single piece, a raised arm would look like a stick.
        Shape Arm(int side, Vector3 hand)
        {
            var shoulder = new Vector3(side * .17f, .7f, 0);
            // The elbow is the midpoint of shoulder and hand, moved outward, down and back. A
            // right hand at (.17, .4, -.2) gives the midpoint (.17, .55, -.1) and the elbow (.22,
            // .51, -.07).
            var elbow = (shoulder + hand) / 2 + new Vector3(side * .05f, -.04f, .03f);
            var sleeve = new Group(
                [new Rod(shoulder, elbow, .058f, .05f), new Rod(elbow, hand, .05f, .042f)],
                soft: .02f
            );
            // Sleeve and hand are separate shapes because they have different materials. The ball
            // sits exactly on the point from which Weapon and Shield measure.
            return new Group([
                model.Of(dress.Shirt, sleeve),
                model.Of(dress.Skin, new Ball(.045f), hand.X, hand.Y, hand.Z),
            ]);
        }
    }

    /// <summary>
    /// Returns a head with few and large features, because most people are very small in the picture.
    /// </summary>
    static Group Head(ModelBuilder model, Dress dress)
    {
        // Only these exact names count as a helmet. Other hats, and hair, use the same cap without
        // a nose guard.
        var metal = dress.Hat is "steel" or "iron" or "gold";
        // Skull, jaw, nose and neck blend into each other. The features drawn below lie on this
        // surface, so their positions have to change with it.
        var skull = new Group(
            [
                new Ball(.112f).At(0, .915f, 0),
                Egg(.078f, .08f, .08f).At(0, .845f, -.034f),
                new Rod(new(0, .91f, -.112f), new(0, .868f, -.14f), .011f, .019f),
                new Rod(new(0, .74f, .01f), new(0, .84f, .01f), .062f),
            ],
            soft: .03f
        );
        // Only the eye at +x is described; Mirrored adds the one at -x. The brows work the same
        // way.
        var eyes = new Mirrored(Egg(.0145f, .019f, .012f).At(.042f, .9f, -.108f));
        var brows = new Mirrored(new Rod(new(.024f, .929f, -.11f), new(.066f, .931f, -.094f), .006f, .004f));
        // Hat and hair are one shape: a ball a little larger than the skull's .112, cut by a
        // slanting plane so that the face stays free.
        var parts = new List<Shape>
        {
            model.Of(dress.Skin, skull),
            model.Of("dark", new Group([eyes, brows])),
            model.Of(
                dress.Hat,
                new Intersection(new Ball(.13f), new HalfSpace(new Vector3(0, -1, -.5f), -.01f)),
                0,
                .92f,
                .01f
            ),
        };
        // Metal helmets have a nose guard.
        if (metal)
            parts.Add(model.Of(dress.Hat, new Rod(new(0, .98f, -.118f), new(0, .893f, -.146f), .012f, .01f)));
        // A head has either a beard or a line for the mouth. The second egg cuts an opening for
        // the face out of the beard.
        if (dress.Beard != "")
            parts.Add(
                model.Of(
                    dress.Beard,
                    new Difference(
                        Egg(.094f, .085f, .092f).At(0, .825f, -.036f),
                        Egg(.08f, .05f, .08f).At(0, .885f, -.11f),
                        .01f
                    )
                )
            );
        else
            parts.Add(model.Of("#94584A", new Rod(new(-.024f, .836f, -.111f), new(.024f, .836f, -.111f), .007f)));
        return new(parts);
    }

    /// <summary>
    /// Yields the parts of whatever is held, in the coordinates of a body that doesn't lean yet.
    /// Person leans them later together with the arms.
    /// </summary>
    static IEnumerable<Shape> Weapon(ModelBuilder model, Dress dress)
    {
        var weaponHand = dress.Pose.WeaponHand;
        var shieldHand = dress.Pose.ShieldHand;
        var point = dress.Pose.Point;
        // Says how far a tool is raised: 0 with the hand at .48 or lower, .5 at .73 and 1 from .98
        // up. Only hammer and hoe use it.
        var raisedShare = Math.Clamp((weaponHand.Y - .48f) * 2, 0, 1);
        switch (dress.Hold)
        {
            // A spear is carried upright. In an attack (the next case) it points forward.
            case "spear" when point.Z > -.9f:
                // This case holds until the pose points almost straight ahead: for a direction of
                // length 1, z = -.9 is about 26 degrees from forward. The shaft is vertical
                // whatever the point says, from .43 below the hand to 1.02 above it.
                yield return model.Of(
                    "beam",
                    new Rod(
                        new(weaponHand.X, weaponHand.Y - .43f, weaponHand.Z),
                        new(weaponHand.X, weaponHand.Y + 1.02f, weaponHand.Z),
                        .018f
                    )
                );
                // The tip must start at the same 1.02 at which the shaft ends.
                yield return model.Of(
                    "steel",
                    new Cone(.04f, 0, .16f),
                    weaponHand.X,
                    weaponHand.Y + 1.02f,
                    weaponHand.Z
                );
                break;
            case "spear":
                // The point isn't normalized here, so its length scales the spear. With length 1,
                // the shaft reaches .6 behind the hand and .9 in front, and the tip goes on to
                // 1.06.
                yield return model.Of("beam", new Rod(weaponHand - point * .6f, weaponHand + point * .9f, .018f));
                yield return model.Of(
                    "steel",
                    new Rod(weaponHand + point * .9f, weaponHand + point * 1.06f, .04f, .004f)
                );
                break;
            case "javelin":
                // Uses the same limit as the spear: below it the javelin follows the pose,
                // otherwise it is carried upright and tilted slightly forward. Normalizing keeps
                // its length the same in both cases.
                var aim = Vector3.Normalize(point.Z > -.9f ? new(0, 1, -.3f) : point);
                yield return model.Of("beam", new Rod(weaponHand - aim * .4f, weaponHand + aim * .5f, .018f));
                yield return model.Of("steel", new Rod(weaponHand + aim * .5f, weaponHand + aim * .66f, .034f, .004f));
                // Two spare javelins on the back. They have fixed places and don't follow the
                // hand.
                yield return model.Of(
                    "beam",
                    new Group([
                        new Rod(new(.1f, .4f, .17f), new(-.08f, 1.1f, .19f), .016f),
                        new Rod(new(.04f, .4f, .19f), new(-.16f, 1.06f, .2f), .016f),
                    ])
                );
                break;
            case "sword":
                // The blade is .5 long however long the pose's direction is. That direction must
                // not be zero, because it can't be normalized.
                var along = Vector3.Normalize(point);
                yield return model.Of("steel", new Rod(weaponHand, weaponHand + along * .5f, .026f, .01f));
                // The guard lies along x whichever way the blade points.
                yield return model.Of("bronze", Crosswise(weaponHand + along * .04f, .06f, .016f));
                break;
            case "bow":
                // The bow is in the shield hand; the weapon hand draws the string.
                var grip = shieldHand + new Vector3(0, 0, -.05f);
                // The tips lie behind the grip, .09 at rest and .14 when fully drawn, so the bow
                // bends further as it is drawn.
                var bend = new Vector3(0, 0, .09f + .05f * dress.Pose.Draw);
                var top = grip + bend + new Vector3(0, .36f, 0);
                var bottom = grip + bend - new Vector3(0, .36f, 0);
                // With a draw of 0 the string is straight between the tips, with 1 it reaches the
                // weapon hand, and with .5 it is halfway.
                var nock = Vector3.Lerp((top + bottom) / 2, weaponHand, dress.Pose.Draw);
                yield return model.Of(
                    "beam",
                    new Group([new Rod(top, grip, .014f, .022f), new Rod(grip, bottom, .022f, .014f)])
                );
                yield return model.Of("canvas", new Group([new Rod(top, nock, .006f), new Rod(nock, bottom, .006f)]));
                // An arrow appears only on a drawn bow. It points along -z, so aiming up or down
                // has to come from the lean of the body.
                if (dress.Pose.Draw > 0)
                    yield return model.Of("straw", new Rod(nock, nock + new Vector3(0, 0, -.5f), .01f));
                // A quiver with arrows
                yield return model.Of("leather", new Rod(new(.1f, .4f, .16f), new(.02f, .74f, .18f), .05f, .055f));
                yield return model.Of("canvas", new Rod(new(.02f, .74f, .18f), new(-.01f, .84f, .18f), .045f, .02f));
                break;
            // A raised tool points up, a lowered one forward and down.
            case "hammer" or "hoe":
                // Blends the lowered and the raised direction of the handle. At a share of .5 its
                // end is .14 above the hand and .15 in front of it.
                var end = weaponHand + Vector3.Lerp(new(0, -.12f, -.4f), new(0, .4f, .1f), raisedShare);
                yield return model.Of("beam", new Rod(weaponHand, end, .022f));
                // A hoe's blade points down and forward from the end of the handle; a hammer's
                // head lies across it.
                yield return model.Of(
                    "steel",
                    dress.Hold == "hoe"
                        ? new Rod(end, end + new Vector3(0, -.12f, -.05f), .04f, .02f)
                        : Crosswise(end, .09f, .05f)
                );
                break;
            case "basket":
                // The basket has a fixed place in front of the belly, so the pose has to bring the
                // hands to it.
                yield return model.Of("straw", new Cone(.1f, .14f, .14f), 0, .44f, -.2f);
                break;
            case "banner":
                // Only the hand's x and z matter: the banner is placed at .1 above the ground
                // however high the hand is.
                yield return Things.Banner(model, "red", 1.7f).At(weaponHand.X, .1f, weaponHand.Z);
                break;
        }
    }

    /// <summary>Returns a rod from side to side, for the guard of a sword or the head of a hammer.</summary>
    static Rod Crosswise(Vector3 middle, float halfLength, float radius) =>
        new(middle - new Vector3(halfLength, 0, 0), middle + new Vector3(halfLength, 0, 0), radius);

    /// <summary>Returns the shield at its hand, held outward and a little forward.</summary>
    static Placed Shield(ModelBuilder model, string material, Vector3 hand, bool tower)
    {
        if (tower)
        {
            // The middle of the wall is .36 above its base. The shift of -.34 below therefore
            // brings it close to the height of the hand.
            var wall = new Group([
                model.Of(material, new Block(new(.4f, .72f, .05f), .02f)),
                model.Of(
                    "steel",
                    new Group([
                        new Block(new(.05f, .74f, .07f), .01f),
                        new Block(new(.42f, .05f, .07f), .01f).At(0, .36f, 0),
                        Egg(.06f, .06f, .05f).At(0, .38f, -.03f),
                    ])
                ),
            ]);
            return wall.At(hand + new Vector3(.04f, -.34f, -.1f), turn: 24);
        }
        // The shield is built lying flat, with its face up. The cross is .05 high on a disc of
        // .04, so it stands out, and the intersection ends its bars in a circle.
        var shield = new Group([
            model.Of(material, new Cone(.23f, .2f, .04f)),
            model.Of(
                "canvas",
                new Intersection(
                    new Cone(.215f, .215f, .05f),
                    new Group([new Block(new(.07f, .2f, .5f)), new Block(new(.5f, .2f, .07f))])
                )
            ),
            model.Of("steel", Egg(.06f, .05f, .06f), 0, .045f, 0),
            model.Of("iron", new Ring(.225f, .03f, .05f)),
        ]);
        // The roll stands the flat shield nearly on its edge, facing away from the body, and the
        // lean tips it forward.
        return shield.At(hand + new Vector3(-.06f, .06f, -.03f), lean: -24, roll: 72);
    }

    /// <summary>
    /// The cloth is the name of a colour, to which "cloth:" is added; an empty one leaves the horse
    /// bare. The step has the same scale as a person's.
    /// </summary>
    static Shape Horse(ModelBuilder model, string coat, string cloth, float step)
    {
        // Barrel, chest, hindquarters, neck and head, to which the loop adds the legs. They are
        // blended later with a softness of .07 to hide the joints.
        var body = new List<Shape>
        {
            Egg(.165f, .18f, .4f).At(0, .74f, 0),
            Egg(.16f, .19f, .19f).At(0, .76f, -.27f),
            Egg(.17f, .2f, .2f).At(0, .77f, .28f),
            new Rod(new(0, .82f, -.32f), new(0, 1.18f, -.52f), .14f, .08f),
            new Rod(new(0, 1.19f, -.52f), new(0, 1.05f, -.75f), .088f, .052f),
        };
        // Kept apart from the body because the hooves are dark and don't have the coat's material.
        var hooves = new List<Shape>();
        for (var i = 0; i < 4; i++)
        {
            // The order is front left, front right, hind left, hind right.
            var x = i % 2 == 0 ? -.1f : .1f;
            var z = i < 2 ? -.28f : .28f;
            // Diagonal legs move together, as in a trot: with a step of 1, legs 0 and 3 go back by
            // .2 and legs 1 and 2 forward by .2.
            var stride = step * .2f * (i is 0 or 3 ? 1 : -1);
            // Hind legs bend backwards.
            var knee = new Vector3(x, .35f, z + stride * .6f + (i < 2 ? -.01f : .05f));
            var foot = new Vector3(x, .07f, z + stride);
            // The leg starts at .64, inside the barrel, so that no gap opens at the top when it
            // swings.
            body.Add(new Rod(new(x, .64f, z), knee, .095f, .044f));
            body.Add(new Rod(knee, foot, .042f, .03f));
            hooves.Add(new Rod(foot, foot with { Y = .02f, Z = foot.Z - .015f }, .036f, .05f));
        }
        // Six tufts follow the back of the neck, from y = 1.25 near the head down to .94, with z
        // from -.43 to -.18.
        var mane = Times(6, i => Egg(.03f, .085f, .07f).At(0, 1.25f - i * .062f, -.43f + i * .05f, lean: -35));
        var parts = new List<Shape>
        {
            model.Of(
                coat,
                new Group([
                    new Group(body, .07f),
                    new Mirrored(new Rod(new(.042f, 1.24f, -.5f), new(.055f, 1.35f, -.5f), .03f, .006f)),
                ])
            ),
            model.Of(
                "dark",
                new Group([
                    .. hooves,
                    .. mane,
                    new Mirrored(new Ball(.014f).At(.075f, 1.16f, -.6f)),
                    new Rod(new(0, .9f, .44f), new(0, .76f, .57f), .035f, .06f),
                    new Rod(new(0, .76f, .57f), new(0, .36f, .6f), .06f, .015f),
                ])
            ),
            // Bridle and reins
            model.Of(
                "darkleather",
                new Group([
                    new Ring(.066f, .012f).At(0, 1.085f, -.69f, lean: -58),
                    new Mirrored(new Rod(new(.07f, 1.08f, -.68f), new(.15f, 1, -.24f), .009f)),
                ])
            ),
        };
        // The blanket is a thin shell, wider than the barrel but shorter (.28 against .4), so it
        // covers only the middle of the horse.
        if (cloth != "")
            parts.Add(model.Of("cloth:" + cloth, new Shell(Egg(.19f, .22f, .28f).At(0, .73f, .02f), .03f)));
        return new Group(parts);
    }
}
