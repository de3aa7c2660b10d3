using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Achievements: what a player has reached since their first day. Each has several stages with a reward.
/// </summary>
sealed class AchievementFeature(LocalServer server) : IFeature
{
    // The ids of the achievements that depend on what the player has.
    const int CastleLevel = 1;
    const int HeroCount = 2;

    /// <summary>
    /// The events that all other achievements count, by the achievements' ids.
    /// </summary>
    static readonly Dictionary<int, CountedEvents> countedEvents = new()
    {
        [3] = new(GameEvent.Taxed, AddsAmounts: true),
        [4] = new(GameEvent.Built),
        [5] = new(GameEvent.Trained, AddsAmounts: true),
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
                foreach (var achievement in player.Role.Achievements)
                    UpdateProgress(player, achievement);
            }
        );
        router.On<int>(ClientMsgDefine.CLIENT_CUSTOMMSG_RECEIVE_AWARD, static (session, id) =>
            GiveReward(session.Me, id)
        );
    }

    static void AddNewAchievements(Player player)
    {
        var achievements = player.Role.Achievements;
        foreach (var id in GameTables.Get<AchievementConfig>().Rows.Select(static row => row.AchievementID).Distinct())
            if (!achievements.Exists(achievement => achievement.AchievementId == id))
                achievements.Add(
                    new()
                    {
                        AchievementId = id,
                        Stage = 1,
                        State = AchievementState.ACHIEVEMENT_STATE_DOING,
                    }
                );
    }

    static void UpdateProgress(Player player, Achievement achievement)
    {
        var progress = achievement.AchievementId switch
        {
            CastleLevel => BuildingEffects.LevelOf(player, BuildType.BUILD_TYPE_CASTLE),
            HeroCount => player.Own<Hero>().Count,
            var id => countedEvents.TryGetValue(id, out var counted)
                ? (int)Math.Min(int.MaxValue, Totals.Since(player, achievement, counted))
                : 0,
        };
        // The progress never falls, even if the player loses a hero.
        achievement.Progress = Math.Max(achievement.Progress, progress);
        CompleteStage(achievement);
    }

    /// <summary>Marks the current stage as done if the progress is sufficient.</summary>
    static void CompleteStage(Achievement achievement)
    {
        if (
            achievement.State == AchievementState.ACHIEVEMENT_STATE_DOING
            && StageOf(achievement.AchievementId, achievement.Stage) is { } stage
            && achievement.Progress >= stage.Progress
        )
            achievement.State = AchievementState.ACHIEVEMENT_STATE_DONE;
    }

    /// <summary>
    /// Gives the reward for a stage, and begins the next one. After the last stage, the achievement stays marked as
    /// rewarded. Clients need no answer, because they get the changed row.
    /// </summary>
    static void GiveReward(Player player, int id)
    {
        if (
            player.Role.Achievements.Find(achievement => achievement.AchievementId == id) is not { } achievement
            || achievement.State != AchievementState.ACHIEVEMENT_STATE_DONE
            || StageOf(id, achievement.Stage) is not { } stage
        )
            return;
        Rewards.Give(player, Rewards.Of(stage.AwardID));
        achievement.State = AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE;
        if (StageOf(id, achievement.Stage + 1) is null)
            return;
        achievement.Stage += 1;
        achievement.State = AchievementState.ACHIEVEMENT_STATE_DOING;
        CompleteStage(achievement);
    }
}
