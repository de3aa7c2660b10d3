using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The guides that show new players what to do next. The server chooses the guide, and the client plays it. Each guide
/// belongs to a main task (the column "Execute") and to a stage of that task ("Important").
/// </summary>
sealed class GuideFeature(LocalServer server) : IFeature
{
    /// <summary>The introduction, which plays once and before all others.</summary>
    const int Introduction = 1;

    /// <summary>
    /// The type of a step with a battle. The introduction counts as seen after its battle, even if the connection is
    /// lost then.
    /// </summary>
    const int BattleStep = 6;

    /// <summary>The value of the property "GuideID" when no guide is playing.</summary>
    const int NoGuide = 0;

    public void Register(Router router)
    {
        router.On<ReachedGuideStep>(GuideOrders.CS_MSG_GUIDE_NEXT_STEP, static (session, reached) =>
            OnStep(session.Role, reached.Lesson, reached.Step)
        );
        router.On(GuideOrders.CS_MSG_GUIDE_FINISH, static (session, _) => End(session.Me));
        // Check every second: players advance a task in many ways, and the code for these doesn't have to know about
        // guides.
        router.EverySecond(_ =>
        {
            foreach (var player in server.Sessions.Keys)
                UpdateGuide(player);
        });
    }

    /// <summary>Ends the guides for good.</summary>
    public static void End(Player player)
    {
        player.Role.GuideOver = true;
        SetGuide(player.Role, NoGuide);
    }

    static void UpdateGuide(Player player)
    {
        if (!player.Role.GuideOver && player.Role.MainCityUID != "")
            SetGuide(player.Role, ChooseGuide(player));
    }

    static void SetGuide(Role role, int guide)
    {
        if (role.GuideID == guide)
            return;
        role.GuideStep = 0;
        role.GuideID = guide;
    }

    /// <summary>
    /// Saves how far the player is in the current guide. Reports about guides that the server hasn't chosen are
    /// ignored.
    /// </summary>
    static void OnStep(Role role, int guide, int step)
    {
        if (
            guide == NoGuide
            || guide != role.GuideID
            || GameTables.Get<GuideConfig>().Find(guide)?.Inner is not { } steps
            || step <= 0
            || step > steps.Count
        )
            return;
        role.GuideStep = step;
        var passedSteps = steps.Take(step);
        if (guide == Introduction && passedSteps.Any(static passed => passed.Int("GuideType") == BattleStep))
            role.DramaSeen = true;
    }

    /// <summary>Returns the guide for the player's main task, or 0 if there is none.</summary>
    static int ChooseGuide(Player player)
    {
        foreach (var task in player.Role.Tasks)
        {
            if (task.Type != TaskTypes.TASK_TYPE_MAIN)
                continue;
            var stage = StageOf(player, task);
            foreach (var guide in GameTables.Get<GuideConfig>().Rows)
            {
                var hasBeenSeen = guide.ID == Introduction && player.Role.DramaSeen;
                if (guide.Execute == task.TaskId && guide.Important == stage && !hasBeenSeen)
                    return guide.ID;
            }
        }
        return NoGuide;
    }

    /// <summary>Returns the stage that a task has reached, or null if the task doesn't exist any more.</summary>
    static TaskStage? StageOf(Player player, PlayerTask task)
    {
        if (task.State == TaskStatusTypes.TASK_STATUS_CANSUBMIT)
            return TaskStage.Done;
        if (GameTables.Get<TaskMainConfig>().Find(task.TaskId) is not { } row)
            return null;
        var isUnderway = row.CriteriaType switch
        {
            TaskCriteria.Build => IsBuilding(player, (BuildType)row.Details.Number("building")),
            TaskCriteria.Train => IsTraining(player),
            _ => false,
        };
        return isUnderway ? TaskStage.Underway : TaskStage.ToDo;
    }

    /// <summary>Returns whether the player builds or upgrades a building of a type.</summary>
    static bool IsBuilding(Player player, BuildType type) =>
        player
            .Own<City>()
            .SelectMany(static city => city.Buildings)
            .Any(building => building.EndTime > 0 && building.BuildingType == type);

    static bool IsTraining(Player player) =>
        player.Own<City>().SelectMany(static city => city.Recruitments).Any(static training => training.EndTime > 0);
}
