namespace Ordovan.GameLogic.Service;

// What keeps a hero busy, and when they are available again.
public sealed partial class GeneralInfoService
{
    /// <summary>Returns a translated text that says why a hero is busy, or null if they aren't.</summary>
    public static string? GetDutyText(General hero)
    {
        if (GetArmyActivity(hero) is { } activity)
            return activity;
        ARMY_DYNAMIC_STATUS? armyState =
            hero.strArmyID.Length == 0 ? null : ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
        var key = HeroDuties.WhyBusy(armyState, hero.SumState, hero.AJState);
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
        && !army.IsAtHome
            ? army.MoveText
            : null;
}
