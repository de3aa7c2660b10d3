using System.Numerics;
using Engine;
using TestKit;
using Xunit;

/// <summary>Tests of the panels and widgets that draw the world map.</summary>
public class PanelTests : ErrorWatch
{
    readonly NoGraphics picture = new();
    readonly Camera camera;
    readonly Texture[] textures = [new(100, 100), new(100, 100), new(100, 100)];

    public PanelTests()
    {
        GameLoop.Boot(
            new EngineOptions
            {
                Graphics = picture,
                Width = 1000,
                Height = 500,
            }
        );
        camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Orthographic = true;
        camera.Size = 250; // a unit is a pixel
        camera.Transform.Position = new(0, 0, -10);
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    static UIPanel Panel(string name, int depth)
    {
        var panel = new SceneObject(name).Add<UIPanel>();
        panel.Depth = depth;
        return panel;
    }

    TexturePicture Tile(UIPanel panel, int texture, int depth = 0, float x = 0)
    {
        var tile = new SceneObject("Tile", panel.Transform).Add<TexturePicture>();
        tile.Texture = textures[texture];
        tile.Depth = depth;
        tile.Width = 50;
        tile.Height = 50;
        tile.Transform.LocalPosition = new(x, 0, 0);
        return tile;
    }

    [Fact]
    public void Draw_calls_are_numbered_through_all_panels_in_their_order()
    {
        var upper = Panel("upper", depth: 5);
        for (var i = 0; i < 3; i++)
            Tile(upper, i, i);
        var older = Panel("lower", depth: 2);
        var younger = Panel("lower too", depth: 2);
        for (var i = 0; i < 2; i++)
            Tile(younger, i, i);
        Tile(older, texture: 0);
        GameLoop.Step(0.1f);
        int[] Orders(UIPanel panel) => [.. panel.DrawCalls.Select(c => c.SortingOrder)];
        Assert.Equal([older, younger, upper], UIPanel.All);
        Assert.Equal([0], Orders(older));
        Assert.Equal([1, 2], Orders(younger));
        Assert.Equal([3, 4, 5], Orders(upper));
        foreach (var widget in older.Widgets.ToArray())
            widget.LeavePanel();
        UIPanel.DestroyUnusedDrawCall();
        Assert.Empty(older.DrawCalls);
        Assert.Equal(3, upper.DrawCalls.Count);
    }

    [Fact]
    public void Equal_layers_of_many_blocks_are_one_draw_call()
    {
        for (var block = 0; block < 10; block++)
        for (var layer = 0; layer < 3; layer++)
        {
            var panel = Panel($"{block} {layer}", layer * 1000 + block);
            for (var tile = 0; tile < 8; tile++)
                Tile(panel, layer, tile, block * 20 + tile);
        }
        GameLoop.Step(0.1f);
        Assert.Equal(30, picture.Drawn.Count);
        Assert.Equal(3, Draw.Calls);
        camera.Transform.Position = new(5000, 0, -10);
        GameLoop.Step(0.1f);
        Assert.Empty(picture.Drawn);
    }

    [Fact]
    public void Moved_widgets_are_drawn_at_their_new_place_and_in_their_new_panel()
    {
        var left = Panel("left", depth: 0);
        var right = Panel("right", depth: 1);
        right.Transform.LocalPosition = new(100, 0, 0);
        var tile = Tile(left, texture: 0);
        GameLoop.Step(0.1f);
        Assert.Equal((new Vector2(475, 225), new Vector2(525, 275)), picture.Drawn.Single().Extent);

        tile.Transform.LocalPosition = new(10, 0, 0);
        GameLoop.Step(0.1f);
        Assert.Equal(485, picture.Drawn.Single().Extent.Min.X);

        tile.Transform.SetParent(right.Transform, keepWorld: false);
        GameLoop.Step(0.1f);
        Assert.Same(right, picture.Drawn.Single().Source);
        Assert.Equal(585, picture.Drawn.Single().Extent.Min.X);

        tile.Owner.SetActive(false);
        GameLoop.Step(0.1f);
        Assert.Empty(picture.Drawn);
    }

    [Fact]
    public void Pictures_of_an_atlas_are_found_by_name_and_keep_the_edges_that_were_cut_away()
    {
        var atlas = new SceneObject("Atlas").Add<Atlas>();
        atlas.Texture = textures[0];
        atlas.Items.Add(new("res_3", new(0, 0, 20, 10), Border: default, new(10, 0, 10, 0)));
        var shown = new SceneObject("Resource", Panel("panel", depth: 0).Transform).Add<AtlasPicture>();
        shown.Atlas = atlas;
        shown.Item = "res_3";
        shown.NativeSize();
        Assert.Equal((40, 10), (shown.Width, shown.Height));
        GameLoop.Step(0.1f);
        Assert.Equal((new Vector2(490, 245), new Vector2(510, 255)), picture.Drawn.Single().Extent);
        Assert.Equal(0.9f, picture.Drawn.Single().Uvs.Min(uv => uv.Y), 0.001); // the top of the texture
        shown.Item = "res_4";
        GameLoop.Step(0.1f);
        Assert.Empty(picture.Drawn);
    }

    [Fact]
    public void A_panning_map_allocates_nothing()
    {
        for (var i = 0; i < 40; i++)
        for (var tile = 0; tile < 64; tile++)
            Tile(Panel("block", i % 4), i % 3, tile, i * 10);
        for (var i = 0; i < 50; i++)
            GameLoop.Step(0.01f);
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++)
        {
            camera.Transform.Position = new(i, 0, -10);
            GameLoop.Step(0.01f);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytesAtStart);
    }
}
