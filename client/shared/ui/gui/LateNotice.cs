namespace Ordovan.Core.UI;

/// <summary>
/// At the first start a window, or the clouds before a scene, may wait for pictures that are still being drawn. Whoever waits with them
/// reads so, and doesn't think that the game hangs.
/// </summary>
sealed class LateNotice
{
    const float Patience = 2, Between = 4;

    float waited;

    public void Look(bool windowLoads)
    {
        // The loading view has a line of its own for it.
        var waits = LateAssets.Missing is not null && (windowLoads || API.CommonUI?.CloudLoading?.CloudState == true) && API.CommonUI?.Loading?.IsShow != true;
        if (!waits) waited = 0;
        else if ((waited += Time.RealDelta) > Patience && LateAssets.Awaited is > 0 and var awaited)
        {
            waited = Patience - Between;
            API.CommonUI!.ShowSystemText(API.Text.GetUIString("LoginPanel_Drawing", awaited));
        }
    }
}
