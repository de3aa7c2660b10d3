using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// The guests whom a letter can bring to the pub, with their chances.
public sealed partial class GeneralInfoService
{
    /// <summary>Returns the guests as cards: heroes before all others, and the best first.</summary>
    public List<General> GetPreviewCards(IEnumerable<GuestChance> guests)
    {
        var cards = SortHeroes(
            guests
                .Where(static guest => Heroes?.GetHeroInfoByHeroId(guest.Guest) is not null)
                .Select(static guest => new General(Heroes!.GetHeroInfoByHeroId(guest.Guest), bHandBook: true, 1, 0)
                {
                    pubPercent = guest.Chance,
                }),
            Instance.SortHeroColorLv
        );
        return [.. cards.OrderBy(static card => card.nCardType != Card_Type.HeroCard)];
    }
}
