namespace ArtTool.Models;

/// <summary>
/// Boats and small ships that are seen from far away. <see cref="Ships"/> has those that are seen from near, and <see
/// cref="Placing"/> explains the measures.
/// </summary>
static class Boats
{
    static Shape Hull(ModelBuilder model)
    {
        var hollow = new Group([Egg(.4f, .38f, 1.3f).At(0, .08f, 0), new Block(new(3, 2, 4)).At(0, .12f, 0)]);
        // Boards over the bottom, two benches, and a small deck at each end.
        Shape Board(float y, float z, float length) =>
            new Intersection(Egg(.45f, .48f, 1.44f), new Block(new(1, .04f, length)).At(0, y, z));
        return new Group([
            model.Of("wood", new Difference(Egg(.5f, .5f, 1.5f), hollow), 0, .3f, 0),
            model.Of(
                "cutwood",
                new Group([
                    Board(-.24f, 0, 3),
                    Board(-.02f, -.5f, .2f),
                    Board(-.02f, .5f, .2f),
                    Board(.04f, -1.2f, .7f),
                    Board(.04f, 1.2f, .7f),
                ]),
                0,
                .3f,
                0
            ),
        ]);
    }

    /// <summary>
    /// Returns a boat with one mast. Its square sail is turned, so that it can also be seen from the side of the boat.
    /// </summary>
    public static Shape Boat(ModelBuilder model, string sailMaterial)
    {
        const float sailHeight = 1.15f;
        const float sailTurn = 55;
        return new Group([
            Hull(model),
            model.Of("beam", new Cone(.05f, .035f, 2.2f)),
            model.Of("beam", new Rod(new(-.68f, 0, 0), new(.68f, 0, 0), .03f)).At(0, 1.95f, 0, turn: sailTurn),
            model
                .Of(sailMaterial, FillWithWind(new Block(new(1.2f, sailHeight, .08f), .03f), sailHeight))
                .At(0, .78f, 0, turn: sailTurn),
        ]);
    }

    /// <summary>Returns a ship with two masts and square sails, striped in the colour of the trim.</summary>
    public static Shape Ship(ModelBuilder model, string sailMaterial, string trim, string flag)
    {
        var parts = new List<Shape>
        {
            Hull(model),
            model.Of("darkwood", new Block(new(.62f, .3f, .5f), .03f), 0, .32f, 1),
            model.Of("beam", new Rod(new(0, .4f, -1.3f), new(0, .75f, -2), .03f)),
        };
        foreach (var (z, size) in new[] { (-.45f, 1f), (.55f, .8f) })
        {
            parts.Add(model.Of("beam", new Cone(.045f, .03f, 2.5f * size), 0, .1f, z));
            parts.Add(
                model.Of("beam", new Rod(new(-.72f * size, 2.15f * size, z), new(.72f * size, 2.15f * size, z), .025f))
            );
            for (var stripe = 0; stripe < 5; stripe++)
            {
                var cloth = new Block(new(.27f * size, 1.35f * size, .03f)).At((stripe - 2) * .265f * size, 0, 0);
                parts.Add(
                    model.Of(
                        stripe % 2 == 0 ? sailMaterial : trim,
                        FillWithWind(cloth, 1.35f * size),
                        0,
                        .78f * size,
                        z - .06f
                    )
                );
            }
        }
        parts.Add(Things.Banner(model, flag, .7f).At(0, 2.4f, -.45f, turn: 90));
        return new Group(parts);
    }

    /// <summary>Returns a sail full of wind, which bulges most in the middle.</summary>
    static Shape FillWithWind(Shape cloth, float height) => new Billowing(cloth, .3f, p =>
        {
            var heightBulge = p.Y * (Simd.Of(height) - p.Y) * Simd.Of(.5f);
            var widthBulge = (Simd.Of(.45f) - p.X * p.X) * Simd.Of(.25f);
            return (heightBulge + widthBulge) * Simd.Of(-1);
        });
}
