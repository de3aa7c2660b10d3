/*
 * Orders heroes, looks up bond rows and sums bonuses to a hero's four values. The sums start from
 * the packs that the one-argument GetBondProp lists. GetEvoHeroAddProp takes those bond sums and
 * adds the hero's own training bonuses.
 */
namespace Ordovan.GameLogic.Manager;

// Members that nothing calls yet.
public sealed partial class HeroManager
{
    /// <summary>
    /// Comparing b with a puts higher percentages first: 30 against 20 gives a negative result.
    /// Colour is the second criterion.
    /// </summary>
    public int SortHeroByWeight(General? a, General? b) =>
        !AreBothSet(a, b) ? 0 : FirstDifference(b.pubPercent.CompareTo(a.pubPercent), SortHeroColor(a, b));

    public int SortHeroByAssistLevel(General? a, General? b) =>
        !AreBothSet(a, b) ? 0 : FirstDifference(b.AJLevel.CompareTo(a.AJLevel), SortHeroColor(a, b));

    public DHeroBondLevelInfo? GetHeroMinBondInfoByBondID(int bondId, string heroID) =>
        BondTable?.GetHeroMinBondInfoByBondID(bondId, heroID);

    public Dictionary<int, DHeroBondLevelInfo> GetHeroIdsByBondId(int bondId) => BondTable?.GetByBondID(bondId) ?? [];

    /// <summary>Adds up what the hero's bonds give to attack, development, defence and politics.</summary>
    public void GetBondProp(
        string strGeneralID,
        out float atkAdd,
        out float developAdd,
        out float defAdd,
        out float policyAdd
    )
    {
        // A pack shared by two bonds counts twice; without a bond record the list is empty and
        // each sum is 0.
        var packs = GetBondProp(strGeneralID);
        atkAdd = packs.Sum(static pack => pack.AtkAdd);
        developAdd = packs.Sum(static pack => pack.DevelopAdd);
        defAdd = packs.Sum(static pack => pack.DefAdd);
        policyAdd = packs.Sum(static pack => pack.PolicyAdd);
    }

    /// <summary>Returns the bonuses from bonds and from training with masters.</summary>
    public void GetEvoHeroAddProp(
        General general,
        out float atkAddResult,
        out float defAddResult,
        out float developAddResult,
        out float politicsAddResult
    )
    {
        // GetBondProp returns development before defence, unlike this method. All four are floats,
        // so the compiler wouldn't notice swapped arguments.
        GetBondProp(general.strID, out atkAddResult, out developAddResult, out defAddResult, out politicsAddResult);
        atkAddResult += general.AtkResAdd;
        defAddResult += general.DefResAdd;
        developAddResult += general.DevelopResAdd;
        politicsAddResult += general.PolicyResAdd;
    }

    public string GetFreeTalentSoldierContent(DFreeTalentItemInfo? talentItemInfo) =>
        GetTalentSoldierContent(talentItemInfo);
}
