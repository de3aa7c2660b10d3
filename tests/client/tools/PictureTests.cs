using Engine;
using Ordovan.GameLogic;
using VexaEngine.UI.Extends;
using Xunit;

namespace ClientTests.Tools;

/// <summary>Tests of pictures that are loaded while their widget already shows.</summary>
public sealed class PictureTests : ToolsTest
{
    readonly CRawImage widget = new SceneObject(
        "Picture",
        new SceneObject("Canvas").Add<Canvas>().Transform
    ).Add<CRawImage>();
    readonly List<string> heard = [];

    sealed class Pictures : IAssetSource
    {
        public object? Open(string path, Type type) =>
            path is "Test/a" or "Test/b" or "Test/default" ? new Texture(1, 1) { Name = path[5..] } : null;
    }

    [Fact]
    public void A_widget_shows_the_last_requested_picture_or_the_fallback()
    {
        Assets.AddSource(new Pictures());
        widget.Texture = new(1, 1) { Name = "sample" };
        Show("a");
        // The sample picture in the layout must disappear immediately. While "a" is loading, it would show the wrong
        // thing.
        Assert.Null(widget.Texture);
        Show("b");
        StepsUntil(() => widget.Texture?.Name == "b");
        Assert.Equal("b True", Shown());

        // A cached picture shows immediately.
        Show("a");
        Assert.Equal("a True", Shown());

        Show("nobody");
        StepsUntil(() => widget.Texture?.Name == "default");
        Assert.Equal("default False", Shown());

        void Show(string name) =>
            API.UITools.SetRawImage(widget, "Test/", name, callback: (loaded, _) => heard.Add(loaded.ToString()));
    }

    string Shown()
    {
        var all = widget.Texture?.Name + " " + string.Join(" ", heard);
        heard.Clear();
        return all;
    }
}
