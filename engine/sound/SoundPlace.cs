namespace Engine;

/// <summary>How an object in the scene sounds: by its place in the picture, quieter beyond the edge.</summary>
static class SoundPlace
{
    const float WidestSide = 0.6f;

    public static void Set(Voice voice, SceneObject at)
    {
        if (CameraOf(at) is not { } eye) return;
        var view = eye.ToView(at.Transform.Position);
        var (x, y) = (view.X * 2 - 1, view.Y * 2 - 1);
        var beyond = Math.Max(Math.Abs(x), Math.Abs(y)) - 1;
        voice.Loudness = 1 - Math.Clamp(beyond / voice.Entry.Range, 0, 1);
        voice.Side = Math.Clamp(x, -1, 1) * WidestSide;
    }

    /// <summary>The first one that draws its layer: a scene has its own, windows lie over it.</summary>
    static Camera? CameraOf(SceneObject at)
    {
        foreach (var camera in Camera.ByDepth())
            if ((camera.Mask & 1 << at.Layer) != 0) return camera;
        return null;
    }
}
