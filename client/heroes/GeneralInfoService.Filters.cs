using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// Filters for lists of the player's heroes.
public sealed partial class GeneralInfoService
{
    /// <summary>The filters for heroes by whether they are busy, for example in an army.</summary>
    public enum General_State_Filter
    {
        /// <summary>All heroes.</summary>
        NONE = 0,

        /// <summary>Heroes who are free.</summary>
        NOARMY = 1,

        /// <summary>Heroes who are busy, for example in an army.</summary>
        InArmy = 2,
    }

    /// <summary>The filters for lists of cards by the class of soldiers, or by quality.</summary>
    public enum General_Filter
    {
        ALL = 0,

        /// <summary>Infantry, and heroes who lead it.</summary>
        SOLDIER0 = 1,

        /// <summary>Cavalry, and heroes who lead it.</summary>
        SOLDIER1 = 2,

        /// <summary>Archers, and heroes who lead them.</summary>
        SOLDIER2 = 3,

        /// <summary>Cards of quality 5.</summary>
        COLOR5 = 4,

        /// <summary>Cards of quality 4.</summary>
        COLOR4 = 5,

        /// <summary>Cards of quality 3.</summary>
        COLOR3 = 6,

        /// <summary>Cards of quality 6.</summary>
        COLOR6 = 7,
    }

    /// <summary>The filters for the cards that improve heroes and soldiers.</summary>
    public enum Material_Filter
    {
        /// <summary>Cards for heroes and cards for soldiers.</summary>
        ADV_SOLDIER = 0,

        /// <summary>Cards that give a star to a hero.</summary>
        ADV = 1,

        /// <summary>Cards that improve soldiers.</summary>
        SOLDIER = 2,
    }

    /// <summary>The conditions of a filter. A list that is null or empty accepts every hero.</summary>
    public sealed partial class HeroFilterClass(
        General.SoldierType[]? soldierTypes,
        int[]? colors,
        General_State_Filter[]? states,
        HeroAssistDef.AssistJobType[]? jobs
    )
    {
        public General.SoldierType[]? soldierTypeArr { get; } = soldierTypes;

        /// <summary>The accepted qualities. A value up to 2 stands for any quality.</summary>
        public int[]? colorArr { get; } = colors;
        public General_State_Filter[]? generalStateFilterArr { get; } = states;

        /// <summary>The accepted professions. No list filters heroes by them yet.</summary>
        public HeroAssistDef.AssistJobType[]? assiteJobFilterArr { get; } = jobs;

        const int AnyColor = 2;

        public bool Matches(General hero) =>
            MatchesAny(soldierTypeArr, type =>
                type is General.SoldierType.AllSolierType or General.SoldierType.None || (int)type == hero.nSoldier
            )
            && MatchesAny(colorArr, color => color <= AnyColor || color == hero.nColor)
            && MatchesAny(generalStateFilterArr, state => HasState(state, hero))
            && MatchesAny(assiteJobFilterArr, job =>
                job is HeroAssistDef.AssistJobType.AJT_NONE or HeroAssistDef.AssistJobType.AJT_MAX
                || job == hero.AssistJob
            );

        static bool HasState(General_State_Filter state, General hero) =>
            state switch
            {
                General_State_Filter.NOARMY => GetDutyText(hero) is null,
                General_State_Filter.InArmy => GetDutyText(hero) is not null,
                _ => true,
            };

        static bool MatchesAny<T>(T[]? choices, Predicate<T> test) =>
            choices is not { Length: > 0 } || Array.Exists(choices, test);
    }

    public List<General> GetHerosByFilter(HeroFilterClass? filter) => GetHerosByFilter(GetGenerals(), filter);

    /// <summary>Returns the heroes that match the filter, the best first.</summary>
    public List<General> GetHerosByFilter(List<General>? list, HeroFilterClass? filter) =>
        list is null || filter is null ? [] : [.. SortBestFirst(list).Where(filter.Matches)];
}
