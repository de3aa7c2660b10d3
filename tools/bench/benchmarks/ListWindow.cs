/*
 * Opens the army window with a list of given texts and drives the game loop by hand. The static
 * constructor boots the loop and registers the asset folders, layouts and widget kinds once,
 * before the first window or row is made. Each window then runs frames itself until its list is
 * filled, and Close destroys it again.
 */
using Engine;
using VexaEngine.UI.Extends;

namespace Bench;

/// <summary>The game's list of armies, filled with made-up rows.</summary>
sealed class ListWindow
{
    const int FramesToFill = 10;
    const float Frame = 1 / 60f;

    sealed class Cell : ScrollCellBase
    {
        [Child("Layout/imgPosBg/btnGoTo/txtCityName")]
        CText city = null!;

        public override void SetData(object? value)
        {
            base.SetData(value);
            city.text = (string)value!;
        }
    }

    readonly SceneObject window;
    public readonly LoopVerticalScrollRect List;

    static ListWindow()
    {
        GameLoop.Boot(new() { DataFolder = PackedContent.Folder });
        Assets.AddSource(new FolderSource(Host.DataFolder));
        Layouts.UseFolder(Path.Combine(Host.DataFolder, "layouts"));
        WidgetKinds.Register();
    }

    public ListWindow(List<string> rows)
    {
        window = EngineObject.Copy(Assets.Load<SceneObject>("Prefabs/UI/UIPanel/ArmyPanel")!);
        List = window.Transform.Find("LoopVerticalScrollRect")!.Owner.Get<LoopVerticalScrollRect>()!;
        List.SetCellClass<Cell>();
        List.Fill(rows);
        // The constructor returns only after these ten frames, so their cost is part of what
        // opening a window costs.
        Step(FramesToFill);
    }

    public static List<string> Rows(int count) => [.. Enumerable.Range(0, count).Select(i => "City " + i)];

    public static void Step(int frames)
    {
        for (; frames > 0; frames--)
            GameLoop.Step(Frame);
    }

    public void Close()
    {
        EngineObject.Destroy(window);
        Step(1);
    }
}
