using Engine;

namespace Bench;

/// <summary>The cost of checking a canvas on which nothing has changed.</summary>
sealed class StillCanvasBenchmark : Benchmark
{
    public override string Question => "a still window with a list of 1,000 rows ÷ only its triangles";
    public override double Limit => 1.3;

    public override double Run()
    {
        using var window = new GameWindow("canvas", DrawnScene.PictureWidth, DrawnScene.PictureHeight, offScreen: true);
        var scene = new CanvasScene(window);
        var canvas = SceneObject.FindAny<Canvas>()!;
        var picture = new SceneObject("Triangles").Add<Triangles>();
        picture.Canvas = canvas;
        return AlternatingRuns.Ratio(
            new(scene.StandStill, () => Show(on: true)),
            new(scene.StandStill, () => Show(on: false))
        );

        void Show(bool on)
        {
            canvas.Owner.SetActive(on);
            picture.Owner.SetActive(!on);
            scene.StandStill();
        }
    }

    /// <summary>A component that draws what a canvas showed last, while the canvas itself is switched off.</summary>
    sealed class Triangles : Component, IDrawSource
    {
        public IDrawSource? Canvas;

        protected override void WhenEnabled() => DrawSources.Add(this, overlay: true);

        protected override void WhenDisabled() => DrawSources.Remove(this);

        public void Draw(Camera? camera, DrawStream stream) => Canvas?.Draw(camera, stream);
    }
}
