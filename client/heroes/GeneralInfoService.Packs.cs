using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

/// <summary>Who may come to the tavern with a letter, and how likely.</summary>
public sealed partial class GeneralInfoService
{
    const int SeatsInPub = 5;

    /// <summary>The best first, heroes before all others.</summary>
    /// <param name="onlyNew">Without those who serve already.</param>
    public List<General> GetPreviewCards(int CardPackId, bool onlyNew = false)
    {
        var pack = API.Serial.GetSerializer<CardPackReflectSerializer>()?.GetRealPackID(CardPackId) ?? 0;
        var possible = (API.Serial.GetXmlSerializer<DCardPackInfoSer>()?.GetHeroIDsByPackId(pack) ?? [])
            .Where(card => card.IllustrateLimit == 0 || IsHadByID(card.ConfigID))
            .Where(card => onlyNew ? !IsGeneralGainedByID(card.ConfigID) : Instance.CanObtainCard(card.ConfigID)).ToList();
        var total = possible.Sum(static card => card.Weight);
        var cards = Sorted(possible.Where(card => Heroes?.GetHeroInfoByHeroId(card.ConfigID) is not null)
            .Select(card => new General(Heroes!.GetHeroInfoByHeroId(card.ConfigID), true, 1, 0) { pubPercent = Math.Min(1, card.Weight / total * SeatsInPub) }),
            Instance.SortHeroColorLv);
        return [.. cards.OrderBy(static card => card.nCardType != Card_Type.HeroCard)];
    }
}
