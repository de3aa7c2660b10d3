/*
 * Lets the large card show soldiers in place of a hero, through the same level, icon and frame
 * helpers that SetData uses.
 */
namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class HeroCardPhoto
{
    /// <summary>Shows the card of soldiers instead of a hero's.</summary>
    public void SetSoldierData(SoldierLvTypeInfo soldiers)
    {
        // With no hero stored, SetHeroStageLevel does nothing until SetData runs again, and
        // ShowRank passes GetGlow a null ID.
        mGeneral = null;
        mPhoto.Owner.SetActive(false);
        mRawImg.Owner.SetActive(true);
        API.UITools.SetRawImage(
            mRawImg,
            ResourceDefine.SoldierTexturePath,
            Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(soldiers.SoldierLvType) ?? ""
        );
        mHeroNameParent.SetActive(true);
        mHeroName.text = API.Text.GetNameString(soldiers.ConsumeItem);
        mSuitFrame.SetActive(false);
        ShowLevel(soldiers.Level.ToString());
        ShowSoldiers(soldiers.SoldierLvType);
        HeroManager.Instance.SetHereStar(mStarLayout, soldiers.Color, 0, Card_Type.HeroCard);
        ShowRank(soldiers.Color, hasEffect: true);
    }
}
