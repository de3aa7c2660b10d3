/*
 * Fills images with portraits and frames. The army variant finds the leading hero and hands over
 * to the hero variant; without an army, leader or hero, the old picture and text stay.
 */
namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public sealed partial class UIUtilTools
{
    public void SetSoldierHeadFrame(CImage? image) =>
        image?.ChangeAtlasSprite("PubRecruit", "UI_PubRecruit_PlayerFrame");

    /// <summary>Shows the portrait of the hero who leads an army.</summary>
    public void SetHeroPortraitByArmyUID(CPhotoImage? image, CText? text, string armyUid)
    {
        if (
            image is null
            || API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(armyUid) is not { HasLeader: true } army
        )
            return;
        SetHeroPortrait(image, text, API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(army.generalUID));
    }

    public void SetHeroPortrait(CPhotoImage? image, CText? text, General? hero)
    {
        // The army variant passes on its lookup result as it is, so a missing hero service also
        // ends here.
        if (hero is null)
            return;
        image?.SetTexture(GetHeroPath(hero.strID));
        if (text is not null)
            text.text = API.Text.GetNameString("HeroSuit_" + hero.nCharacterSuitID);
    }
}
