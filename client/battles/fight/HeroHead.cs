namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The head of a team's leader, with the hero's own face and hat. The picture of the rider below has no head.
/// </summary>
sealed class HeroHead
{
    public const string Sheet = "Prefabs/Map/LeaderHead";

    /// <summary>The fallback for heroes without a picture of their own.</summary>
    const string FallbackHero = "Hero3001"; // "Bram"

    // Position relative to the rider's picture: above its middle, and slightly in front of it.
    const float HeadHeight = 0.3f;
    const float HeadDepth = -0.0001f;

    readonly SceneObject head;
    readonly SpriteRenderer renderer;
    readonly SpriteRenderer? rider;

    /// <summary>The pictures of the head, one for each direction in the order of the enum.</summary>
    readonly Sprite[] pictures;

    public HeroHead(string hero, SceneObject rider)
    {
        pictures = GetPictures(hero) is { Length: > 0 } ownPictures ? ownPictures : GetPictures(FallbackHero);
        this.rider = rider.Get<SpriteRenderer>();
        head = new SceneObject("Head", rider.Transform) { Layer = rider.Layer };
        head.Transform.LocalPosition = new(0, HeadHeight, HeadDepth);
        renderer = head.Add<SpriteRenderer>();
    }

    static Sprite[] GetPictures(string hero) =>
        [
            .. Assets
                .Sprites(Sheet)
                .Where(sprite => sprite.Name.EndsWith(hero, StringComparison.Ordinal))
                .OrderBy(static sprite => sprite.Name, StringComparer.Ordinal),
        ];

    /// <summary>Turns the head to where the rider looks, and copies the rider's colour and transparency.</summary>
    public void Turn(Ordovan.Launch.Define.GameDefine.Direction direction)
    {
        if (rider is null || (int)direction >= pictures.Length)
            return;
        if (renderer.Sprite != pictures[(int)direction])
            renderer.Sprite = pictures[(int)direction];
        renderer.Color = rider.Color;
        renderer.SortingLayer = rider.SortingLayer;
    }

    public void Destroy() => EngineObject.Destroy(head);
}
