/*
 * Maps the path of an effect to a method that builds it in code. Find only returns that method;
 * the objects come into being when the caller invokes it, and each call builds new ones. The
 * Create methods first fetch the sprites they need and return null if these are missing, then
 * assemble the tree with AddUpright, AddSprite and AddParticles. These last two put their pictures
 * on the normal effects layer, so a method that wants another layer or order must set it
 * afterwards.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The templates of effects on the map, such as shields, fire, building sites, fights and catapult stones. Most are
/// made from the pictures of the effects' sheet.
/// </summary>
static partial class EffectTemplates
{
    public const string Sheet = "Prefabs/Map/UIAtlas/Effects";

    /// <summary>The number of the glint's pixels in one unit of the world.</summary>
    const float GlintPixelsPerUnit = 200;

    public static string GlintPath { get; } = ResourceDefine.WorldMap_Effect_Path + "Effect_Glint";
    public static string OreGlintPath { get; } = ResourceDefine.WorldMap_Effect_Path + "Effect_OreGlint";

    /// <summary>
    /// The fourth number is the opacity, which is full where it is left out. Many styles replace it
    /// through "with", so a change here doesn't reach them: the 0.4 of dust shows in CreateBurst,
    /// while marches and fights use 0.6.
    /// </summary>
    static readonly Color bright = new(1, 1, 0.86f);
    static readonly Color flame = new(1, 0.9f, 0.5f, 0.95f);
    static readonly Color ember = new(1, 0.36f, 0.08f, 0.85f);
    static readonly Color smoke = new(0.16f, 0.15f, 0.15f, 0.42f);
    static readonly Color dust = new(0.74f, 0.68f, 0.58f, 0.4f);

    /// <summary>
    /// Returns null for an unknown path, and the method found can itself return null. The paths are
    /// compared in "when" clauses because some, such as GlintPath, are properties and can't serve
    /// as constant patterns. CreateResult is wrapped in a lambda because it needs the name of its
    /// picture.
    /// </summary>
    public static Func<object?>? Find(string path) =>
        path switch
        {
            _ when path == ResourceDefine.EffectsUIPath + "Effect_Build_AvoidWar" => CreateShield,
            _ when path == ResourceDefine.EffectsUIPath + "Effect_Build_OnFire" => CreateFire,
            _ when path == ResourceDefine.EffectsUIPath + "Effect_AllianceBuild"
                    || path == ResourceDefine.EffectsUIPath + "Effect_PersonalBuild" => CreateSite,
            _ when path == ResourceDefine.EffectsUIPath + "Effect_Army_Attack" => CreateFight,
            _ when path == ResourceDefine.EffectsUIPath + "Ani_Battle_DrawWaitting" => CreateStandoff,
            _ when path == ResourceDefine.EffectsUIPath + "Effect_Army_OnRoad2_1" => CreateMarchDust,
            _ when path == ResourceDefine.BattleFlagEffectsPath + "Ani_Battle_Win" => () => CreateResult("ivictory"),
            _ when path == ResourceDefine.BattleFlagEffectsPath + "Ani_Battle_Lose" => () => CreateResult("idefeat"),
            _ when path == ResourceDefine.BattleFlagEffectsPath + "Ani_Battle_draw" => () => CreateResult("idraw"),
            _ when path == ResourceDefine.EffectSkillPathNew + "Effect_Skill_Catapult01" => CreateStone,
            _ when path == ResourceDefine.EffectSkillPathNew + "Effect_Skill_Catapult02" => CreateBurst,
            _ when path == ResourceDefine.WorldMap_Effect_Path + "Effect_Arrow" => CreateArrow,
            _ when path == GlintPath => CreateGlint,
            _ when path == OreGlintPath => CreateOreGlint,
            _ when path == WeatherManager.SunnyPath => CreateSunlight,
            _ => null,
        };

    static SceneObject? CreateShield()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var shield = new SceneObject("Shield");
        var dome = AddUpright(shield);
        // The dome's units are those of the world, which are larger than the root's by PlaneUnits,
        // so the size of a pixel is divided by that factor.
        AddSprite(dome, sprites["shield"], MapSprites.UnitsPerCityPixel / WorldMapScene.PlaneUnits);
        // Draw the shield above all castles, but below all names.
        var picture = dome.Get<SpriteRenderer>()!;
        picture.SortingLayer = LayerSetting.GetRenderLayerName(LayerSetting.Labels);
        picture.SortingOrder = short.MaxValue;
        return shield;
    }

    static SceneObject? CreateFire()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var fire = new SceneObject("Fire");
        var root = AddUpright(fire);
        AddSmoke(root, sprites["glow"]);
        foreach (
            var (x, y, size) in new (float, float, float)[]
            {
                (-0.42f, 0.2f, 0.8f),
                (0.3f, 0.34f, 1),
                (0.02f, 0.02f, 0.7f),
            }
        )
        {
            // The third number scales both the area where flames are born and their size. For 0.7
            // the radius is 0.091 and the size 0.294 to 0.504, so a smaller fire is also narrower.
            var flames = AddParticles(
                root,
                "Flames",
                sprites["glow"],
                new()
                {
                    Rate = 34,
                    Loop = true,
                    Life = new(0.45f, 1),
                    Radius = 0.13f * size,
                    Direction = 90,
                    Spread = 14,
                    Speed = new(0.3f, 0.75f),
                    Size = new(0.42f * size, 0.72f * size),
                    EndSize = 0.25f,
                    Colors = [(0, flame with { A = 0 }), (0.12f, flame), (0.5f, ember), (1, ember with { A = 0 })],
                }
            );
            flames.Transform.LocalPosition = new(x, y, 0);
        }
        return fire;
    }

    /// <summary>Creates the gold in a rock, which glints in the sun at changing places.</summary>
    static SceneObject? CreateGlint()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var glint = new SceneObject("Glint");
        var sparks = AddParticles(
            AddUpright(glint),
            "Sparks",
            sprites["glow"],
            new()
            {
                Rate = 4,
                Loop = true,
                Life = new(0.35f, 0.8f),
                Radius = 0.1f,
                Size = new(0.24f, 0.42f),
                EndSize = 0.2f,
                Colors = [(0, bright with { A = 0 }), (0.3f, bright), (1, flame with { A = 0 })],
            }
        );
        sparks.Transform.LocalPosition = new(-0.12f, -0.12f, 0);
        PutAboveArmies(sparks);
        return glint;
    }

    /// <summary>
    /// Creates two points of a rock that flash one after the other and then pause. The table of the land sets the
    /// speed.
    /// </summary>
    static SceneObject? CreateOreGlint()
    {
        // Both points need the same number of frames, or their rhythms would drift apart. The
        // first flashes in frames 0 to 4 and is empty for 23; the second waits 9, flashes in 9 to
        // 13 and is empty for 14. A delay above 23 would make the last count negative, and
        // Enumerable.Repeat would throw.
        const int frameCount = 28;
        if (!TryGetSprites(out var sprites))
            return null;
        var glint = new SceneObject("OreGlint");
        var root = AddUpright(glint);
        var emptySprite = new Sprite { Name = "nothing", Texture = sprites["glow"].Texture };
        // Grows and shrinks again: glint_1, glint_2, glint_3, glint_2, glint_1.
        Sprite[] flash = [.. "12321".Select(size => sprites[$"glint_{size}"])];
        foreach (var size in flash)
            size.PixelsPerUnit = GlintPixelsPerUnit;
        foreach (var (x, y, delay) in new (float, float, int)[] { (-0.06f, 0.24f, 0), (-0.11f, 0.15f, 9) })
        {
            var point = new SceneObject("Point", root.Transform) { Layer = Regin.UILayer };
            point.Transform.LocalPosition = new(x, y, 0);
            var picture = point.Add<SpriteRenderer>();
            picture.Sprite = emptySprite;
            picture.SortingLayer = LayerSetting.GetEffectRenderLayerName();
            point.Add<SpriteAnimation>().frames =
            [
                .. Enumerable.Repeat(emptySprite, delay),
                .. flash,
                .. Enumerable.Repeat(emptySprite, frameCount - delay - flash.Length),
            ];
        }
        return glint;
    }

    static void AddSmoke(SceneObject root, Sprite picture)
    {
        var cloud = AddParticles(
            root,
            "Smoke",
            picture,
            new()
            {
                Rate = 9,
                Loop = true,
                Life = new(1.8f, 3),
                Radius = 0.32f,
                Direction = 76,
                Spread = 9,
                Speed = new(0.4f, 0.7f),
                Size = new(0.4f, 0.7f),
                EndSize = 2.6f,
                Colors = [(0, smoke with { A = 0 }), (0.2f, smoke), (1, smoke with { A = 0 })],
            }
        );
        cloud.Transform.LocalPosition = new(0, 0.4f, 0);
    }

    /// <summary>
    /// Creates a building site. It isn't set upright here, because <see cref="BuildingSite"/> does that. The children
    /// T1 to T8 are the armies at work.
    /// </summary>
    static SceneObject? CreateSite()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var site = new SceneObject("Site");
        AddSprite(new("Scaffold", site.Transform), sprites["site"], MapSprites.UnitsPerPixel);
        for (var i = 1; i <= BuildingSite.MaxArmies; i++)
        {
            // Spreads the armies evenly over a flat ellipse around the scaffold, turned by 0.4
            // radians. With eight armies, the first has the angle 0.785 + 0.4 = 1.185 and stands
            // at about (62, 86).
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / BuildingSite.MaxArmies + 0.4f);
            var army = new SceneObject($"T{i}", site.Transform);
            army.Transform.LocalPosition = new(cos * 165, sin * 82 + 10, 0);
            // Goes through the four worker pictures in turn: T1 gets worker_2, T3 worker_4 and T4
            // worker_1.
            AddSprite(army, sprites[$"worker_{1 + i % 4}"], MapSprites.UnitsPerPixel * 1.15f);
        }
        return site;
    }

    /// <summary>
    /// The order within the layer "High". CreateResult also uses the step below it, for the shade
    /// behind the word.
    /// </summary>
    const int AboveArmies = 400;

    static void PutAboveArmies(params ReadOnlySpan<Renderer> pictures)
    {
        foreach (var picture in pictures)
        {
            picture.SortingLayer = "High";
            picture.SortingOrder = AboveArmies;
        }
    }

    static SceneObject? CreateSunlight()
    {
        if (!TryGetSprites(out var sprites))
            return null;
        var light = new SceneObject("Sunny") { Layer = Regin.UILayer };
        // Set up without AddSprite, so the sprite keeps the PixelsPerUnit that it has in the
        // sheet.
        var rays = light.Add<SpriteRenderer>();
        rays.Sprite = sprites["rays"];
        rays.SortingLayer = "High";
        light.Add<Sunlight>();
        return light;
    }

    /// <summary>
    /// An empty sheet counts as missing. After true, a single name can still be absent, and looking
    /// it up with the indexer would throw, so each name used here must exist in the sheet.
    /// </summary>
    static bool TryGetSprites(out Dictionary<string, Sprite> sprites) =>
        (sprites = MapSprites.GetSheet(Sheet)).Count > 0;

    /// <summary>Adds an upright child whose units are those of the world.</summary>
    static SceneObject AddUpright(SceneObject root) =>
        TileMap.AddUpright("Upright", root.Transform, WorldMapScene.PlaneUnits);

    /// <summary>Adds a sprite to an object.</summary>
    /// <param name="unitsPerPixel">The size of a pixel in units of the object.</param>
    static void AddSprite(SceneObject target, Sprite sprite, float unitsPerPixel)
    {
        // Changes the sprite itself and not just this use of it, so whatever shares the object
        // gets the same size. For example, 0.02 units per pixel become 50 pixels per unit. The
        // value must not be zero.
        sprite.PixelsPerUnit = 1 / unitsPerPixel;
        var picture = target.Add<SpriteRenderer>();
        picture.Sprite = sprite;
        picture.SortingLayer = LayerSetting.GetEffectRenderLayerName();
    }

    /// <summary>
    /// Places the particles at the parent's origin and returns the component, so that callers can
    /// move them, raise them above the armies or set InWorld.
    /// </summary>
    static Particles AddParticles(SceneObject parent, string name, Sprite picture, ParticleStyle style)
    {
        var particles = new SceneObject(name, parent.Transform) { Layer = Regin.UILayer }.Add<Particles>();
        particles.Sprite = picture;
        particles.Style = style;
        particles.SortingLayer = LayerSetting.GetEffectRenderLayerName();
        return particles;
    }
}
