/*
 * Sends a baker along short handmade routes and checks where he is and which animation he plays.
 * Walker links the route, the NPC data and a pooled figure into one CommonObject. The tests then
 * advance the game with Steps or StepsUntil and read the position, the animation and pathingState.
 * A tap is sent as a BuildOnClick event, to which the NpcAIHelper reacts between its Init and its
 * Destroy.
 */
using System.Numerics;
using ClientTests;
using Engine;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.Lanuch.Serializer;
using Ordovan.Launch.Utils;
using Ordovan.Logic.InnerCity;
using Ordovan.Logic.InnerCity.AI;
using Xunit;

/// <summary>Tests of the people in the city: their paths and their small scripted actions.</summary>
public sealed class WalkerTests : GameTest
{
    const int Baker = 30023;

    public WalkerTests()
    {
        // The pools are filled once the game runs, and before any test calls Walker, which takes
        // its figure out of the pool CityFolk1.
        StartGame();
        API.GlobalPool.Init();
    }

    /// <summary>
    /// The route needs at least one point, because the first one is also the start. Its PointID
    /// should be 1 to agree with BronPointID below.
    /// </summary>
    static CommonObject Walker(params ScenePointData[] route)
    {
        var area = new AreaPointList { AreaID = 1 };
        area.list.AddRange(route);
        var walker = new SceneObject("Walker").Add<CommonObject>();
        var baker = new NpcInfo
        {
            NpcID = Baker,
            Model = "CityFolk1",
            BronPointID = 1,
            BronAction = "Work",
        };
        var figure = API.GlobalPool.PopPool("CityFolk1")!.PopItem();
        walker.Init(VarStores.Of(new PathingObject.Arguments(route[0], area, baker, figure, About: null)));
        return walker;
    }

    static string AnimationOf(PathingObject walker) => walker.Owner.GetBelow<SpriteAnimation>()!.animationName;

    [Fact]
    public void A_walker_goes_to_the_end_of_its_path_waits_and_returns()
    {
        var home = new Vector3(0, 0, 0);
        // NextPointID chains the points and -1 ends the chain. The last point says Back and has a
        // stay, so the walker waits there and then takes the same way home.
        var walker = Walker(
            new(home, PointID: 1, BehaviorType.Forward, NextPointID: 2, StayTime: 0),
            new(new(1, 0, 0), PointID: 2, BehaviorType.Forward, NextPointID: 3, StayTime: 0),
            new(new(1, 1, 0), PointID: 3, BehaviorType.Back, NextPointID: -1, StayTime: 1)
        );
        // The speed is half a unit per second, so each leg takes two seconds.
        Steps(66);
        Assert.Equal("Run", AnimationOf(walker));
        // At half a unit per second, 0.4 to 0.7 units are 0.8 to 1.4 seconds of walking on the
        // first leg.
        Assert.InRange(walker.Transform.Position.X, 0.4f, 0.7f);
        Assert.True(StepsUntil(() => Vector3.Distance(walker.Transform.Position, new(1, 1, 0)) < 0.11f));
        // These steps fall into the stay at the last point, so the walker stands instead of
        // running.
        Steps(30);
        Assert.Equal("Stand", AnimationOf(walker));
        Assert.True(StepsUntil(() => walker.pathingState == PathingState.END));
        Assert.InRange(Vector3.Distance(walker.Transform.Position, home), 0, 0.11f);
    }

    [Fact]
    public void A_tapped_walker_stops_and_then_continues_its_path()
    {
        var walker = Walker(
            new(Vector3.Zero, PointID: 1, BehaviorType.Forward, NextPointID: 2, StayTime: 0),
            new(new(4, 0, 0), PointID: 2, BehaviorType.End, NextPointID: -1, StayTime: 0)
        );
        var rules = new NpcAIHelper();
        rules.Init([walker]);
        Steps(60);
        var position = walker.Transform.Position;
        // No step lies between the event and the next check, so the animation has to change while
        // the event is being sent.
        API.Event.Send(EventDefine.BuildOnClick, VarStores.Of(BuildUintType.Character, walker));
        Assert.Equal("Work", AnimationOf(walker));
        Steps(60);
        Assert.Equal(position, walker.Transform.Position);
        Steps(90);
        Assert.Equal("Run", AnimationOf(walker));
        // The walker goes on from where it was stopped: it has moved a little, but has not jumped
        // ahead by the time it stood still.
        Assert.InRange(walker.Transform.Position.X - position.X, 0.1f, 0.4f);

        // After Destroy the helper must no longer listen, so the same tap leaves the walker
        // running.
        rules.Destroy();
        API.Event.Send(EventDefine.BuildOnClick, VarStores.Of(BuildUintType.Character, walker));
        Assert.Equal("Run", AnimationOf(walker));
    }
}
