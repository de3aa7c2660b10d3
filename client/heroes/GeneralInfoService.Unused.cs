using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class GeneralInfoService
{
    public List<General> GetHeros() => [.. Owned.Order(Comparer<General>.Create(Instance.SortHeroColor))];

    public General? GetGeneralByCfg(string? id) => GetGeneralByID(id);

    public int GetGeneralGainedCountByID(string? id) =>
        string.IsNullOrEmpty(id) ? 0 : Owned.Count(hero => hero.strID == id);

    public List<General> GetHasArmyGenerals() => [.. HeroesInArmies.Where(static hero => hero.strUID.Length > 0)];

    public List<General> GetGeneralByArmy(bool bFalg) =>
        [.. GetGeneralAll().Where(hero => hero.strArmyID.Length > 0 == bFalg)];

    public int GetMaxHeroLv() => Owned.Select(static hero => hero.nLevel).Append(1).Max();

    public void RecordOldHistory() => OldHistoryIDList = [.. HistoryIDList];

    public bool IsHadByIDByOldHistory(string? id)
    {
        if (OldHistoryIDList is not { } oldHistory)
            return false;
        RecordOldHistory();
        return oldHistory.Exists(card => card.mCardID == id);
    }
}
