namespace Ordovan.GameLogic.Manager;

// The bonuses to a hero's four values from stars, bonds and growth.
public sealed partial class HeroManager
{
    /// <summary>Bonuses such as AtkMul are in ten-thousandths: one of 10,000 doubles the basic value.</summary>
    const float MultiplierBase = 10_000;

    const float RoundingMargin = 0.01f;

    /// <summary>Returns the text key for one of a hero's four values, such as attack.</summary>
    /// <param name="valueName">The value's name in the packs of values, such as "DefAdd".</param>
    public static string GetValueNameKey(string valueName) =>
        valueName switch
        {
            "DefAdd" => "HeroCardInfoPanel_Defend",
            "DevelopAdd" => "HeroCardInfoPanel_Speed",
            "PolicyAdd" => "HeroCardInfoPanel_Politics",
            _ => "HeroCardInfoPanel_Attack",
        };

    /// <summary>Returns the text for one of a hero's four values, with the bonus as a separate number.</summary>
    public static string FormatWithBonus(float value, float bonus) =>
        bonus > 0
            ? $"{Wording.FullAmount((long)(value - bonus))}+{Wording.FullAmount((long)bonus)}"
            : Wording.FullAmount((long)value);

    public static string FormatGrowth(float? perLevel) =>
        perLevel is { } amount ? API.Text.GetUIString("UIHeroBoardPanel10", amount) : ""; // "+{0} per level"

    public static HeroPropPackInfo? GetPack(int id) => Tables.Get<HeroPropPackSerializer>()?.GetPackInfo(id);

    static DHeroBondLevelSer? BondTable => Tables.Get<DHeroBondLevelSer>();

    public DHeroBondLevelInfo? GetHeroBondConfig(int bondId, int bondLv) =>
        BondTable?.GetHeroBondInfoByBondIDAndBondLv(bondId, bondLv);

    /// <summary>
    /// Returns the packs of values from the hero's bonds. A pack that two bonds share is in the list twice.
    /// </summary>
    public List<HeroPropPackInfo> GetBondProp(string strGeneralID) =>
        API.DataService.Running<HeroBondDataService>()?.GetBondRecord(strGeneralID) is not { } record
            ? []
            :
            [
                .. record
                    .Data.Select(bond => GetHeroBondConfig(bond.BondID, bond.BondLv))
                    .OfType<DHeroBondLevelInfo>()
                    .Select(static row => GetPack(row.PackID))
                    .OfType<HeroPropPackInfo>(),
            ];

    /// <summary>
    /// Returns the bonuses from bonds. Only heroes that the player has can have any, so the result is null for others.
    /// </summary>
    public Dictionary<string, float>? GetBondPropDetail(General? general) =>
        general is not { InGeneralData: true } ? null : SumValues(GetBondProp(general.strID));

    /// <summary>Returns what the hero's stars add to each value, by the value's name, or null without a hero.</summary>
    public Dictionary<string, float>? GetStagePropDetail(General? general) =>
        general is null || Tables.Get<HeroStageSerializer>() is not { } stages
            ? null
            : SumValues(
                Enumerable
                    .Range(1, general.nStage)
                    .Select(stage => stages.GetHeroStageInfo(general.strID, stage))
                    .OfType<HeroStageInfo>()
                    .Select(static row => GetPack(Tolerant.Int(row.AddPropsID)))
            );

    /// <summary>
    /// Returns the sum of all packs of values, by the value's name. A pack that is in the list twice counts twice.
    /// </summary>
    public static Dictionary<string, float> SumValues(IEnumerable<HeroPropPackInfo?> packs)
    {
        var sums = new Dictionary<string, float>();
        foreach (var value in packs.SelectMany(static pack => pack?.PropList ?? []))
            sums[value.PropName] = sums.GetValueOrDefault(value.PropName) + value.PropVaule;
        return sums;
    }

    /// <summary>Returns the part of a hero's values that comes from neither the card nor the levels.</summary>
    public void GetAddProp(
        General general,
        out float atkAddResult,
        out float defAddResult,
        out float developAddResult,
        out float politicsAddResult
    )
    {
        atkAddResult = 0;
        defAddResult = 0;
        developAddResult = 0;
        politicsAddResult = 0;
        // Heroes that are only displayed have no bonuses.
        if (!general.InGeneralData || GetPack(general.nGrowthAddID) is not { } valuesPerLevel)
            return;
        var levels = Math.Max(0, general.nLevel - 1);
        atkAddResult = Besides(
            general.AtkAdd + general.AtkInit * general.AtkMul / MultiplierBase,
            valuesPerLevel.AtkAdd
        );
        defAddResult = Besides(
            general.DefAdd + general.DefInit * general.DefMul / MultiplierBase,
            valuesPerLevel.DefAdd
        );
        developAddResult = Besides(general.DevelopAdd, valuesPerLevel.DevelopAdd);
        politicsAddResult = Besides(general.PolicyAdd, valuesPerLevel.PolicyAdd);

        float Besides(float added, float perLevel) => MathF.Ceiling(MathF.Floor(added) - perLevel * levels);
    }

    /// <summary>
    /// Returns the bonuses that a hero will still have after evolving into the new card: all but those from levels,
    /// stars and talent points.
    /// </summary>
    public (float Attack, float Defence, float Develop, float Policy) GetBonusesKeptInEvolution(
        General hero,
        HeroInfo? newCard
    )
    {
        var valuesPerLevel = GetPack(hero.nGrowthAddID);
        var starBonuses = GetStagePropDetail(hero);
        var talentBonuses = API.DataService.Running<HeroTalentDataService>()?.GetTalentProp(hero.objIndex);
        // Bonuses in percent will count for the basic values of the new card.
        return (
            GetKept("AtkAdd", hero.AtkAdd, valuesPerLevel?.AtkAdd)
                + (newCard?.AtkInit ?? 0) * hero.AtkMul / MultiplierBase,
            GetKept("DefAdd", hero.DefAdd, valuesPerLevel?.DefAdd)
                + (newCard?.DefInit ?? 0) * hero.DefMul / MultiplierBase,
            GetKept("DevelopAdd", hero.DevelopAdd, valuesPerLevel?.DevelopAdd),
            GetKept("PolicyAdd", hero.PolicyAdd, valuesPerLevel?.PolicyAdd)
        );

        // The server only sends the sum of all bonuses for a value, so subtract those that the hero loses.
        float GetKept(string name, float sum, float? perLevel)
        {
            var kept =
                sum
                - (perLevel ?? 0) * (hero.nLevel - 1)
                - (starBonuses?.GetValueOrDefault(name) ?? 0)
                - (talentBonuses?.GetValueOrDefault(name) ?? 0);
            // Without the margin, a bonus of 5 could be calculated as 4.999 and rounded down to 4.
            return Math.Max(0, MathF.Floor(kept + RoundingMargin));
        }
    }

    /// <summary>Raises a hero to a level, for display only.</summary>
    public void SetEvoHeroLv(General general, int toLv)
    {
        if (GetPack(general.nGrowthAddID) is not { } valuesPerLevel)
            return;
        var levels = toLv - general.nLevel;
        general.Attack += valuesPerLevel.AtkAdd * levels;
        general.Defense += valuesPerLevel.DefAdd * levels;
        general.Policy += valuesPerLevel.PolicyAdd * levels;
        general.Develop += valuesPerLevel.DevelopAdd * levels;
        general.nLevel = toLv;
    }
}
