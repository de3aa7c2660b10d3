namespace Ordovan.GameLogic.Service;

/// <summary>A talent from a book, or a hero's slot for one.</summary>
public sealed class FreeTalentPointCellData : IRowAbout
{
    public object About => (IsOffer, pointIndex, dfreeItemInfo?.ID);

    /// <summary>The talent; null for an empty slot.</summary>
    public DFreeTalentItemInfo? dfreeItemInfo;

    /// <summary>The index of the hero's slot.</summary>
    public int pointIndex;

    /// <summary>
    /// The hero's level from which on the slot is open or, for a book, from which on a hero can learn from it.
    /// </summary>
    public int needHeroLv;
    public int heroLv;

    /// <summary>
    /// Whether the player has the hero. Heroes in the card book and previews of evolved forms can't learn anything.
    /// </summary>
    public bool mayLearn;

    /// <summary>The chance that an item contains this book. 0 outside of previews.</summary>
    public float weightPercent;

    /// <summary>The number of these books in the bag.</summary>
    public int couldLearntAmount;

    /// <summary>The number of these books in the bag and of those that heroes have learned.</summary>
    public int restBookAmount;

    /// <summary>The quality of the book.</summary>
    public int color;

    /// <summary>Whether this is a book to learn from, and not a hero's slot.</summary>
    public bool IsOffer;

    /// <summary>Whether to play the effect once, because the hero has just learned the talent.</summary>
    public bool showEffect;

    // Whether the conditions for learning the talent are met. The strings below are the texts about them.
    public bool learnLvCond;
    public bool soldierTypeCond;
    public bool learnAmountCond;
    public bool learntSameTypeOrColor5Cond;
    public bool priceCond;

    public string learnLvCondStr = "";
    public string soldierTypeCondStr = "";
    public string learnAmountCondStr = "";
    public string learntSameTypeOrColor5CondStr = "";
    public string priceCondStr = "";

    /// <summary>Whether the hero can learn the talent, apart from its price.</summary>
    public bool couldShow => learnLvCond && soldierTypeCond && learnAmountCond && learntSameTypeOrColor5Cond;

    /// <summary>Whether the hero can learn the talent and the player can pay for it.</summary>
    public bool couldLearnCond => couldShow && priceCond;

    public string Name => API.Text.GetNameString(dfreeItemInfo?.ID);

    // ---------- conditions for a hero

    static HeroTalentDataService? Talents => API.DataService.Running<HeroTalentDataService>();

    /// <summary>Returns every book of the player's world, with the conditions for this hero.</summary>
    public static List<FreeTalentPointCellData> ForHero(General hero) =>
        [
            .. (Tables.Get<DFreeTalentItemSer>()?.GetData() ?? [])
                .Where(static book => API.Role.WorldType >= book.WorldType && GetColor(book) > 0)
                .Select(book => Of(book, hero)),
        ];

    /// <summary>Creates the row for a talent book, with the conditions for learning it.</summary>
    /// <param name="hero">The hero; null to get the conditions for heroes in general.</param>
    public static FreeTalentPointCellData Of(DFreeTalentItemInfo book, General? hero)
    {
        var owned = MaterialInfoService.Count(book.ID);
        var color = GetColor(book);
        var price = Tables.Get<DFreeTalentBookSer>()?.GetByColor(color);
        var learnedTalents = hero is null ? [] : GetTalents(hero);
        var sameTypeTalent = learnedTalents.Find(learnedTalent => learnedTalent.TalentType == book.TalentType);
        var data = new FreeTalentPointCellData
        {
            dfreeItemInfo = book,
            IsOffer = true,
            color = color,
            needHeroLv = book.LearnLevel,
            heroLv = hero?.nLevel ?? 0,
            couldLearntAmount = owned,
            restBookAmount = owned + (Talents?.GetFreeTalentLearntAmount(book.ID) ?? 0),
            learnLvCond = hero is null || hero.nLevel >= book.LearnLevel,
            soldierTypeCond = hero is null || Suits(book, hero.nSoldierLvType),
            learnAmountCond = owned > 0,
            learntSameTypeOrColor5Cond = TalentRules.CanLearnBeside(
                book.TalentType,
                color,
                learnedTalents.Select(static learnedTalent => (learnedTalent.TalentType, GetColor(learnedTalent)))
            ),
            priceCond = price is not null && HeroCosts.GetOwned(price.CapitalType) >= price.CapitalCount,
            priceCondStr = price is null
                ? ""
                : HeroCosts.FormatPrice(
                    new II_ItemInfo { ItemName = price.CapitalType, ItemVaule = price.CapitalCount }
                ),
        };
        // "Can be learned from level {0}."
        data.learnLvCondStr = DescribeCondition(data.learnLvCond, "UI_FreeTalent_04", book.LearnLevel);
        data.soldierTypeCondStr = DescribeCondition(
            data.soldierTypeCond,
            "UI_FreeTalent_05", // "For heroes who lead {0}."
            HeroManager.Instance.GetTalentSoldierContent(book)
        );
        data.learnAmountCondStr = DescribeCondition(
            data.learnAmountCond || hero is null,
            "UI_FreeTalent_06", // "In your bag: {0}. Including those heroes know: {1}"
            owned,
            data.restBookAmount
        );
        data.learntSameTypeOrColor5CondStr = sameTypeTalent is null
            ? DescribeCondition(isMet: false, "UI_FreeTalent_07", color) // "A hero can learn only one {0}-star talent."
            // "Does not go with {0}"
            : DescribeCondition(isMet: false, "UI_FreeTalent_23", API.Text.GetNameString(sameTypeTalent.ID));
        return data;
    }

    public static int GetColor(DFreeTalentItemInfo book) =>
        HeroManager.Instance.GetHeroInfoByHeroId(book.ID)?.Color ?? 0;

    /// <summary>
    /// Returns whether the talent is for these soldiers. Promoted soldiers count as the type that they came from.
    /// </summary>
    public static bool Suits(DFreeTalentItemInfo book, int soldierLvType)
    {
        var line = DSoldierEvoSer.OriginOf(soldierLvType);
        var kind = Tables.Get<DSubSoldierTypeInfoSer>()?.GetInfoBySubSoldierType(line);
        return TalentRules.IsFor(
            book.SpecSoldierType,
            line,
            kind?.SoldierType1 ?? 0,
            (int)(kind?.SoldierSubClass ?? 0)
        );
    }

    static List<DFreeTalentItemInfo> GetTalents(General hero) =>
        [
            .. (Talents?.GetFreeTalentData(hero.objIndex) ?? [])
                .Select(static row => Tables.Get<DFreeTalentItemSer>()?.GetByID(row.talentBookID))
                .OfType<DFreeTalentItemInfo>(),
        ];

    static string DescribeCondition(bool isMet, string key, params object[] values) =>
        ColorIfUnmet(isMet, API.Text.GetUIString(key, values));

    /// <summary>Returns the text, in red if the condition isn't met.</summary>
    public static string ColorIfUnmet(bool isMet, string text) =>
        isMet ? text : API.Text.GetUIString("StaticsFontColorRed2", text);
}
