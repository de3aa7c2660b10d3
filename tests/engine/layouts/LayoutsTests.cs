using System.Numerics;
using Engine;
using Xunit;

public class LayoutsTests : CanvasTest
{
    readonly string folder = Directory.CreateTempSubdirectory("layouts").FullName;

    public LayoutsTests()
    {
        Write(
            "theme",
            """
            color gold #D9B36A
            style text kind=text notouch size=20
            style btn kind=button+image 100x40
              Text text fill
            style vlist kind=vlist clip=1
              Content t 0,0 *x0 flow=col fit=y
              Pools notouch
            """
        );
        Write("Row", "cell Row 300x50\n  Name text.l tl 4,5 90x20 \"row\"".Replace("text.l", "text align=l"));
        Write(
            "Test",
            """
            panel Test
              Close btn tr 20,16 Text="Close"
              List vlist tl 0,100 640x200 cell=Row cols=2 gap=10 sample=5
              Fill kind=node fill 10,20,30,40
              Spare btn hide
            """
        );
        Layouts.UseFolder(folder);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    void Write(string name, string text) => File.WriteAllText(Path.Combine(folder, name + ".ui"), text);

    static (float, float, float, float) PositionAndSize(CanvasRect box)
    {
        var parent = ((CanvasRect)box.Parent!).Rect;
        var position = box.LocalPosition;
        return (
            position.X + box.Rect.X - parent.X,
            parent.Y + parent.Height - position.Y - box.Rect.Y - box.Rect.Height,
            box.Size.X,
            box.Size.Y
        );
    }

    [Fact]
    public void Objects_are_placed_as_their_layout_line_says()
    {
        Layouts.ShowSamples = true;
        var root = Layouts.Build("Test");
        CanvasRect Find(string path) => (CanvasRect)root.Transform.Find(path)!;
        GameLoop.Step(Frame);
        Assert.Equal((1160, 16, 100, 40), PositionAndSize(Find("Close")));
        Assert.Equal((10, 20, 1240, 660), PositionAndSize(Find("Fill")));
        Assert.Equal(
            (5, 640, 170),
            (Find("List/Content").Count, Find("List/Content").Size.X, Find("List/Content").Size.Y)
        );
        Assert.Equal((0, 120, 300, 50), PositionAndSize((CanvasRect)Find("List/Content")[4]));
        Assert.False(Find("Spare").Owner.Active);
        var clicks = 0;
        Find("Close").Owner.Get<Button>()!.Clicked.Add(() => clicks++);
        Hand.Tap(Find("Close").Owner);
        Assert.Equal(1, clicks);
    }

    sealed class OwnText : Label
    {
        public string Key = "";
    }

    [Fact]
    public void The_game_puts_its_own_widgets_in_place()
    {
        Layouts.AddKind<OwnText>("text", (text, node) => text.Key = node["text"] ?? "");
        var copy = EngineObject.Copy(Assets.Load<SceneObject>("Prefabs/UI/UIPanel/Test")!);
        Assert.Equal("Test(Clone)", copy.Name);
        Assert.NotNull(copy.Transform.Find("Close/Text")!.Owner.Get<OwnText>());
    }

    sealed class Blinker : Component
    {
        [Saved]
        public Label? Target { get; set; }

        [Saved]
        public float Seconds { get; set; }
    }

    [Fact]
    public void Any_component_is_set_up_by_its_name()
    {
        Layouts.AddKinds(typeof(LayoutsTests).Assembly);
        Write("Test", "panel Test\n  Close btn +Blinker target=Text seconds=0.5 +TweenScale to=2,2,1 style=PingPong");
        var close = (
            (SceneObject)EngineObject.Copy(Assets.Load<SceneObject>("Prefabs/UI/UIPanel/Test")!)
        ).Transform.Find("Close")!;
        var blinker = close.Owner.Get<Blinker>()!;
        Assert.Equal((close.Find("Text")!.Owner.Get<Label>(), 0.5f), (blinker.Target, blinker.Seconds));
        var tween = close.Owner.Get<TweenScale>()!;
        Assert.Equal((new Vector3(2, 2, 1), TweenStyle.PingPong), (tween.To, tween.Style));

        Expect("Test.ui:2: Blinker has no saved value 'speed'");
        Write("Test", "panel Test\n  Close btn +Blinker speed=1");
        Layouts.UseFolder(folder);
        Layouts.Build("Test");
    }

    [Fact]
    public void A_copy_of_a_window_looks_like_the_window()
    {
        Layouts.ShowSamples = true;
        var root = Layouts.Build("Test");
        var first = DrawnCorners();
        var copy = EngineObject.Copy(root);
        EngineObject.DestroyNow(root);
        Assert.Equal(first, DrawnCorners());
        Assert.True(first.Length > 200, first);

        string DrawnCorners()
        {
            for (var i = 0; i < 10; i++)
                GameLoop.Step(Frame);
            return string.Join('\n', picture.Drawn.SelectMany(d => d.Corners.Zip(d.Colors)));
        }
    }

    /// <summary>In the game, a sample text would look like real data until the server answers.</summary>
    [Theory]
    [InlineData("\"4820/6000\"", "", "4820/6000")]
    [InlineData("\"Anna|Maren\"", "", "Anna")]
    [InlineData("says=3-4", "3-4", "3-4")]
    public void Sample_texts_only_show_in_pictures_made_without_the_game(string words, string played, string pictured)
    {
        Write("Test", $"panel Test\n  Count text {words}");
        Assert.Equal(played, Layouts.Build("Test").GetBelow<Label>()!.Text);
        Layouts.ShowSamples = true;
        Assert.Equal(pictured, Layouts.Build("Test").GetBelow<Label>()!.Text);
    }

    [Layout("Test")]
    sealed class Window
    {
#pragma warning disable CS0649
        [Child("Close")]
        public Button Close = null!;

        [Child]
        public SceneObject List = null!;

        [Child("Close/Text")]
        public Label Caption = null!;

        [Child("Gone", Optional = true)]
        public SceneObject? Gone;
    }

    [Layout("Test", "Close")]
    sealed class Faulty
    {
        [Child("Text")]
        public Button Text = null!;

        [Child("Row{0}", From = 1, To = 2)]
        public Label[] Rows = null!;
#pragma warning restore CS0649
    }

    [Fact]
    public void Fields_are_bound_to_their_layout_and_mismatches_are_listed()
    {
        var window = new Window();
        var root = Layouts.Build("Test");
        Layouts.Bind(window, root);
        Assert.Equal(("Close", "List", ""), (window.Close.Name, window.List.Name, window.Caption.Text));
        Write("Broken", "panel Broken\n  A kind=nothing\n  B vlist cell=NoCell");
        Write("Empty", "panel Empty\n  Page flow=col fit=y\n    Text text t 0,0 *x40");
        Layouts.UseFolder(folder);
        Assert.Equal(
            [
                "Broken.ui:2: no kind 'nothing'",
                "Broken.ui:3: no cell layout 'NoCell'",
                "Empty.ui:2: fit=y finds nothing to fit: every child has a place of its own",
                "theme.ui:4: \"Text\" has no Button, which Faulty.Text wants",
                "Test.ui:2: there is no \"Row1\", which Faulty.Rows wants",
                "Test.ui:2: there is no \"Row2\", which Faulty.Rows wants",
            ],
            Layouts.Faults(typeof(LayoutsTests).Assembly).Select(static fault => fault.Message)
        );
    }

    [Fact]
    public void A_broken_layout_shows_what_is_wrong()
    {
        Expect("Test.ui:2: no style 'buton'");
        Write("Test", "panel Test\n  Close buton");
        Assert.Contains("no style 'buton'", Layouts.Build("Test").GetBelow<Label>()!.Text);
    }

    [Fact]
    public void A_saved_layout_shows_at_once_and_keeps_what_the_game_wrote()
    {
        Layouts.UseFolder(folder, watch: true);
        var root = Layouts.Build("Test");
        var close = (CanvasRect)root.Transform.Find("Close")!;
        var text = root.Transform.Find("Close/Text")!.Owner.Get<Label>()!;
        text.Text = "Written";
        Expect("Test.ui:2: no style 'bt'");
        Write("Test", "panel Test\n  Close bt");
        Layouts.Reload(); // saved in the middle of an edit: everything stays
        Write("Test", "panel Test\n  Close btn tr 20,16 300x40 Text=\"Close\" Text.color=gold\n  New btn");
        Layouts.Reload();
        GameLoop.Step(Frame);
        Assert.Equal((300, "Written", 0xD9 / 255f), (close.Size.X, text.Text, text.Color.R));
        Assert.NotNull(root.Transform.Find("New/Text"));
        Assert.Null(root.Transform.Find("List"));
    }
}
