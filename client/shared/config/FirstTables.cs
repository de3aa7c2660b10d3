namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The tables that role creation, the main screen and the city need when they open. They are loaded during startup, a
/// few per frame, so that no frame stutters later.
/// </summary>
public static class FirstTables
{
    const int TablesPerFrame = 8;

    /// <summary>Lets the loader load the tables.</summary>
    public static void AddTo(ConfigLoader loader)
    {
        foreach (var group in tables.Chunk(TablesPerFrame))
            loader.AddCall(completed =>
            {
                foreach (var loadTable in group)
                    loadTable();
                completed();
            });
    }

    static readonly Action[] tables =
    [
        // role creation
        LoadTable<CreateRole_ContinentSerializer>,
        LoadTable<CreateRole_ProvinceStateSerializer>,
        LoadTable<WorldTextsBornSerializer>,
        LoadTable<RandomNameSerializer>,
        LoadTable<RoleHeadInfoSerializer>,
        LoadXmlTable<DJoinCountrySer>,
        LoadXmlTable<DServerKindSer>,
        LoadXmlTable<DRoleHeadRoleSer>,
        // main screen
        LoadTable<HeroSerializer>,
        LoadTable<HeroPropPackSerializer>,
        LoadTable<HeroScoreSerializer>,
        LoadTable<SoldierSubTypeLvSerializer>,
        LoadTable<NobilityConfSerializer>,
        LoadTable<PrestigeLevelSerializer>,
        LoadTable<SystemBroadCastSerializer>,
        LoadTable<BufferSerializer>,
        LoadTable<EffectTypeSerializer>,
        LoadTable<RewardSerializer>,
        LoadXmlTable<DItemPicSer>,
        LoadXmlTable<DItemPropInfoSer>,
        LoadXmlTable<DLoginRewardSerializer>,
        LoadXmlTable<TaskMainSerializer>,
        LoadXmlTable<DCDialogSer>,
        LoadXmlTable<DSubSoldierTypeInfoSer>,
        LoadXmlTable<StyleConfSerializer>,
        // city
        LoadCityTable<InnerCityBuildSerializer>,
        LoadCityTable<InnerCityChunkSerializer>,
        LoadCityTable<InnerArmyLineSerializer>,
        LoadCityTable<MainCitySceneConfigSerializer>,
        LoadCityTable<NpcSerializer>,
        LoadCityTable<AreaInfoRecSerializer>,
        LoadCityTable<DailyAffairsSerializer>,
        LoadTable<InnerCityLevelupSerializer>,
        LoadTable<InnerCityBuildFuncSerializer>,
        LoadTable<InnerCityStateDisplaySerializer>,
        LoadTable<BuildDetailTileSerializer>,
        LoadTable<BuildSpeedUpSerializer>,
        LoadTable<TaxationSerializer>,
        LoadTable<CostTaxationConfigSerializer>,
        LoadTable<PercentBuildSerializer>,
        LoadTable<ResPercentBuildSerializer>,
        LoadTable<CityPropPackSerializer>,
        LoadTable<EffectSerializer>,
        LoadTable<AreaUnlockArmySerializer>,
        LoadTable<NpcAIConfSerializer>,
        LoadTable<NpcConditionSerializer>,
        LoadTable<NpcActionSerializer>,
        LoadTable<npc_army_confSerializer>,
        LoadXmlTable<UpgradeCitySerializer>,
        LoadXmlTable<DSceneEffectColorSer>,
        LoadXmlTable<DCDialogInnerBuildKVSer>,
        LoadXmlTable<DCDialogInnerNPCKVSer>,
        // buildings
        LoadTable<CastleDetailSerializer>,
        LoadTable<StorageDetailSerializer>,
        LoadTable<WallDetailSerializer>,
        LoadTable<TavernDetailSerializer>,
        LoadTable<FarmlandDetailSerializer>,
        LoadTable<MillDetailSerializer>,
        LoadTable<MetalDetailSerializer>,
        LoadTable<StoneDetailSerializer>,
        LoadTable<InfantryDetailSerializer>,
        LoadTable<CavalryDetailSerializer>,
        LoadTable<ArcherDetailSerializer>,
        LoadTable<TaxationDetailSerializer>,
        LoadTable<EmbassyDetailSerializer>,
        LoadTable<CommanderHouseDetailSerializer>,
        LoadTable<TradeDetailSerializer>,
    ];

    static void LoadTable<T>()
        where T : Serializer, ITableFile => Tables.Get<T>();

    static void LoadCityTable<T>()
        where T : Serializer, ICityStyleFile => API.Serial.GetCityStyleSerializer<T>();

    static void LoadXmlTable<T>()
        where T : XmlSerializer, ITableFile, new() => Tables.Get<T>();
}
