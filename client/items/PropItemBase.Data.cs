/*
 * Fills the icon from the different objects that can stand for an item, a hero or a prize. Where
 * an id has a row in the item table, the row supplies the picture; otherwise some overloads fall
 * back on the object's own names and paths. StoreData keeps the object, id and count for a later
 * click, and first runs before the picture is chosen, because a talent icon that loads late is
 * matched against the stored id. Init has to come first, since it binds the children used here.
 */
namespace Ordovan.GameLogic.UI;

// The kinds of things that the icon can show.
public sealed partial class PropItemBase
{
    /// <summary>Shows the item or hero with this id. Returns false if there is none.</summary>
    public bool SetData(string? id, int amount)
    {
        // An unknown id leaves the icon untouched, so that a caller can try another id or draw
        // from its own data.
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
        // A known id is drawn from its table row, which then also replaces this object as the
        // stored data.
        if (SetData(row.ItemID, row.ItemCount))
            return;
        StoreData(row, row.ItemID, row.ItemCount);
        SetImage(row.itemType, row.ItemID, row.ItemResPath);
        nameText.text = GetName(row.ItemNameStr);
        SetNumText(Wording.FullAmount(row.ItemCount));
        // Comes after SetImage, which clears the glow for ids without a row.
        ShowHeroEffect(row.Color);
    }

    public void SetData(AwardItemCellData? cell)
    {
        if (cell is null)
            return;
        // The name is tried as an id only if strID has no row.
        var isInTables = SetData(cell.strID, cell.ItemCount) || SetData(cell.ItemName, cell.ItemCount);
        // Overwrites what the lookup stored, so that a click works with the cell and its own Id.
        StoreData(cell, cell.Id, cell.ItemCount);
        if (isInTables)
            return;
        ShowHeroEffect(0);
        nameText.text = GetName(cell.itemType == ItemType.Hero ? cell.ItemDesc : cell.ItemName);
        ShowCount(cell.ItemCount);
        // The pattern means Hero, or a value from HeroFragment3 to RandomArmCard, because "and"
        // binds tighter than "or".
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
        // The id is Hero, or Icon if Hero is empty. If it has no row, Icon serves as a file name.
        if (cards.GetHeroInfoByHeroId(entry.Hero is { Length: > 0 } hero ? hero : entry.Icon) is { } card)
            SetImage(card);
        else
            ShowFile(ResourceDefine.ItemIcon + entry.Icon);
        // SetImage has set the glow from the row, so this must follow it. Type 3 gives 4 + 1 = 5
        // and type 2 gives 4; other types keep the glow they have.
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
        // No amount is passed in for a hero, so the count from before is kept.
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
        // The first matching case wins. Null or another type matches none and leaves the content
        // as it was; only the frame changes.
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
            case General hero:
                SetData(hero, bShowHeroLv);
                break;
        }
        // Must come last: it decides from the pictures, name and number now set which of them to
        // show.
        ShowFrame(bShowFrame);
    }

    void StoreData(object content, string? id, int count)
    {
        mDataObj = content;
        mstrObjID = id ?? "";
        mObjCount = count;
    }

    void ShowCount(int count) => SetNumText(count > 0 ? Wording.FullAmount(count) : "");

    // ---------- names

    public string GetName(string? key) => FindName(key) ?? API.Text.GetUIString(key ?? "");

    public string GetName(DSuperItemInfo row) => GetNameOf(row.Name, row.ID);

    static string GetNameOf(string? key, string id) =>
        HeroManager.GetName(id) is { Length: > 0 } name ? name : API.Text.GetNameString(key);

    static string GetNameOf(General hero)
    {
        // Tried in order: the hero's own name, the suit's name, such as HeroSuit_12 for suit 12,
        // and a fixed text if the suit is 0. A suit without a name gives an empty text.
        if (FindName(hero.strID) is { } heroName)
            return heroName;
        return hero.nCharacterSuitID != 0
            ? FindName("HeroSuit_" + hero.nCharacterSuitID) ?? ""
            : API.Text.GetUIString("BattleReport3"); // "The garrison"
    }

    /// <summary>Returns the translated name for a key, or null if there is none.</summary>
    static string? FindName(string? key) =>
        API.Text.GetNameString(key) is { Length: > 0 } name && name != key ? name : null;
}
