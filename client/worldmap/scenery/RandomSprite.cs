namespace Ordovan.GameLogic.Scene.World;

/// <summary>A component that shows one of its pictures at random, so that the copies look different.</summary>
sealed class RandomSprite : Component
{
    [Saved]
    public Sprite[] Sprites = [];

    protected override void WhenStarted() =>
        Owner.Get<SpriteRenderer>()!.Sprite = Sprites[Random.Shared.Next(Sprites.Length)];
}
