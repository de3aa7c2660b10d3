namespace Ordovan.GameLogic.UI;

/// <summary>
/// The large card of a hero: the figure, the name, the level, the soldiers and the stars, in a frame for the quality.
/// </summary>
public sealed partial class HeroCardPhoto : Component
{
    /// <summary>The place where the card is shown. It determines what the player can do with the hero.</summary>
    public enum Type
    {
        /// <summary>The page of one of the player's own heroes.</summary>
        HERO_CARD_INFO = 0,

        /// <summary>
        /// The window that reveals a hero's card. Only a command of the developers' console opens it.
        /// </summary>
        PUB_RECRUIT = 1,

        /// <summary>A preview, such as in the book of all heroes.</summary>
        ILLUSTRATED = 2,

        /// <summary>A card that is only shown, such as in a reward.</summary>
        NPCCARD = 3,

        /// <summary>Not in use: an item instead of a hero.</summary>
        EQUIP = 4,

        /// <summary>The list of the soldiers that a hero can learn to lead.</summary>
        LEARN_SOLDIER = 5,
    }

    [Child("Photo")]
    CButton mButton = null!;

    [Child("Photo/Clip/Figure")]
    CRawImage mPhoto = null!;

    [Child("ItemPic")]
    CRawImage mRawImg = null!;

    [Child("Frame")]
    CImage mFrame = null!;

    [Child("namesuitbg")]
    SceneObject mSuitFrame = null!;

    [Child("namesuitbg/name")]
    CText mSuitName = null!;

    [Child("nameBg")]
    SceneObject mHeroNameParent = null!;

    [Child("nameBg/name")]
    CText mHeroName = null!;

    [Child("lvlbg/level")]
    CText mLvl = null!;

    [Child("soldierIcon")]
    CRawImage mSodierType = null!;

    [Child("stars")]
    Transform mStarLayout = null!;

    [Child("Effect/4")]
    SceneObject mEffectFour = null!;

    [Child("Effect/5")]
    SceneObject mEffectFive = null!;

    [Child("Effect/6")]
    SceneObject mEffectSix = null!;

    General? mGeneral;

    public Signal OnClickPhotoEvent => mButton.Clicked;

    public void Init() => Layouts.Bind(this, Owner);

    public void SetData(General general, Type type)
    {
        mGeneral = general;
        var isItem = type == Type.EQUIP;
        mPhoto.Owner.SetActive(!isItem);
        mRawImg.Owner.SetActive(isItem);
        if (isItem)
            API.UITools.SetRawImage(mRawImg, ResourceDefine.ItemIcon, API.UITools.GetHeroPath(general.strID));
        else
            API.UITools.SetRawImage(
                mPhoto,
                ResourceDefine.Hero2048PhotoPath,
                API.UITools.Get2048HeroPath(general.strID)
            );
        ShowName(general, type);
        ShowLevel(general.nLevel > 0 ? API.Text.GetUIString("HeroCardInfoPanel_Level", general.nLevel) : "");
        ShowSoldiers(HeroItem.ShowSoldierTypeIcon(general.nCardType) ? general.nSoldierLvType : 0);
        SetHeroStageLevel(general.nCardType, general.nStage);
        ShowRank(general.nColor, hasEffect: general.nCardType is Card_Type.HeroCard or Card_Type.HeroUp);
    }

    /// <summary>Shows the hero's stars. The number can be higher than the current one, as a preview.</summary>
    public void SetHeroStageLevel(Card_Type cardType, int stageLv)
    {
        if (mGeneral is { } hero)
            HeroManager.Instance.SetHereStar(mStarLayout, hero.nColor, stageLv, cardType);
    }

    void ShowName(General general, Type type)
    {
        var name = API.Text.GetNameString(general.strID);
        var areSoldiers = general.nCardType == Card_Type.SoldierUp;
        var suit = areSoldiers
            ? $"{name}({API.Text.GetUIString("HeroCardInfoPanel_SoilderType")})"
            : HeroManager.GetName(general.strID);
        // The window that reveals a card doesn't name soldiers that the player has never had.
        if (
            areSoldiers
            && type == Type.PUB_RECRUIT
            && API.DataService.Running<GeneralInfoService>()?.IsHadByID(general.strID) == false
        )
            name = API.Text.GetUIString("UISoldierTypeUnLock");
        mHeroNameParent.SetActive(name.Length > 0 && name != general.strID);
        mHeroName.text = name;
        mSuitFrame.SetActive(suit.Length > 0 && suit != name);
        mSuitName.text = suit;
    }

    void ShowLevel(string level)
    {
        mLvl.Owner.SetActive(level.Length > 0);
        mLvl.text = level;
    }

    void ShowSoldiers(int soldierLvType)
    {
        mSodierType.Owner.SetActive(soldierLvType > 0);
        if (soldierLvType > 0)
            API.UITools.SetRawImage(
                mSodierType,
                ResourceDefine.SoldierTexturePath,
                Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(soldierLvType) ?? ""
            );
    }

    void ShowRank(int color, bool hasEffect)
    {
        mFrame.Color = HeroColors.Of(color);
        var glow = hasEffect ? HeroManager.GetGlow(mGeneral?.strID, color) : 0;
        mEffectFour.SetActive(glow == HeroQuality.Good);
        mEffectFive.SetActive(glow == HeroQuality.Great);
        mEffectSix.SetActive(glow > HeroQuality.Great);
    }
}
