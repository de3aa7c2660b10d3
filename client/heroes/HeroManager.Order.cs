using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Manager;

// The sort orders for lists of heroes and cards.
public sealed partial class HeroManager
{
    /// <summary>Returns the heroes sorted by quality, and then by level.</summary>
    public static List<General> SortBestFirst(IEnumerable<General> heroes) =>
        [.. heroes.Order(Comparer<General>.Create(Instance.SortHeroColorLv))];

    /// <summary>
    /// Compares two heroes for sorting. If both are great heroes and only one is marked as a super card, that one comes
    /// first. Otherwise the hero who has evolved fewer times comes first.
    /// </summary>
    public int SortHeroBySpecialAndEvo(General? general1, General? general2)
    {
        if (FindHero(general1) is not { } hero1 || FindHero(general2) is not { } hero2)
            return 0;
        if (hero1.Color == HeroQuality.Great && hero2.Color == HeroQuality.Great && hero1.SuperCard != hero2.SuperCard)
            return hero2.SuperCard.CompareTo(hero1.SuperCard);
        return DSerMgr.Ins.GetHeroEvoStage(hero1.ID).CompareTo(DSerMgr.Ins.GetHeroEvoStage(hero2.ID));
    }

    /// <summary>
    /// Compares two heroes for sorting: the better quality first, then as in <see cref="SortHeroBySpecialAndEvo"/>.
    /// </summary>
    public int SortHeroColor(General? a, General? b) =>
        !AreBothSet(a, b) ? 0 : FirstDifference(b.nColor.CompareTo(a.nColor), SortHeroBySpecialAndEvo(a, b));

    /// <summary>
    /// Compares like <see cref="SortHeroColor"/>, but reverses the order of heroes with the same quality.
    /// </summary>
    public int SortHeroColor2(General? a, General? b) =>
        !AreBothSet(a, b) ? 0 : FirstDifference(b.nColor.CompareTo(a.nColor), SortHeroBySpecialAndEvo(b, a));

    /// <summary>
    /// Compares two heroes for sorting: the better quality first, then the higher chance to get the hero.
    /// </summary>
    public int SortHeroColor3(General? a, General? b) =>
        !AreBothSet(a, b) ? 0 : FirstDifference(b.nColor.CompareTo(a.nColor), b.pubPercent.CompareTo(a.pubPercent));

    /// <summary>Compares two heroes for sorting: the better quality first, then the higher level.</summary>
    public int SortHeroColorLv(General? a, General? b) =>
        !AreBothSet(a, b)
            ? 0
            : FirstDifference(
                b.nColor.CompareTo(a.nColor),
                b.nLevel.CompareTo(a.nLevel),
                SortHeroBySpecialAndEvo(a, b),
                b.nStage.CompareTo(a.nStage)
            );

    /// <summary>Compares two heroes for sorting: the lower level first, then the lower quality.</summary>
    public int SortHeroLvReverse(General? a, General? b) =>
        !AreBothSet(a, b) ? 0 : FirstDifference(a.nLevel.CompareTo(b.nLevel), SortHeroColor2(b, a));

    /// <summary>Sorts heroes first, then the cards that add stars to them.</summary>
    public int SortHeroAndStage(General? a, General? b) =>
        !AreBothSet(a, b) ? 0 : FirstDifference(GetGroup(a).CompareTo(GetGroup(b)), SortHeroColor(a, b));

    static int GetGroup(General card) =>
        card.nCardType switch
        {
            Card_Type.HeroCard => 0,
            Card_Type.HeroUp => 1,
            _ => 2,
        };

    /// <summary>Sorts by quality. Within a quality, heroes who are neither wounded nor tired come first.</summary>
    public int SortHeroByHealth(General? a, General? b)
    {
        if (!AreBothSet(a, b))
            return 0;
        return FirstDifference(
            b.nColor.CompareTo(a.nColor),
            a.IsWounded.CompareTo(b.IsWounded),
            a.IsTired.CompareTo(b.IsTired),
            b.nLevel.CompareTo(a.nLevel),
            SortHeroBySpecialAndEvo(a, b)
        );
    }

    /// <summary>Returns the first result that isn't 0, so that later criteria only count among equal heroes.</summary>
    static int FirstDifference(params ReadOnlySpan<int> differences)
    {
        foreach (var difference in differences)
            if (difference != 0)
                return difference;
        return 0;
    }

    static bool AreBothSet([NotNullWhen(true)] General? a, [NotNullWhen(true)] General? b)
    {
        if (a is not null && b is not null)
            return true;
        LogHelper.LogError("list has null data !!!");
        return false;
    }

    HeroInfo? FindHero(General? card) =>
        card?.nCardType switch
        {
            null => null,
            Card_Type.HeroCard => GetHeroInfoByHeroId(card.strID),
            _ => GetHeroInfoByMatId(card.strID),
        };
}
