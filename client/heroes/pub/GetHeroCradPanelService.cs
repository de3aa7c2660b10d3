namespace Ordovan.GameLogic.Service;

/// <summary>Reveals a hero who is new, has a new star, or a new shape. Started with a <see cref="HeroCardSouce"/> and the hero.</summary>
public sealed class GetHeroCradPanelService : WindowService<GetHeroCradPanel>
{
    public override bool TakesTurns => true;

    /// <summary>A guide's next step comes first, but not before a guest of the tavern who joins, nor before the gifts of the first days.</summary>
    static bool MayShow => API.DataService.Running<GuideDataService>()?.CanOpenGetHeroCardPanelWhenGuide() != false
        || API.UIService.StateRunning<PubInterActPanelService>() || API.UIService.StateRunning<SevenDayTaskPanelService>();

    public override bool Start(VarStore? varStore)
    {
        if (MayShow) return base.Start(varStore);
        if (varStore?.GetCount() > 1 && varStore.GetObject(1) is General hero) API.DataService.Running<GeneralInfoService>()?.Greeted(hero.strID);
        // Whoever waits for his turn behind him comes next.
        API.UIService.Close(this);
        return false;
    }

    protected override GetHeroCradPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHighest<GetHeroCradPanel>(varStore);
}
