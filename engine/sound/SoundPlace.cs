namespace Engine;

/// <summary>
/// The volume and stereo position of a sound, which depend on the position of its object on the screen. The further an
/// object is outside of the screen, the quieter it is.
/// </summary>
static class SoundPlace
{
    const float MaxPan = 0.6f;

    public static void Set(Voice voice, SceneObject at)
    {
        if (CameraOf(at) is not { } eye)
            return;
        var view = eye.ToView(at.Transform.Position);
        var x = view.X * 2 - 1;
        var y = view.Y * 2 - 1;
        var beyond = Math.Max(Math.Abs(x), Math.Abs(y)) - 1;
        voice.Loudness = 1 - Math.Clamp(beyond / voice.Entry.Range, 0, 1);
        voice.Side = Math.Clamp(x, -1, 1) * MaxPan;
    }

    /// <summary>
    /// Returns the first camera that draws the object's layer. This is the one of the scene, because windows are drawn
    /// later.
    /// </summary>
    static Camera? CameraOf(SceneObject at)
    {
        foreach (var camera in Camera.ByDepth())
            if ((camera.Mask & 1 << at.Layer) != 0)
                return camera;
        return null;
    }
}
