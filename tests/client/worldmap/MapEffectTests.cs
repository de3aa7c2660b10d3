/*
 * Runs the real map without drawing and checks its effects by stepping the game loop by hand. The
 * constructor opens the map, starts the dynamic effects and moves the view to one fixed place, so
 * each test begins with that place loaded. Tests then add an effect or change a tile, advance a
 * known number of seconds and inspect the scene objects. Expected times follow from the number of
 * steps multiplied by their length.
 */
using System.Numerics;
using ClientTests;
using Common;
using Engine;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Tools;
using Ordovan.Launch.Utils;
using Xunit;

/// <summary>Tests of effects over the real map, with the game's own pictures. Nothing is drawn.</summary>
public sealed class MapEffectTests : GameTest
{
    const int X = 5247;
    const int Y = 901;

    readonly TileMap map;

    public MapEffectTests()
    {
        // The map must be open before its effects are started and its view is moved. X and Y are
        // data coordinates, which GetTileCoordByData turns into the tile coordinates that
        // RefreshView takes.
        map = OpenMap();
        WorldMapManager.Instance.mDynamicEffects!.Start();
        map.GetTileCoordByData(X, Y, out var x, out var y);
        map.RefreshView(x, y);
        Steps(2);
    }

    [Fact]
    public void The_protection_shield_is_shown_until_it_expires()
    {
        var shield = new BuildAvoidWarEffect("AvoidWar1", time: 30);
        shield.SetLocalPosition(map.GetUIPosByData(X, Y));
        var effects = WorldMapManager.Instance.mDynamicEffects!;
        effects.AddEffect(shield);
        Assert.True(StepsUntil(() => CountPictures(shield.gameObject) == 1));
        // 70 steps of half a second make 35 seconds, which is past the shield's 30.
        Steps(70, 0.5f);
        Assert.Null(effects.GetEffect<BuildAvoidWarEffect>("AvoidWar1"));
    }

    [Fact]
    public void Rich_ore_glints_as_fast_as_its_table_says()
    {
        const int ore = (int)ResType.RESOURCE_TYPE_METAL;
        const int richLevel = 9;
        const int poorLevel = 2;
        const int climate = 2;
        map.GetTileCoordByData(X, Y, out var x, out var y);
        var tile = Tile.Get(x, y)!;
        List<FrameAnimation> FindAnimations()
        {
            var animations = new List<FrameAnimation>();
            tile.regin.GetReginLayer(LayerSetting.Labels)!.Owner.ListBelow(animations);
            return animations;
        }
        // Animations that are already there are noted first, so that Except leaves just the ones
        // that the ore adds.
        var otherAnimations = FindAnimations();
        tile.resClimate = climate;
        tile.ReplaceRes(ore, richLevel);
        Steps(2);
        var glints = FindAnimations().Except(otherAnimations).ToList();
        var firstFrames = glints.ConvertAll(static glint => glint.frameIndex);
        // One second passes in 60 steps, so the frame index should advance by about the frame
        // rate. Adding the length before the modulo handles a wrap: from frame 10 to frame 3 of 12
        // gives (3 - 10 + 12) % 12 = 5. One frame less is accepted, because the second may begin
        // in the middle of a frame.
        Steps(60, 1 / 60f);
        foreach (var (glint, firstFrame) in glints.Zip(firstFrames))
            Assert.InRange(
                (glint.frameIndex - firstFrame + glint.frames.Length) % glint.frames.Length,
                tile.Picture!.FrameRate - 1,
                tile.Picture.FrameRate
            );
        // The loop above would pass without a single glint, so this check gives it its meaning.
        Assert.NotEmpty(glints);
        tile.ReplaceRes(ore, poorLevel);
        Assert.Equal(otherAnimations, FindAnimations());
    }

    [Fact]
    public void Building_sites_with_the_same_look_all_show_again_when_they_return_into_view()
    {
        var sites = new[] { 2, 5 }
            .Select(static armies => new BuildEffect($"Site{armies}", (int)CityType.CONF_CITY_TYPE_FORT, armies))
            .ToList();
        // Both sites are disabled before either is activated again, so they return together rather
        // than one after the other.
        foreach (var site in sites)
            site.Disabled();
        foreach (var site in sites)
            site.Actived();
        // The count takes the active children T1 to T8 below the site's first child, and it must
        // equal the number of armies. A site without children counts as 0 and fails the comparison
        // instead of throwing an exception.
        Assert.Equal(
            [2, 5],
            sites.ConvertAll(static site =>
                Enumerable
                    .Range(1, 8)
                    .Count(i =>
                        site.gameObject.Transform.Count > 0
                        && site.gameObject.Transform[0].Find($"T{i}") is { Owner.Active: true }
                    )
            )
        );
    }

    [Fact]
    public void A_longer_protection_keeps_the_shield()
    {
        var world = WorldMapManager.Instance;
        var build = world.WorldBuild.AddBuildInfo(
            PackedTile.Pack(X, Y),
            CityType.CONF_CITY_TYPE_C_1,
            "Oakford",
            alliance: "",
            level: 1,
            "uid",
            allianceShort: ""
        );
        // The second pass moves the end from 10 to 600 seconds while the shield is already shown.
        // The 20 seconds that follow outlast the first end but not the second, so the shield
        // survives only if the refresh prolonged it.
        foreach (var seconds in new[] { 10, 600 })
        {
            build.AvoidWarTime = GameTime.GetServerTimestamp + seconds;
            world.mWorldCity!.TryRefreshBuildAvoidWar(build);
        }
        Steps(40, 0.5f);
        Assert.NotNull(world.GetEffect<BuildAvoidWarEffect>("AvoidWar" + build.Coord));
    }

    [Fact]
    public void A_thrown_stone_reaches_its_target_and_its_object_is_removed()
    {
        var target = map.GetWorldPosByData(X, Y);
        Assert.True(WorldMapManager.Instance.mMapEffectMgr!.ShowToneEffect(map.GetUIPosByData(X, Y), new(X, Y)));
        Vector3 position = default;
        Assert.True(
            StepsUntil(() =>
            {
                // The last position is kept on each step until the stone is gone, because it can't
                // be asked afterwards. If no stone ever appeared, position would stay at the
                // origin and the distance check would fail.
                if (SceneObject.Find("Stone(Clone)") is not { } stone)
                    return true;
                position = stone.Transform.Position;
                return false;
            })
        );
        // Z is set to 0 on both sides, so only the distance within the map's plane counts.
        Assert.True(
            Vector3.Distance(position with { Z = 0 }, target with { Z = 0 }) < 0.5f,
            $"The stone fell at {position}, not {target}."
        );
        Assert.NotNull(SceneObject.Find("Burst(Clone)"));
        // Six seconds are enough for the burst to end and take its object with it.
        Steps(60, 0.1f);
        Assert.Null(SceneObject.Find("Burst(Clone)"));
    }

    /// <summary>The area that the client asks the server about must reach into all corners of the screen.</summary>
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(3440, 1440)]
    public void The_requested_map_area_reaches_all_corners_of_the_screen(int width, int height)
    {
        Screen.Resize(width, height, full: false);
        // The largest possible value asks for the farthest view the map permits, where the most
        // tiles are on screen. The 10 seconds of steps let the view settle before tiles are
        // measured.
        map.ViewDistance(float.MaxValue);
        Steps(200, 0.05f);
        var (x, y) = TileAt(width / 2, height / 2);
        foreach (
            var (right, down) in new (int, int)[] { (1, 1), (width - 1, 1), (1, height - 1), (width - 1, height - 1) }
        )
        {
            var corner = TileAt(right, down);
            // The distance is the larger of the two axis differences, which fits a square request
            // area around the middle. The lower bound of 5 shows that the corners really are
            // different tiles, and the upper one is half the side of that area.
            Assert.InRange(Math.Max(Math.Abs(corner.X - x), Math.Abs(corner.Y - y)), 5, map.TilesInSight / 2);
        }

        (int X, int Y) TileAt(int right, int up)
        {
            map.GetTileCoordByScreenPos(new(right, up), out var x, out var y);
            return (x, y);
        }
    }

    [Theory]
    [InlineData("GreenArrow")]
    [InlineData("BlueArrow")]
    [InlineData("RedArrow")]
    public void Each_kind_of_march_has_a_line(string arrow)
    {
        var line = PathLine.Draw(
            [default, new(3, 0, 0)],
            ResourceDefine.TexturesPaths + arrow,
            map.panelRoot,
            "UI",
            width: 0.15f
        );
        line.percent = 0.5f;
        Steps(1);
        // The material's texture name is a path, so only its last part is compared with the
        // arrow's name.
        Assert.Equal(arrow, line.lineRender!.OwnMaterial!.Main!.Name.Split('/')[^1]);
    }

    [Fact]
    public void Weather_planes_follow_their_moving_target()
    {
        var weather = new SceneObject("Weather");
        var planes = Enumerable
            .Range(0, 4)
            .Select(i => new SceneObject($"snow_plan_{i}", weather.Transform).Transform)
            .ToArray();
        weather.Add<LoopWeather>().weight = new(1, 1);
        var target = new SceneObject("Target").Transform;
        // The target is set through the class and not on the component, so it isn't tied to this
        // one weather object.
        LoopWeather.SetTarget(target);
        Steps(2);
        // Planes 0 and 2 form one column at 0, planes 1 and 3 the other at 1.
        Assert.Equal([0, 1, 0, 1], planes.Select(plane => plane.LocalPosition.X));
        for (var i = 1; i <= 400; i++)
        {
            // The target moves a whole plane's width per step, so over 400 steps the columns must
            // change places again and again.
            target.Position = new(i, 5, 0);
            GameLoop.Step(0.02f);
            // The weather planes stay side by side, and one of their two columns is always near the target.
            Assert.Equal(1, MathF.Abs(planes[0].LocalPosition.X - planes[1].LocalPosition.X), 3);
            Assert.True(planes.Min(plane => MathF.Abs(plane.LocalPosition.X)) <= 1.01f);
        }
    }

    static int CountPictures(SceneObject parent)
    {
        var pictures = new List<SpriteRenderer>();
        // Inactive objects are left out, so a picture that exists but is hidden doesn't count.
        parent.ListBelow(pictures, inactiveToo: false);
        return pictures.Count;
    }
}
