namespace Ordovan.Core.UI;

/// <summary>
/// During the first start, a window or a scene transition can wait for pictures that are still being drawn. This class tells the player so,
/// otherwise the game would seem to hang.
/// </summary>
sealed class LateNotice
{
    const float Patience = 2, Between = 4;

    float waited;

    public void Look(bool windowLoads)
    {
        // The loading screen already shows this message itself.
        var waits = LateAssets.Missing is not null && (windowLoads || API.CommonUI?.CloudLoading?.CloudState == true) && API.CommonUI?.Loading?.IsShow != true;
        if (!waits) waited = 0;
        else if ((waited += Time.RealDelta) > Patience && LateAssets.Awaited is > 0 and var awaited)
        {
            waited = Patience - Between;
            API.CommonUI!.ShowSystemText(API.Text.GetUIString("LoginPanel_Drawing", awaited));
        }
    }
}
