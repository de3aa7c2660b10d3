namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Lookups that need several tables, and shortcuts to the tables for them. To read a single table, use <see
/// cref="Tables"/>.
/// </summary>
public sealed partial class DSerMgr
{
    static DSerMgr? _ins;
    DSuperItemSer? _superItemSer;

    static DSerMgr() => StaticState.OnReset(Drop);

    /// <summary>The shared instance.</summary>
    public static DSerMgr Ins => _ins ??= new();

    /// <summary>Drops the cached tables, because another world can have other items.</summary>
    public static void Drop() => _ins = null;

    /// <summary>Lookups for heroes, items, currencies and other things by their id.</summary>
    public DSuperItemSer SuperItemSer => _superItemSer ??= new();
    public HeroSerializer? HeroSer => Tables.Get<HeroSerializer>();
    public FamousCityUpgradeSerializer? FamousCityUpgradeSer => Tables.Get<FamousCityUpgradeSerializer>();
    public MiracleUpgradeSerializer? MiracleUpgradeSerializer => Tables.Get<MiracleUpgradeSerializer>();

    /// <summary>The guards of cities and other places that no player owns.</summary>
    public city_npc_randomSerializer? NPCConfSerializer => Tables.Get<city_npc_randomSerializer>();

    /// <summary>The game's guards of fields and treasures.</summary>
    public grid_npc_randomSerializer? GridNPCConfSerializer => Tables.Get<grid_npc_randomSerializer>();
    public CityPropPackSerializer? CityPropPackSer => Tables.Get<CityPropPackSerializer>();

    public DFamousUpgradeSerializer? DFamousUPSer => Tables.Get<DFamousUpgradeSerializer>();
    public DMiracleUpgradeSerializer? DMiracleUpgradeSerializer => Tables.Get<DMiracleUpgradeSerializer>();

    /// <summary>The first evolution of heroes.</summary>
    public DHeroEvoSerializer? DHeroEvoSer1 => Tables.Get<DHeroEvoSerializer>();

    /// <summary>The second evolution, for heroes who have already evolved once.</summary>
    public DHeroEvoSerializer2? DHeroEvoSer2 => Tables.Get<DHeroEvoSerializer2>();

    /// <summary>The ranked challenge for castles below the highest level.</summary>
    public DRankCha50Ser? DrankCha50Ser => Tables.Get<DRankCha50Ser>();

    /// <summary>The ranked challenge for castles of the highest level, in the first eras.</summary>
    public DRankCha60Ser? DrankCha60Ser => Tables.Get<DRankCha60Ser>();

    /// <summary>The ranked challenge for castles of the highest level, from the era of kingdoms on.</summary>
    public DRankCha70Ser? DrankCha70Ser => Tables.Get<DRankCha70Ser>();

    /// <summary>The ranked challenge for castles of the highest level, from the era of hegemony on.</summary>
    public DRankCha80Ser? DrankCha80Ser => Tables.Get<DRankCha80Ser>();

    /// <summary>The dialogues of the tutorials. Logs an error if they can't be loaded.</summary>
    public DOldDialogueInfoSer? DialogueSer
    {
        get
        {
            var dialogues = Tables.Get<DOldDialogueInfoSer>();
            if (dialogues == null)
                LogHelper.LogError("DialogueSerializer is NULL at GuideManager.OnGuideDialogue()");
            return dialogues;
        }
    }

    public DRewardInfo? GetAwardConfigInfo(string? awardID) =>
        Tables.Get<RewardSerializer>()?.GetAwardConfigInfo(awardID) is { } row ? new(row) : null;

    /// <summary>
    /// Returns the currencies, resources and items of a reward in one new list, or null if there is no such reward.
    /// </summary>
    public List<ItemInfo>? GetRewardItemInfoList(string? rewardID) =>
        GetAwardConfigInfo(rewardID) is { } reward
            ? [.. reward.Capital.List, .. reward.Resource.List, .. reward.Item.List]
            : null;

    /// <summary>
    /// Returns the table row for a level of a famous city. If there is none, this is null in worlds of type 2 or
    /// higher, and an empty row in others. The server always uses the table for old worlds.
    /// </summary>
    public DFamousUpgradeInfo? GetFamousUpgradeInfo(int nCurLevel) =>
        API.Role.IsNewWorld ? DFamousUPSer?.GetInfo(nCurLevel) : new(FamousCityUpgradeSer?.GetInfo(nCurLevel));

    /// <summary>
    /// Returns the table row for a level of a wonder. If there is none, this is null in worlds of type 2 or higher, and
    /// an empty row in others. The server always uses the table for old worlds.
    /// </summary>
    public DMiracleUpgradeInfo? GetMiracleUpgradeInfo(int nCurLevel) =>
        API.Role.IsNewWorld
            ? DMiracleUpgradeSerializer?.GetInfo(nCurLevel)
            : new(MiracleUpgradeSerializer?.GetInfo(nCurLevel));

    /// <summary>Returns the id of the army that guards cities of this kind and level, or 0 if there is none.</summary>
    public int GetCityNpcRandConfigId(int type, int level) => NPCConfSerializer?.GetConfigId(type, level) ?? 0;

    /// <summary>Returns the guards of a city of this kind and level. The result is empty if there are none.</summary>
    public DCityNpcRandomInfo GetCityNpcRandInfo(int type, int level) => new(NPCConfSerializer?.GetInfo(type, level));

    /// <summary>Returns the id of the army that guards fields of this kind and level, or 0 if there is none.</summary>
    public int GetGridNpcRandConfigId(int type, int level) => GridNPCConfSerializer?.GetConfigId(type, level) ?? 0;

    /// <summary>Returns the pack with this id, or an empty one if it doesn't exist.</summary>
    public CityPropPackInfo GetCityPropPackInfo(int id) => CityPropPackSer?.GetPackInfo(id) ?? new();

    /// <summary>Returns the evolution that turns this hero into another card, or null.</summary>
    public DHeroEvoInfo? GetEvoInfoByHeroID(string? heroID) =>
        DHeroEvoSer1?.GetEvoInfoByHeroID(heroID) ?? DHeroEvoSer2?.GetEvoInfoByHeroID(heroID);

    /// <summary>Returns the evolution that leads to this hero, or null.</summary>
    public DHeroEvoInfo? GetEvoInfoByNewHeroID(string? newheroID) =>
        DHeroEvoSer1?.GetEvoInfoByNewHeroID(newheroID) ?? DHeroEvoSer2?.GetEvoInfoByNewHeroID(newheroID);

    /// <summary>Returns the evolution that uses up this card, or null.</summary>
    public DHeroEvoInfo? GetEvoInfoByConsumeID(string? consumeCardID) =>
        DHeroEvoSer1?.GetEvoInfoByConsumeID(consumeCardID) ?? DHeroEvoSer2?.GetEvoInfoByConsumeID(consumeCardID);

    /// <summary>
    /// Returns how many times a hero has evolved to reach this form: 0, 1 or 2. For a card that an evolution uses up,
    /// the result is the number of that evolution.
    /// </summary>
    public int GetHeroEvoStage(string? strID)
    {
        var card = HeroSer?.GetHeroInfoByHeroId(strID);
        if (card?.ItemType == (int)Card_Type.HeroUp)
            card = HeroSer
                ?.GetHeroInfoBySuitID(card.CharacterSuitID)
                .Find(other => other.ItemType == (int)Card_Type.HeroCard)
                ?? card;
        var evolution = (Card_Type?)card?.ItemType switch
        {
            Card_Type.HeroCard => GetEvoInfoByNewHeroID(card!.ID),
            Card_Type.EvolveCard => GetEvoInfoByConsumeID(card!.ID),
            _ => null,
        };
        return evolution == null ? 0 : (int)evolution.EvoType + 1;
    }

    /// <summary>Returns the round of a ranked challenge in which players fight this army.</summary>
    public DRankChallengeInfo? GetByNpcGroupID(DRankChaLevel rankChaLv, int npcgroupid) =>
        RankChallenge(rankChaLv)?.GetByNpcGroupID(npcgroupid);

    DRankChallengeSer? RankChallenge(DRankChaLevel level) =>
        level switch
        {
            DRankChaLevel.Lv50 => DrankCha50Ser,
            DRankChaLevel.Lv60 => DrankCha60Ser,
            DRankChaLevel.Lv70 => DrankCha70Ser,
            DRankChaLevel.Lv80 => DrankCha80Ser,
            _ => null,
        };
}
