/*
 * Builds a new tree of scene objects on each call, using the shared sheet or, for the arrow and
 * the words of results, a picture of its own. Find chooses the method by path. Fights, standoffs
 * and results hang below an upright child; the march dust, arrow, stone and burst have none. What
 * must cover the armies goes through PutAboveArmies last, because the helpers first set the normal
 * effects layer. A method returns null if the picture it can't do without is missing.
 */
namespace Ordovan.GameLogic.Scene.World;

// The templates for armies: the dust of their marches, their fights and what they shoot.
static partial class EffectTemplates
{
    /// <summary>
    /// Creates the dust behind a marching army. It is attached to the soldiers, who are upright already.
    /// </summary>
    static SceneObject? CreateMarchDust()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var road = new SceneObject("Road");
        var clouds = AddParticles(
            road,
            "Dust",
            sprites["glow"],
            new()
            {
                Rate = 12,
                Loop = true,
                Life = new(0.8f, 1.5f),
                Radius = 0.2f,
                Direction = 90,
                Spread = 60,
                Speed = new(0.02f, 0.1f),
                Size = new(0.4f, 0.6f),
                EndSize = 1.8f,
                Colors = [(0, dust with { A = 0 }), (0.3f, dust with { A = 0.6f }), (1, dust with { A = 0 })],
            }
        );
        // Each puff stays at its place in the world once it is born, so the dust trails behind.
        // Otherwise the cloud would move along with the soldiers.
        clouds.InWorld = true;
        return road;
    }

    static SceneObject? CreateFight()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var fight = new SceneObject("Fight");
        var root = AddUpright(fight);
        var clouds = AddDust(root, sprites["glow"], rate: 22);
        var blades = new SceneObject("Blades", root.Transform) { Layer = Regin.UILayer };
        blades.Transform.LocalPosition = new(0, 0.5f, 0);
        AddSprite(blades, sprites["swords"], unitsPerPixel: 0.0026f);
        // Comes after AddSprite, which adds the renderer that is fetched here, and replaces the
        // effects layer that both helpers have set.
        PutAboveArmies(clouds, blades.Get<SpriteRenderer>()!);
        return fight;
    }

    /// <summary>
    /// Creates the picture of a fight that has paused: swords over a glow like that of a camp fire, with the last
    /// smoke.
    /// </summary>
    static SceneObject? CreateStandoff()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var standoff = new SceneObject("Standoff");
        var root = AddUpright(standoff);
        // A rate of 1.5 with a fixed life of 2 keeps about three glows alive at once. Each fades
        // in and out at a different moment, so together they flicker softly without going dark.
        var glow = AddParticles(
            root,
            "Glow",
            sprites["glow"],
            new()
            {
                Rate = 1.5f,
                Loop = true,
                Life = new(2, 2),
                Size = new(1.1f, 1.1f),
                EndSize = 1.3f,
                Colors = [(0, flame with { A = 0 }), (0.5f, flame with { A = 0.7f }), (1, ember with { A = 0 })],
            }
        );
        var blades = new SceneObject("Blades", root.Transform) { Layer = Regin.UILayer };
        glow.Transform.LocalPosition = blades.Transform.LocalPosition = new(0, 0.5f, 0);
        AddSprite(blades, sprites["swords"], unitsPerPixel: 0.0032f);
        PutAboveArmies(AddDust(root, sprites["glow"], rate: 9), glow, blades.Get<SpriteRenderer>()!);
        return standoff;
    }

    /// <summary>Adds the dust over a field where armies fight.</summary>
    static Particles AddDust(SceneObject field, Sprite picture, float rate) =>
        AddParticles(
            field,
            "Dust",
            picture,
            new()
            {
                Rate = rate,
                Loop = true,
                Life = new(0.6f, 1.2f),
                Radius = 0.34f,
                Direction = 90,
                Spread = 80,
                Speed = new(0.05f, 0.25f),
                Size = new(0.25f, 0.45f),
                EndSize = 1.8f,
                Colors = [(0, dust with { A = 0 }), (0.3f, dust with { A = 0.6f }), (1, dust with { A = 0 })],
            }
        );

    /// <summary>Creates the picture for the result of a battle, with the same word as in the reports.</summary>
    static SceneObject? CreateResult(string picture)
    {
        // Without the word there is nothing to show, so the result is null. A missing sheet,
        // checked further down, costs only the shade.
        if (Assets.Load<Texture>(ResourceDefine.LanguageTexPath + picture) is not { } texture)
            return null;
        var result = new SceneObject("Result");
        var word = new SceneObject("Word", AddUpright(result).Transform) { Layer = Regin.UILayer };
        word.Transform.LocalPosition = new(0, 0.5f, 0);
        AddSprite(
            word,
            new() { Texture = texture, Area = new(0, 0, texture.Width, texture.Height) },
            unitsPerPixel: 0.0021f
        );
        PutAboveArmies(word.Get<SpriteRenderer>()!);
        if (!TryGetSprites(out var sprites))
            return result;
        // Put a dark patch behind the word, because gold is hard to read on bright grass.
        var shade = new SceneObject("Shade", word.Transform.Parent) { Layer = Regin.UILayer };
        shade.Transform.LocalPosition = word.Transform.LocalPosition;
        shade.Transform.LocalScale = new(2.4f, 1, 1);
        // Makes a new sprite from the glow's texture and area, because AddSprite writes the size
        // into the sprite it is given. The sheet's own glow, which the particles use, stays as it
        // is.
        AddSprite(
            shade,
            new() { Texture = sprites["glow"].Texture, Area = sprites["glow"].Area },
            unitsPerPixel: 0.02f
        );
        var shadeRenderer = shade.Get<SpriteRenderer>()!;
        shadeRenderer.Color = new(0.03f, 0.05f, 0.09f);
        shadeRenderer.SortingLayer = "High";
        // One step below the word, 399 against 400. The layer must be the word's too, since the
        // order only decides between pictures of the same layer.
        shadeRenderer.SortingOrder = AboveArmies - 1;
        return result;
    }

    static SceneObject? CreateArrow()
    {
        // The arrow doesn't need the sheet. It also bypasses AddSprite, so its size comes from the
        // sprite's own PixelsPerUnit and the scale of 0.2 below.
        if (Assets.Load<Sprite>("Prefabs/Map/Missiles/Arrow") is not { } picture)
            return null;
        var arrow = new SceneObject("Arrow") { Layer = Regin.UILayer };
        var renderer = arrow.Add<SpriteRenderer>();
        renderer.Sprite = picture;
        renderer.SortingLayer = "High";
        PutAboveArmies(renderer);
        arrow.Transform.LocalScale = new(0.2f);
        var flight = arrow.Add<ShootWorldMapGravity>();
        flight.Speed = 1.6f;
        flight.Gravity = -3;
        return arrow;
    }

    static SceneObject? CreateStone()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var stone = new SceneObject("Stone") { Layer = Regin.UILayer };
        AddSprite(stone, sprites["stone"], unitsPerPixel: 0.0032f);
        var trail = AddParticles(
            stone,
            "Trail",
            sprites["glow"],
            new()
            {
                Rate = 40,
                Loop = true,
                Life = new(0.3f, 0.5f),
                Spread = 180,
                Speed = new(0, 0.1f),
                Size = new(0.16f, 0.26f),
                EndSize = 0.3f,
                Colors = [(0, dust with { A = 0.5f }), (1, dust with { A = 0 })],
            }
        );
        // Leaves the puffs where the stone has been, which draws its path. With a rate of 40 and a
        // life of 0.3 to 0.5, about 16 are visible at a time.
        trail.InWorld = true;
        return stone;
    }

    static SceneObject? CreateBurst()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        // Must outlast the slowest dust, or it would vanish in mid-air: 0.2 of emission plus a
        // life of up to 1.7 makes 1.9, which leaves a reserve of 0.6.
        const float seconds = 2.5f;
        var burst = new SceneObject("Burst") { Layer = Regin.UILayer };
        burst.Add<DelayDestroySelf>().Delay = seconds;
        AddParticles(
            burst,
            "Dust",
            sprites["glow"],
            new()
            {
                Burst = 26,
                Duration = 0.2f,
                Life = new(0.8f, 1.7f),
                Radius = 0.16f,
                Direction = 90,
                Spread = 80,
                Speed = new(0.2f, 1),
                Pull = new(0, -0.3f),
                Size = new(0.4f, 0.8f),
                EndSize = 1.9f,
                Colors = [(0, dust), (0.3f, dust), (1, dust with { A = 0 })],
            }
        );
        // The strong pull makes the pieces fall back while the dust still hangs in the air. One
        // thrown straight up at 2.4 against a pull of 5 turns after 0.48 and is back at its
        // starting height after 0.96, just within the longest life of 1.
        AddParticles(
            burst,
            "Rubble",
            sprites["rubble"],
            new()
            {
                Burst = 12,
                Duration = 0.2f,
                Life = new(0.6f, 1),
                Direction = 90,
                Spread = 50,
                Speed = new(1, 2.4f),
                Pull = new(0, -5),
                Size = new(0.07f, 0.16f),
                Turn = new(0, 360),
                Spin = new(-300, 300),
                Colors = [(0, Colors.White), (0.8f, Colors.White), (1, new(1, 1, 1, 0))],
            }
        );
        return burst;
    }
}
