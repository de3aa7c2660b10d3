namespace VexaEngine.UI.Extends;

/// <summary>A line that is drawn with a sprite from an atlas.</summary>
public sealed class CLineRenderer : CanvasLine
{
    protected override Material DefaultMaterial => UIGraphicExtension.s_defaultMaterial;

    public void SetSprite(ImageAtlas? atlas, string spriteName)
    {
        if (atlas is null)
        {
            LogHelper.LogError("CLineRenderer SetSprite atlas is null.");
            return;
        }
        Material = atlas.Material;
        Sprite = atlas.GetSprite(spriteName);
    }
}
