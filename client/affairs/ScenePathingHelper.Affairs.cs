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
        foreach (var npc in TaskNpcs)
            if (!openAffairs.Exists(affair => affair.DailyAffairsID == npc.TaskID && affair.Row == npc.Row))
                npc.RemoveTask();
        foreach (var affair in openAffairs)
            if (
                !TaskNpcs.Any(npc => npc.HaskTask && npc.TaskID == affair.DailyAffairsID)
                && GetDailyAffairsInfo(affair.DailyAffairsID) is { } info
            )
                TaskNpcs
                    .FirstOrDefault(npc => !npc.HaskTask && npc.npcInfo?.Job == info.NpcType)
                    ?.AddTask(affair.DailyAffairsID, affair.Row);
    }

    IEnumerable<TaskObject> TaskNpcs =>
        Npclist.GetValueOrDefault(NpcSerializer.NPCTYPE_TASKNPC)?.Values.OfType<TaskObject>() ?? [];
}
