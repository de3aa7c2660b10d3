using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The guides that show new players what to do next. The server chooses the guide, and the client plays it. Each guide
/// belongs to a main task (the column "Execute") and to a stage of it ("Important"), so players always get the guide
/// for what they are doing now.
/// </summary>
sealed class GuideFeature(LocalServer server) : IFeature
{
    /// <summary>The introduction, which plays once and before all others.</summary>
    const int Drama = 1;

    /// <summary>
    /// The type of a step with a battle. The introduction counts as seen after its battle, even if the connection is
    /// lost then.
    /// </summary>
    const int Battle = 6;

    // The stages of a task in the column "Important".
    const int ToDo = 1;
    const int Underway = 2;
    const int Done = 3;

    /// <summary>The value of the property "GuideID" when no guide is playing.</summary>
    const int None = 0;

    public void Register(Router router)
    {
        router.On(GuideOrders.CS_MSG_GUIDE_NEXT_STEP, static (session, args) =>
            OnStep(session.Role, args.Int(), args.Int())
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
        player.Thing["GuideOver"] = 1;
        SetGuide(player.Thing, None);
    }

    static void UpdateGuide(Player player)
    {
        if (player.Thing.Int("GuideOver") == 0 && player.Thing.Text("MainCityUID") != "")
            SetGuide(player.Thing, ChooseGuide(player));
    }

    static void SetGuide(Thing role, int guide)
    {
        if (role.Int("GuideID") == guide)
            return;
        role["GuideStep"] = 0;
        role["GuideID"] = guide;
    }

    /// <summary>
    /// Saves how far the player is in the current guide. Reports about guides that the server hasn't chosen are
    /// ignored.
    /// </summary>
    static void OnStep(Thing role, int guide, int step)
    {
        if (
            guide == None
            || guide != role.Int("GuideID")
            || GameTables.Get("Guide").Find("ID", guide)?.Inner is not { } steps
            || step <= 0
            || step > steps.Count
        )
            return;
        role["GuideStep"] = step;
        if (guide == Drama && steps.Take(step).Any(static row => row.Int("GuideType") == Battle))
            role["DramaSeen"] = 1;
    }

    /// <summary>Returns the guide for the player's main task, or 0 if there is none.</summary>
    static int ChooseGuide(Player player)
    {
        foreach (var task in player.Thing.Table(RecordNameDefine.RECORDNAME_TASKRECORD).Rows)
            if (task.Is("type", TaskTypes.TASK_TYPE_MAIN))
            {
                var id = task.Int("task id");
                var stage = StageOf(player, task);
                foreach (var guide in GameTables.Get("Guide").Rows)
                    if (
                        guide.Int("Execute") == id
                        && guide.Int("Important") == stage
                        && (guide.Int("ID") != Drama || player.Thing.Int("DramaSeen") == 0)
                    )
                        return guide.Int("ID");
            }
        return None;
    }

    /// <summary>Returns the stage that a task has reached.</summary>
    static int StageOf(Player player, Row task)
    {
        if (task.Is("state", TaskStatusTypes.TASK_STATUS_CANSUBMIT))
            return Done;
        if (GameTables.Get("TaskMain").Find("ID", task.Int("task id")) is not { } row)
            return 0;
        var isUnderway = row.Int("CriteriaType") switch
        {
            TaskKinds.Build => player
                .Own(Schema.CityOwner)
                .SelectMany(static city => city.Table(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE).Rows)
                .Any(building =>
                    building.Long("end time") > 0
                    && building.Int("building type") == int.Parse(row["CriteriaInfo"].Split(':')[0])
                ),
            TaskKinds.Train => player
                .Own(Schema.CityOwner)
                .SelectMany(static city => city.Table(RecordNameDefine.BUILDING_RECRUIT_RECORD).Rows)
                .Any(static order => order.Long("end time") > 0),
            _ => false,
        };
        return isUnderway ? Underway : ToDo;
    }
}
