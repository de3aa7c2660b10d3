using Engine;
using TestKit;
using Xunit;

/// <summary>Tests of pictures that other threads send to the graphics card.</summary>
public sealed class AsideTests : ErrorWatch
{
    /// <summary>
    /// Threads of a thread pool end some time after their last work, and that can be after the window has closed.
    /// </summary>
    [Fact]
    public void A_thread_that_uploaded_a_picture_may_end_after_the_window()
    {
        ManualResetEventSlim isUploaded = new();
        ManualResetEventSlim isClosed = new();
        var picture = 0;
        var window = new GameWindow("Test", 64, 32, offScreen: true);
        var worker = new Thread(() =>
        {
            picture = window.Graphics.MakeInBackground(
                width: 1,
                height: 1,
                filter: default,
                wrap: default,
                [
                    [new Color32(255, 0, 0)],
                ]
            );
            isUploaded.Set();
            isClosed.Wait();
        });
        worker.Start();
        isUploaded.Wait();
        window.Dispose();
        isClosed.Set();
        worker.Join();
        // Other threads need an OpenGL context of their own, which the window creates only for drawing in software.
        Assert.Equal(Host.DrawsInSoftware, picture != 0);
    }
}
