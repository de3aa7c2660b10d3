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

    static AchievementConfig? StageOf(int id, int stage) =>
        GameTables.Get<AchievementConfig>().Rows.FirstOrDefault(row => row.AchievementID == id && row.Stage == stage);

    public void Register(Router router)
    {
        server.Events.Listen(
            (player, what, _, _) =>
            {
                if (what == GameEvent.Left)
                    return;
                if (what == GameEvent.Entered)
                    AddNewAchievements(player);
                foreach (var row in player.Role.Achievements)
                    UpdateProgress(player, row);
            }
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_RECEIVE_AWARD, static (session, args) =>
            GiveReward(session.Me, args.Int())
        );
    }

    static void AddNewAchievements(Player player)
    {
        var rows = player.Role.Achievements;
        foreach (var id in GameTables.Get<AchievementConfig>().Rows.Select(static row => row.AchievementID).Distinct())
            if (rows.Find(row => row.AchievementId == id) is null)
                rows.Add(
                    new()
                    {
                        AchievementId = id,
                        Stage = 1,
                        State = AchievementState.ACHIEVEMENT_STATE_DOING,
                    }
                );
    }

    static void UpdateProgress(Player player, Achievement row)
    {
        var oldProgress = row.Progress;
        var newProgress = row.AchievementId switch
        {
            CastleLevel => BuildingEffects.LevelOf(player, BuildType.BUILD_TYPE_CASTLE),
            HeroCount => player.Own<Hero>().Count,
            var id => counted.TryGetValue(id, out var wanted)
                ? (int)Math.Min(int.MaxValue, Totals.Since(player, row, wanted))
                : oldProgress,
        };
        // The progress never falls, even if the player loses a hero.
        if (newProgress > oldProgress)
            row.Progress = newProgress;
        CompleteStage(row);
    }

    /// <summary>Marks the current stage as done if the progress is sufficient.</summary>
    static void CompleteStage(Achievement row)
    {
        if (
            row.State == AchievementState.ACHIEVEMENT_STATE_DOING
            && StageOf(row.AchievementId, row.Stage) is { } stage
            && row.Progress >= stage.Progress
        )
            row.State = AchievementState.ACHIEVEMENT_STATE_DONE;
    }

    /// <summary>
    /// Gives the reward for a stage, and begins the next one. After the last stage, the achievement stays marked as
    /// rewarded. Clients need no answer, because they get the changed row.
    /// </summary>
    static void GiveReward(Player player, int id)
    {
        if (
            player.Role.Achievements.Find(other => other.AchievementId == id) is not { } row
            || row.State != AchievementState.ACHIEVEMENT_STATE_DONE
        )
            return;
        if (StageOf(id, row.Stage) is not { } stage)
            return;
        Rewards.Give(player, Rewards.Of(stage.AwardID));
        row.State = AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE;
        if (StageOf(id, row.Stage + 1) is null)
            return;
        row.Stage += 1;
        row.State = AchievementState.ACHIEVEMENT_STATE_DOING;
        CompleteStage(row);
    }
}
