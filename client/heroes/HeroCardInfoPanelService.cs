namespace Ordovan.GameLogic.Service;

/// <summary>The hero's page by its older name, under which entries of tables may open it.</summary>
public sealed class HeroCardInfoPanelService : BaseService
{
    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        API.UIService.Open<NewHeroCardInfoPanelSvr>(varStore);
        API.NextFrame.Add(1, _ => API.UIService.Close(this));
        return true;
    }
}
