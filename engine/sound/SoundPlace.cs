namespace Engine;

/// <summary>How an object in the scene sounds: by its place in the picture, quieter beyond the edge.</summary>
static class SoundPlace
{
    const float WidestSide = 0.6f;

    public static void Set(Voice voice, SceneObject at)
    {
        if (Camera.Main is not { } eye) return;
        var view = eye.ToView(at.Transform.Position);
        var (x, y) = (view.X * 2 - 1, view.Y * 2 - 1);
        var beyond = Math.Max(Math.Abs(x), Math.Abs(y)) - 1;
        voice.Loudness = 1 - Math.Clamp(beyond / voice.Entry.Range, 0, 1);
        voice.Side = Math.Clamp(x, -1, 1) * WidestSide;
    }
}
