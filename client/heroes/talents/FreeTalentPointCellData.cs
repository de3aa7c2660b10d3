namespace Ordovan.GameLogic.Service;

/// <summary>A talent that a book teaches, or a place for one.</summary>
public sealed class FreeTalentPointCellData : IRowAbout
{
    public object About => (IsOffer, pointIndex, dfreeItemInfo?.ID);

    /// <summary>Nothing in an empty place.</summary>
    public DFreeTalentItemInfo? dfreeItemInfo;
    /// <summary>The hero's place for it.</summary>
    public int pointIndex;
    public int needHeroLv, heroLv;
    /// <summary>The hero serves the player, and doesn't only stand in a book or before his awakening.</summary>
    public bool mayLearn;
    /// <summary>The chance to get this book.</summary>
    public float weightPercent;
    /// <summary>Books in the bag, and those together with what heroes have learned.</summary>
    public int couldLearntAmount, restBookAmount;
    public int color;
    /// <summary>It lies in a book still, and is no place of a hero.</summary>
    public bool IsOffer;
    /// <summary>The hero has just learned it: it shines once.</summary>
    public bool showEffect;
    /// <summary>What stands between the hero and this talent, as the player reads it.</summary>
    public bool learnLvCond, soldierTypeCond, learnAmountCond, learntSameTypeOrColor5Cond, priceCond;
    public string learnLvCondStr = "", soldierTypeCondStr = "", learnAmountCondStr = "", learntSameTypeOrColor5CondStr = "", priceCondStr = "";

    public bool couldShow => learnLvCond && soldierTypeCond && learnAmountCond && learntSameTypeOrColor5Cond;
    public bool couldLearnCond => couldShow && priceCond;

    public string Name => API.Text.GetNameString(dfreeItemInfo?.ID);

    // ---------- how a hero and a book go together

    static HeroTalentDataService? Learned => API.DataService.Running<HeroTalentDataService>();

    /// <summary>Every book of the player's world, as it is for this hero.</summary>
    public static List<FreeTalentPointCellData> ForHero(General hero) =>
        [.. (API.Serial.GetXmlSerializer<DFreeTalentItemSer>()?.GetData() ?? []).Where(static book => API.Role.WorldType >= book.WorldType && ColorOf(book) > 0)
            .Select(book => Of(book, hero))];

    /// <param name="hero">Nobody: then it tells what anybody would need.</param>
    public static FreeTalentPointCellData Of(DFreeTalentItemInfo book, General? hero)
    {
        var (owned, color) = (API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(book.ID) ?? 0, ColorOf(book));
        var price = API.Serial.GetXmlSerializer<DFreeTalentBookSer>()?.GetByColor(color);
        var known = hero is null ? [] : TalentsOf(hero);
        var rival = known.Find(other => other.TalentType == book.TalentType);
        var data = new FreeTalentPointCellData
        {
            dfreeItemInfo = book, IsOffer = true, color = color, needHeroLv = book.LearnLevel, heroLv = hero?.nLevel ?? 0,
            couldLearntAmount = owned, restBookAmount = owned + (Learned?.GetFreeTalentLearntAmount(book.ID) ?? 0),
            learnLvCond = hero is null || hero.nLevel >= book.LearnLevel,
            soldierTypeCond = hero is null || Suits(book, hero.nSoldierLvType),
            learnAmountCond = owned > 0,
            learntSameTypeOrColor5Cond = TalentRules.GoesWith(book.TalentType, color, known.Select(static other => (other.TalentType, ColorOf(other)))),
            priceCond = price is not null && HeroCosts.Owned(price.CapitalType) >= price.CapitalCount,
            priceCondStr = price is null ? "" : HeroCosts.Price(new II_ItemInfo { ItemName = price.CapitalType, ItemVaule = price.CapitalCount }),
        };
        data.learnLvCondStr = Line(data.learnLvCond, "UI_FreeTalent_04", book.LearnLevel);
        data.soldierTypeCondStr = Line(data.soldierTypeCond, "UI_FreeTalent_05", HeroManager.Instance.GetTalentSoldierContent(book));
        data.learnAmountCondStr = Line(data.learnAmountCond || hero is null, "UI_FreeTalent_06", owned, data.restBookAmount);
        data.learntSameTypeOrColor5CondStr = rival is null ? Line(false, "UI_FreeTalent_07", color)
            : Line(false, "UI_FreeTalent_23", API.Text.GetNameString(rival.ID));
        return data;
    }

    public static int ColorOf(DFreeTalentItemInfo book) => HeroManager.Instance.GetHeroInfoByHeroId(book.ID)?.Color ?? 0;

    /// <summary>Promoted soldiers count as what they were before.</summary>
    public static bool Suits(DFreeTalentItemInfo book, int soldierLvType)
    {
        var line = HeroSoldierInfoPanel.LineOf(API.Serial.GetXmlSerializer<DSoldierEvoSer>()?.GetUpgradeByTargetSoldierLvType(soldierLvType)?.SoldierLvType
            ?? soldierLvType);
        var kind = DSerMgr.Ins.SubSoldierTypeInfoSer?.GetInfoBySubSoldierType(line);
        return TalentRules.IsFor(book.SpecSoldierType, line, kind?.SoldierType1 ?? 0, (int)(kind?.SoldierSubClass ?? 0));
    }

    static List<DFreeTalentItemInfo> TalentsOf(General hero) =>
        [.. (Learned?.GetFreeTalentData(hero.objIndex) ?? []).Select(static row => API.Serial.GetXmlSerializer<DFreeTalentItemSer>()?.GetByID(row.talentBookID))
            .OfType<DFreeTalentItemInfo>()];

    static string Line(bool met, string key, params object[] values) => Marked(met, API.Text.GetUIString(key, values));

    /// <summary>Red for what stands in the way.</summary>
    public static string Marked(bool met, string text) => met ? text : API.Text.GetUIString("StaticsFontColorRed2", text);
}
