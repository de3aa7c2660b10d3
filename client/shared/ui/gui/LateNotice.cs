namespace Ordovan.Core.UI;

/// <summary>
/// After the installation, a window or a scene transition can wait for pictures that are still being drawn. This class
/// tells the player so, otherwise the game would seem to hang.
/// </summary>
sealed class LateNotice
{
    const float DelaySeconds = 2;
    const float RepeatSeconds = 4;

    /// <summary>
    /// How long the player has been waiting, in seconds. It starts below 0 after a notice, so that the next one comes
    /// later.
    /// </summary>
    float waitingSeconds;

    /// <summary>Called in each frame. Shows the notice when the player has been waiting for a while.</summary>
    /// <param name="windowLoads">Whether a window is being loaded.</param>
    public void Update(bool windowLoads)
    {
        // The loading screen already tells the player that the game is loading.
        var isWaiting =
            LateAssets.Missing is not null
            && (windowLoads || API.CommonUI?.CloudLoading?.CloudState == true)
            && API.CommonUI?.Loading?.IsShow != true;
        if (!isWaiting)
        {
            waitingSeconds = 0;
            return;
        }
        waitingSeconds += Time.RealDelta;
        if (waitingSeconds <= DelaySeconds)
            return;
        var awaitedPictures = LateAssets.Awaited;
        if (awaitedPictures == 0)
            return;
        waitingSeconds = DelaySeconds - RepeatSeconds;
        API.CommonUI!.ShowSystemText(API.Text.GetUIString("LoginPanel_Drawing", awaitedPictures));
    }
}
