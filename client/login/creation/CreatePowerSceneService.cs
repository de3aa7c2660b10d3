namespace Ordovan.GameLogic.Service;

/// <summary>The scene in which an account gets its role, and a role its province.</summary>
public sealed class CreatePowerSceneService : BaseService
{
    public override bool Start(VarStore? varStore)
    {
        if (varStore is null || !base.Start(varStore)) return false;
        API.Sound.PlayBGAndAmbSound();
        OpenCreatPowerService(varStore);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        API.Sound.StopBGAndAmbSound();
        API.UIService.Close<CreatPowerPanelService>();
        return true;
    }

    /// <summary>Whoever is choosing goes on where he was.</summary>
    public override bool Reset() => true;

    /// <summary>The back key leaves it open.</summary>
    static void OpenCreatPowerService(VarStore varStore) => API.UIService.OpenGround<CreatPowerPanelService>(varStore);
}
