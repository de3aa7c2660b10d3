namespace Ordovan.GameLogic.Service;

// The battle for the ruins: where they are, whether the player can still join, and the reward.
public sealed partial class RuinsBattleDataService
{
    /// <summary>Whether the player's city can still join the battle for the ruins.</summary>
    public static bool CanStillJoin =>
        GetRuinsStatus(out _) == BATTLE_MODEL_STATUS.RUINS_BEGIN
        && !RuinsHours.HasFought(API.Role.RuinsClose, GameTime.GetServerTimestamp);

    /// <summary>
    /// Returns whether a province belongs to the ruins of any era. <see cref="UIUtilTools.bRuinsBattle"/> only counts
    /// those of the current era.
    /// </summary>
    public static bool bRuinsBattle(int regionid) =>
        Tables.Get<DEraRegionSer>()?.GetEraRegionInfo().Exists(row => row.Provinces.Contains(regionid)) == true;

    /// <summary>Removes the fog from the ruins of the current era, which every player can see.</summary>
    public static void OpenFogWar()
    {
        if (API.DataService.Running<WorldTrendDataService>() is not { } era)
            return;
        var provinces = Tables.Get<DEraRegionSer>()?.GetEraRegionInfoByEra((int)era.CurAgeId)?.Provinces ?? [];
        API.DataService.Running<FogWarService>()
            ?.SetRegionFog([.. provinces.Select(static province => (ushort)province)], value: true);
    }

    /// <summary>
    /// Tells the server that the player has seen the news about the ruins, which removes the red point.
    /// </summary>
    public static void RequestCancelRedPoint() => Helper.Net.Send(CS_SUB_MSG_RUINS.CS_SUB_MSG_CANCEL_REDPOINT);

    public static void RequestExploitReward() => Helper.Net.Send(CS_SUB_MSG_RUINS.CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD);
}
