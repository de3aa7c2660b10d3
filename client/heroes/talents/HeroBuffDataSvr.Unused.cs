namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: the talents that a hero has learned from books, as the server's answer lists them. Windows read them
/// from the hero's records with <see cref="TalentBooks"/>.
/// </summary>
public sealed class HeroBuffDataSvr : BaseService
{
    /// <summary>
    /// Raised when the talents that a hero has learned from books have arrived. Values: their number, and a <see
    /// cref="FreeTalentPointCellData"/> for each.
    /// </summary>
    public const int OnRecSC_TALENT_BOOK_QUERYEventId = 10001;

    /// <summary>
    /// Raised after the talents learned from books have arrived, with the sums of their bonuses.
    /// </summary>
    public const int OnRecTalentBookBuffEventId = 10002;

    public void OnQueryFreeTalentInfo(string generalUID) =>
        Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_QUERY, generalUID);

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
        Raise(
            OnRecTalentBookBuffEventId,
            TalentBooks.SumBonuses(learned.Select(static talent => talent.dfreeItemInfo))
        );
    }

    public static Dictionary<string, float> GetBuffAddProp(IEnumerable<DFreeTalentItemInfo?> talents) =>
        TalentBooks.SumBonuses(talents);
}
