namespace Ordovan.GameLogic.Service;

/// <summary>Reveals a hero who is new, has a new star, or a new shape. Started with a <see cref="HeroCardSouce"/> and the hero.</summary>
public sealed class GetHeroCradPanelService : WindowService<GetHeroCradPanel>
{
    public override bool TakesTurns => true;

    protected override GetHeroCradPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHighest<GetHeroCradPanel>(varStore);
}
