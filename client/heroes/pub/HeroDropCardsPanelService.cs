namespace Ordovan.GameLogic.Service;

/// <summary>
/// What may come out of something. Started with two numbers that say where from, and then with a letter of the tavern, or with
/// how many cards there are and those cards.
/// </summary>
public sealed class HeroDropCardsPanelService : WindowService<HeroDropCardsPanel>
{
    public const int FromWindow = -1, PREVIEW = 5;
}
