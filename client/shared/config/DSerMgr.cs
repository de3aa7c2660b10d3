namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Shortcuts to the most used tables, and lookups that need several of them.</summary>
public sealed class DSerMgr
{
    static DSerMgr? _ins;
    DSuperItemSer? _superItemSer;

    static DSerMgr() => StaticState.OnReset(Drop);

    public static DSerMgr Ins => _ins ??= new();

    /// <summary>Drops the cached tables, because another world can have other items.</summary>
    public static void Drop() => _ins = null;

    public DSuperItemSer SuperItemSer => _superItemSer ??= new();
    public HeroSerializer? HeroSer => API.Serial.GetSerializer<HeroSerializer>();
    public FamousCityUpgradeSerializer? FamousCityUpgradeSer => API.Serial.GetSerializer<FamousCityUpgradeSerializer>();
    public MiracleUpgradeSerializer? MiracleUpgradeSerializer => API.Serial.GetSerializer<MiracleUpgradeSerializer>();
    public city_npc_randomSerializer? NPCConfSerializer => API.Serial.GetSerializer<city_npc_randomSerializer>();
    public grid_npc_randomSerializer? GridNPCConfSerializer => API.Serial.GetSerializer<grid_npc_randomSerializer>();
    public CityPropPackSerializer? CityPropPackSer => API.Serial.GetSerializer<CityPropPackSerializer>();
    public SoldierSubTypeLvSerializer? SoldierSubTypeLvSer => API.Serial.GetSerializer<SoldierSubTypeLvSerializer>();

    public DlanguageSer? LanguageSer => API.Serial.GetXmlSerializer<DlanguageSer>();
    public DFamousUpgradeSerializer? DFamousUPSer => API.Serial.GetXmlSerializer<DFamousUpgradeSerializer>();
    public DMiracleUpgradeSerializer? DMiracleUpgradeSerializer =>
        API.Serial.GetXmlSerializer<DMiracleUpgradeSerializer>();
    public DSubSoldierTypeInfoSer? SubSoldierTypeInfoSer => API.Serial.GetXmlSerializer<DSubSoldierTypeInfoSer>();
    public DFormationUpSer? FormationUpSer => API.Serial.GetXmlSerializer<DFormationUpSer>();
    public DSoldierEvoSer? DSoEvoSer => API.Serial.GetXmlSerializer<DSoldierEvoSer>();
    public DHeroEvoSerializer? DHeroEvoSer1 => API.Serial.GetXmlSerializer<DHeroEvoSerializer>();
    public DHeroEvoSerializer2? DHeroEvoSer2 => API.Serial.GetXmlSerializer<DHeroEvoSerializer2>();
    public DRankChallengeRewardSer? DRankChaRewardSer => API.Serial.GetXmlSerializer<DRankChallengeRewardSer>();
    public DRankCha50Ser? DrankCha50Ser => API.Serial.GetXmlSerializer<DRankCha50Ser>();
    public DRankCha60Ser? DrankCha60Ser => API.Serial.GetXmlSerializer<DRankCha60Ser>();
    public DRankCha70Ser? DrankCha70Ser => API.Serial.GetXmlSerializer<DRankCha70Ser>();
    public DRankCha80Ser? DrankCha80Ser => API.Serial.GetXmlSerializer<DRankCha80Ser>();

    public DOldDialogueInfoSer? DialogueSer
    {
        get
        {
            var dialogues = API.Serial.GetXmlSerializer<DOldDialogueInfoSer>();
            if (dialogues == null)
                LogHelper.LogError("DialogueSerializer is NULL at GuideManager.OnGuideDialogue()");
            return dialogues;
        }
    }

    public DRewardInfo? GetAwardConfigInfo(string? awardID) =>
        API.Serial.GetSerializer<RewardSerializer>()?.GetAwardConfigInfo(awardID) is { } row ? new(row) : null;

    /// <summary>
    /// Returns the currencies, resources and items of a reward in one new list, or null if there is no such reward.
    /// </summary>
    public List<ItemInfo>? GetRewardItemInfoList(string? rewardID) =>
        GetAwardConfigInfo(rewardID) is { } reward
            ? [.. reward.Capital.List, .. reward.Resource.List, .. reward.Item.List]
            : null;

    /// <summary>
    /// Returns the row of a level. If there is none, new worlds get null and old worlds an empty row.
    /// </summary>
    public DFamousUpgradeInfo? GetFamousUpgradeInfo(int nCurLevel) =>
        API.Role.IsNewWorld ? DFamousUPSer?.GetInfo(nCurLevel) : new(FamousCityUpgradeSer?.GetInfo(nCurLevel));

    public DMiracleUpgradeInfo? GetMiracleUpgradeInfo(int nCurLevel) =>
        API.Role.IsNewWorld
            ? DMiracleUpgradeSerializer?.GetInfo(nCurLevel)
            : new(MiracleUpgradeSerializer?.GetInfo(nCurLevel));

    public int GetCityNpcRandConfigId(int type, int level) => NPCConfSerializer?.GetConfigId(type, level) ?? 0;

    public DCityNpcRandomInfo GetCityNpcRandInfo(int type, int level) => new(NPCConfSerializer?.GetInfo(type, level));

    public int GetGridNpcRandConfigId(int type, int level) => GridNPCConfSerializer?.GetConfigId(type, level) ?? 0;

    /// <summary>Returns the pack with this id, or an empty one if it doesn't exist.</summary>
    public CityPropPackInfo GetCityPropPackInfo(int id) => CityPropPackSer?.GetPackInfo(id) ?? new();

    public DHeroEvoInfo? GetEvoInfoByHeroID(string? heroID) =>
        DHeroEvoSer1?.GetEvoInfoByHeroID(heroID) ?? DHeroEvoSer2?.GetEvoInfoByHeroID(heroID);

    public DHeroEvoInfo? GetEvoInfoByNewHeroID(string? newheroID) =>
        DHeroEvoSer1?.GetEvoInfoByNewHeroID(newheroID) ?? DHeroEvoSer2?.GetEvoInfoByNewHeroID(newheroID);

    public DHeroEvoInfo? GetEvoInfoByConsumeID(string? consumeCardID) =>
        DHeroEvoSer1?.GetEvoInfoByConsumeID(consumeCardID) ?? DHeroEvoSer2?.GetEvoInfoByConsumeID(consumeCardID);

    /// <summary>
    /// Returns 1 if the card belongs to the first evolution, 2 for the second one, and 0 for neither.
    /// </summary>
    public int GetHeroEvoStage(string? strID)
    {
        const int heroCard = 0;
        const int heroUp = 1;
        const int evolveCard = 13;
        var card = HeroSer?.GetHeroInfoByHeroId(strID);
        if (card?.ItemType == heroUp)
            card = HeroSer?.GetHeroInfoBySuitID(card.CharacterSuitID).Find(other => other.ItemType == heroCard) ?? card;
        var evolution = card?.ItemType switch
        {
            heroCard => GetEvoInfoByNewHeroID(card.ID),
            evolveCard => GetEvoInfoByConsumeID(card.ID),
            _ => null,
        };
        return evolution == null ? 0 : (int)evolution.EvoType + 1;
    }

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

    // ---------- not in use

    public int GetCityNpcRandCount(int type, int level) => NPCConfSerializer?.GetCount(type, level) ?? 0;

    public int GetGridNpcRandCount(int type, int level) => GridNPCConfSerializer?.GetCount(type, level) ?? 0;

    public DRankChallengeInfo? GetByID(DRankChaLevel rankChaLv, int id) => RankChallenge(rankChaLv)?.GetByID(id);

    public DRankChallengeInfo? GetBySoldierNo(DRankChaLevel rankChaLv, List<SoldierSubClassEnum> soldierno) =>
        RankChallenge(rankChaLv)?.GetBySoldierNo(soldierno);
}
