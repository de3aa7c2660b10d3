namespace Engine;

/// <summary>
/// The volume and stereo position of a sound, which depend on the position of its object on the screen. The further an
/// object is outside of the screen, the quieter it is.
/// </summary>
static class SoundPlace
{
    const float MaxPan = 0.6f;

    public static void Set(Voice voice, SceneObject source)
    {
        if (CameraOf(source) is not { } camera)
            return;
        var view = camera.ToView(source.Transform.Position);
        var x = view.X * 2 - 1;
        var y = view.Y * 2 - 1;
        var outsideDistance = Math.Max(Math.Abs(x), Math.Abs(y)) - 1;
        voice.Loudness = 1 - Math.Clamp(outsideDistance / voice.Entry.Range, 0, 1);
        voice.Pan = Math.Clamp(x, -1, 1) * MaxPan;
    }

    /// <summary>
    /// Returns the first camera that draws the object's layer. This is the one of the scene, because windows are drawn
    /// later.
    /// </summary>
    static Camera? CameraOf(SceneObject source)
    {
        foreach (var camera in Camera.ByDepth())
            if (camera.Shows(source.Layer))
                return camera;
        return null;
    }
}
