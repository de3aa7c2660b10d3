namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The arrows and stones in flight. The battle library has already decided whom they kill, but the victims fall only
/// when they are hit.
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
    const float ChestHeight = 0.26f;

    /// <summary>Longest random delay of a shot in seconds, so that the soldiers don't all shoot at once.</summary>
    const float MaxShotDelay = 0.35f;

    /// <summary>How far to the left or right of its target an arrow can land.</summary>
    const float MaxMissDistance = 0.3f;

    /// <summary>How long an arrow sticks in the ground.</summary>
    const float MaxStuckSeconds = 2.5f;

    /// <summary>Seconds that a killed figure stays standing at most while it waits for the arrow.</summary>
    const float MaxDyingSeconds = 1.5f;

    // Stones fly slower and higher than arrows, and raise dust where they land.
    const float StoneSpeed = 5;
    const float StoneRise = 0.3f;
    const float StoneScale = 0.9f;

    const int StoneDustClouds = 12;

    /// <summary>An arrow or a stone in flight.</summary>
    struct Shot
    {
        public bool IsStone;
        public SceneObject Arrow;

        /// <summary>The soldier who is hit; null if the shot misses.</summary>
        public Soldier? Target;

        /// <summary>The id of the figure that shot.</summary>
        public int Archer;
        public Vector3 From;
        public Vector3 To;

        /// <summary>
        /// The share of the distance that the arrow has covered. Below 0 it has not been shot yet, and from 1 on it
        /// sticks in the ground.
        /// </summary>
        public float Progress;

        public float Length;

        public readonly float Speed => IsStone ? StoneSpeed : ArrowSpeed;
    }

    readonly List<Shot> shoots = [];
    readonly List<(int Killer, Actor Dead, float RemainingSeconds)> deads = [];
    readonly Stack<SceneObject> idleArrows = new();
    readonly Sprite? arrowPicture = Helper.Asset.LoadAsset<Sprite>(Folder + "Arrow");
    readonly Sprite? stonePicture = Helper.Asset.LoadAsset<Sprite>(Folder + "Stone");

    /// <summary>
    /// Makes the standing soldiers of the attacking figure shoot at soldiers of the enemy figure. Shots over a very
    /// short distance aren't shown.
    /// </summary>
    public void AddShoot(Actor attacker, Actor enemy, Transform parent)
    {
        var isStone = attacker.ThrowsStones;
        if ((isStone ? stonePicture : arrowPicture) is not { } picture)
            return;
        foreach (var archer in attacker.Soldiers)
        {
            if (!archer.IsStanding || enemy.GetRandomSoldier() is not { } target)
                continue;
            var missOffset =
                new Vector3(GameLoop.Random.NextSingle() - 0.5f, (GameLoop.Random.NextSingle() - 0.5f) / 2, 0)
                * (2 * MaxMissDistance);
            var from = archer.ShowPosition + new Vector3(0, ChestHeight * archer.ShowScale, 0);
            var to = target.ShowPosition + missOffset;
            var isHit = missOffset.X * missOffset.X < MaxMissDistance * MaxMissDistance / 4;
            if (isHit)
                to = target.ShowPosition + new Vector3(0, ChestHeight * target.ShowScale, 0);
            var length = Vector2.Distance(new(from.X, from.Y), new(to.X, to.Y));
            if (length < 1)
                continue;
            var arrow = TakeArrow(parent, picture, archer.ShowScale * (isStone ? StoneScale : ArrowScale));
            var shot = new Shot
            {
                IsStone = isStone,
                Arrow = arrow,
                Target = isHit ? target : null,
                Archer = attacker.Id,
                From = from,
                To = to,
                Length = length,
            };
            shot.Progress = -GameLoop.Random.NextSingle() * MaxShotDelay * shot.Speed / length;
            shoots.Add(shot);
        }
    }

    SceneObject TakeArrow(Transform parent, Sprite picture, float scale)
    {
        if (!idleArrows.TryPop(out var arrow))
        {
            arrow = new SceneObject("Arrow", parent) { Layer = Layers.Of(FightScene.Layer) };
            arrow.Add<SpriteRenderer>();
        }
        var renderer = arrow.Get<SpriteRenderer>()!;
        renderer.Sprite = picture;
        renderer.SortingLayer = "Effect";
        arrow.Transform.LocalScale = new(scale);
        arrow.SetActive(false);
        return arrow;
    }

    /// <summary>Keeps a killed figure standing until the fatal arrow reaches it.</summary>
    /// <returns>False if no such arrow is on its way, so that the figure must fall now.</returns>
    public bool AddDeceased(int killer, Actor dead)
    {
        foreach (var shot in shoots)
            if (shot.Archer == killer && shot.Progress < 1)
            {
                deads.Add((killer, dead, MaxDyingSeconds));
                return true;
            }
        return false;
    }

    /// <summary>Cancels the death of a figure that was revived before the fatal arrow arrived.</summary>
    public void CancelDeath(Actor revived) => deads.RemoveAll(dying => dying.Dead == revived);

    /// <param name="seconds">Seconds of battle time since the last call.</param>
    public void Update(float seconds)
    {
        for (var i = shoots.Count - 1; i >= 0; i--)
        {
            var shot = shoots[i];
            var wasFlying = shot.Progress < 1;
            shot.Progress += wasFlying ? seconds * shot.Speed / shot.Length : seconds / MaxStuckSeconds;
            shoots[i] = shot;
            if (wasFlying && shot.Progress >= 1)
                HitTarget(shot);
            if (shot.Progress >= 2 || shot.Progress >= 1 && shot.Target is not null)
                ReturnArrow(i);
            else if (shot.Progress is >= 0 and < 1)
                MoveArrow(shot);
        }
        for (var i = deads.Count - 1; i >= 0; i--)
        {
            var (killer, dead, remainingSeconds) = deads[i];
            remainingSeconds -= seconds;
            deads[i] = (killer, dead, remainingSeconds);
            if (remainingSeconds <= 0)
                Kill(i);
        }
    }

    void HitTarget(Shot shot)
    {
        shot.Target?.ShowHit();
        if (shot.IsStone)
            shot.Target?.RaiseDust(StoneDustClouds);
        shot.Arrow.Get<SpriteRenderer>()!.SortingLayer = "Low";
        for (var i = deads.Count - 1; i >= 0; i--)
            if (deads[i].Killer == shot.Archer)
                Kill(i);
    }

    void Kill(int index)
    {
        var dead = deads[index].Dead;
        deads.RemoveAt(index);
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

    void ReturnArrow(int index)
    {
        shoots[index].Arrow.SetActive(false);
        idleArrows.Push(shoots[index].Arrow);
        shoots.RemoveAt(index);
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
        var distance = shot.To - shot.From;
        // The arrow flies along a parabola, and is highest in the middle of its way.
        var height = 4 * (shot.IsStone ? StoneRise : ArrowRise) * shot.Length;
        shot.Arrow.Transform.Position =
            shot.From + distance * shot.Progress + new Vector3(0, height * shot.Progress * (1 - shot.Progress), 0);
        var climb = distance.Y + height * (1 - 2 * shot.Progress);
        shot.Arrow.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(climb, distance.X));
    }
}
