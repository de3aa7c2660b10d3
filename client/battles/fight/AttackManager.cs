namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The arrows and stones in flight. The library has already decided whom they kill, but the victims fall only when they
/// are hit.
/// </summary>
public sealed class AttackManager
{
    const string Folder = "Prefabs/Map/Missiles/";

    /// <summary>An arrow's speed in units per second.</summary>
    const float ArrowSpeed = 9;

    /// <summary>How high an arrow rises per unit of distance.</summary>
    const float ArrowRise = 0.22f;

    const float ArrowScale = 0.5f;

    /// <summary>The height at which a bow is held and a soldier is hit, in the scale of a figure.</summary>
    const float Chest = 0.26f;

    /// <summary>
    /// Longest random delay of a shot in seconds, so that the soldiers don't all shoot at the same moment.
    /// </summary>
    const float MaxShotDelay = 0.35f;

    /// <summary>The largest distance from its target at which an arrow can land.</summary>
    const float MaxMissDistance = 0.3f;

    /// <summary>How long an arrow sticks in the ground.</summary>
    const float StuckSeconds = 2.5f;

    /// <summary>Seconds that a killed figure stays standing at most while it waits for the arrow.</summary>
    const float DeadSeconds = 1.5f;

    // Stones fly slower and higher than arrows, and raise dust where they land.
    const float StoneSpeed = 5;
    const float StoneRise = 0.3f;
    const float StoneScale = 0.9f;

    const int StoneDust = 12;

    struct Shot
    {
        public bool IsStone;
        public SceneObject Arrow;
        public Soldier? Target;
        public int Archer;
        public Vector3 From;
        public Vector3 To;

        /// <summary>
        /// The share of the distance that the arrow has covered. Below 0 it has not been shot yet, and from 1 on it
        /// sticks in the ground.
        /// </summary>
        public float Flown;

        public float Length;
    }

    readonly List<Shot> shoots = [];
    readonly List<(int Killer, Actor Dead, float Waits)> deads = [];
    readonly Stack<SceneObject> idleArrows = new();
    readonly Sprite? arrows = Helper.Asset.LoadAsset<Sprite>(Folder + "Arrow");
    readonly Sprite? stones = Helper.Asset.LoadAsset<Sprite>(Folder + "Stone");

    /// <summary>Makes all soldiers of the attacking figure shoot at soldiers of the enemy figure.</summary>
    public void AddShoot(Actor attacker, Actor enemy, Transform parent)
    {
        var isStone = attacker.ThrowsStones;
        if ((isStone ? stones : arrows) is not { } picture)
            return;
        foreach (var archer in attacker.Soldiers)
        {
            if (!archer.IsStanding || enemy.GetRandomSoldier() is not { } target)
                continue;
            var aside =
                new Vector3(GameLoop.Random.NextSingle() - 0.5f, (GameLoop.Random.NextSingle() - 0.5f) / 2, 0)
                * (2 * MaxMissDistance);
            var from = archer.ShowPosition + new Vector3(0, Chest * archer.ShowScale, 0);
            var to = target.ShowPosition + aside;
            var isHit = aside.X * aside.X < MaxMissDistance * MaxMissDistance / 4;
            if (isHit)
                to = target.ShowPosition + new Vector3(0, Chest * target.ShowScale, 0);
            var length = Vector2.Distance(new(from.X, from.Y), new(to.X, to.Y));
            if (length < 1)
                continue;
            var arrow = TakeArrow(parent, picture, archer.ShowScale * (isStone ? StoneScale : ArrowScale));
            shoots.Add(
                new()
                {
                    IsStone = isStone,
                    Arrow = arrow,
                    Target = isHit ? target : null,
                    Archer = attacker.Id,
                    From = from,
                    To = to,
                    Length = length,
                    Flown = -GameLoop.Random.NextSingle() * MaxShotDelay * ArrowSpeed / length,
                }
            );
        }
    }

    SceneObject TakeArrow(Transform parent, Sprite picture, float scale)
    {
        if (!idleArrows.TryPop(out var arrow))
        {
            arrow = new SceneObject("Arrow", parent) { Layer = Layers.Of(FightScene.Layer) };
            arrow.Add<SpriteRenderer>();
        }
        var shown = arrow.Get<SpriteRenderer>()!;
        (shown.Sprite, shown.SortingLayer) = (picture, "Effect");
        arrow.Transform.LocalScale = new(scale);
        arrow.SetActive(false);
        return arrow;
    }

    /// <summary>Keeps a killed figure standing until the fatal arrow reaches it.</summary>
    /// <returns>False if no such arrow is on its way, so that the figure must fall now.</returns>
    public bool AddDeceased(int killer, Actor dead)
    {
        foreach (var shot in shoots)
            if (shot.Archer == killer && shot.Flown < 1)
            {
                deads.Add((killer, dead, DeadSeconds));
                return true;
            }
        return false;
    }

    /// <summary>Cancels the death of a figure that was revived before the fatal arrow arrived.</summary>
    public void CancelDeath(Actor risen) => deads.RemoveAll(waiting => waiting.Dead == risen);

    /// <param name="seconds">Seconds of battle time since the last call.</param>
    public void Update(float seconds)
    {
        for (var at = shoots.Count - 1; at >= 0; at--)
        {
            var shot = shoots[at];
            var wasFlying = shot.Flown < 1;
            shot.Flown += wasFlying
                ? seconds * (shot.IsStone ? StoneSpeed : ArrowSpeed) / shot.Length
                : seconds / StuckSeconds;
            shoots[at] = shot;
            if (wasFlying && shot.Flown >= 1)
                HitTarget(shot);
            if (shot.Flown >= 2 || shot.Flown >= 1 && shot.Target is not null)
                ReturnArrow(at);
            else if (shot.Flown is >= 0 and < 1)
                MoveArrow(shot);
        }
        for (var at = deads.Count - 1; at >= 0; at--)
        {
            var (killer, dead, waits) = deads[at];
            deads[at] = (killer, dead, waits - seconds);
            if (waits <= seconds)
                Kill(at);
        }
    }

    void HitTarget(Shot shot)
    {
        shot.Target?.ShowHit();
        if (shot.IsStone)
            shot.Target?.RaiseDust(StoneDust);
        shot.Arrow.Get<SpriteRenderer>()!.SortingLayer = "Low";
        for (var at = deads.Count - 1; at >= 0; at--)
            if (deads[at].Killer == shot.Archer)
                Kill(at);
    }

    void Kill(int at)
    {
        var dead = deads[at].Dead;
        deads.RemoveAt(at);
        dead.Dead();
    }

    /// <summary>
    /// Removes all arrows at the end of the fight, so that none stays in the air. Killed figures that were waiting for
    /// their arrow fall now.
    /// </summary>
    public void RemoveArrows()
    {
        while (deads.Count > 0)
            Kill(deads.Count - 1);
        while (shoots.Count > 0)
            ReturnArrow(shoots.Count - 1);
    }

    void ReturnArrow(int at)
    {
        shoots[at].Arrow.SetActive(false);
        idleArrows.Push(shoots[at].Arrow);
        shoots.RemoveAt(at);
    }

    /// <summary>Forgets all arrows. Their scene objects are destroyed together with the battle.</summary>
    public void Clear()
    {
        shoots.Clear();
        deads.Clear();
        idleArrows.Clear();
    }

    static void MoveArrow(Shot shot)
    {
        shot.Arrow.SetActive(true);
        var way = shot.To - shot.From;
        var height = 4 * (shot.IsStone ? StoneRise : ArrowRise) * shot.Length;
        shot.Arrow.Transform.Position =
            shot.From + way * shot.Flown + new Vector3(0, height * shot.Flown * (1 - shot.Flown), 0);
        var climb = way.Y + height * (1 - 2 * shot.Flown);
        shot.Arrow.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(climb, way.X));
    }
}
