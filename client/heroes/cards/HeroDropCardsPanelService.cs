namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the list of cards that something can contain, such as a letter of the pub or a box.
/// </summary>
public sealed class HeroDropCardsPanelService : WindowService<HeroDropCardsPanel>
{
    /// <summary>The cards to list. Without any arguments, the window lists the heroes of the card book.</summary>
    /// <param name="Letter">A letter of the pub. The server then sends the guests whom it can bring.</param>
    public sealed record Arguments(PubCardPack? Letter = null, IEnumerable<General>? Cards = null);

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>()?.Letter is not { } letter)
            return;
        Receive<GuestChances>(PubAnswers.Chances, chances =>
        {
            if (chances.Letter == letter.nCardPackId)
                Shown?.Fill(API.DataService.Running<GeneralInfoService>()?.GetPreviewCards(chances.Guests) ?? []);
        });
        Request(() => Helper.Net.Send(PubOrders.AskChances, letter.nCardPackId));
    }
}
