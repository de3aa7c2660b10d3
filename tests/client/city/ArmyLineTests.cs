/*
 * Puts armies on a route through the city under a frozen clock and compares their place with the
 * seconds that have passed. The constructor starts the game, stops the clock, fills the object
 * pools and prepares the ScenePathingHelper. March builds the data of an army, UpdateChallengeArmy
 * shows it on the line, and ArmyPosition finds it in the scene by its name. The last test does
 * without the helper and builds an InnerArmyObject directly.
 */
using System.Numerics;
using ClientTests;
using Common;
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.Logic.InnerCity;
using Xunit;
using SoldierType = Ordovan.Launch.Define.GameDefine.SoldierType;

/// <summary>
/// Tests that armies crossing the city stand where the server's clock says, no matter when the player opens the city.
/// </summary>
public sealed class ArmyLineTests : GameTest
{
    /// <summary>
    /// The route from the castle's gate over the corners (0, -3.1) and (-7, 0.4) of its square to (-12, 2.9). It takes
    /// six seconds each way.
    /// </summary>
    const int Line = 1;

    readonly ScenePathingHelper people = new();

    public ArmyLineTests()
    {
        StartGame();
        // Freeze the clock, because on a busy machine seconds can pass between two lines of a test.
        var now = DateTime.UtcNow;
        GameTime.WallClock = () => now;
        API.GlobalPool.Init();
        people.Init(ismain: true, rect: default);
    }

    /// <summary>
    /// This is null as long as the scene has no object called A1, which is how the tests see that
    /// the line is free.
    /// </summary>
    static Vector3? ArmyPosition => SceneObject.Find("A1")?.Transform.LocalPosition;

    /// <summary>
    /// The server's timestamp counts seconds and the march data wants milliseconds, hence the
    /// factor of 1000.
    /// </summary>
    static ChallengeMarchData March(ChallengeState state, int secondsAgo) =>
        new(ChallengeType.CHALLENGE_FORMATION, state, (GameTime.GetServerTimestamp - secondsAgo) * 1000, "A1");

    /// <summary>
    /// The last two cases stand at the same place, halfway between (-7, 0.4) and (-12, 2.9). The
    /// progress counts from the start of the current way, so it is 0.81 going out and 1 - 0.81 =
    /// 0.19 coming back.
    /// </summary>
    [Theory]
    [InlineData(ChallengeState.CHALLENGE_MARCH, 2, -4.7f, -0.8f, 0.45f)]
    [InlineData(ChallengeState.CHALLENGE_MARCH, 4, -9.5f, 1.65f, 0.81f)]
    [InlineData(ChallengeState.CHALLENGE_RETURN, 7, -9.5f, 1.65f, 0.19f)]
    public void An_army_is_shown_where_it_is_at_the_current_time(
        ChallengeState state,
        int secondsAgo,
        float x,
        float y,
        float progress
    )
    {
        people.UpdateChallengeArmy(Line, March(state, secondsAgo));
        Assert.Equal(new Vector2(x, y), new(ArmyPosition!.Value.X, ArmyPosition.Value.Y), (a, b) =>
            Vector2.Distance(a, b) < 0.1f
        );
        Assert.Equal(progress, SceneObject.Find("Line")!.Get<PathLine>()!.percent, 0.01f);
        // After these steps the army must have left its place by itself, without another update
        // from the server.
        Steps(30);
        Assert.NotEqual(new Vector2(x, y), new(ArmyPosition!.Value.X, ArmyPosition.Value.Y), (a, b) =>
            Vector2.Distance(a, b) < 0.3f
        );
    }

    [Fact]
    public void A_line_is_free_again_when_its_army_has_arrived_or_is_gone()
    {
        // Ten seconds are more than the six of the route, so this army has already arrived and
        // none is shown.
        people.UpdateChallengeArmy(Line, March(ChallengeState.CHALLENGE_MARCH, 10));
        Assert.Null(ArmyPosition);
        people.UpdateChallengeArmy(Line, March(ChallengeState.CHALLENGE_MARCH, 1));
        Assert.NotNull(ArmyPosition);
        Assert.True(people.RemoveChallengeArmy(Line));
        // The scene is looked at only after one more step. The second removal then answers false,
        // because the line is already empty.
        Steps(1);
        Assert.Null(ArmyPosition);
        Assert.False(people.RemoveChallengeArmy(Line));
    }

    [Fact]
    public void The_first_column_of_an_army_marches_in_front()
    {
        var army = new InnerArmyObject();
        army.Create(
            "A2",
            new SceneObject("Root").Transform,
            [SoldierType.SOLDIER_TYPE_RIDER, SoldierType.SOLDIER_TYPE_LANCER, SoldierType.SOLDIER_TYPE_ARCHER]
        );
        Assert.Equal(6, army.gameObject!.Transform.Count);
        army.Play(Vector3.Zero, Vector3.UnitY);
        // The army faces along Y, so a larger Y is further in front: 0.2 for the first column and
        // -0.06 for the second. Three kinds of soldiers give six figures, two for each kind.
        Assert.Equal(0.2f, army.gameObject.Transform.Find("1_0")!.LocalPosition.Y, 3);
        Assert.Equal(-0.06f, army.gameObject.Transform.Find("2_1")!.LocalPosition.Y, 3);
        army.Destroy();
    }
}
