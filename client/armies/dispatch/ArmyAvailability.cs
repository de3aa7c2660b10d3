namespace Ordovan.GameLogic.UI;

/// <summary>Whether the player can choose an army for a march, and what the army's row says about it.</summary>
/// <param name="Text">The state that the row shows, such as "wounded"; empty for none.</param>
/// <param name="IsAvailable">Whether the player can choose the army. This can be true for an army that can't march yet,
/// because the next window explains what is missing.</param>
/// <param name="Reason">The message for a click on an army that can't be chosen.</param>
/// <param name="Until">The server time when the state ends; 0 or a past time when it is unknown.</param>
public readonly record struct ArmyAvailability(string Text, bool IsAvailable, string Reason = "", long Until = 0)
{
    static readonly ArmyAvailability ready = new("", IsAvailable: true);

    public static ArmyAvailability Of(ArmyItem row) =>
        CheckForbidden(row) ?? CheckState(row) ?? CheckHeroes(row) ?? CheckGains(row) ?? ready;

    /// <summary>Checks whether the target forbids the army's formation or soldiers.</summary>
    static ArmyAvailability? CheckForbidden(ArmyItem row)
    {
        var army = row.army;
        if (
            army.GetMoveStatus() == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_YANWU
            || row.ArmyForbidden is not { } forbidden
        )
            return null;
        var reasons = new List<string>();
        if (forbidden.Forbids(army.nFormationID))
            reasons.Add(API.Text.GetUIString("ArmyDynamicStatus_IncongruentFormation"));
        if (row.Heroes.Exists(forbidden.Forbids))
            reasons.Add(API.Text.GetUIString("ArmyDynamicStatus_IncongruentSoldier"));
        // The army can be chosen all the same, because the player can change its formation and soldiers in the next
        // window.
        return reasons.Count > 0 ? new(string.Join('\n', reasons), IsAvailable: true) : null;
    }

    /// <summary>Checks whether the army is busy, wounded, without soldiers or tired.</summary>
    static ArmyAvailability? CheckState(ArmyItem row)
    {
        var army = row.army;
        if (!army.IsAtHome)
            return new(army.StateText, IsAvailable: false, API.Text.GetSysString(ArmyRules.Busy), army.StateEnds);
        if (army.IsWounded && row is { bInnerCity: false, RealArmy: true })
            return new(
                API.Text.GetUIString("ArmyStaticStatus3"), // "Wounded"
                IsAvailable: false,
                $"{API.Text.GetStringPlus(MarchRefusals.Wounded)} {Countdown.Write(army.ArmyHurtTime - GameTime.GetServerTimestamp)}",
                army.ArmyHurtTime
            );
        // A transport needs soldiers now. For other marches the army can be refilled in the next window.
        if (row.MarchT == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT && army.nSoldiers == 0)
            return new(
                API.Text.GetUIString("March_Alone"),
                IsAvailable: false,
                API.Text.GetStringPlus(MarchRefusals.NoSoldiers)
            );
        // A tired or wounded army can still fight inside the city. For other marches, a click on a tired army explains
        // how it recovers.
        if (row.IsTooTired || row.bInnerCity && army.Status != ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL)
            return new(army.StateText, IsAvailable: true, Until: army.StateEnds);
        return null;
    }

    /// <summary>
    /// Checks whether the army has the heroes that the march needs, and whether it can go there from its home.
    /// </summary>
    static ArmyAvailability? CheckHeroes(ArmyItem row)
    {
        if (!row.HasEnoughHeroes)
            return new(
                API.Text.GetUIString("ArmyDynamicStatus_IncongruentHeroAmount"),
                IsAvailable: false,
                API.Text.GetStringPlus(MarchRefusals.TooFewHeroes)
            );
        if (row.UnavailableReason.Length > 0)
            return new("", IsAvailable: false, API.Text.GetStringPlus(row.UnavailableReason));
        if (row.MarchT == MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC && FleetCrew.GetObstacle(row.Heroes) is { } obstacle)
            return new(
                API.Text.GetUIString(obstacle),
                IsAvailable: false,
                API.Text.GetSysString(SeaTrade.NeedsMerchant)
            );
        if (!row.MarchT.IsExplorerMarch() || ExplorerMarch.GetObstacle(row) is not { } lacking)
            return null;
        // An army that isn't fit for studying a singularity can be chosen, because the next window shows what each hero
        // is missing.
        return row.MarchT == MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY
            ? new(API.Text.GetUIString(lacking), IsAvailable: true)
            : new(
                API.Text.GetUIString(lacking),
                IsAvailable: false,
                API.Text.GetSysString(ExplorerMarch.GetNoArmyMessage(row.MarchT))
            );
    }

    /// <summary>
    /// Checks whether the heroes can still learn something from the master or treasure at the target.
    /// </summary>
    static ArmyAvailability? CheckGains(ArmyItem row)
    {
        var learnedAllText = API.Text.GetUIString("UI_WorldTreasure_16"); // "Nothing left to learn here"
        var heroes = row.Heroes;
        if (HeroLessons.HaveLearnedAll(heroes, row.TargetPos))
            return new(learnedAllText, IsAvailable: true);
        return HeroLessons.GainNoExperience(heroes, row.TargetPos)
            ? new(learnedAllText, IsAvailable: false, learnedAllText)
            : null;
    }
}
