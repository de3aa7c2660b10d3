namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that opens a window when the player enters the game: the help about the end of peace, or an offer.
/// </summary>
public sealed class LoginWindowService : BaseService
{
    /// <summary>The saved setting that is 1 when the player has seen the help about the end of peace.</summary>
    const string HelpShown = "showHelper";

    /// <summary>Whether the player has entered the game, but the server hasn't sent the era yet.</summary>
    bool isPending;

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.EnterGameSuccess, EnterGame);
        Listen(EventDefine.OnWorldTrendChange, _ => ShowWindow());
    }

    void EnterGame(ObjectEvent e)
    {
        isPending = true;
        ShowWindow();
    }

    /// <summary>
    /// Opens the help about the end of peace on the last day before it, once on each device. Otherwise it can open an
    /// offer.
    /// </summary>
    void ShowWindow()
    {
        if (!isPending || API.DataService.Running<WorldTrendDataService>() is not { MaxBuildLevelLimit: > 0 } era)
            return;
        isPending = false;
        if (Prefs.Get(HelpShown, 0) != 1 && era.PeaceCountdown > 0)
        {
            Prefs.Set(HelpShown, 1);
            API.UIService.Open<HelpPanelService>();
        }
        else
            LoginOffer.Open();
    }
}
