using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

/// <summary>The guests that a letter can bring to the tavern, with their chances.</summary>
public sealed partial class GeneralInfoService
{
    /// <summary>Returns the guests as cards: heroes before all others, and the best first.</summary>
    /// <param name="guests">The guests from the server, each with the chance to come.</param>
    public List<General> GetPreviewCards(IEnumerable<(string Id, float Chance)> guests)
    {
        var cards = Sorted(
            guests
                .Where(static guest => Heroes?.GetHeroInfoByHeroId(guest.Id) is not null)
                .Select(static guest => new General(Heroes!.GetHeroInfoByHeroId(guest.Id), true, 1, 0)
                {
                    pubPercent = guest.Chance,
                }),
            Instance.SortHeroColorLv
        );
        return [.. cards.OrderBy(static card => card.nCardType != Card_Type.HeroCard)];
    }
}
