namespace Ordovan.GameLogic.Service;

// What an army can do somewhere, and how it is filled up.
public sealed partial class ArmyInfoService
{
    // ---------- before a march

    /// <summary>What the heroes of an army can lead, all together.</summary>
    /// <param name="siege">What it takes off the walls of the target is added.</param>
    /// <param name="stamina">The lowest among them; -1 without heroes.</param>
    public int GetMaxMaxSoldiers(string armyUID, int x, int y, ref int siege, out float stamina, out int staminaLimit)
    {
        const int highest = 200;
        var heroes = GetGeneralsByArmy(armyUID);
        GetArmyStamina(heroes, out stamina, out staminaLimit);
        staminaLimit = heroes.Count == 0 ? highest : Math.Min(highest, staminaLimit);
        if (API.DataService.Running<GeneralInfoService>() is { } owned)
        {
            owned.GetGeneralByArmyUID(armyUID, x, y, out _, out var walls, realArmy: true);
            siege += (int)walls;
        }
        return heroes.Sum(static hero => hero.nMaxSoldiers);
    }

    /// <summary>Whether the heroes have learned all that a field there can teach them.</summary>
    public bool PropScrollLimit(string armyUID, IntVector2 place)
    {
        if (WorldMapManager.Instance?.GetTileByDataCoord(place.x, place.y) is not { } tile) return false;
        if (API.Serial.GetSerializer<DynamicResHeroSerializer>()?.GetResourceInfoByType(tile.resId) is not { } lesson) return false;
        if (LimitOfLesson(tile.resId, tile.resLevel) is not { } limit) return false;
        Func<General, float>? learned = lesson.ResProp switch
        {
            "AtkResAdd" => static hero => hero.AtkResAdd,
            "DefResAdd" => static hero => hero.DefResAdd,
            "DevelopResAdd" => static hero => hero.DevelopResAdd,
            "PolicyResAdd" => static hero => hero.PolicyResAdd,
            _ => null,
        };
        var heroes = GetGeneralsByArmy(armyUID);
        return learned is not null && heroes.Count > 0 && heroes.TrueForAll(hero => learned(hero) >= limit);
    }

    /// <summary>How far a hero gets with all masters of that kind and level; null in an era without a limit.</summary>
    public static int? LimitOfLesson(int kind, int level) =>
        API.DataService.Running<WorldTrendDataService>() is { } era
            && API.Serial.GetSerializer<PropTopLimitSerializer>()?.Get((int)era.CurAgeId)?.PropLimit is { } ofEra
            ? MasterLessons.Limit(kind, ofEra,
                API.Serial.GetXmlSerializer<PropLimitByLevelSerializer>()?.GetPropLimitByLevelInfoByLevel(level)?.PropLimit) : null;

    /// <summary>Whether the heroes are beyond what a treasure there can teach them, or can't learn more from anybody for now.</summary>
    public bool EXPLimit(string armyUID, IntVector2 place)
    {
        if (WorldMapManager.Instance?.WorldTile.GetTileInfo(place.x, place.y) is not { } tile) return false;
        if (API.Serial.GetXmlSerializer<DResMaxLevelSer>()?.GetByResTypeAndResLv(tile.SmallTreasureResID, tile.SmallTreasureLevel) is not { } row) return false;
        return GetGeneralsByArmy(armyUID).TrueForAll(hero => hero.nLevel >= row.MaxLevel || !HeroItemData.CanLearn(hero));
    }

    // ---------- soldiers

    /// <summary>When the player wants it so.</summary>
    public void SendAutoRecruitTroopsToFull(string cityUID, string armyUID, IEnumerable<string> heroes)
    {
        if (API.Setting.AutoRecruitWhenLoadArmy) SendRecruitTroopsToFull(cityUID, armyUID, heroes);
    }

    /// <summary>Fills all of them, if the player could pay for whole armies and the city has as many reserves.</summary>
    public void SendRecruitTroopsToFull(string cityUID, string armyUID, IEnumerable<string> heroes)
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } owned || API.DataService.Running<ResourceInfoService>() is not { } stores) return;
        var filled = heroes.Select(owned.GetGeneralByUID).OfType<General>().ToList();
        var cost = new TroopCost();
        foreach (var hero in filled) cost.Add(hero, hero.nMaxSoldiers);
        var city = API.DataService.Running<CityInfoService>()?.mCityVODic.GetValueOrDefault(cityUID);
        long[] resources = [cost.Crop - stores.Crop, cost.Wood - stores.Wood, cost.Metal - stores.Metal, cost.Stone - stores.Stone];
        long[] reserves = city is null ? []
            : [cost.Reserves[0] - city.RedifInfantry, cost.Reserves[1] - city.RedifCavalry, cost.Reserves[2] - city.RedifArcher];
        string[] missing =
        [
            .. resources.Index().Where(static lack => lack.Item > 0)
                .Select(static lack => Wording.Some(Wording.Amount(lack.Item), API.Text.GetUIString("UIResType" + (lack.Index + 1)))),
            .. reserves.Index().Where(static lack => lack.Item > 0).Select(static lack => API.Text.GetUIString("UIRedifNum" + lack.Index, lack.Item)),
        ];
        if (missing.Length > 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("Army_FillShort", Wording.List(missing)));
            return;
        }
        Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT, [armyUID, 0,
            .. filled.SelectMany(static hero => (object[])[hero.strUID, hero.nMaxSoldiers])]);
    }
}

/// <summary>What soldiers cost who join heroes.</summary>
public sealed class TroopCost
{
    public long Crop { get; private set; }
    public long Wood { get; private set; }
    public long Metal { get; private set; }
    public long Stone { get; private set; }
    /// <summary>On foot, riders, archers.</summary>
    public long[] Reserves { get; } = new long[3];

    public static ConfigResource? Of(int soldierLvType) => API.Serial.GetSerializer<CorpsCostSerializer>()?.GetCorpsCostInfo(soldierLvType)?.CostRes;

    public void Add(General hero, long count)
    {
        if ((uint)hero.nSoldier < (uint)Reserves.Length) Reserves[hero.nSoldier] += count;
        if (Of(hero.nSoldierLvType) is not { } each) return;
        (Crop, Wood, Metal, Stone) = (Crop + each.Crop * count, Wood + each.Wood * count, Metal + each.Metal * count, Stone + each.Stone * count);
    }
}
