using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The tutorials that show new players what to do next. The server chooses the tutorial, and the client plays it. Each
/// belongs to a stage of a main task.
/// </summary>
sealed class GuideFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<ReachedGuideStep>(GuideOrders.CS_MSG_GUIDE_NEXT_STEP, static (session, reached) =>
            OnStep(session.Role, reached.Tutorial, reached.Step)
        );
        router.On(GuideOrders.CS_MSG_GUIDE_FINISH, static (session, _) => End(session.Me));
        // Check every second: players advance a task in many ways, and the code for these doesn't have to know about
        // tutorials.
        router.EverySecond(_ =>
        {
            foreach (var player in server.Sessions.Keys)
                UpdateTutorial(player);
        });
    }

    /// <summary>Ends the tutorials for good.</summary>
    public static void End(Player player)
    {
        player.Role.GuideOver = true;
        SetTutorial(player.Role, Tutorials.None);
    }

    static void UpdateTutorial(Player player)
    {
        if (!player.Role.GuideOver && player.Role.MainCityUID != "")
            SetTutorial(player.Role, ChooseTutorial(player));
    }

    static void SetTutorial(Role role, int tutorial)
    {
        if (role.GuideID == tutorial)
            return;
        role.GuideStep = 0;
        role.GuideID = tutorial;
    }

    /// <summary>
    /// Saves how far the player is in the current tutorial. Reports about tutorials that the server hasn't chosen are
    /// ignored. The opening scene counts as seen once its battle begins, even if the connection is lost then.
    /// </summary>
    static void OnStep(Role role, int tutorial, int step)
    {
        if (
            tutorial == Tutorials.None
            || tutorial != role.GuideID
            || GameTables.Get<GuideConfig>().Find(tutorial)?.Inner is not { } steps
            || step <= 0
            || step > steps.Count
        )
            return;
        role.GuideStep = step;
        if (tutorial == Tutorials.Opening && step >= GameTables.Setting(Tutorials.OpeningStepsSetting))
            role.DramaSeen = true;
    }

    /// <summary>Returns the tutorial for the player's main task, or <see cref="Tutorials.None"/>.</summary>
    static int ChooseTutorial(Player player)
    {
        foreach (var task in player.Role.Tasks)
        {
            if (task.Type != TaskKind.Main)
                continue;
            var stage = StageOf(player, task);
            foreach (var tutorial in GameTables.Get<GuideConfig>().Rows)
            {
                var hasBeenSeen = tutorial.ID == Tutorials.Opening && player.Role.DramaSeen;
                if (tutorial.TaskId == task.TaskId && tutorial.Stage == stage && !hasBeenSeen)
                    return tutorial.ID;
            }
        }
        return Tutorials.None;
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
            .Any(building => building.IsInWork && building.BuildingType == type);

    static bool IsTraining(Player player) =>
        player.Own<City>().SelectMany(static city => city.Recruitments).Any(static training => training.EndTime > 0);
}
