using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Achievements: what a player has reached since their first day. Each has several stages with a reward.
/// </summary>
sealed class AchievementFeature(LocalServer server) : IFeature
{
    const int CastleLevel = 1;
    const int HeroCount = 2;

    /// <summary>
    /// The events that achievements count, by the achievements' ids. The first two achievements aren't listed, because
    /// they depend on what the player has.
    /// </summary>
    static readonly Dictionary<int, Wanted> counted = new()
    {
        [3] = new(GameEvent.Taxed, Amount: true),
        [4] = new(GameEvent.Built),
        [5] = new(GameEvent.Trained, Amount: true),
        [6] = new(GameEvent.FieldTaken),
        [7] = new(GameEvent.FightWon),
    };

    static PlainRow? StageOf(int id, int stage) =>
        GameTables
            .Get("Achievement")
            .Rows.FirstOrDefault(row => row.Int("AchievementID") == id && row.Int("Stage") == stage);

    public void Register(Router router)
    {
        server.Events.Listen(
            (player, what, _, _) =>
            {
                if (what == GameEvent.Left)
                    return;
                if (what == GameEvent.Entered)
                    AddNewAchievements(player);
                foreach (var row in player.Thing.Table(RecordNameDefine.RECORDNAME_ACHIEVEMENTREC).Rows)
                    UpdateProgress(player, row);
            }
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_RECEIVE_AWARD, static (session, args) =>
            GiveReward(session.Me, args.Int())
        );
    }

    static void AddNewAchievements(Player player)
    {
        var rows = player.Thing.Table(RecordNameDefine.RECORDNAME_ACHIEVEMENTREC);
        foreach (var id in GameTables.Get("Achievement").Rows.Select(static row => row.Int("AchievementID")).Distinct())
            if (rows.RowBy("achievement id", id) is null)
                rows.Add(("achievement id", id), ("stage", 1), ("state", AchievementState.ACHIEVEMENT_STATE_DOING));
    }

    static void UpdateProgress(Player player, Row row)
    {
        var oldProgress = row.Int("progress");
        var newProgress = row.Int("achievement id") switch
        {
            CastleLevel => BuildingEffects.LevelOf(player, BuildType.BUILD_TYPE_CASTLE),
            HeroCount => player.Own(Schema.HeroOwner).Count,
            var id => counted.TryGetValue(id, out var wanted)
                ? (int)Math.Min(int.MaxValue, Totals.Since(player, row, wanted))
                : oldProgress,
        };
        // The progress never falls, even if the player loses a hero.
        if (newProgress > oldProgress)
            row["progress"] = newProgress;
        CompleteStage(row);
    }

    /// <summary>Marks the current stage as done if the progress is sufficient.</summary>
    static void CompleteStage(Row row)
    {
        if (
            row.Is("state", AchievementState.ACHIEVEMENT_STATE_DOING)
            && StageOf(row.Int("achievement id"), row.Int("stage")) is { } stage
            && row.Int("progress") >= stage.Long("Progress")
        )
            row["state"] = AchievementState.ACHIEVEMENT_STATE_DONE;
    }

    /// <summary>
    /// Gives the reward for a stage, and begins the next one. After the last stage, the achievement stays marked as
    /// rewarded. Clients need no answer, because they get the changed row.
    /// </summary>
    static void GiveReward(Player player, int id)
    {
        if (
            player.Thing.Table(RecordNameDefine.RECORDNAME_ACHIEVEMENTREC).RowBy("achievement id", id) is not { } row
            || !row.Is("state", AchievementState.ACHIEVEMENT_STATE_DONE)
        )
            return;
        if (StageOf(id, row.Int("stage")) is not { } stage)
            return;
        Rewards.Give(player, Rewards.Of(stage.Int("AwardID")));
        row["state"] = AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE;
        if (StageOf(id, row.Int("stage") + 1) is null)
            return;
        row["stage"] = row.Int("stage") + 1;
        row["state"] = AchievementState.ACHIEVEMENT_STATE_DOING;
        CompleteStage(row);
    }
}
