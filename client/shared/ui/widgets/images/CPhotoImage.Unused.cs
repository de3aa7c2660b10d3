namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public partial class CPhotoImage
{
    /// <summary>Shows another crop of the same picture immediately.</summary>
    public void ChangeSprite(string spriteName)
    {
        if (spriteName == CurSpriteName)
            return;
        CurSpriteName = spriteName;
        if (string.IsNullOrEmpty(spriteName))
            SetNull();
        else if (AtlasManager.Instance.GetTextureAtlas(CurAtlasName) is { } atlas)
            OverrideSprite = atlas.GetSprite(spriteName);
    }
}
