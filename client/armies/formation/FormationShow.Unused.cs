namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class FormationShow
{
    /// <summary>Not in use. Shows a picture of the formation that was loaded elsewhere, in its original size.</summary>
    public void OnFormationBg(object? asset, string strFileName, VarStore? args)
    {
        if (asset is not Texture picture || !mRawImageFormation.Alive)
        {
            Helper.Asset.UnLoadAsset(asset);
            return;
        }
        mRawImageFormation.Owner.SetActive(true);
        mRawImageFormation.Texture = picture;
        mRawImageFormation.NativeSize();
    }
}
