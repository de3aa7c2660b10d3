/*
 * Finds the text that describes an item, card, award or talent book. Except for talent books, the
 * overloads of GetDesc reduce their argument to an ID or name and go through the string overload.
 * That one tries the item table, then DescribeKind for cards, then text keys built from the ID.
 * Null input gives an empty string, which lets the award overloads test the length and move on to
 * their next source.
 */
namespace Ordovan.GameLogic.Manager;

// The descriptions of cards and items.
public sealed partial class HeroManager
{
    /// <summary>Returns the description of an item, or an empty string when there is none.</summary>
    public string GetDesc(string? strID)
    {
        if (string.IsNullOrEmpty(strID))
            return "";
        // An item found here ends the search: its text is returned even if it is empty, and the
        // cards are not asked.
        if (Tables.Get<DItemPropInfoSer>()?.GetItemConfigInfo(strID) is { } item)
            return API.Text.GetUIString(item.Desc);
        var key = strID;
        if (GetHeroInfoByHeroId(strID) is { } card)
        {
            if (card.ItemType == (int)Card_Type.SoldierUp)
            {
                // For "SoldierUpgrade12" the key becomes "SoldierSubType_Desc12". If that has no
                // text, the changed key stays in use, so the suffixes below are added to it and
                // not to the ID.
                key = "SoldierSubType_Desc" + strID.Replace("SoldierUpgrade", "");
                var soldiersText = API.Text.GetUIString(key);
                if (soldiersText != key)
                    return soldiersText;
            }
            else if (DescribeKind(card) is { } description)
                return description;
        }
        return FindText(key + "_des") ?? FindText(key + "_Desc") ?? "";
    }

    public string GetDesc(General? card) => GetDesc(card?.strID);

    public string GetDesc(HeroInfo? row) => GetDesc(row?.ID);

    public string GetDesc(DSuperItemInfo? row) => GetDesc(row?.ID);

    public string GetDesc(DItemPropInfo? row) => GetDesc(row?.ID);

    public string GetDesc(DDrawRollsMainInfo? row) => GetDesc(row?.Name);

    public string GetDesc(AwardItemCellData? cell)
    {
        if (cell is null)
            return "";
        if (GetDesc(cell.strID) is { Length: > 0 } byId)
            return byId;
        // The name is looked up just like an ID, whereas ItemDesc is itself a text key and
        // therefore the last resort.
        return GetDesc(cell.ItemName) is { Length: > 0 } byName ? byName : API.Text.GetUIString(cell.ItemDesc);
    }

    public string GetDesc(AwardItemData? row)
    {
        if (row is null)
            return "";
        return GetDesc(row.ItemID) is { Length: > 0 } byId ? byId : API.Text.GetUIString(row.ItemDesc);
    }

    public string GetDesc(DFreeTalentItemInfo? book) =>
        book is null
            ? ""
            : string.Join(
                "\n\n",
                "• " + API.Text.GetUIString(book.Des),
                API.Text.GetUIString("UI_FreeTalent_04", book.LearnLevel), // "Can be learned from level {0}."
                API.Text.GetUIString("UI_FreeTalent_05", GetTalentSoldierContent(book)) // "For heroes who lead {0}."
            );

    /// <summary>Returns the names of the soldiers that a talent is for.</summary>
    public string GetTalentSoldierContent(DFreeTalentItemInfo? talentItemInfo) =>
        Wording.List(
            (talentItemInfo?.SpecSoldierType ?? []).Select(static soldiers =>
                API.Text.GetNameString("SoldierUpgrade" + soldiers)
            )
        );

    /// <summary>Returns the description of a card whose kind has a text of its own, or null.</summary>
    string? DescribeKind(HeroInfo card)
    {
        // Each case also needs its row or text to exist. Otherwise the card ends in the default,
        // and the null sends GetDesc on to the keys with a suffix.
        switch ((Card_Type)card.ItemType)
        {
            // GetHeroInfoByMatId follows the evolution to the new hero, so the name and quality
            // shown are those of the evolved form, not of the card.
            case Card_Type.EvolveCard when GetHeroInfoByMatId(card.ID) is { } evolved:
                return API.Text.GetUIString("EvolveCardDesc", API.Text.GetNameString(evolved.Name), evolved.Color);
            case Card_Type.TalentBook when Tables.Get<DFreeTalentItemSer>()?.GetByID(card.ID) is { } book:
                return GetDesc(book);
            case Card_Type.ITEMTYPE_EQUIPMENT when Equipment(card.ID) is { } equipment:
                return string.Join(
                    '\n',
                    // "From hero level {0}"
                    [API.Text.GetUIString("UI_Equip15", equipment.WearLevel), .. equipment.ListDes]
                );
            case Card_Type.ITEMTYPE_EQUIPMENT_COMPOSE when Equipment(card.ID) is { } component:
                return API.Text.GetUIString(component.Des);
            case Card_Type.ITEMTYPE_MEDAL when GetMedalEffect(card.ID) is { Length: > 0 } effect:
                return effect;
            default:
                return null;
        }

        static DEquipmentEffectInfo? Equipment(string id) => Tables.Get<DEquipmentEffectSer>()?.GetByID(id);
    }

    /// <summary>Returns the description of what a medal does.</summary>
    public static string GetMedalEffect(string medal)
    {
        if (Tables.Get<DMedalInfoSer>()?.GetByConfigID(medal) is not { } row)
            return "";
        // The buff's text comes first; the medal's own text counts only when the buff is not
        // found.
        return API.Buff.GetBufferInfo(row.buffID) is { } buff
            ? API.Text.GetBuffString(buff.BuffDes)
            : API.Text.GetUIString(row.Desc);
    }

    /// <summary>
    /// Returns a hero's skill and its level, also for a hero who was created from a card.
    /// </summary>
    public static (SkillInfo? Skill, int Level) GetSkill(General hero)
    {
        var skills = Tables.Get<SkillInfoSerializer>();
        // A value such as "s1:3" gives skill "s1" at level 3, and any further parts are ignored.
        // Without a colon the whole value is the ID, and the level comes from the hero.
        return hero.strSkill.Split(':') is [var id, var firstLevel, ..]
            ? (skills?.GetSkillInfoById(id), Tolerant.Int(firstLevel))
            : (skills?.GetSkillInfoById(hero.strSkill), hero.skillLevel);
    }

    /// <summary>
    /// A result equal to the key counts as missing, as does an empty one. Null lets callers chain
    /// further keys with ??.
    /// </summary>
    static string? FindText(string key) =>
        API.Text.GetUIString(key) is { Length: > 0 } text && text != key ? text : null;
}
