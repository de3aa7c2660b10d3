namespace Ordovan.GameLogic.Service;

/// <summary>The bonuses that talents from books add to a hero's values.</summary>
public sealed class HeroBuffDataSvr : BaseService
{
    /// <summary>
    /// Raised when the talents that a hero has learned from books have arrived. Values: their number, and a <see
    /// cref="FreeTalentPointCellData"/> for each. Nothing listens to this event yet.
    /// </summary>
    public const int OnRecSC_TALENT_BOOK_QUERYEventId = 10001;

    /// <summary>
    /// Raised after the talents learned from books have arrived, with the sums of their bonuses. Nothing listens to
    /// this event yet.
    /// </summary>
    public const int OnRecTalentBookBuffEventId = 10002;

    const int ByPack = 1;
    const int ByBuff = 2;

    protected override void OnStart(VarStore? varStore) =>
        Receive<HeroTalentBooks>(TalentBookAnswers.SC_TALENT_BOOK_QUERY, OnFreeTalentTreeInfoHandler);

    void OnFreeTalentTreeInfoHandler(HeroTalentBooks hero)
    {
        if (Tables.Get<DFreeTalentItemSer>() is not { } table)
            return;
        var learned = hero.Books.ConvertAll(book => new FreeTalentPointCellData
        {
            pointIndex = book.Slot,
            dfreeItemInfo = table.GetByID(book.Book),
        });
        Raise(OnRecSC_TALENT_BOOK_QUERYEventId, [learned.Count, .. learned]);
        Raise(OnRecTalentBookBuffEventId, GetBuffAddProp(learned.Select(static talent => talent.dfreeItemInfo)));
    }

    /// <summary>Returns the sum of the talents' bonuses. A talent that is in the list twice counts twice.</summary>
    public static Dictionary<string, float> GetBuffAddProp(IEnumerable<DFreeTalentItemInfo?> talents) =>
        talents
            .OfType<DFreeTalentItemInfo>()
            .SelectMany(static talent => GetPacks(talent.TalentEffectType, talent.TalentEffect))
            .SelectMany(static pack => Tables.Get<HeroPropPackSerializer>()?.GetPackInfo(pack)?.PropList ?? [])
            .GroupBy(static bonus => bonus.PropName, static bonus => bonus.PropVaule)
            .ToDictionary(static bonuses => bonuses.Key, static bonuses => bonuses.Sum());

    /// <summary>Returns the ids of the packs of values that a talent's effect consists of.</summary>
    /// <param name="effectKind">Whether the effect is a pack of values, or a buff whose effects contain packs.</param>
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

    // ---------- not in use

    public void OnQueryFreeTalentInfo(string generalUID) =>
        Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_QUERY, generalUID);
}
