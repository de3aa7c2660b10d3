namespace Ordovan.GameLogic.Service;

/// <summary>One part of the player's power, as the guidance shows it.</summary>
/// <param name="desc">Text key of its title.</param>
public sealed record FoIncData(ForceIncreaseDataService.ScoreEnum enumType, float currentValue, float maxValue, string desc, List<PromoWayData> promoWay)
    : IRowAbout
{
    public object About => enumType;

    /// <summary>From 0 to 1. A part that the era doesn't count yet is empty.</summary>
    public float Share => ForceIncreaseDataService.ShareOf(currentValue, maxValue);
}

/// <summary>One way to raise a part.</summary>
/// <param name="desc">Text key of its label.</param>
public sealed record PromoWayData(PromoWayEnum promoWay, string desc);

/// <summary>The player's power: what the heroes, the land and the learned talents are worth, each up to a limit of the era.</summary>
public sealed class ForceIncreaseDataService : BaseService
{
    /// <summary>Its number is the ID of the part's row in the score table.</summary>
    public enum ScoreEnum { Level, Color, SoldierLv, TalentPoints, SkillLv, AdditionalProps, SpecialRes, FreeTalentPoints, Max }

    const int TalentAmounts = 6;

    /// <summary>Learned talents by their quality, the best first.</summary>
    readonly int[] mfreeTalentLearnAmount = new int[TalentAmounts];

    internal IReadOnlyList<int> FreeTalents => mfreeTalentLearnAmount;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Receive(TalentBookAnswers.SC_TALENT_BOOK_LEARN, _ => QueryFreeTalentState());
        Receive(TalentBookAnswers.SC_TALENT_BOOK_FORGET, _ => QueryFreeTalentState());
        Receive(TalentBookAnswers.SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY, OnTalentBook);
        // All that it is reckoned from. Many heroes may change at once.
        foreach (var change in (EventDefine[])[EventDefine.GeneralInfoDataView_Change, EventDefine.PlayerGridRecord_Change, EventDefine.OnWorldTrendChange])
            Listen(change, static _ => API.NextFrame.Next(Show));
        AtEnd(static () => API.NextFrame?.Remove(Show));
        return true;
    }

    public void QueryFreeTalentState() =>
        Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY);

    /// <summary>The player's power, what it can reach in this era, and its parts. All empty until the tables and the era are there.</summary>
    public float GetFight(out float maxValue, out List<FoIncData> parts)
    {
        (maxValue, parts) = (0, []);
        if (HeroScores.Now(this) is not { } scores) return 0;
        var total = 0f;
        for (var part = ScoreEnum.Level; part < ScoreEnum.Max; part++)
        {
            var (current, limit) = (scores.GetTotalScore(part), scores.GetTotalScoreLimit(part));
            (total, maxValue) = (total + current, maxValue + limit);
            if (scores.Table.GetInfo((int)part) is not { } row) continue;
            var ways = row.PromoWay.Select(way => new PromoWayData((PromoWayEnum)way.ItemName, way.ItemVaule ?? ""))
                .Where(static way => PromoWays.Leads(way.promoWay));
            parts.Add(new(part, current, limit, row.Des, [.. ways]));
        }
        return total;
    }

    internal static float ShareOf(float value, float limit) => limit <= 0 ? 0 : Math.Min(value / limit, 1);

    void OnTalentBook(VarStore args)
    {
        for (var i = 0; i < TalentAmounts; i++) mfreeTalentLearnAmount[i] = args.GetInt();
        Show(null);
    }

    /// <summary>Wherever it stands, it is written anew.</summary>
    static void Show(VarStore? _)
    {
        API.UIService.Running<ForceIncreasePanelService>()?.UpdateShow();
        API.UIService.Running<ArmyPanelService>()?.RefreshForce();
    }
}
