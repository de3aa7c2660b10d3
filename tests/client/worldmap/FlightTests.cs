/*
 * Lets a catapult stone fly frame by frame, with short and long frames, and checks that it lands
 * close to its target. Stone records where it is when Land is called, which also ends the loop.
 */
using System.Numerics;
using ClientTests;
using Engine;
using Ordovan.GameLogic.Scene.World;
using Xunit;

public class FlightTests : GameTest
{
    sealed class Stone : ShootWorldMapGravity
    {
        public Vector3? Hit { get; private set; }

        protected override void Land() => Hit = Transform.Position;
    }

    /// <summary>A stone must also hit on a slow computer, where frames are long.</summary>
    [Theory]
    [InlineData(Frame)]
    [InlineData(0.3f)]
    public void A_catapult_stone_hits_its_target(float frame)
    {
        Vector3 goal = new(8, 8, 0);
        var stone = new SceneObject("Stone").Add<Stone>();
        stone.Speed = 6;
        stone.Init(Vector3.Zero, goal);
        // The limit keeps a stone that never lands from running forever; Hit is then still null
        // and the test fails below.
        for (var i = 0; i < 300 && stone.Hit is null; i++)
            Steps(1, frame);
        Assert.InRange(Vector3.Distance(goal, stone.Hit!.Value), 0, 0.3f);
    }
}
