using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

/// <summary>Who may come to the tavern with a letter, and how likely.</summary>
public sealed partial class GeneralInfoService
{
    /// <summary>The best first, heroes before all others.</summary>
    /// <param name="guests">As the server seats them, each with his chance.</param>
    public List<General> GetPreviewCards(IEnumerable<(string Id, float Chance)> guests)
    {
        var cards = Sorted(guests.Where(static guest => Heroes?.GetHeroInfoByHeroId(guest.Id) is not null)
            .Select(static guest => new General(Heroes!.GetHeroInfoByHeroId(guest.Id), true, 1, 0) { pubPercent = guest.Chance }), Instance.SortHeroColorLv);
        return [.. cards.OrderBy(static card => card.nCardType != Card_Type.HeroCard)];
    }
}
