/*
 * Checks the soldiers' models, the controllers that turn and animate them, and the texts that list
 * their attributes. Models are taken straight from RoundSoldiers under the name that belongs to a
 * sprite, and their ClipPlayer is what the controllers drive. The attribute test needs no model,
 * only the helpers and the API.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Scene.Fight;
using Ordovan.Launch.Utils.Character;
using Xunit;
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace ClientTests;

/// <summary>Tests of the 3D models of soldiers, and of the list of their attributes.</summary>
public sealed class RoundSoldierTests : GameTest
{
    static SceneObject Make(string spriteName) =>
        (SceneObject)
            new RoundSoldiers().Open(
                ResourceDefine.SoldierModel + RoundSoldiers.GetModelName(spriteName),
                typeof(SceneObject)
            )!;

    [Theory]
    [InlineData("Infantry_Blue")]
    [InlineData("BowRider_Red")]
    public void Animation_clips_only_move_existing_bones(string spriteName)
    {
        var figure = Make(spriteName).GetBelow<ClipPlayer>()!;
        // Tracks and skin name their bones by path, and a path that isn't found would leave that
        // part of the figure without its bone.
        foreach (var clip in figure.Clips)
        foreach (var track in clip.Tracks)
            Assert.True(figure.Transform.Find(track.Path) is not null, $"{clip.Name}: {track.Path}");
        Assert.All(figure.Owner.Get<SkinnedMeshRenderer>()!.Skin!.Bones, bone =>
            Assert.NotNull(figure.Transform.Find(bone.Path))
        );
    }

    /// <summary>
    /// Angles run counterclockwise from the right. Negative ones and those above 180 are accepted
    /// too, so 315 means the same as -45. At 10 degrees the soldier still faces right, at 20
    /// already the next direction.
    /// </summary>
    [Theory]
    [InlineData(10, Direction.Right)]
    [InlineData(20, Direction.Right_UP_Right)]
    [InlineData(90, Direction.Up)]
    [InlineData(180, Direction.Left)]
    [InlineData(-90, Direction.Down)]
    [InlineData(315, Direction.Down_Right)]
    public void A_soldier_faces_the_direction_that_was_set(float angle, Direction expected)
    {
        var controller = new BattleActorController3D(Make("Guard_Blue").GetBelow<ClipPlayer>());
        Assert.True(controller.SetDirection(angle, deltaTime: 1));
        Assert.Equal(expected, controller.direction);
        Assert.True(controller.Play(ActorController.CHARACTER_RUN));
        // An animation that is already running isn't started again, which the result tells.
        Assert.False(controller.Play(ActorController.CHARACTER_RUN));
    }

    [Fact]
    public void A_paused_soldier_continues_the_same_animation()
    {
        var model = Make("Guard_Blue");
        var look = SoldierLook.Create(model);
        look.Play(ActorController.CHARACTER_RUN);
        look.Pause();
        look.SetSpeed(0);
        look.Start();
        look.SetSpeed(1);
        Assert.Equal(ActorController.CHARACTER_RUN, model.GetBelow<ClipPlayer>()!.State);
    }

    [Fact]
    public void New_and_changed_attributes_are_listed_first()
    {
        Helper.Create();
        API.Create();
        var data = new BattleActorData();
        data.initActorProp["A"] = "100";
        data.initActorProp["B"] = "5";
        // A has changed, B is the same and C is new, while the last two entries are malformed and
        // skipped. The list is therefore C, then A with its old value of 100, then B.
        BattleData.SetcurrentActorProp(data, "A:80;B:5;C:3;odd;D:1:2");
        Assert.Equal(3, data.actorPropContentList.Count);
        Assert.DoesNotContain("100", data.actorPropContentList[0]);
        Assert.Contains("100", data.actorPropContentList[1]);
        Assert.EndsWith("5", data.actorPropContentList[2]);
    }
}
