namespace Ordovan.GameLogic.Service;

/// <summary>The books from which heroes learn talents, and the conditions for each hero.</summary>
public static class TalentBooks
{
    // The kinds of a talent's effect: a pack of values, or a buff whose effects contain packs.
    const int ByPack = 1;
    const int ByBuff = 2;

    static HeroTalentDataService? Talents => API.DataService.Running<HeroTalentDataService>();

    /// <summary>Returns every book of the player's world, with the conditions for this hero.</summary>
    public static List<FreeTalentPointCellData> ListFor(General hero) =>
        [
            .. (Tables.Get<DFreeTalentItemSer>()?.GetData() ?? [])
                .Where(static book => API.Role.WorldType >= book.WorldType && GetColor(book) > 0)
                .Select(book => CreateRow(book, hero)),
        ];

    /// <summary>
    /// Returns whether the hero has a free slot, and the player has a book from which the hero can learn now.
    /// </summary>
    public static bool CanLearnAny(General hero) =>
        Talents?.GetFreeTalentData(hero.objIndex)?.Count < GetSlotCount(hero.nLevel)
        && ListFor(hero).Exists(static book => book.couldLearnCond);

    /// <summary>Returns how many talents a hero of this level can learn from books.</summary>
    static int GetSlotCount(int level) =>
        TalentRules.Slots(
            level,
            (Tables.Get<DFreeTalentBookConfigSer>()?.GetData() ?? []).Select(static row =>
                (row.StartLevel, row.MaxTalentCount)
            )
        );

    /// <summary>Creates the row for a talent book, with the conditions for learning it.</summary>
    /// <param name="hero">The hero; null for a row that only describes the book and its conditions in general.</param>
    public static FreeTalentPointCellData CreateRow(DFreeTalentItemInfo book, General? hero)
    {
        var owned = MaterialInfoService.Count(book.ID);
        var color = GetColor(book);
        var price = Tables.Get<DFreeTalentBookSer>()?.GetByColor(color);
        var learnedTalents = hero is null ? [] : GetLearned(hero);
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
            priceCond = price is not null && CapitalService.Count(price.CapitalType) >= price.CapitalCount,
            priceCondStr = price is null ? "" : HeroCosts.FormatPrice(price.CapitalType, price.CapitalCount),
        };
        DescribeConditions(data, book, isForHero: hero is not null, sameTypeTalent);
        return data;
    }

    /// <summary>Adds the texts about the conditions for learning a talent.</summary>
    /// <param name="isForHero">Whether the row is for a hero. Otherwise it doesn't mention the player's books.</param>
    /// <param name="sameTypeTalent">The hero's talent of the same sort, which excludes this one; null if there is
    /// none.</param>
    static void DescribeConditions(
        FreeTalentPointCellData data,
        DFreeTalentItemInfo book,
        bool isForHero,
        DFreeTalentItemInfo? sameTypeTalent
    )
    {
        // "Can be learned from level {0}."
        data.learnLvCondStr = DescribeCondition(data.learnLvCond, "UI_FreeTalent_04", book.LearnLevel);
        data.soldierTypeCondStr = DescribeCondition(
            data.soldierTypeCond,
            "UI_FreeTalent_05", // "For heroes who lead {0}."
            HeroManager.Instance.GetTalentSoldierContent(book)
        );
        if (isForHero)
            data.learnAmountCondStr = DescribeCondition(
                data.learnAmountCond,
                "UI_FreeTalent_06", // "In your bag: {0}. Including those heroes know: {1}"
                data.couldLearntAmount,
                data.restBookAmount
            );
        data.learntSameTypeOrColor5CondStr = sameTypeTalent is null
            ? DescribeCondition(isMet: false, "UI_FreeTalent_07", data.color) // "A hero can learn only one {0}-star talent."
            // "Does not go with {0}"
            : DescribeCondition(isMet: false, "UI_FreeTalent_23", API.Text.GetNameString(sameTypeTalent.ID));
    }

    static int GetColor(DFreeTalentItemInfo book) => HeroManager.Instance.GetHeroInfoByHeroId(book.ID)?.Color ?? 0;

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

    /// <summary>Returns the talents that the hero has learned from books.</summary>
    public static List<DFreeTalentItemInfo> GetLearned(General hero) =>
        [
            .. (Talents?.GetFreeTalentData(hero.objIndex) ?? [])
                .Select(static row => Tables.Get<DFreeTalentItemSer>()?.GetByID(row.talentBookID))
                .OfType<DFreeTalentItemInfo>(),
        ];

    // ---------- bonuses

    /// <summary>Returns the sum of the talents' bonuses. A talent that is in the list twice counts twice.</summary>
    public static Dictionary<string, float> SumBonuses(IEnumerable<DFreeTalentItemInfo?> talents) =>
        HeroManager.SumValues(
            talents
                .OfType<DFreeTalentItemInfo>()
                .SelectMany(static talent => GetPacks(talent.TalentEffectType, talent.TalentEffect))
                .Select(HeroManager.GetPack)
        );

    /// <summary>Returns the ids of the packs of values that a talent's effect consists of.</summary>
    static IEnumerable<int> GetPacks(int effectKind, int effect) =>
        effectKind switch
        {
            ByPack => [effect],
            ByBuff => (Tables.Get<BufferSerializer>()?.GetBufferInfo(effect.ToString())?.EffectID ?? "")
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(static id => Tables.Get<EffectTypeSerializer>()?.GetEffectTypeInfo(Tolerant.Int(id)))
                .OfType<EffectTypeInfo>()
                .Select(static type => Tolerant.Int(type.Packages)),
            _ => [],
        };

    // ---------- texts

    static string DescribeCondition(bool isMet, string key, params object[] values) =>
        ColorIfUnmet(isMet, API.Text.GetUIString(key, values));

    /// <summary>Returns the text, in red if the condition isn't met.</summary>
    public static string ColorIfUnmet(bool isMet, string text) =>
        isMet ? text : API.Text.GetUIString("StaticsFontColorRed2", text);
}
