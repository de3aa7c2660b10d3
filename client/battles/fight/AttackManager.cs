namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>Arrows in the air. They only show what the library has decided already.</summary>
public sealed class AttackManager
{
    const string Picture = "Prefabs/Map/Soldier/Arrow";
    /// <summary>Units a second, and how high an arrow rises on a way of one unit.</summary>
    const float ArrowSpeed = 8, Rise = 0.16f, ArrowScale = 0.6f;
    /// <summary>Where a bow is held, in the scale of its figure.</summary>
    const float Chest = 0.26f;

    struct Shot
    {
        public SceneObject Arrow;
        public Vector3 From, To;
        public float Flown, Length;
    }

    readonly List<Shot> shoots = [];
    readonly Stack<SceneObject> quiver = new();
    readonly Sprite? picture = Helper.Asset.LoadAsset<Sprite>(Picture);

    public void AddShoot(Actor archer, Actor target, Transform parent)
    {
        if (picture is null) return;
        var (from, to) = (archer.ShowPosition + new Vector3(0, Chest * archer.ShowScale, 0), target.ShowPosition + new Vector3(0, Chest * target.ShowScale, 0));
        var length = Vector2.Distance(new(from.X, from.Y), new(to.X, to.Y));
        if (length < 1) return;
        if (!quiver.TryPop(out var arrow))
        {
            arrow = new SceneObject("Arrow", parent) { Layer = Layers.Of(FightScene.Layer) };
            var shown = arrow.Add<SpriteRenderer>();
            (shown.Sprite, shown.SortingLayer) = (picture, "Normal");
        }
        arrow.Transform.LocalScale = new(archer.ShowScale * ArrowScale);
        arrow.SetActive(true);
        shoots.Add(new() { Arrow = arrow, From = from, To = to, Length = length });
        Place(shoots[^1]);
    }

    /// <param name="seconds">Of the fight.</param>
    public void Update(float seconds)
    {
        for (var at = shoots.Count - 1; at >= 0; at--)
        {
            var shot = shoots[at];
            shot.Flown += seconds * ArrowSpeed / shot.Length;
            if (shot.Flown < 1)
            {
                shoots[at] = shot;
                Place(shot);
                continue;
            }
            Land(at);
        }
    }

    /// <summary>None hangs in the air when the fight ends.</summary>
    public void LandAll()
    {
        while (shoots.Count > 0) Land(shoots.Count - 1);
    }

    void Land(int at)
    {
        shoots[at].Arrow.SetActive(false);
        quiver.Push(shoots[at].Arrow);
        shoots.RemoveAt(at);
    }

    /// <summary>The arrows themselves go with the battle that they were shot in.</summary>
    public void Clear()
    {
        shoots.Clear();
        quiver.Clear();
    }

    static void Place(Shot shot)
    {
        var (way, height) = (shot.To - shot.From, 4 * Rise * shot.Length);
        shot.Arrow.Transform.Position = shot.From + way * shot.Flown + new Vector3(0, height * shot.Flown * (1 - shot.Flown), 0);
        var climb = way.Y + height * (1 - 2 * shot.Flown);
        shot.Arrow.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(climb, way.X));
    }
}
