/*
 * Offers further ways to name, grey out or reduce the icon, working on the children that Init
 * binds.
 */
namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class PropItemBase
{
    [Child("Camp/Icon")]
    CMaskPhotoImage mCampHeroImg = null!;

    public string GetName(HeroInfo info) => GetNameOf(info.Name, info.ID);

    public void SetNameByID(string heroId) =>
        nameText.text = Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(heroId) is { } card
            ? GetName(card.Name)
            : nameText.text;

    public void SetGray(bool gray) => heroImage.SetGray(gray);

    /// <summary>Shows only the hero's face instead of the whole icon.</summary>
    public void EnableCampus(bool enable)
    {
        // Without a stored id there is no face to load, so the whole icon stays visible.
        enable &= mstrObjID.Length > 0;
        mItemPropGo.SetActive(!enable);
        mCampGo.SetActive(enable);
        if (enable)
            mCampHeroImg.SetTexture(API.UITools.GetHeroPath(mstrObjID));
    }
}
