namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the list of cards that something can contain, such as a letter of the pub or a box.
/// </summary>
public sealed class HeroDropCardsPanelService : WindowService<HeroDropCardsPanel>
{
    /// <summary>The cards to list. Without any arguments, the window lists the heroes of the card book.</summary>
    /// <param name="Letter">A letter of the pub. The server then sends the guests whom it can bring.</param>
    /// <param name="Cards">The cards themselves, which the panel lists without asking the server.</param>
    public sealed record Arguments(PubCardPack? Letter = null, IEnumerable<General>? Cards = null);

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>()?.Letter is not { } letter)
            return;
        Receive<GuestChances>(PubAnswers.Chances, chances =>
        {
            if (chances.Letter == letter.nCardPackId)
                Shown?.Fill(CreateCards(chances.Guests));
        });
        Request(() => Helper.Net.Send(PubOrders.AskChances, letter.nCardPackId));
    }

    /// <summary>Returns the guests as cards: heroes before all others, and the best first.</summary>
    internal static List<General> CreateCards(IEnumerable<GuestChance> guests)
    {
        var cards = new List<General>();
        foreach (var guest in guests)
            if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(guest.Guest) is { } row)
                cards.Add(new(row, bHandBook: true, nLevel: 1, soldierLvType: 0) { pubPercent = guest.Chance });
        return [.. HeroManager.SortBestFirst(cards).OrderBy(static card => card.nCardType != Card_Type.HeroCard)];
    }
}
