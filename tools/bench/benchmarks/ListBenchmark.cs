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
        GameLoop.Boot(new() { DataFolder = Data.Folder });
        Assets.AddSource(new FolderSource(Host.DataFolder));
        Layouts.UseFolder(Path.Combine(Host.DataFolder, "layouts"));
        WidgetKinds.Register();
    }

    public ListWindow(List<string> rows)
    {
        window = EngineObject.Copy(Assets.Load<SceneObject>("Prefabs/UI/UIPanel/ArmyPanel")!);
        List = window.Transform.Find("LoopVerticalScrollRect")!.Owner.Get<LoopVerticalScrollRect>()!;
        List.SetCellClass<Cell>();
        List.SetObjectsToFill(rows);
        List.RefillCells();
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

sealed class ListBenchmark : Benchmark
{
    public override string Question => "opening a list of 1,000 rows ÷ one of 20";
    public override double Most => 1.5;

    public override double Run()
    {
        var many = ListWindow.Rows(1000);
        var few = ListWindow.Rows(20);
        return AlternatingRuns.Ratio(
            new(() => new ListWindow(many).Close(), () => { }),
            new(() => new ListWindow(few).Close(), () => { })
        );
    }
}

sealed class ScrollBenchmark : Benchmark
{
    const int Frames = 500;
    const float Way = 40;

    public override string Question => "bytes of garbage in 500 frames of a scrolling list of 1,000 rows";
    public override double Most => 0;

    public override double Run()
    {
        var list = new ListWindow(ListWindow.Rows(1000)).List;
        // Scroll there and back twice first. After that, all texts have been shaped, and all internal lists have
        // reached their final size.
        for (var i = 0; i < 2; i++)
        {
            Scroll(list, Way);
            Scroll(list, -Way);
        }
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        Scroll(list, Way);
        return GC.GetAllocatedBytesForCurrentThread() - bytesAtStart;
    }

    static void Scroll(LoopVerticalScrollRect list, float way)
    {
        for (var i = 0; i < Frames; i++)
        {
            list.SetContentAnchoredPosition(list.Content!.AnchoredPosition + new System.Numerics.Vector2(0, way));
            ListWindow.Step(1);
        }
    }
}
