namespace Ordovan.GameLogic.Service;

// The orders that give armies soldiers.
public sealed partial class ArmyInfoService
{
    /// <summary>Refills the heroes with soldiers if the player has switched that on in the settings.</summary>
    public void SendAutoRecruitTroopsToFull(string cityUID, string armyUID, IEnumerable<string> heroes)
    {
        if (API.Setting.AutoRecruitWhenLoadArmy)
            SendRecruitTroopsToFull(cityUID, armyUID, heroes);
    }

    /// <summary>
    /// Refills the heroes with soldiers if there are enough resources and reserves. The check is strict: it counts the
    /// full number of soldiers of all these heroes, even if only a few are missing.
    /// </summary>
    public void SendRecruitTroopsToFull(string cityUID, string armyUID, IEnumerable<string> heroes)
    {
        if (
            API.DataService.Running<GeneralInfoService>() is not { } owned
            || API.DataService.Running<ResourceInfoService>() is not { } stores
        )
            return;
        var heroesToFill = heroes.Select(owned.GetGeneralByUID).OfType<General>().ToList();
        var cost = new TroopCost();
        foreach (var hero in heroesToFill)
            cost.Add(hero, hero.nMaxSoldiers);
        var city = API.DataService.Running<CityInfoService>()?.mCityVODic.GetValueOrDefault(cityUID);
        var missing = ListMissing(cost, stores, city);
        if (missing.Count > 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("Army_FillShort", Wording.List(missing)));
            return;
        }
        OrderSoldiers(
            armyUID,
            heroesToFill.ConvertAll(static hero => new NewSoldiers { Hero = hero.strUID, Count = hero.nMaxSoldiers })
        );
    }

    /// <summary>Returns texts with the missing amount of each resource and of each kind of reserves.</summary>
    static List<string> ListMissing(TroopCost cost, ResourceInfoService stores, VirtualCityObject? city)
    {
        var texts = new List<string>();
        foreach (var (kind, amount) in TroopCost.ResourceKinds.Zip(cost.Resources))
            if (amount - stores.Src(kind) is > 0 and var missing)
                texts.Add(Wording.AmountOf(Wording.Amount(missing), API.Text.GetUIString($"UIResType{kind:D}")));
        if (city is null)
            return texts;
        foreach (var (soldierClass, count) in Recruits.Classes.Zip(cost.Reserves))
            if (count - city.CountReserves(soldierClass) is > 0 and var missing)
                texts.Add(API.Text.GetUIString($"UIRedifNum{soldierClass:D}", missing));
        return texts;
    }

    /// <summary>Orders soldiers for an army. The server gives each hero as many of them as possible.</summary>
    public static void OrderSoldiers(string armyUID, List<NewSoldiers> heroes) =>
        Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT, new OrderSoldiers { Army = armyUID, Heroes = heroes });
}
