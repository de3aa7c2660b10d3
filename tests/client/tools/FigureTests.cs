/*
 * Checks sprite figures at two levels: SpriteAnimation, which steps through frames and raises
 * events, and ActorController, which picks an animation and direction and mirrors the figure if
 * needed. Figure, Animation and Frames build a small figure whose sprite names hold animation,
 * direction and index, so a test can tell from the name which picture shows. PlayToEnd and the
 * event handlers write to the same list, heard, which fixes the order of pictures and events. The
 * sheet test uses real game data instead.
 */
using System.Numerics;
using Engine;
using Ordovan.Launch.Define;
using Ordovan.Launch.Event;
using Ordovan.Launch.Utils;
using Ordovan.Launch.Utils.Character;
using Ordovan.Launch.Utils.Character.Data;
using TestKit;
using Xunit;

namespace ClientTests.Tools;

/// <summary>Tests of figures made of sprites: which picture shows, and when events are sent.</summary>
public sealed class FigureTests : GameTest
{
    readonly List<string> heard = [];

    [Fact]
    public void An_animation_reports_its_key_frame_and_its_end()
    {
        var player = Figure(out _).Get<SpriteAnimation>()!;
        player.frames = Frames("a", 3);
        player.framerate = 10;
        player.loop = false;
        player.keyEvent = true;
        player.keyIndex = 1;
        player.AddEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_KEY, _ => heard.Add("key"));
        player.AddEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_FINISHED, _ => heard.Add("end"));
        player.Play();
        PlayToEnd(player);
        // The key event is raised in the step that switches to a1, and PlayToEnd notes the picture
        // only on its next pass, so "key" comes before "a1".
        Assert.Equal("a0 key a1 a2 end", string.Join(" ", heard));
        player.speed = -1;
        player.ResetToBeginning();
        heard.Clear();
        player.Play();
        PlayToEnd(player);
        // With a negative speed the run starts at a2 after the reset. The key frame is the middle
        // one, so it is passed in this direction too.
        Assert.Equal("a2 key a1 a0 end", string.Join(" ", heard));
    }

    [Fact]
    public void The_end_event_of_an_animation_can_start_the_next_one()
    {
        var player = Figure(out _).Get<SpriteAnimation>()!;
        player.frames = Frames("a", 2);
        player.framerate = 10;
        player.loop = false;
        player.AddEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_FINISHED, _ =>
        {
            // The handler also hears the end of the second animation. Without this return it would
            // start "b" again each time.
            if (player.frames[0].Name == "b0")
                return;
            player.frames = Frames("b", 2);
            player.ResetToBeginning();
            player.Play();
        });
        player.Play();
        // The handler restarts the player during a step, so isPlaying is true again when the loop
        // checks it, and one call records both animations.
        PlayToEnd(player);
        Assert.Equal("a0 a1 b0 b1", string.Join(" ", heard));
    }

    [Fact]
    public void An_actor_mirrors_its_pictures_to_face_its_direction()
    {
        var figure = Figure(out var data);
        var actor = new ActorController(data);
        actor.Init();
        actor.AutoPlay();
        var shown = figure.Get<SpriteRenderer>()!;
        Assert.Equal(("Stand-Right0", false), State());
        Steps(1, 0.2f);
        // The figure has pictures for Right only. Going left therefore shows the same sprite with
        // the figure turned about the Y axis, which State reads from the rotation.
        actor.Play(Vector3.Zero, new Vector3(-5, 0.1f, 0), "Run");
        Assert.Equal(("Run-Right0", true), State());
        // Neither a small change of direction nor a second one shortly after the first turns the figure.
        Assert.False(actor.Play(Vector3.Zero, new Vector3(-5, 0.5f, 0)));
        Assert.False(actor.Play(Vector3.Zero, new Vector3(0, 5, 0)));
        Steps(1, 0.2f);
        // After another 0.2 seconds a turn is accepted again. Play must run before State, which &&
        // guarantees.
        Assert.True(actor.Play(Vector3.Zero, new Vector3(5, 0, 0)) && State() == ("Run-Right0", false));
        // Play returns false when the requested animation is already running.
        Assert.False(actor.Play("Run"));

        (string, bool) State() => (shown.Sprite!.Name, MathF.Abs(figure.Transform.Rotation.Y) > 0.5f);
    }

    [Fact]
    public void A_sheet_of_pictures_makes_figures()
    {
        // The sources must be added before the prefab is loaded, since Load looks in them.
        Assets.AddSource(new FolderSource(GameData.Folder));
        Assets.AddSource(new CharacterModels());
        var rider = EngineObject.Copy(Assets.Load<SceneObject>("Prefabs/Map/Soldier/Cavalry_Red")!);
        var actor = new ActorController(rider.Get<MultidireData>());
        actor.Init();
        Steps(1, 0.2f);
        Assert.True(actor.Play(Vector3.Zero, new Vector3(-5, 0, 0), "Run"));
        Steps(20);
        // The pattern leaves the frame open because it depends on how far the animation got in 20
        // steps. The 3 stands for the direction to the left.
        Assert.Matches("Cavalry_Red_3Run[1-4]", rider.Get<SpriteRenderer>()!.Sprite!.Name);
        // A missing animation is replaced by another one, and a fallen figure stays down.
        Assert.True(actor.Play(ActorController.CHARACTER_MOVE_ATTACK));
        Assert.Matches("Cavalry_Red_3Attack[1-3]", rider.Get<SpriteRenderer>()!.Sprite!.Name);
        Assert.True(actor.Play(Vector3.Zero, new Vector3(-5, -5, 0), ActorController.CHARACTER_DEATH));
        Steps(60);
        // 60 steps are enough for the fall to end. The figure must then keep its last picture and
        // not go back to standing.
        Assert.Equal("Cavalry_Red_7Death3", rider.Get<SpriteRenderer>()!.Sprite!.Name);
    }

    void PlayToEnd(SpriteAnimation player)
    {
        var picture = player.Owner.Get<SpriteRenderer>()!;
        var last = "";
        // The limit of 60 passes ends the loop even if the animation never stops. A picture is
        // noted when its name changes, before the step, so events from that step follow it in the
        // list.
        for (var i = 0; i < 60 && player.isPlaying; i++)
        {
            if (picture.Sprite!.Name != last)
                heard.Add(last = picture.Sprite.Name);
            Steps(1);
        }
    }

    /// <summary>Builds a figure that is only drawn from the right.</summary>
    static SceneObject Figure(out MultidireData data)
    {
        var figure = new SceneObject("Figure");
        figure.Add<SpriteRenderer>();
        figure.Add<SpriteAnimation>();
        data = figure.Add<MultidireData>();
        data.directions =
        [
            new() { mDirection = GameDefine.Direction.Right, Animations = [Animation("Stand"), Animation("Run")] },
        ];
        return figure;
    }

    static CharacterAnimation Animation(string name) => new() { Name = name, Sprites = Frames(name + "-Right", 2) };

    static Sprite[] Frames(string name, int count) =>
        [
            .. Enumerable
                .Range(0, count)
                .Select(i => new Sprite
                {
                    Name = name + i,
                    Texture = Texture.White,
                    Area = new(0, 0, 1, 1),
                }),
        ];
}
