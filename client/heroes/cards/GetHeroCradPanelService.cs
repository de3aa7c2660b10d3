namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that reveals a hero who is new, or has a new star or form. It also reveals equipment and cards.
/// </summary>
public sealed class GetHeroCradPanelService : WindowService<GetHeroCradPanel>
{
    /// <summary>The hero or card to reveal, and where it came from.</summary>
    /// <param name="Hero">The hero or card. The window closes immediately if it is null.</param>
    public sealed record Arguments(HeroCardSouce Source, General? Hero);

    public static void Reveal(HeroCardSouce source, General? hero) =>
        API.UIService.Open<GetHeroCradPanelService>(new Arguments(source, hero));

    public override bool TakesTurns => true;

    /// <summary>
    /// Whether a hero can be revealed now. Some steps of the tutorial don't allow it, unless the player is talking to a
    /// guest of the pub or looking at the tasks of the first days.
    /// </summary>
    static bool CanShowNow =>
        API.DataService.Running<GuideDataService>()?.CanOpenGetHeroCardPanelWhenGuide() != false
        || API.UIService.StateRunning<PubInterActPanelService>()
        || API.UIService.StateRunning<SevenDayTaskPanelService>();

    public override bool Start(VarStore? varStore)
    {
        if (CanShowNow)
            return base.Start(varStore);
        if (varStore?.Get<Arguments>()?.Hero is { } hero)
            API.DataService.Running<GeneralInfoService>()?.MarkSeen(hero.strID);
        // Close the service, so that the next hero in the queue can follow.
        API.UIService.Close(this);
        return false;
    }

    protected override GetHeroCradPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHighest<GetHeroCradPanel>(varStore);
}
