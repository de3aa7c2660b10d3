/*
 * Captures the finished frame in a coroutine, writes it as a JPEG to one fixed path and then
 * informs the caller. ScreenShot clears isCanShot before it starts TakeScreenShot, which sets it
 * again at the end. CompressToSize picks the JPEG quality by the configured size limit.
 */
namespace Ordovan.GameLogic.Tools;

// Functions for screenshots, which players can share.
public sealed partial class UIUtilTools
{
    public delegate void OnScreenShotCallBack(string path, object?[]? arguments);

    const int MegaByte = 1 << 20;

    const int BestQuality = 100;

    static readonly int[] smallerQualities = [75, 50, 25];

    bool isCanShot = true;

    /// <summary>
    /// Saves a screenshot of this frame and overwrites the last one. Calls are ignored while another screenshot is
    /// being taken. The callback is only called if the file has been saved.
    /// </summary>
    public void ScreenShot(OnScreenShotCallBack? callback, params object?[]? arguments)
    {
        if (!isCanShot)
            return;
        isCanShot = false;
        API.UpdateFrame.StartRoutine!(TakeScreenShot(callback, arguments));
    }

    IEnumerator<Wait?> TakeScreenShot(OnScreenShotCallBack? callback, object?[]? arguments)
    {
        yield return Wait.FrameEnd;
        var path = Host.UserFolder + "/ScreenShot/VelkaruneScreenShot.jpg";
        try
        {
            var picture = Draw.Screenshot();
            var bytes = CompressToSize(
                picture,
                Tolerant.Long(API.Text.GetGameConfigString("ShareShotMBMax")) * MegaByte
            );
            EngineObject.DestroyNow(picture);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            WholeFile.Write(path, bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError("The picture of the screen cannot be saved: ", e.Message);
            yield break;
        }
        finally
        {
            // This also runs after the yield break above, and before the callback, which can
            // therefore start the next screenshot.
            isCanShot = true;
        }
        callback?.Invoke(path, arguments);
    }

    static byte[] CompressToSize(Texture picture, long maxBytes)
    {
        var bytes = picture.ToJpeg(BestQuality);
        // Once a result is below the limit, the remaining steps do nothing. With a limit of
        // 2097152 bytes, 3000000 bytes at quality 100 and 1500000 at 75 end the search at 75.
        foreach (var quality in smallerQualities)
            if (bytes.LongLength >= maxBytes)
                bytes = picture.ToJpeg(quality);
        // A picture that is too large even at the lowest quality is still returned and saved.
        if (bytes.LongLength >= maxBytes)
            LogHelper.LogWarning("texture.LongLength >= maxJPGByte", bytes.LongLength);
        return bytes;
    }
}
