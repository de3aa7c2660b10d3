using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The hero challenge: a row of stages, each held by an army. The level of the castle limits how many stages are
/// open.
/// </summary>
sealed class HeroChallengeFeature(LocalServer server)
    : StagedChallengeFeature(server, ChallengeType.CHALLENGE_GENERAL, "GeneralChallenge", "RoundID")
{
    /// <summary>
    /// The number of stages that each level of the castle opens. The highest level opens all that are left.
    /// </summary>
    const int StagesPerLevel = 5;

    public override void Register(Router router)
    {
        base.Register(router);
        router.EveryDay(OpenStages);
        Server.Events.Listen(GameEvent.Entered, (player, _, _) => OpenStages(player));
        Server.Events.Listen(GameEvent.Built, (player, _, _) => OpenStages(player));
        // Another city may have become the main one, with another level of castle.
        Server.Events.Listen(GameEvent.CityMoved, (player, _, _) => OpenStages(player));
        // The client reports whether the player watches the fight. That changes nothing, because the reward has already
        // been given.
        router.On(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_INFORM_PLAY_VIDEO, static (_, _) => { });
    }

    void OpenStages(Player player)
    {
        if (StateOf(player) is null)
            player.Role.Challenges.Add(new() { Type = Kind, CurrentIndex = 1 });
        var castle = player.Role.MainCityLevel;
        player.Role.GeneralFinalRound = BuildingFeature.IsHighestCastle(castle)
            ? int.MaxValue
            : StagesPerLevel * Math.Max(1, castle);
    }

    /// <summary>
    /// Returns false, because the client decides on its own when to show this red point, by the level of the heroes.
    /// </summary>
    protected override bool HasOpenTry(Challenge state) => false;

    protected override string? Refusal(Player player, Challenge state, Army army)
    {
        if (state.CurrentIndex > player.Role.GeneralFinalRound)
            return ChallengeRules.NeedsCastle;
        return FindStage(state.CurrentIndex) is null ? "UIChallenge_Done" : null;
    }

    protected override void OnWon(Player player, int stage)
    {
        player.Role.GernalChallengLevel = stage;
        HeroChallengeRewardFeature.ShowWaiting(player);
    }
}
