/*
 * Matches the player's undecided affairs with people in the city. HookTask reads the affairs from
 * TaskDataService, frees the people whose affair is no longer open, then gives each remaining
 * affair to a free person by job. The result is kept in each person's Affair, whose setter updates
 * their sign when the value changes.
 */
namespace Ordovan.Logic.InnerCity;

// The people in the city who bring affairs.
public sealed partial class ScenePathingHelper
{
    public static DailyAffairsInfo? GetDailyAffairsInfo(int DailyAffairID) =>
        API.Serial.GetCityStyleSerializer<DailyAffairsSerializer>()?.GetAffairsInfo(DailyAffairID);

    /// <summary>
    /// Gives each open affair to a person with the right job. Affairs that the player has decided are removed.
    /// </summary>
    void HookTask()
    {
        if (
            API.DataService.Running<TaskDataService>() is not { } tasks
            || !API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_AFFAIRS)
        )
            return;
        var openAffairs = tasks
            .DailyAffairsList.Where(static affair => affair.CanChoose == AffairsChooseState.AFFAIRS_CAN_CHOOSE)
            .ToList();
        // Runs before the loop below, so that a person freed here can take another affair in the
        // same call.
        foreach (var npc in TaskNpcs)
            if (!openAffairs.Exists(affair => npc.Affair == (affair.DailyAffairsID, affair.Row)))
                npc.Affair = null;
        foreach (var affair in openAffairs)
        {
            var hasPerson = TaskNpcs.Any(npc => npc.Affair?.ID == affair.DailyAffairsID);
            if (hasPerson || GetDailyAffairsInfo(affair.DailyAffairsID) is not { } info)
                continue;
            // If nobody with this job is free, the affair stays without a person until a later
            // call.
            var freePerson = TaskNpcs.FirstOrDefault(npc => npc.Affair is null && npc.npcInfo?.Job == info.NpcType);
            freePerson?.Affair = (affair.DailyAffairsID, affair.Row);
        }
    }

    IEnumerable<TaskObject> TaskNpcs =>
        Npclist.GetValueOrDefault(NpcSerializer.NPCTYPE_TASKNPC)?.Values.OfType<TaskObject>() ?? [];
}
