namespace Ordovan.GameLogic.Service;

/// <summary>The bonds between heroes, which make them stronger, and the level of each bond.</summary>
public sealed partial class HeroBondDataService : HeroRecordService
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

    readonly RecordsByHero<HeroBondRecord, HeroBondRecordInfo> bonds = new(static hero => new(hero));

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();
    static DHeroBondLevelSer? Table => Tables.Get<DHeroBondLevelSer>();

    /// <summary>Returns a hero's bonds, or null if they haven't been read yet.</summary>
    /// <param name="objIndex">The hero's slot.</param>
    public HeroBondRecord? GetBondRecord(int objIndex) => bonds.Find(objIndex);

    /// <summary>Returns the bonds of one of the player's heroes, or null if they aren't known.</summary>
    /// <param name="strGenID">The hero's card ID.</param>
    public HeroBondRecord? GetBondRecord(string strGenID) =>
        Heroes?.GetGeneralByID(strGenID) is { } hero ? bonds.Find(hero.objIndex) : null;

    /// <summary>Returns the level of a hero's bond, and what the player can do about it now.</summary>
    public HeroBond GetBond(string heroId, int bond)
    {
        var level = GetBondRecord(heroId)?.GetDataByBondID(bond)?.BondLv ?? 0;
        var isActive = level > 0;
        // The configuration doesn't contain evolved forms. For them the bond begins with level 1.
        var nextLevel = isActive ? level + 1 : Table?.GetHeroMinBondInfoByBondID(bond, heroId)?.Level ?? 1;
        if (GetNeededHeroes(nextLevel) is not { } neededHeroes || isActive && neededHeroes.Count == 0)
            return new(level, nextLevel, isActive ? BondActiveState.Limit : BondActiveState.CantActive);
        if (HeroManager.Instance.GetHeroInfoByHeroId(heroId) is not { Color: var color })
            return new(level, nextLevel, BondActiveState.CantActive);
        // Heroes of another quality need no stars: it is enough that the player has them.
        if (!IsMet(neededHeroes, color, isNextLevel: true))
            return new(level, nextLevel, isActive ? BondActiveState.Actived : BondActiveState.CantActive);
        // If the heroes also meet the conditions of a higher level, the bond gets that level at once.
        for (var higherLevel = nextLevel + 1; higherLevel <= BondRules.HighestLevel; higherLevel++)
            if (GetNeededHeroes(higherLevel) is { Count: > 0 } heroes && IsMet(heroes, color, isNextLevel: false))
            {
                nextLevel = higherLevel;
                break;
            }
        return new(level, nextLevel, isActive ? BondActiveState.CanUpgrade : BondActiveState.CanActive);

        List<SI_ItemInfo>? GetNeededHeroes(int bondLevel) =>
            Table?.GetHeroBondInfoByBondIDAndBondLv(bond, bondLevel)?.HeroInfo;
    }

    /// <summary>Returns whether the player can activate or upgrade any bond of this hero.</summary>
    public bool CanImproveAny(General hero) =>
        GetBonds(hero.strID).Exists(bond => GetBond(hero.strID, bond).CanImprove);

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
                // A bond without members can't be activated: the server ignores an order without a hero.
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
}
