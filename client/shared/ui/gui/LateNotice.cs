namespace Ordovan.Core.UI;

/// <summary>
/// During the first start, a window or a scene transition can wait for pictures that are still being drawn. This class
/// tells the player so, otherwise the game would seem to hang.
/// </summary>
sealed class LateNotice
{
    const float DelaySeconds = 2;
    const float RepeatSeconds = 4;

    float waited;

    public void Update(bool windowLoads)
    {
        // The loading screen already shows this message itself.
        var isWaiting =
            LateAssets.Missing is not null
            && (windowLoads || API.CommonUI?.CloudLoading?.CloudState == true)
            && API.CommonUI?.Loading?.IsShow != true;
        if (!isWaiting)
            waited = 0;
        else if ((waited += Time.RealDelta) > DelaySeconds && LateAssets.Awaited is > 0 and var awaited)
        {
            waited = DelaySeconds - RepeatSeconds;
            API.CommonUI!.ShowSystemText(API.Text.GetUIString("LoginPanel_Drawing", awaited));
        }
    }
}
