namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// Dust under hooves and falling soldiers, and sparks where blades meet. The whole battlefield shares two particle
/// systems.
/// </summary>
public sealed class Dust
{
    const string PictureFolder = "Prefabs/Effects/Battle/";
    const float ChestHeight = 0.3f;

    static readonly Color sparkColor = new(1, 0.86f, 0.5f);

    /// <summary>
    /// The dust's colour on ground that isn't earth, by the value of the column EffectRunEffect in the table
    /// BattleTerrainType.
    /// </summary>
    static readonly Dictionary<string, Color> dustColors = new()
    {
        ["Sand"] = new(0.95f, 0.84f, 0.6f, 0.66f),
        ["Snow"] = new(0.92f, 0.95f, 1, 0.66f),
        ["Mud"] = new(0.45f, 0.4f, 0.31f, 0.5f),
    };

    readonly Particles dust;
    readonly Particles sparks;

    public Dust(Transform parent, string ground)
    {
        var dustColor = dustColors.GetValueOrDefault(ground, new(0.8f, 0.71f, 0.56f, 0.62f));
        dust = CreateParticles(
            parent,
            "Dust",
            "Low",
            new()
            {
                Life = new(0.5f, 1.1f),
                Radius = 0.12f,
                Direction = 90,
                Spread = 70,
                Speed = new(0.05f, 0.35f),
                Size = new(0.45f, 0.85f),
                EndSize = 2f,
                Colors = [(0, dustColor with { A = 0 }), (0.2f, dustColor), (1, dustColor with { A = 0 })],
            }
        );
        sparks = CreateParticles(
            parent,
            "Spark",
            "Effect",
            new()
            {
                Life = new(0.12f, 0.3f),
                Radius = 0.05f,
                Spread = 180,
                Speed = new(0.8f, 2.4f),
                Pull = new(0, -6),
                Size = new(0.05f, 0.11f),
                EndSize = 0.3f,
                Colors = [(0, new(1, 1, 0.9f)), (0.4f, sparkColor), (1, sparkColor with { A = 0 })],
            }
        );
    }

    static Particles CreateParticles(Transform parent, string picture, string layer, ParticleStyle style)
    {
        var particles = new SceneObject(picture, parent) { Layer = Layers.Of(FightScene.Layer) }.Add<Particles>();
        particles.Style = style;
        particles.InWorld = true;
        particles.SortingLayer = layer;
        particles.Sprite = Helper.Asset.LoadAsset<Sprite>(PictureFolder + picture);
        return particles;
    }

    /// <summary>Raises clouds of dust at a soldier's feet.</summary>
    /// <param name="position">The position of the feet in the battle's scene.</param>
    public void RaiseDust(Vector3 position, int clouds) => Emit(dust, position, clouds);

    /// <summary>Shows sparks in front of a soldier who was hit.</summary>
    /// <param name="scale">The scale of this soldier.</param>
    public void ThrowSparks(Vector3 position, float scale) =>
        Emit(sparks, position + new Vector3(0, ChestHeight * scale, 0), count: 5);

    /// <summary>Creates the shadow of a flying figure. It is destroyed together with the battle.</summary>
    public SceneObject CreateShadow()
    {
        var shadow = new SceneObject("Shadow", dust.Transform.Parent) { Layer = Layers.Of(FightScene.Layer) };
        var renderer = shadow.Add<SpriteRenderer>();
        renderer.Sprite = dust.Sprite;
        renderer.Color = new(0, 0, 0, 0.5f);
        renderer.SortingLayer = "Low";
        shadow.Transform.LocalScale = new(1.1f, 0.4f, 1);
        return shadow;
    }

    static void Emit(Particles particles, Vector3 position, int count)
    {
        particles.Transform.Position = position;
        particles.Burst(count);
    }
}
