namespace Ordovan.GameLogic.UI;

/// <summary>The marker of one position in the layout.</summary>
public sealed class MidFormationInfoShow(SceneObject root) : ISubUI(root)
{
    [Child("DetailBG/pos")]
    CText mTextPosName = null!;

    [Child("DetailBG/type")]
    CImage mImageGeneralType = null!;

    [Child("DetailBG/Mask/heroIcon")]
    CPhotoImage m_PhotoImage = null!;

    public void SetPosName(string name) => mTextPosName.text = name;

    public void SetPostion(float x, float y) => ((CanvasRect)gameObject!.Transform).AnchoredPosition = new(x, y);

    public void SetSoldierType(string type) => mImageGeneralType.ChangeSprite(GetSprite(type));

    /// <summary>Returns the picture of a soldier type, or the default one for an empty text.</summary>
    internal static string GetSprite(string type) => type.Length > 0 ? "SoldierType_" + type : "default";

    public void SetGeneral(General? hero)
    {
        m_PhotoImage.Owner.SetActive(hero is not null);
        mImageGeneralType.Owner.SetActive(hero is null);
        if (hero is not null)
            m_PhotoImage.SetTexture(API.UITools.GetHeroPath(hero.strID));
    }
}
