namespace Ordovan.GameLogic.UI;

/// <summary>
/// The icon of anything that a player can own, with its name, amount and quality. One of the <c>SetData</c> methods
/// fills it. Unless another action is set, a click shows the item's details.
/// </summary>
[Layout("PropItem")]
public sealed partial class PropItemBase : Component
{
    const string HeroCardId = "Hero";
    const string SoldierCardId = "SoldierUpgrade";

    /// <summary>The width of the name in the cell of a shop.</summary>
    const float ShopNameWidth = 180;

    const int MinGlowQuality = 4;
    const int MaxGlowQuality = 6;

    // Kinds of prizes on a wheel of fortune that always glow, whatever their quality.
    const int SecondPrizeType = 2;
    const int FirstPrizeType = 3;

    [Child("item")]
    SceneObject mItemPropGo = null!;

    [Child("item/ShopItemBG")]
    CImage mShopItemBG = null!;

    [Child("item/CImage")]
    CImage mImgBG2 = null!;

    [Child("item/imgBg")]
    CButton mBtn = null!;

    [Child("item/ResName")]
    CText nameText = null!;

    [Child("item/RawImage")]
    CRawImage cRawImage = null!;

    /// <summary>The picture itself, or the frame around the picture in <see cref="cRawImage"/>.</summary>
    [Child("item/HeroImage")]
    CPhotoImage heroImage = null!;

    [Child("item/imgCountBg")]
    CImage mImageCountBG = null!;

    [Child("item/imgNameBg")]
    CImage mImageNameBG = null!;

    [Child("item/ResNum")]
    CText numText = null!;

    [Child("item/Effect")]
    SceneObject mEffects = null!;

    [Child("item/Stars")]
    Transform mStarsLayout = null!;

    [Child("item/PercentRemind")]
    SceneObject mRandomObj = null!;

    [Child("Chosen")]
    SceneObject mChosenGo = null!;

    [Child("Camp")]
    SceneObject mCampGo = null!;

    Action? mcall;
    object? mDataObj;
    int mObjCount;
    bool isBound;
    bool hasName;
    bool mbShowFrame = true;
    bool mbOnlyIcon;
    float defaultNameWidth;
    PropTalentIcon? mPropTalentIcon;

    public string mstrObjID { get; set; } = "";

    /// <summary>The name as shown below the icon.</summary>
    public string ShownName => nameText.text;

    /// <summary>Sets the action for a click, or null for the details, and resets an icon that is reused.</summary>
    public void Init(Action? click = null)
    {
        if (!isBound)
        {
            Layouts.Bind(this, Owner);
            // Some layouts have no room below the icon, and hide the name.
            hasName = nameText.Owner.ActiveSelf;
            defaultNameWidth = mImageNameBG.Box.SizeDelta.X;
            mBtn.Clicked.Add(() => (mcall ?? OnShowPropDetail)());
            isBound = true;
        }
        mcall = click;
        SetSelStatus(false);
        ShowRandom(false);
        SetShopBGState(false);
        SetStatus(false);
        ShowTalent(null);
        SetNameWidth(defaultNameWidth);
        mbOnlyIcon = false;
        mCampGo.SetActive(false);
        mStarsLayout.Owner.SetActive(false);
        ShowFrame(true);
    }

    // ---------- appearance

    /// <summary>Shows or hides what surrounds the picture, such as the frame, the name and the number.</summary>
    public void ShowFrame(bool show)
    {
        mbShowFrame = show;
        if (cRawImage.Owner.ActiveSelf)
            heroImage.Owner.SetActive(show && heroImage.TextureName.Length > 0);
        mImgBG2.Owner.SetActive(show);
        mEffects.SetActive(show);
        SetOnlyShowIcon(!show);
    }

    /// <summary>Hides the name and the number beside the icon, or shows them again.</summary>
    public void SetOnlyShowIcon(bool showsOnlyIcon)
    {
        nameText.Owner.SetActive(hasName && !showsOnlyIcon);
        mImageNameBG.Owner.SetActive(hasName && !showsOnlyIcon);
        ShowNumber(!showsOnlyIcon && numText.text.Length > 0);
        mbOnlyIcon = showsOnlyIcon;
        mPropTalentIcon?.ShowName(hasName && !showsOnlyIcon);
    }

    /// <summary>Adapts the icon to the cell of a shop.</summary>
    public void ShowAsGoods()
    {
        SetNameWidth(ShopNameWidth);
        SetShopBGState(API.Text.GetGameConfigString("ShopItemUsingDefaultBG") == "1");
    }

    /// <summary>Sets the width of the name. With more room, long names needn't be drawn in a smaller font.</summary>
    void SetNameWidth(float width)
    {
        mPropTalentIcon?.SetNameWidth(width);
        foreach (var part in new CanvasRect[] { nameText.Box, mImageNameBG.Box })
            part.SizeDelta = part.SizeDelta with { X = width };
    }

    /// <summary>Shows the glow of a quality. Only the highest qualities have one.</summary>
    public void ShowHeroEffect(int quality)
    {
        for (var glow = MinGlowQuality; glow <= MaxGlowQuality; glow++)
            mEffects.Transform[glow - MinGlowQuality].Owner.SetActive(glow == quality);
    }

    /// <summary>Marks an item that comes only by chance.</summary>
    public void ShowRandom(bool show) => mRandomObj.SetActive(show);

    /// <summary>Changes between the background for shops and the usual one. Always returns true.</summary>
    public bool SetShopBGState(bool enable)
    {
        mShopItemBG.Owner.SetActive(enable);
        mImgBG2.Owner.SetActive(!enable);
        return true;
    }

    public void SetStatus(bool gray)
    {
        var color = gray ? new Color(0.5f, 0.5f, 0.5f) : Colors.White;
        cRawImage.Color = color;
        heroImage.Color = color;
    }

    public void SetNumText(string text)
    {
        numText.text = text;
        ShowNumber(mbShowFrame && text.Length > 0);
    }

    /// <summary>Marks the icon as selected.</summary>
    public void SetSelStatus(bool selected) => mChosenGo.SetActive(selected);

    // ---------- clicks

    public void OnShowPropDetail()
    {
        if (mDataObj is null)
            return;
        if (mDataObj is General { nCardType: Card_Type.SoldierUp } soldiers)
            HeroSoldierInfoPanelService.OpenFor(soldiers.nSoldierLvType);
        else if (mDataObj is General { nCardType: Card_Type.HeroCard } hero)
            NewHeroCardInfoPanelSvr.OpenPreview(hero);
        else if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(mstrObjID) is not { } card)
            ShowDetails();
        else if (card.ID.StartsWith(HeroCardId, StringComparison.Ordinal) && card.ItemType == (int)Card_Type.HeroCard)
            NewHeroCardInfoPanelSvr.OpenPreview(card.ID);
        else if (card.ID.StartsWith(SoldierCardId, StringComparison.Ordinal))
            HeroSoldierInfoPanelService.OpenFor(card.SoldierLvType);
        else
            ShowDetails();

        void ShowDetails() =>
            API.UIService.Open<ItemDetailPanelService>(new ItemDetailPanelService.Arguments(mDataObj, mObjCount));
    }

    /// <summary>Releases the pictures when the icon is no longer needed.</summary>
    public void Destroy()
    {
        if (!isBound)
            return;
        mcall = null;
        mDataObj = null;
        mstrObjID = "";
        cRawImage.Discrete();
        heroImage.Discrete();
        mPropTalentIcon?.Destroy();
        mPropTalentIcon = null;
    }

    void ShowNumber(bool isVisible)
    {
        numText.Owner.SetActive(isVisible);
        mImageCountBG.Owner.SetActive(isVisible);
        mPropTalentIcon?.ShowCount(isVisible ? numText.text : "");
    }
}
