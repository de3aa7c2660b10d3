using ClientTests;
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Xunit;

/// <summary>Base class of tests of windows and widgets. The game has started and shows the login scene.</summary>
public abstract class UiTest : GameTest
{
    protected UiTest()
    {
        StartGame();
        Assert.True(StepsUntil(() => API.Scene?.CurSceneType == SceneType.LoginScene));
        Steps(60);
    }

    /// <summary>Creates a canvas above all windows, for widgets that are tested without a window.</summary>
    protected static Canvas NewCanvas()
    {
        var canvas = new SceneObject("TestCanvas").Add<Canvas>();
        canvas.SortingLayer = "Highest";
        return canvas;
    }

    protected static CanvasRect Box(string name, Transform parent, float width, float height, float x = 0, float y = 0)
    {
        var box = (CanvasRect)new SceneObject(name, parent).Transform;
        box.SizeDelta = new(width, height);
        box.AnchoredPosition = new(x, y);
        return box;
    }
}
