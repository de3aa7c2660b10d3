using Engine;
using TestKit;
using Xunit;

/// <summary>Pictures that other threads bring to the graphics card.</summary>
public sealed class AsideTests : ErrorWatch
{
    /// <summary>As a worker of the pool does, which ends some time after its last work.</summary>
    [Fact]
    public void Who_brought_a_picture_may_end_after_the_window()
    {
        using ManualResetEventSlim brought = new(), closed = new();
        var picture = 0;
        var window = new GameWindow("Test", 64, 32, offScreen: true);
        var worker = new Thread(() =>
        {
            picture = window.Graphics.MakeAside(1, 1, default, default, [[new Color32(255, 0, 0)]]);
            brought.Set();
            closed.Wait();
        });
        worker.Start();
        brought.Wait();
        window.Dispose();
        closed.Set();
        worker.Join();
        Assert.Equal(Host.DrawsInSoftware, picture != 0);
    }
}
