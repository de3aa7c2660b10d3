namespace VexaEngine.UI.Extends;

/// <summary>A picture file that doesn't belong to an atlas.</summary>
public class CRawImage : RawPicture, IDiscrete
{
    /// <summary>
    /// Whether the picture is a painted place. It is flipped when windows are mirrored for a right-to-left language,
    /// otherwise the objects on it would be in the wrong positions.
    /// </summary>
    [Saved]
    public bool Scenery { get; set; }

    protected override bool Mirrored => Scenery;
    protected override Material DefaultMaterial => UIGraphicExtension.s_defaultMaterial;

    /// <summary>Releases the picture, so that it can be unloaded. Returns false if there was none.</summary>
    public bool Discrete()
    {
        var hadPicture = Texture is not null;
        Texture = null;
        return hadPicture;
    }
}
