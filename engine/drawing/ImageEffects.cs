namespace Engine;

/// <summary>
/// The components of a camera's object that change its finished picture, see <see cref="Component.WhenImage"/>.
/// </summary>
readonly struct ImageEffects(Camera camera)
{
    public bool Any
    {
        get
        {
            var parts = camera.Owner.Parts;
            for (var i = 0; i < parts.Count; i++)
                if (parts[i].Running && parts[i].Has(Hook.Image))
                    return true;
            return false;
        }
    }

    /// <summary>Applies all effects to the picture, copies it to its target, and returns it to the pool.</summary>
    /// <param name="isBlended">Whether another camera has already drawn to the target, so that the picture must be
    /// blended over it.</param>
    public void Apply(RenderTarget picture, int target, bool isBlended)
    {
        var width = picture.Width;
        var height = picture.Height;
        var parts = camera.Owner.Parts;
        for (var i = 0; i < parts.Count; i++)
        {
            var part = parts[i];
            if (!part.Running || !part.Has(Hook.Image))
                continue;
            var result = RenderTarget.Rent(width, height);
            try
            {
                part.WhenImage(picture, result);
                (picture, result) = (result, picture);
            }
            catch (Exception e)
            {
                Log.Error(e, $"{part.GetType().Name}.WhenImage");
            }
            result.Return();
        }
        Draw.Copy(picture, target, width, height, isBlended ? Material.Sprites : null);
        picture.Return();
    }
}
