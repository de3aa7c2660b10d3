/*
 * Turns raw byte counts into the loading bar's text and a transfer speed. ShowProgressValue needs
 * the panel from CreateBackPanel, and remembers size and time between calls to derive the speed.
 * OnCompleted then announces the end of a phase.
 */
namespace Ordovan.Launch.Guide;

// Members that nothing calls yet.
public sealed partial class GuideUI
{
    float lastLoadSize;
    float lastTime;

    /// <summary>Shows the progress in the loading bar.</summary>
    /// <param name="kind">0 while packed files are extracted, any other value while files are downloaded.</param>
    public void ShowProgressValue(int kind, long loaded, long total)
    {
        if (panel is null)
            return;
        float size = loaded / 1048576f;
        float all = total / 1048576f;
        // An unknown total would divide by zero below, so 1 MB stands in; the speed measurement
        // also restarts.
        if (total == 0)
        {
            all = 1;
            lastLoadSize = lastTime = 0;
        }
        if (panel.Percent is { } text)
            text.Text = LaunchUtils.StringBuilder(Round(size), "M/", Round(all), "M   ", Round(size * 100 / all), "%");
        // Without new bytes the base stays, so a stall lowers the next speed: 10 MB at 5 s, then
        // 14 MB at 7 s gives 2 MB/s.
        if (size <= lastLoadSize)
            return;
        var now = Time.RealNow;
        var speed = (size - lastLoadSize) / Math.Max(now - lastTime, float.Epsilon);
        ShowInfo(
            LaunchUtils.StringBuilder(
                LaunchInfo.GetUdpateLangage(kind == 0 ? "Extracting" : "Updating"),
                Round(speed),
                " MB/s"
            )
        );
        lastLoadSize = size;
        lastTime = now;

        static double Round(float value) => Math.Round(value, 2);
    }

    public void OnCompleted(int kind)
    {
        ShowInfo(
            kind != 0 ? "Update is finished,Now Wait Start Game!" : "Unpack finished,Now Wait check remote update!"
        );
        // Only the bar is hidden; SetVersion or SetRate shows it again.
        if (kind == 0)
            panel?.Slide?.Owner.SetActive(false);
    }

    public static void SetObjRenderQ(SceneObject obj, int queue)
    {
        var renderers = new List<Renderer>();
        // Includes inactive renderers, so they have the queue once activated.
        obj.ListBelow(renderers, inactiveToo: true);
        foreach (var renderer in renderers)
            renderer.OwnMaterial.Queue = queue;
    }
}
