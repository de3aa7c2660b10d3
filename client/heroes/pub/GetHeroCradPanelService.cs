namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that reveals a hero who is new, or has a new star or form. The arguments are a <see
/// cref="HeroCardSouce"/> and the hero.
/// </summary>
public sealed class GetHeroCradPanelService : WindowService<GetHeroCradPanel>
{
    public override bool TakesTurns => true;

    /// <summary>
    /// Whether a hero can be revealed now. The tutorial's next step comes first, except when a guest of the tavern
    /// joins, or during the tasks of the first days.
    /// </summary>
    static bool MayShow =>
        API.DataService.Running<GuideDataService>()?.CanOpenGetHeroCardPanelWhenGuide() != false
        || API.UIService.StateRunning<PubInterActPanelService>()
        || API.UIService.StateRunning<SevenDayTaskPanelService>();

    public override bool Start(VarStore? varStore)
    {
        if (MayShow)
            return base.Start(varStore);
        if (varStore?.GetCount() > 1 && varStore.GetObject(1) is General hero)
            API.DataService.Running<GeneralInfoService>()?.MarkSeen(hero.strID);
        // Close the service, so that the next hero in the queue can follow.
        API.UIService.Close(this);
        return false;
    }

    protected override GetHeroCradPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHighest<GetHeroCradPanel>(varStore);
}
