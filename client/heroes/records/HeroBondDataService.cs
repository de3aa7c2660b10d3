namespace Ordovan.GameLogic.Service;

/// <summary>The bonds between heroes, which make them stronger, and the level of each bond.</summary>
public sealed class HeroBondDataService : HeroRecordService
{
    /// <summary>Whether a bond is active, and whether the player can activate or upgrade it.</summary>
    public enum BondActiveState
    {
        /// <summary>Not in use: nothing is known about the bond.</summary>
        None = 0,

        /// <summary>The player lacks heroes or stars for the first level of the bond.</summary>
        CantActive = 1,

        /// <summary>The player can activate the bond.</summary>
        CanActive = 2,

        /// <summary>The bond is active, but the player lacks heroes or stars for the next level.</summary>
        Actived = 3,

        /// <summary>The bond is active and can be upgraded.</summary>
        CanUpgrade = 4,

        /// <summary>The bond has the highest level.</summary>
        Limit = 5,
    }

    readonly HeroRecords<HeroBondRecord, HeroBondRecordInfo> bonds = new(static hero => new(hero));

    /// <summary>Not in use. The bonds, by the hero's slot.</summary>
    public Dictionary<int, HeroBondRecord> HeroBondRecordDic => bonds.All;

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();
    static DHeroBondLevelSer? Table => Tables.Get<DHeroBondLevelSer>();

    /// <summary>Returns a hero's bonds, or null if they haven't been read yet.</summary>
    /// <param name="objIndex">The hero's slot.</param>
    public HeroBondRecord? GetBondRecord(int objIndex) => bonds.Find(objIndex);

    /// <summary>Returns the bonds of one of the player's heroes, or null if they aren't known.</summary>
    /// <param name="strGenID">The hero's card ID.</param>
    public HeroBondRecord? GetBondRecord(string strGenID) =>
        Heroes?.GetGeneralByID(strGenID) is { } hero ? bonds.Find(hero.objIndex) : null;

    /// <summary>Returns whether a bond of this hero can be activated or upgraded, and the levels to show.</summary>
    public BondActiveState GetBondActiveState(string genID, int bondID, ref int nextBondLevel, ref int currentBondLevel)
    {
        nextBondLevel = 0;
        if (Heroes?.GetCard(genID) is not { } card)
            return BondActiveState.CantActive;
        var activeLevel = GetBondRecord(genID)?.GetDataByBondID(bondID)?.BondLv ?? 0;
        var isNew = activeLevel < 1;
        // The configuration doesn't contain evolved forms. For them the bond begins with level 1.
        currentBondLevel = isNew ? Table?.GetHeroMinBondInfoByBondID(bondID, genID)?.Level ?? 1 : activeLevel;
        nextBondLevel = isNew ? currentBondLevel : activeLevel + 1;

        var neededHeroes = Table?.GetHeroBondInfoByBondIDAndBondLv(bondID, nextBondLevel)?.HeroInfo;
        if (neededHeroes is null || !isNew && neededHeroes.Count == 0)
            return isNew ? BondActiveState.CantActive : BondActiveState.Limit;
        // Heroes of another quality need no stars: it is enough that the player has them.
        if (!IsMet(neededHeroes, card.nColor, isNextLevel: true))
            return isNew ? BondActiveState.CantActive : BondActiveState.Actived;

        for (var level = nextBondLevel + 1; level <= BondRules.HighestLevel; level++)
        {
            if (
                Table?.GetHeroBondInfoByBondIDAndBondLv(bondID, level)?.HeroInfo is not { Count: > 0 } heroesOfLevel
                || !IsMet(heroesOfLevel, card.nColor, isNextLevel: false)
            )
                continue;
            nextBondLevel = level;
            if (isNew)
                currentBondLevel = level;
            break;
        }
        return isNew ? BondActiveState.CanActive : BondActiveState.CanUpgrade;
    }

    /// <summary>Returns whether the player can activate or upgrade a bond of this hero.</summary>
    /// <param name="canActiveOrUpgradeBondIDList">The IDs of these bonds. Unchanged if the hero has no bonds.</param>
    public bool CanActiveOrUpgradeBond(General? gen, ref List<int>? canActiveOrUpgradeBondIDList)
    {
        if (gen is null || GetBonds(gen.strID) is not { Count: > 0 } ids)
            return false;
        var nextLevel = 0;
        var currentLevel = 0;
        canActiveOrUpgradeBondIDList ??= [];
        canActiveOrUpgradeBondIDList.Clear();
        canActiveOrUpgradeBondIDList.AddRange(
            ids.Where(id =>
                GetBondActiveState(gen.strID, id, ref nextLevel, ref currentLevel)
                    is BondActiveState.CanActive
                        or BondActiveState.CanUpgrade
            )
        );
        return canActiveOrUpgradeBondIDList.Count > 0;
    }

    /// <summary>Asks the server to activate a bond, or to raise it to a higher level.</summary>
    /// <param name="bondLv">The level that the bond gets.</param>
    public void SendActiveOrUpgradeBond(General? gen, int bondID, int bondLv)
    {
        if (gen is null || Table?.GetByBondID(bondID).GetValueOrDefault(1) is not { } firstLevel)
            return;
        Helper.Net.Send(
            HeroBondC2S.CS_SUB_BOND_ACTIVATION,
            new ActivateBond
            {
                Hero = firstLevel.HeroInfo.Count > 0 ? gen.strUID : "",
                Bond = bondID,
                Level = bondLv,
            }
        );
    }

    protected override void Query(int objIndex) => bonds.Query(objIndex);

    protected override void Clear() => bonds.Clear();

    /// <summary>Returns the bonds of a hero. An evolved hero keeps those of the first form.</summary>
    public static List<int> GetBonds(string? genID) =>
        Table?.GetBondIDByHeroID(genID ?? "")
        ?? (DSerMgr.Ins.GetEvoInfoByNewHeroID(genID) is { } evolved ? GetBonds(evolved.HeroID) : []);

    static bool IsMet(List<SI_ItemInfo> neededHeroes, int color, bool isNextLevel) =>
        BondRules.IsMet(
            neededHeroes.Select(static neededHero => (neededHero.ItemName ?? "", neededHero.ItemVaule)),
            static id => Heroes?.FindOwned(id) is { } hero ? (hero.nColor, hero.nStage) : null,
            color,
            isNextLevel
        );

    // ---------- not in use

    public void QueryAllHeroBondRecordData() => bonds.QueryAll();

    public void QueryHeroBondRecordData(int objIndex) => bonds.Query(objIndex);
}
