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

    [Child("Camp/Icon")]
    CMaskPhotoImage mCampHeroImg = null!;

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

    // ---------- data

    /// <summary>Sets the action for a click, or null for the details, and resets an icon that is reused.</summary>
    public void Init(Action? click)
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

    /// <summary>Shows the item or hero with this id. Returns false if there is none.</summary>
    public bool SetData(string? id, int amount)
    {
        if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(id) is not { } row)
            return false;
        SetData(row, amount);
        return true;
    }

    public void SetData(DSuperItemInfo row, int amount)
    {
        StoreData(row, row.ID, amount);
        SetImage(row);
        nameText.text = GetName(row);
        ShowCount(amount);
    }

    public void SetData(HeroInfo? info, int amount) => SetData(info?.ID, amount);

    public void SetData(DItemPropInfo? info, int amount) => SetData(info?.ID, amount);

    /// <summary>Shows the item that an offer contains.</summary>
    public void SetData(CShopItemInfo? goods) => SetData(goods?.GetRes?.ConfigID, goods?.GetRes?.Count ?? 0);

    public void SetData(MaterialCard card)
    {
        StoreData(card, card.strID, card.nAmount);
        if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(card.strID) is not { } row)
            return;
        SetImage(row);
        nameText.text = HeroManager.GetName(row.ID);
        SetNumText(Wording.FullAmount(card.nAmount));
    }

    public void SetData(IItemRow? row)
    {
        if (row is null)
            return;
        if (row is AwardItemData drop)
            ShowRandom(drop.WeightPercent > 0);
        if (SetData(row.ItemID, row.ItemCount))
            return;
        StoreData(row, row.ItemID, row.ItemCount);
        SetImage(row.itemType, row.ItemID, row.ItemResPath);
        nameText.text = GetName(row.ItemNameStr);
        SetNumText(Wording.FullAmount(row.ItemCount));
        ShowHeroEffect(row.Color);
    }

    public void SetData(AwardItemCellData? cell)
    {
        if (cell is null)
            return;
        var isInTables = SetData(cell.strID, cell.ItemCount) || SetData(cell.ItemName, cell.ItemCount);
        StoreData(cell, cell.Id, cell.ItemCount);
        if (isInTables)
            return;
        ShowHeroEffect(0);
        nameText.text = GetName(cell.itemType == ItemType.Hero ? cell.ItemDesc : cell.ItemName);
        ShowCount(cell.ItemCount);
        if (cell.itemType is ItemType.Hero or >= ItemType.HeroFragment3 and <= ItemType.RandomArmCard)
            ShowPhoto(API.UITools.GetHeroPath(cell.ItemName));
        else
            ShowFile(cell.ItemResPath);
    }

    /// <summary>Shows a prize of a wheel of fortune. The first and the second prize always glow.</summary>
    public void SetData(DDrawRollsMainInfo? entry)
    {
        if (entry is null || Tables.Get<HeroSerializer>() is not { } cards)
            return;
        StoreData(entry, entry.Name, entry.Num);
        ShowHeroEffect(0);
        if (cards.GetHeroInfoByHeroId(entry.Hero is { Length: > 0 } hero ? hero : entry.Icon) is { } card)
            SetImage(card);
        else
            ShowFile(ResourceDefine.ItemIcon + entry.Icon);
        if (entry.RewardType is SecondPrizeType or FirstPrizeType)
            ShowHeroEffect(entry.RewardType == FirstPrizeType ? MinGlowQuality + 1 : MinGlowQuality);
        nameText.text = API.Text.GetNameString(entry.Name);
        SetNumText(Wording.FullAmount(entry.Num));
    }

    /// <summary>Shows the icon of a hero.</summary>
    /// <param name="bshowLv">Whether to show the hero's level instead of the stars.</param>
    public void SetData(General? gen, bool bshowLv)
    {
        if (gen is null)
        {
            LogHelper.LogError("General is NULL!");
            return;
        }
        StoreData(gen, gen.strID, mObjCount);
        nameText.text = GetNameOf(gen);
        if (gen.strID.Length == 0)
            ShowPhoto("unlock");
        else
            SetImageByID(gen.strID);
        mStarsLayout.Owner.SetActive(!bshowLv);
        if (!bshowLv)
            HeroManager.Instance.SetHereStar(mStarsLayout, gen.nColor, gen.nStage, Card_Type.HeroCard);
        SetNumText(bshowLv && gen.nLevel > 0 ? API.Text.GetUIString("HeroCardInfoPanel_SkillLevel", gen.nLevel) : "");
    }

    /// <summary>Shows any of the supported objects. A string is taken as an id.</summary>
    public void SetData(object? obj, int amount, bool bShowFrame, bool bShowHeroLv)
    {
        switch (obj)
        {
            case MaterialCard card:
                SetData(card);
                break;
            case AwardItemCellData cell:
                SetData(cell);
                break;
            case IItemRow row:
                SetData(row);
                break;
            case DDrawRollsMainInfo entry:
                SetData(entry);
                break;
            case CShopItemInfo goods:
                SetData(goods);
                break;
            case string id:
                SetData(id, amount);
                break;
            case HeroInfo info:
                SetData(info, amount);
                break;
            case DItemPropInfo info:
                SetData(info, amount);
                break;
            case DSuperItemInfo row:
                SetData(row, amount);
                break;
            case General gen:
                SetData(gen, bShowHeroLv);
                break;
        }
        ShowFrame(bShowFrame);
    }

    // ---------- pictures

    public bool SetImageByID(string id) => SetImage(DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(id));

    public void SetImage(HeroInfo? info)
    {
        if (info is null)
            return;
        SetImageByID(info.ID);
        ShowHeroEffect(info.Color);
    }

    public bool SetImage(DSuperItemInfo? row)
    {
        if (row is null)
            return false;
        var kind = (Card_Type)row.ItemType;
        ShowHeroEffect(kind is Card_Type.HeroCard or Card_Type.HeroUp or Card_Type.EvolveCard ? row.Color : 0);
        ShowTalent(kind == Card_Type.TalentBook ? row.ID : null);
        if (kind == Card_Type.TalentBook)
            return true;
        var hasIcon = row.Icon is { Length: > 0 };
        var hasFrame = row.ImgBg is { Length: > 0 };
        var sprite = row.ImgAvatarSprite is { Length: > 0 } avatarSprite ? avatarSprite : null;
        cRawImage.Owner.SetActive(hasIcon);
        // Most icons are file names in the folder of items. The others contain their whole path.
        if (hasIcon)
            API.UITools.SetRawImage(
                cRawImage,
                row.Icon!.Contains('/') ? "" : ResourceDefine.ItemIcon,
                row.Icon,
                "default"
            );
        if (!hasFrame)
            heroImage.Owner.SetActive(false);
        else if (hasIcon || sprite is not null)
            LoadPhoto(row.ImgBg!, sprite ?? heroImage.SpriteName);
        else
            ShowFile(ResourceDefine.ItemIcon + row.ImgBg);
        return true;
    }

    /// <summary>Sets the picture for a row whose id may be in no table.</summary>
    public void SetImage(ItemType kind, string itemID, string itemResPath)
    {
        if (SetImageByID(itemID))
            return;
        ShowHeroEffect(0);
        if (kind is ItemType.Hero)
            ShowPhoto(API.UITools.GetHeroPath(itemID));
        else if (kind is >= ItemType.HeroFragment3 and <= ItemType.RandomArmCard)
            ShowPhoto(API.UITools.GetItemPath(itemID));
        else
            ShowFile(itemResPath);
    }

    void ShowFile(string path)
    {
        ShowTalent(null);
        heroImage.Owner.SetActive(false);
        cRawImage.Owner.SetActive(path.Length > 0);
        API.UITools.ShowPicture(cRawImage, path);
    }

    void ShowPhoto(string name)
    {
        ShowTalent(null);
        cRawImage.Owner.SetActive(false);
        LoadPhoto(name, heroImage.SpriteName);
    }

    /// <summary>Loads a picture or a frame, which stays hidden until it has arrived.</summary>
    void LoadPhoto(string name, string sprite)
    {
        heroImage.Owner.SetActive(false);
        heroImage.SetTexture(name, sprite, (_, _) =>
        {
            if (Alive)
                heroImage.Owner.SetActive(mbShowFrame || !cRawImage.Owner.ActiveSelf);
        });
    }

    // ---------- names

    public string GetName(string? key) =>
        API.Text.GetNameString(key) is { Length: > 0 } name && name != key ? name : API.Text.GetUIString(key ?? "");

    public string GetName(DSuperItemInfo row) => GetNameOf(row.Name, row.ID);

    static string GetNameOf(string? key, string id) =>
        API.Text.GetNameString(key) is var name && name != key ? name : HeroManager.GetName(id);

    static string GetNameOf(General gen)
    {
        if (FindName(gen.strID) is { } heroName)
            return heroName;
        return gen.nCharacterSuitID != 0
            ? FindName("HeroSuit_" + gen.nCharacterSuitID) ?? ""
            : API.Text.GetUIString("BattleReport3"); // "The garrison"

        static string? FindName(string key) =>
            API.Text.GetNameString(key) is { Length: > 0 } name && name != key ? name : null;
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
        var color = gray ? new Color(0.5f, 0.5f, 0.5f) : new(1, 1, 1);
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
            API.UIService.Open<HeroSoldierInfoPanelService>(
                new HeroSoldierInfoPanelService.Arguments(soldiers.nSoldierLvType)
            );
        else if (mDataObj is General { nCardType: Card_Type.HeroCard } hero)
            API.UIService.Open<NewHeroCardInfoPanelSvr>(
                new NewHeroCardInfoPanelSvr.Arguments(hero, HeroCardPhoto.Type.NPCCARD)
            );
        else if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(mstrObjID) is not { } card)
            ShowDetails();
        else if (card.ID.StartsWith(HeroCardId, StringComparison.Ordinal) && card.ItemType == (int)Card_Type.HeroCard)
            NewHeroCardInfoPanelSvr.OpenPreview(card.ID);
        else if (card.ID.StartsWith(SoldierCardId, StringComparison.Ordinal))
            API.UIService.Open<HeroSoldierInfoPanelService>(
                new HeroSoldierInfoPanelService.Arguments(card.SoldierLvType)
            );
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

    void StoreData(object data, string? id, int count)
    {
        mDataObj = data;
        mstrObjID = id ?? "";
        mObjCount = count;
    }

    void ShowCount(int count) => SetNumText(count > 0 ? Wording.FullAmount(count) : "");

    void ShowNumber(bool isVisible)
    {
        numText.Owner.SetActive(isVisible);
        mImageCountBG.Owner.SetActive(isVisible);
        mPropTalentIcon?.ShowCount(isVisible ? numText.text : "");
    }

    /// <summary>Shows the special icon for books of talents, or hides it if <paramref name="book"/> is null.</summary>
    void ShowTalent(string? book)
    {
        mItemPropGo.SetActive(book is null);
        if (book is null)
            mPropTalentIcon?.Owner.SetActive(false);
        else if (mPropTalentIcon is not null)
            Show(mPropTalentIcon);
        else
            Helper.Asset.LoadAssetAsync(ResourceDefine.TalentIconItemPath, (asset, _, _) =>
            {
                if (!Alive || mstrObjID != book || asset is not SceneObject template)
                    return;
                if (mPropTalentIcon is null)
                {
                    var icon = EngineObject.Copy(template);
                    icon.Transform.SetParent(Transform, keepWorld: false);
                    mPropTalentIcon = icon.Get<PropTalentIcon>() ?? icon.Add<PropTalentIcon>();
                }
                Show(mPropTalentIcon);
            });

        void Show(PropTalentIcon icon)
        {
            icon.Owner.SetActive(true);
            icon.Init(mcall);
            icon.SetData(book);
            icon.ShowName(hasName && !mbOnlyIcon);
            icon.SetNameWidth(nameText.Box.SizeDelta.X);
            // The icon can finish loading after the number has been set.
            icon.ShowCount(numText.Owner.ActiveSelf ? numText.text : "");
        }
    }
}
