/*
 * Chooses and loads what the icon shows: a raw image, a photo that can also serve as the frame
 * around it, or a separate icon for a book of talents. A table row decides by its fields; without
 * a row, the kind of item does. Photos and the talent icon can arrive later, so their callbacks
 * check the state of that moment, and StoreData has to set the id before a picture is chosen.
 */
namespace Ordovan.GameLogic.UI;

// The picture of the icon.
public sealed partial class PropItemBase
{
    public bool SetImageByID(string id) => SetImage(DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(id));

    public void SetImage(HeroInfo? info)
    {
        if (info is null)
            return;
        SetImageByID(info.ID);
        // Replaces the glow that the table row gave, and applies even if the id has no row.
        ShowHeroEffect(info.Color);
    }

    public bool SetImage(DSuperItemInfo? row)
    {
        if (row is null)
            return false;
        var kind = (Card_Type)row.ItemType;
        // Other kinds get 0, which switches off a glow left from earlier content.
        ShowHeroEffect(kind is Card_Type.HeroCard or Card_Type.HeroUp or Card_Type.EvolveCard ? row.Color : 0);
        ShowTalent(kind == Card_Type.TalentBook ? row.ID : null);
        if (kind == Card_Type.TalentBook)
            return true;
        var hasIcon = row.Icon is { Length: > 0 };
        var hasFrame = row.ImgBg is { Length: > 0 };
        var sprite = row.ImgAvatarSprite is { Length: > 0 } avatarSprite ? avatarSprite : null;
        // Set before LoadPhoto, whose callback takes the photo for a frame if the raw image is
        // active.
        cRawImage.Owner.SetActive(hasIcon);
        // Most icons are file names in the folder of items. The others contain their whole path.
        if (hasIcon)
            API.UITools.SetRawImage(cRawImage, row.Icon!.Contains('/') ? "" : ResourceDefine.ItemIcon, row.Icon);
        // With an icon, ImgBg is the frame; with only a sprite, it is the photo. With neither, it
        // is a file name in the folder of items.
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
            // As a frame, the photo obeys mbShowFrame; as the only picture, it is shown in any
            // case.
            if (Alive)
                heroImage.Owner.SetActive(mbShowFrame || !cRawImage.Owner.ActiveSelf);
        });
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
                // The icon may be gone or show something else by now, or the asset may have failed
                // to load.
                if (!Alive || mstrObjID != book || asset is not SceneObject template)
                    return;
                // Several loads can be under way at once; the first to arrive creates the icon and
                // the others reuse it.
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
            // Binds the icon's children, so it must precede the calls below.
            icon.Init(mcall);
            icon.SetData(book);
            icon.ShowName(hasName && !mbOnlyIcon);
            icon.SetNameWidth(nameText.Box.SizeDelta.X);
            // The icon can finish loading after the number has been set.
            icon.ShowCount(numText.Owner.ActiveSelf ? numText.text : "");
        }
    }
}
