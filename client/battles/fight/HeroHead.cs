namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The face and the hat of whoever leads a team, on the shoulders of a rider who has none of his own.</summary>
sealed class HeroHead
{
    public const string Sheet = "Prefabs/Map/LeaderHead";
    /// <summary>Who is not drawn looks like him.</summary>
    const string Usual = "Hero3001";
    /// <summary>Over the middle of the rider's picture, and before it.</summary>
    const float High = 0.3f, Nearer = -0.0001f;

    readonly SceneObject head;
    readonly SpriteRenderer shown;
    readonly SpriteRenderer? rider;
    /// <summary>One for each direction, in the order of their numbers.</summary>
    readonly Sprite[] sides;

    public HeroHead(string hero, SceneObject rider)
    {
        sides = SidesOf(hero) is { Length: > 0 } own ? own : SidesOf(Usual);
        this.rider = rider.Get<SpriteRenderer>();
        head = new SceneObject("Head", rider.Transform) { Layer = rider.Layer };
        head.Transform.LocalPosition = new(0, High, Nearer);
        shown = head.Add<SpriteRenderer>();
    }

    static Sprite[] SidesOf(string hero) => [.. Assets.Sprites(Sheet)
        .Where(sprite => sprite.Name.EndsWith(hero, StringComparison.Ordinal)).OrderBy(static sprite => sprite.Name, StringComparer.Ordinal)];

    /// <summary>It looks where its rider does, and fades with him.</summary>
    public void Turn(Ordovan.Launch.Define.GameDefine.Direction way)
    {
        if (rider is null || (int)way >= sides.Length) return;
        if (shown.Sprite != sides[(int)way]) shown.Sprite = sides[(int)way];
        (shown.Color, shown.SortingLayer) = (rider.Color, rider.SortingLayer);
    }

    public void Destroy() => EngineObject.Destroy(head);
}
