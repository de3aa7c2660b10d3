namespace Ordovan.GameLogic.Service;

/// <summary>The scene in which an account gets its role, and a role its province.</summary>
public sealed class CreatePowerSceneService : BaseService
{
    /// <summary>
    /// Returns why the player chooses a place for a city. The arguments are those of the event that switches scenes:
    /// the scene and the reason.
    /// </summary>
    public static SceneManager.CreateSceneType GetReason(VarStore arguments)
    {
        const int reasonIndex = 1;
        return arguments.Get<SceneManager.CreateSceneType>(reasonIndex);
    }

    public override bool Start(VarStore? varStore)
    {
        if (varStore is null || !base.Start(varStore))
            return false;
        var role = varStore.Clone();
        Action openCreation = () => OpenCreation(role);
        if (GetReason(role) == SceneManager.CreateSceneType.NoCreateRole && OpeningFilmPanelService.IsNew)
            API.UIService.OpenGround<OpeningFilmPanelService>(new OpeningFilmPanelService.Arguments(openCreation));
        else
            openCreation();
        // If the player lost the last city while another scene was opening, the clouds still cover the screen.
        API.CommonUI.PlayReverse();
        return true;
    }

    protected override void OnStop()
    {
        API.Sound.StopBGAndAmbSound();
        API.UIService.Close<OpeningFilmPanelService>();
        API.UIService.Close<CreatPowerPanelService>();
    }

    /// <summary>Does nothing after a reconnect, so that the player can continue where they were.</summary>
    public override bool Reset() => true;

    static void OpenCreation(VarStore varStore)
    {
        API.Sound.PlayBGAndAmbSound();
        // Open the window as a background, so that the back key doesn't close it.
        API.UIService.OpenGround<CreatPowerPanelService>(varStore);
    }
}
