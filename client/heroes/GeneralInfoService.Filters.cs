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
    public sealed class HeroFilterClass(
        General.SoldierType[]? soldierTypes,
        int[]? colors,
        General_State_Filter[]? states,
        HeroAssistDef.AssistJobType[]? jobs
    )
    {
        public HeroFilterClass(
            General.SoldierType soldierType,
            int color,
            General_State_Filter state,
            HeroAssistDef.AssistJobType job
        )
            : this([soldierType], [color], [state], [job]) { }

        public General.SoldierType[]? soldierTypeArr { get; } = soldierTypes;

        /// <summary>The accepted qualities. A value up to 2 stands for any quality.</summary>
        public int[]? colorArr { get; } = colors;
        public General_State_Filter[]? generalStateFilterArr { get; } = states;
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

    /// <summary>Returns a translated text that says why a hero is busy, or null if they aren't.</summary>
    public static string? GetDutyText(General hero)
    {
        if (GetArmyActivity(hero) is { } activity)
            return activity;
        ARMY_DYNAMIC_STATUS? armyState =
            hero.strArmyID.Length == 0 ? null : ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
        var key = HeroHolds.ReasonOfHero(armyState, hero.SumState, hero.AJState);
        return key is null ? null : API.Text.GetUIString(key);
    }

    /// <summary>
    /// Returns why a hero isn't available, such as another duty or wounds, and the server time when that ends. The text
    /// is empty for an available hero, and the time is 0 for a duty.
    /// </summary>
    public static (string Text, long Until) GetUnavailableReason(General hero)
    {
        if (GetDutyText(hero) is { } duty)
            return (duty, 0);
        if (hero.IsWounded)
            return (API.Text.GetUIString("ArmyStaticStatus3"), hero.lHurtTime); // "Wounded"
        return hero.IsTired && hero.nStamina <= API.Text.GetGameConfigInt("WearyValue")
            ? (API.Text.GetUIString("ArmyStaticStatus2"), hero.lTiredToTime) // "Tired"
            : ("", 0);
    }

    /// <summary>
    /// Returns what the hero's army is doing, or null if it is at home or the hero has none. Until it is back at home,
    /// the hero's soldiers and formations can't be changed.
    /// </summary>
    public static string? GetArmyActivity(General hero) =>
        hero.strArmyID.Length > 0
        && API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(hero.strArmyID) is { } army
        && army.GetMoveStatus() != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL
            ? army.MoveText
            : null;

    public List<General> GetHerosByFilter(HeroFilterClass? filter) => GetHerosByFilter(GetGenerals(), filter);

    /// <summary>Returns the heroes that match the filter, the best first.</summary>
    public List<General> GetHerosByFilter(List<General>? list, HeroFilterClass? filter) =>
        list is null || filter is null ? [] : [.. SortBestFirst(list).Where(filter.Matches)];

    // ---------- filters by quality and soldiers

    public List<General> GetOtherGenerals(General? mine) =>
        mine is null ? [] : [.. Owned.Where(hero => hero.strUID != mine.strUID)];

    /// <summary>
    /// Returns the heroes who can train these soldiers of another hero in place of manuals, and then leave the player.
    /// </summary>
    public List<General> GetSoldierUpgrade(General mine, int soldierLvType) =>
        [
            .. GetOtherGenerals(mine)
                .Where(hero =>
                    SoldierRules.CanTeach(
                        hero.nColor,
                        mine.nColor,
                        isFree: !hero.IsLocked && GetDutyText(hero) is null,
                        GetLearnableSoldiers(hero),
                        soldierLvType
                    )
                ),
        ];

    /// <summary>Returns whether any of the player's heroes can learn to lead the soldiers of a card.</summary>
    /// <param name="soldierID">The ID of a soldier card. It contains the id of the soldiers, whatever their
    /// level.</param>
    public bool GernalsHasSoldierType(string soldierID) => Owned.Any(hero => CanUse(hero, soldierID));

    static HeroSerializer? Heroes => Tables.Get<HeroSerializer>();

    /// <summary>Returns the soldier types that a hero can learn to lead.</summary>
    static IReadOnlyCollection<int> GetLearnableSoldiers(General hero) =>
        Heroes?.GetHeroInfoByHeroId(hero.strID)?.ChangeType ?? [];

    /// <summary>Returns whether the hero can learn to lead these soldiers.</summary>
    static bool CanUse(General hero, string soldierID) =>
        GetLearnableSoldiers(hero)
            .Any(type =>
                Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(type) is { } soldiers
                && soldierID.Contains(soldiers.SubType.ToString(), StringComparison.Ordinal)
            );
}
