namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// Light in the upper left corner of the view. It has the same size at every zoom, and its strength changes slightly.
/// </summary>
sealed class Sunlight : Component
{
    const float Strength = 0.5f;
    const float StrengthChange = 0.1f;
    const float Speed = 0.35f;
    const float Distance = 1;

    protected override void WhenLate()
    {
        if (
            Transform.Parent?.Owner.Get<Camera>() is not { } camera
            || Owner.Get<SpriteRenderer>() is not { Sprite: { } sprite } rays
        )
            return;
        float height = camera.Size * 2;
        float width = height * camera.Aspect;
        var size = sprite.Area with
        {
            Width = sprite.Area.Width / sprite.PixelsPerUnit,
            Height = sprite.Area.Height / sprite.PixelsPerUnit,
        };
        Transform.LocalScale = new(width * 0.8f / size.Width, height / size.Height, 1);
        Transform.LocalPosition = new(-width * 0.1f, 0, Distance);
        rays.Color = new(1, 1, 1, Strength + StrengthChange * MathF.Sin(Time.Now * Speed));
    }
}
