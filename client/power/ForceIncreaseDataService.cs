namespace Ordovan.GameLogic.Service;

/// <summary>One part of the player's power, such as the levels of their heroes.</summary>
/// <param name="desc">The text key of its title.</param>
public sealed record FoIncData(
    ForceIncreaseDataService.ScoreEnum enumType,
    float currentValue,
    float maxValue,
    string desc,
    List<PromoWayData> promoWay
) : IRowAbout
{
    public object About => enumType;

    /// <summary>The value as a fraction of its maximum. It is 0 if the part doesn't count in this era.</summary>
    public float Share => ForceIncreaseDataService.GetShare(currentValue, maxValue);
}

/// <summary>A way to increase a part of the power.</summary>
/// <param name="desc">The text key of its label.</param>
public sealed record PromoWayData(PromoWayEnum promoWay, string desc);

/// <summary>
/// The player's power, calculated from heroes, land and learned talents. Each part has a limit that depends on the era.
/// </summary>
public sealed class ForceIncreaseDataService : BaseService
{
    /// <summary>The parts of the power. The values are row ids in the score table.</summary>
    public enum ScoreEnum
    {
        /// <summary>The levels of the player's heroes.</summary>
        Level,

        /// <summary>The quality of the player's heroes.</summary>
        Color,

        /// <summary>The quality and level of the heroes' soldiers.</summary>
        SoldierLv,

        /// <summary>The talent points that the heroes have spent.</summary>
        TalentPoints,

        /// <summary>The levels of the heroes' skills.</summary>
        SkillLv,

        /// <summary>The heroes' attributes, without what their cards and levels give them.</summary>
        AdditionalProps,

        /// <summary>The special fields that the player holds, by their level.</summary>
        SpecialRes,

        /// <summary>The talents that the heroes have learned from books.</summary>
        FreeTalentPoints,
        Max,
    }

    /// <summary>The number of learned talents by quality, best first.</summary>
    readonly int[] mfreeTalentLearnAmount = new int[TalentBookCounts.Qualities];

    protected override void OnStart(VarStore? varStore)
    {
        Receive(TalentBookAnswers.SC_TALENT_BOOK_LEARN, QueryFreeTalentState);
        Receive(TalentBookAnswers.SC_TALENT_BOOK_FORGET, QueryFreeTalentState);
        Receive<TalentBookCounts>(TalentBookAnswers.SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY, OnTalentBook);
        // The power depends on the player's heroes and land, and on the era.
        ListenToAll(
            OncePerFrame(RefreshWindows),
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.PlayerGridRecord_Change,
            EventDefine.OnWorldTrendChange
        );
    }

    /// <summary>Asks the server how many talents the player's heroes have learned.</summary>
    public void QueryFreeTalentState() => Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY);

    /// <summary>
    /// Returns the player's power, its maximum in this era, and its parts. Until the tables and the era are loaded,
    /// there are no parts and both numbers are 0.
    /// </summary>
    public float GetFight(out float maxValue, out List<FoIncData> parts)
    {
        maxValue = 0;
        parts = [];
        if (HeroScores.Create(mfreeTalentLearnAmount) is not { } scores)
            return 0;
        var total = 0f;
        for (var part = ScoreEnum.Level; part < ScoreEnum.Max; part++)
        {
            var current = scores.GetTotalScore(part);
            var limit = scores.GetTotalScoreLimit(part);
            total += current;
            maxValue += limit;
            if (scores.Table.GetInfo((int)part) is not { } row)
                continue;
            var ways = row
                .PromoWay.Select(way => new PromoWayData((PromoWayEnum)way.ItemName, way.ItemVaule ?? ""))
                .Where(static way => PromoWays.IsAvailable(way.promoWay));
            parts.Add(new(part, current, limit, row.Des, [.. ways]));
        }
        return total;
    }

    internal static float GetShare(float value, float limit) => limit <= 0 ? 0 : Math.Min(value / limit, 1);

    void OnTalentBook(TalentBookCounts learned)
    {
        learned.Counts.CopyTo(mfreeTalentLearnAmount);
        RefreshWindows();
    }

    /// <summary>Updates the power in all open windows that show it.</summary>
    static void RefreshWindows()
    {
        API.UIService.Running<ForceIncreasePanelService>()?.UpdateShow();
        API.UIService.Running<ArmyPanelService>()?.RefreshForce();
    }
}
