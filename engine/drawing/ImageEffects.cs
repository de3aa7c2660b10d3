namespace Engine;

/// <summary>The components of a camera's object that change its finished picture, see <see cref="Component.WhenImage"/>.</summary>
readonly struct ImageEffects(Camera camera)
{
    public bool Any
    {
        get
        {
            var parts = camera.Owner.Parts;
            for (var i = 0; i < parts.Count; i++) if (parts[i].Running && parts[i].Has(Hook.Image)) return true;
            return false;
        }
    }

    /// <summary>Sends the picture through all effects to its target, and gives it back.</summary>
    /// <param name="over">Another camera has drawn there: the picture is laid over it.</param>
    public void Apply(RenderTarget picture, int target, bool over)
    {
        var (width, height) = (picture.Width, picture.Height);
        var parts = camera.Owner.Parts;
        for (var i = 0; i < parts.Count; i++)
        {
            var part = parts[i];
            if (!part.Running || !part.Has(Hook.Image)) continue;
            var result = RenderTarget.Take(width, height);
            try
            {
                part.WhenImage(picture, result);
                (picture, result) = (result, picture);
            }
            catch (Exception e) { Log.Error(e, $"{part.GetType().Name}.WhenImage"); }
            result.GiveBack();
        }
        Draw.Copy(picture, target, width, height, over ? Material.Sprites : null, 0);
        picture.GiveBack();
    }
}
