using Server.World;

/// <summary>Tests that achievements go on from stage to stage, and that each stage pays once.</summary>
public sealed class AchievementTests : PlayerTest
{
    /// <summary>The achievement for constructions.</summary>
    const int Works = 4;

    const int Stages = 6;

    /// <summary>The number of constructions that completes the last stage.</summary>
    const int WorksOfLastStage = 500;

    const AchievementState AllTaken = AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE;
    const AchievementState Doing = AchievementState.ACHIEVEMENT_STATE_DOING;
    const AchievementState Done = AchievementState.ACHIEVEMENT_STATE_DONE;

    long Money => server.Money("Anna", Purse.Copper) + server.Money("Anna", Purse.Silver);
    (int Stage, AchievementState State) State =>
        Ask(() =>
            Anna.Role.Achievements.Find(achievement => achievement.AchievementId == Works) is { } row
                ? (row.Stage, row.State)
                : default
        );

    [Fact]
    public void Each_stage_is_paid_once_and_the_last_stays_taken()
    {
        Assert.Equal((1, Doing), State);
        var moneyBefore = Money;
        Take();
        Assert.Equal(moneyBefore, Money);
        FinishBuildings(WorksOfLastStage);
        for (var stage = 1; stage <= Stages; stage++)
        {
            Assert.Equal((stage, Done), State);
            moneyBefore = Money;
            Take();
            Assert.True(Money > moneyBefore);
        }
        Assert.Equal((Stages, AllTaken), State);
        moneyBefore = Money;
        Take();
        Assert.Equal(moneyBefore, Money);
    }

    /// <summary>
    /// Worlds saved by an older version have no totals yet, so the achievement's own progress must count.
    /// </summary>
    [Fact]
    public void Achievements_continue_in_a_world_saved_by_an_older_version()
    {
        const int worksOfFirstStage = 10;
        Ask(() =>
        {
            Anna.Role.Totals.Clear();
            return Anna.Role.Achievements.Find(achievement => achievement.AchievementId == Works)!.Progress =
                worksOfFirstStage - 2;
        });
        FinishBuildings(1);
        Assert.Equal((1, Doing), State);
        FinishBuildings(1);
        Assert.Equal((1, Done), State);
    }

    void FinishBuildings(int count) =>
        Ask(() =>
        {
            for (var i = 0; i < count; i++)
                server.Events.Tell(Anna, GameEvent.Built, (int)BuildType.BUILD_TYPE_CASTLE);
        });

    /// <summary>Asks for the reward of the current stage.</summary>
    void Take() => client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_RECEIVE_AWARD, Works);
}
