namespace Ordovan.GameLogic.Service;

// The checks of what an army can still gain at its target, and the refilling of armies with soldiers.
public sealed partial class ArmyInfoService
{
    // ---------- checks before a march

    /// <summary>Returns how many soldiers the army's heroes can lead altogether.</summary>
    /// <param name="siege">The army's damage to the target's walls is added to this value.</param>
    /// <param name="stamina">The lowest stamina among the heroes; -1 without heroes.</param>
    public int GetMaxMaxSoldiers(string armyUID, int x, int y, ref int siege, out float stamina, out int staminaLimit)
    {
        const int maxStamina = 200;
        var heroes = GetGeneralsByArmy(armyUID);
        GetArmyStamina(heroes, out stamina, out staminaLimit);
        staminaLimit = heroes.Count == 0 ? maxStamina : Math.Min(maxStamina, staminaLimit);
        if (API.DataService.Running<GeneralInfoService>() is { } owned)
        {
            owned.GetGeneralByArmyUID(armyUID, x, y, out _, out var walls, realArmy: true);
            siege += (int)walls;
        }
        return heroes.Sum(static hero => hero.nMaxSoldiers);
    }

    /// <summary>
    /// Returns whether all heroes of the army have learned everything that the master at this place can teach.
    /// </summary>
    public bool PropScrollLimit(string armyUID, IntVector2 tile)
    {
        if (WorldMapManager.Instance?.GetTileByDataCoord(tile.x, tile.y) is not { } tileInfo)
            return false;
        if (Tables.Get<DynamicResHeroSerializer>()?.GetResourceInfoByType(tileInfo.resId) is not { } lesson)
            return false;
        if (GetLearningLimit(tileInfo.resId, tileInfo.resLevel) is not { } limit)
            return false;
        Func<General, float>? getLearned = lesson.ResProp switch
        {
            "AtkResAdd" => static hero => hero.AtkResAdd,
            "DefResAdd" => static hero => hero.DefResAdd,
            "DevelopResAdd" => static hero => hero.DevelopResAdd,
            "PolicyResAdd" => static hero => hero.PolicyResAdd,
            _ => null,
        };
        var heroes = GetGeneralsByArmy(armyUID);
        return getLearned is not null && heroes.Count > 0 && heroes.TrueForAll(hero => getLearned(hero) >= limit);
    }

    /// <summary>
    /// Returns how much a hero can learn from masters of this kind and level in the current era, or null when the era
    /// has no limit.
    /// </summary>
    public static int? GetLearningLimit(int kind, int level)
    {
        if (
            API.DataService.Running<WorldTrendDataService>() is not { } era
            || Tables.Get<PropTopLimitSerializer>()?.Get((int)era.CurAgeId)?.PropLimit is not { } eraLimit
        )
            return null;
        var levelLimit = Tables.Get<PropLimitByLevelSerializer>()?.GetPropLimitByLevelInfoByLevel(level)?.PropLimit;
        return MasterLessons.Limit(kind, eraLimit, levelLimit);
    }

    /// <summary>
    /// Returns whether none of the army's heroes can gain experience from the treasure at this place.
    /// </summary>
    public bool EXPLimit(string armyUID, IntVector2 position)
    {
        if (WorldMapManager.Instance?.WorldTile.GetTileInfo(position.x, position.y) is not { } tile)
            return false;
        if (
            Tables.Get<DResMaxLevelSer>()?.GetByResTypeAndResLv(tile.SmallTreasureResID, tile.SmallTreasureLevel)
            is not { } row
        )
            return false;
        return GetGeneralsByArmy(armyUID)
            .TrueForAll(hero => hero.nLevel >= row.MaxLevel || !HeroItemData.CanGainExperience(hero));
    }

    // ---------- soldiers

    /// <summary>Refills the heroes with soldiers if the player has switched that on in the settings.</summary>
    public void SendAutoRecruitTroopsToFull(string cityUID, string armyUID, IEnumerable<string> heroes)
    {
        if (API.Setting.AutoRecruitWhenLoadArmy)
            SendRecruitTroopsToFull(cityUID, armyUID, heroes);
    }

    /// <summary>
    /// Refills the heroes with soldiers. Resources and reserves must suffice for the full number of soldiers of all
    /// these heroes, even if only a few soldiers are missing.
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
