namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public partial class CImage
{
    public void ResetMaterials()
    {
        SetCurrentSprite("", "");
        mMaterial = null;
        mMaterialGray = null;
        MarkMaterial();
    }
}
